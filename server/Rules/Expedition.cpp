/*
 * Builds the battle of an expedition event from its table row, and adds the effects when a player
 * is told of it. MakeBattle leaves the effects out; WithEffects looks them up by the instruction's
 * id and writes them into its own copy.
 */
#include "server/Rules/Expedition.h"

#include <vector>

#include "Host/Json.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"

namespace practice {

tutorial::ZCleanerBattleTeam MakeBattle(const LZCleanerEventConfig& row, int level, Dice& dice) {
  tutorial::ZCleanerBattleTeam battle;
  battle.set_backgroundres(row.BattleScene);
  battle.set_music(row.BattleMusic);
  battle.set_backgroundname(row.BattleMapName);
  battle.set_battleeventiconid(row.BattleIcon);
  battle.set_recomherolist(host::WriteJson(row.BattleHeroes));

  // The index `made` runs on through all waves, which is what keeps heroes from repeating. Should
  // the waves ask for more heroes than there are kinds, at() throws.
  const std::vector<int> kinds = ShuffledHeroes(dice);
  int made = 0;
  for (const EventWave& wave : row.BattleWaves) {
    auto& enemies = *battle.add_herolist();
    for (int i = 0; i < wave.Heroes; ++i, ++made)
      *enemies.add_enemyheros() = UsualHero(kinds.at(made), level * wave.Level / 100, made + 1);
  }
  return battle;
}

tutorial::ZCleanerEventInfo WithEffects(tutorial::ZCleanerEventInfo instruction) {
  host::Json buffs = host::Json::array(), tags = host::Json::array();
  for (const EventEffect& effect : RowOf<LZCleanerEventConfig>(instruction.id()).BattleEffects) {
    buffs.push_back({effect.Buff, 1, effect.Target});
    tags.push_back({{"TagText", effect.TagText}, {"TagType", effect.TagType}});
  }
  instruction.mutable_battleteam()->set_buffstr(host::WriteJson(buffs));
  instruction.mutable_battleteam()->set_battleeventtag(host::WriteJson(tags));
  return instruction;
}

}  // namespace practice
