/*
 * Shows the effects of a battle and keeps them by place until their time is up. Create takes a
 * node from the pool, sets its clock and words, lets Fly aim it if it has a starting point, lets
 * Place turn it, and starts a timer that leads to Expire. Expire gives the node back to the pool,
 * whereas Destroy and DestroyAll do away with it. Pause and the clock setters reach what is still
 * in the lists.
 */
#include "Manager/BattleView/BattleEffects.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "Battle/BattleState.h"
#include "Data/LDataManager.h"
#include "Excels/TextTables.h"
#include "Framework/FWFacade.h"
#include "Manager/BattleView/BattleAssets.h"
#include "Manager/BattleView/BattlePoints.h"
#include "Manager/LSoundManager.h"
#include "Manager/ObjectPoolManager.h"
#include "Manager/Texts.h"

using host::Clock;
using host::Node;
using host::Vec2;

namespace {

constexpr std::string_view Placed = "QuietEffect", Fired = "FlyEffect";

bool EndsBattle(int resource) {
  return resource == g_Effect_Won || resource == g_Effect_Lost || resource == g_Effect_Timeout ||
         resource == g_Effect_Reneging;
}

// Decoration has its own dice: the battle's must give the same numbers with and without a view.
int RandomTurn() {
  static uint32_t state = 1;
  state = state * 1664525 + 1013904223;
  // Uses the upper 16 bits, as the low bits of such a generator repeat after few steps. The result
  // lies between 1 and 360.
  return static_cast<int>(state >> 16) % 360 + 1;
}

double Distance(Vec2 a, Vec2 b) { return std::hypot(a.x - b.x, a.y - b.y); }

}  // namespace

void BattleEffects::SetClock(Node effect, Clock clock) {
  effect.SetAnimationClock(clock);
  effect.SetParticleClock(clock);
}

void BattleEffects::SetWords(Node effect) {
  const Node words = effect.TryFind("Body/Words");
  if (const std::string text = words.Text(); text.starts_with("TID_")) words.SetText(Tid(text));
}

// Whether an effect may appear now. Once the battle is over only the one that ends it does, and nothing after that.
bool BattleEffects::Shows(int resource) {
  if (m_EndShown) return false;
  if (!EndsBattle(resource)) return GlobleBattleState != Enum_Battlefield_Type::Over;
  // Asking has a lasting effect here: once an ending effect is let through, any later call returns
  // false.
  m_EndShown = true;
  GetMgr(mgr_name::SoundManager).SetBoolMute_BackgroundMusic(true);
  return true;
}

void BattleEffects::Create(const EffectInfo& info) {
  using namespace attach_key;
  if (info.resID == 0) return;
  const host::Template form = m_Assets.Get(info.resID).Form;
  // The template is checked first, because Shows would otherwise count an ending effect that
  // cannot appear and block the ones after it.
  if (!form || !Shows(info.resID)) return;
  auto& effects = m_HeroEffects[info.posID];
  if (info.resID == g_KillSkillBgResID &&
      std::ranges::any_of(effects, [](const Effect& effect) { return effect.Resource == g_KillSkillBgResID; }))
    return;  // one dark screen at a time

  const LResConfig& row = Game().GetResConfigByID(info.resID);
  const int ownKey = row.Key.value_or(0);
  // Two keys in the table stand for "where the sender says"; for them the event's attach point is
  // used.
  const int key = ownKey == SendersBanner || ownKey == SendersPoint ? info.attachPoint : ownKey;
  // Without a named attacker the hero at the place counts as his own attacker.
  const int attacker = info.attackerPos == 0 ? info.posID : info.attackerPos;
  // The dark screen comes while its ultimate holds the battle's time.
  const bool realTime = info.isUniqueSkill || info.ignoreTimeScale || info.resID == g_KillSkillBgResID;
  const Clock clock = realTime ? Clock::Real : Clock::Game;
  const int fireKind = row.FirePoint.value_or(0);
  // The timer below carries the pool's name along, since Expire has to return the node to the one
  // it came from.
  const std::string_view pool = fireKind == 0 ? Placed : Fired;
  const Node from = m_Points.FirePoint(fireKind, info.posID, attacker);
  // A fired effect with no place to start from is left out.
  if (fireKind != 0 && !from) return;

  for (const Node point : m_Points.AttachPoints(key, info.posID, attacker, row.AttachToEnemy == 1)) {
    const Node effect = GetMgr(mgr_name::ObjPool).GetObjsByGroup(pool, std::to_string(info.resID), form);
    // A fired effect hangs at its starting point and travels from there; the others hang at their
    // target.
    effect.SetParent(from ? from : point);
    effect.SetActive(false);  // on again, it plays from the start
    SetClock(effect, clock);
    SetWords(effect);
    if (from) Fly(row, effect, from, point, clock);
    // Comes after Fly because it adds to the turn and scale that Fly has set.
    Place(info, row, effect);
    effect.SetActive(true);
    if (key >= Banner1 && key <= Banner5) effect.Trigger(key == Banner2 || key == Banner3 ? "Right" : "Left");

    Effect& kept = effects.emplace_back(Effect{effect, info.resID, attacker, {}});
    // The event's lifetime goes before the table's, and 1 serves when neither is given.
    kept.Life.Once(clock, info.lifeTime.value_or(row.LifeTime.value_or(1)),
                   [this, pos = info.posID, effect, pool] { Expire(pos, effect, pool); });
  }
}

// On top of how it faces its mark.
void BattleEffects::Place(const EffectInfo& info, const LResConfig& row, Node effect) {
  // Keeps the height, which Fly may have stretched.
  if (row.MoveType == 1 && info.isMirror) effect.SetScale({-1, effect.Scale().y});
  double turn = row.MoveType == 2 ? RandomTurn() : 0;
  // Offsets for the same place add up: an effect turned by 90 with offsets of 10 and 5 ends at
  // 105.
  for (const ResRotation& more : row.RotationOffset)
    if (more.PosID == info.posID) turn += more.z;
  effect.SetTurn(effect.Turn() + turn);
}

void BattleEffects::Fly(const LResConfig& row, Node effect, Node from, Node to, Clock clock) {
  const double reference = row.ScaleParam.value_or(0);
  // A drawing made for a distance of 300 is stretched by 2 when the mark is 600 away. A reference
  // of 0 means no stretching and avoids the division.
  const double stretch = row.IsScale == 1 && reference != 0 ? Distance(from.WorldPos(), to.WorldPos()) / reference : 1;
  if (row.FaceToTarget == 1)
    effect.PointAt(to.WorldPos(), stretch);
  else if (stretch != 1)
    effect.SetScale({1, stretch});
  if (row.IsFly == 1) effect.MoveTo(to.WorldPos(), row.FlyTime.value_or(0), clock);
}

void BattleEffects::Expire(int pos, Node effect, std::string_view pool) {
  auto& effects = m_HeroEffects[pos];
  const auto found = std::ranges::find(effects, effect, &Effect::Obj);
  if (found == effects.end()) return;
  // Taken before the erase, which ends the entry that holds the resource id. The tag has to match
  // the one Create asked the pool for.
  const std::string tag = std::to_string(found->Resource);
  effects.erase(found);
  if (!effect) return;
  // An effect still on its way would otherwise go on moving while it lies in the pool.
  effect.StopTweens();
  GetMgr(mgr_name::ObjPool).PutObjInPoolBaseCount(pool, tag, effect);
}

void BattleEffects::Destroy(int pos, int resource) {
  // The entry leaves the list at once while its node lives on until the fade ends, so a pause in
  // between does not reach it.
  std::erase_if(m_HeroEffects[pos], [resource](Effect& effect) {
    if (effect.Resource != resource) return false;
    effect.Obj.SetAnimationSpeed(0);  // one that has hardly begun must not flash
    effect.Obj.FadeTo(0, FadeSeconds, Clock::Real, [obj = effect.Obj] { obj.Destroy(); });
    return true;
  });
}

void BattleEffects::DestroyAll() {
  for (auto& [pos, effects] : m_HeroEffects)
    for (Effect& effect : effects) effect.Obj.Destroy();
  m_HeroEffects.clear();
}

void BattleEffects::Pause(bool paused) {
  for (auto& [pos, effects] : m_HeroEffects)
    for (Effect& effect : effects) {
      effect.Obj.SetAnimationSpeed(paused ? 0 : 1);
      effect.Obj.SetParticlesPaused(paused);
      // The timer has to stop too, or effects would expire while the picture stands still.
      effect.Life.SetPaused(paused);
    }
}

void BattleEffects::SetClockOfCaster(int caster, Clock clock) {
  for (const auto& [pos, effects] : m_HeroEffects)
    for (const Effect& effect : effects)
      if (pos == caster || (clock == Clock::Real && (effect.Attacker == caster || pos > BattlePlaces)))
        SetClock(effect.Obj, clock);
}

void BattleEffects::SetClocks(int freezingPos) {
  for (const auto& [pos, effects] : m_HeroEffects)
    for (const Effect& effect : effects)
      SetClock(effect.Obj, freezingPos != 0 && (pos == freezingPos || pos > BattlePlaces) ? Clock::Real : Clock::Game);
}
