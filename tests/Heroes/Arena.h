#pragma once
#include <deque>
#include <memory>
#include <set>
#include <vector>

#include "Battle/Buff/LBuffManager.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/HeroState/LFSMHeroStateAttack.h"
#include "Battle/HeroState/LFiniteStateMachine.h"
#include "Battle/LBattleBase.h"
#include "Battle/Skill/LSkillManager.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/SkillTables.h"
#include "Kit/Kit.h"

// The skills of the tests' heroes. The bar gains 1000 points a second. An attack holds the field for 0.2 s, lasts 0.5 s
// and fires nothing, unless a line says otherwise.
namespace skill {
enum Id {
  A = 1,  // pool skills, charged in 2, 1 and 1 s
  B,
  C,
  Quick,         // attacks without a charge
  Ultimate,      // 1 s of black screen, then stops the battle for 1 s
  Interrupting,  // comes with each hit and cuts in
  Queued,        // comes with each hit and waits for its turn
  Button,        // with a full gauge, by a tap
  LastStand,     // at zero health; the hero dies at its end
  Cocoon,        // at zero health; the hero goes on
  Clockwork,     // after 5 s, then every 3 s, three times
  Strong,        // breaks A off
  Pusher,        // knocks A back by 1000 points
  OddType,       // comes with each hit, neither by itself nor by a button
  OddMode,       // comes with each hit, and neither waits nor cuts in
  Wounded,       // cuts in whenever 30 per cent of the health are lost, twice
  Shot,          // as Quick and Strong; it moves after 0.05 s, shows effect 11 after 0.2 s and hits for 100 after 0.4 s
  Volley,        // as Ultimate, with the parts of Shot
  Unlearned,     // nobody has a level of it
};
}

constexpr int PlainBullet = 1;  // 100 at once, and never misses

// A battlefield without waves: the test puts the heroes there and starts and stops the fight.
class ArenaTest : public kit::GameTest {
 protected:
  class Arena : public LBattleBase {
   public:
    using LBattleBase::MakeCurrent;
    bool IsFirstSpell(int pos) override { return m_First.erase(pos) > 0; }
    double GetActionPointsOnStartByPos(int) const override { return 0.5; }
    std::set<int> m_First;  // positions whose next charge is the first of the wave
  };

  ArenaTest();
  ~ArenaTest() override;

  static CardProperty Card(std::vector<int> pool = {skill::A}, std::vector<int> triggers = {});
  LHeroBattle& Put(int pos, CardProperty card = Card());
  void Start();
  void Stop();
  void SetSpeed(double speed);

  static LBuffConfig Buff(Enum_Buff_Effect_Type effect, double param1 = 0);
  static LBuffConfig Correction(Enum_AttributeType attribute, double percent, double points = 0);
  void Give(LHeroBattle& hero, const LBuffConfig& buff, double seconds = 1000) {
    hero.m_BuffManager->CreateBuff(hero.m_PosID, m_BuffRows.emplace_back(buff), seconds * 1000, 1, nullptr);
  }
  static int Casting(LHeroBattle& hero) { return hero.m_SkillManager->GetCurrentSkill()->m_DataCfg->Id; }
  static bool Is(const LHeroBattle& hero, Enum_HeroState state) { return hero.m_FSM->Is(state); }
  static bool Tap(int pos) {
    bool accepted = false;
    EVENT_UNIQUESKILL_START(pos, [&](bool yes) { accepted = yes; });
    return accepted;
  }

  std::deque<LBuffConfig> m_BuffRows;
  std::shared_ptr<Arena> arena = std::make_shared<Arena>();
};
