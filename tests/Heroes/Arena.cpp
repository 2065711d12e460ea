#include "Heroes/Arena.h"

#include "Battle/BattleState.h"
#include "Data/LDataManager.h"
#include "Excels/GemTables.h"
#include "Excels/LoadTable.h"
#include "Host/Random.h"

namespace {

LSkillConfig Row(int id, Enum_Skill_Type type, int points) {
  LSkillConfig row;
  row.SkillId = row.Id = id;
  row.SkillType = static_cast<int>(type);
  row.SpellAP = points;
  row.Attack_Time = 0.5;
  row.Attack_FreezeTime = 0.2;
  row.BulletHurtType = 1;
  row.RewardEnergyValue = 100;
  row.RewardSPValue = 1;
  row.UnEndure_Value = 10;
  row.Endure_Value = 60;
  return row;
}

LSkillConfig Trigger(int id, Enum_SkillTrigger_Event event, Enum_Skill_Trigger_Type type, int mode, int times = 0,
                     double param = 0, double param2 = 0) {
  LSkillConfig row = Row(id, Enum_Skill_Type::Trigger, 1000);
  row.TriggerSkill = SkillTrigger{static_cast<int>(event), static_cast<int>(type), mode, times, param, param2};
  return row;
}

LSkillConfig Shooting(int id, LSkillConfig row) {
  row.SkillId = row.Id = id;
  row.SpellAP = 0;
  row.AttackAnim = SkillAnimation{50, "Shoot"};
  row.Res_Attack = {{11, 0.2}};
  row.BulletList = {{.BulletId = PlainBullet, .DelayTime = 0.4, .TargetFormula = target_formula::AllEnemies}};
  return row;
}

std::vector<LBulletConfig> Bullets() {
  LBulletConfig row;
  row.Id = PlainBullet;
  row.BulletType = bullet_type::Plain;
  row.AttackType = 1;
  row.HurtFixed = 100;
  row.HurtHit = 1000;
  row.CritHurt = -1;  // a crit counts once
  row.HurtPart = {{1, 100, 0}};
  return {row};
}

std::vector<LSkillConfig> Skills() {
  using Type = Enum_Skill_Trigger_Type;
  using Event = Enum_SkillTrigger_Event;
  LSkillConfig ultimate = Row(skill::Ultimate, Enum_Skill_Type::Super, 0);
  ultimate.BlackScreenTime = 1000;
  ultimate.Attack_FreezeTime_Globle = 1;
  LSkillConfig lastStand = Trigger(skill::LastStand, Event::ZeroHealth, Type::Auto, 2);
  lastStand.DieOnFinish = 1;
  LSkillConfig strong = Row(skill::Strong, Enum_Skill_Type::Normal, 1000), pusher = strong;
  strong.UnEndure_Value = 100;
  pusher.Id = pusher.SkillId = skill::Pusher;
  pusher.UnEndure_Value = 50;
  pusher.BreakRemoveAP = 1000;
  return {
      Row(skill::A, Enum_Skill_Type::Normal, 2000),
      Row(skill::B, Enum_Skill_Type::Normal, 1000),
      Row(skill::C, Enum_Skill_Type::Normal, 1000),
      Row(skill::Quick, Enum_Skill_Type::Normal, 0),
      ultimate,
      Trigger(skill::Interrupting, Event::BeHitRandom, Type::Auto, 2, 0, 100),
      Trigger(skill::Queued, Event::BeHitRandom, Type::Auto, 1, 0, 100),
      Trigger(skill::Button, Event::SPFull, Type::Button, 2),
      lastStand,
      Trigger(skill::Cocoon, Event::ZeroHealth, Type::Auto, 2),
      Trigger(skill::Clockwork, Event::DelayTime, Type::Auto, 1, 3, 5000, 3000),
      strong,
      pusher,
      Trigger(skill::OddType, Event::BeHitRandom, Type{3}, 2, 0, 100),
      Trigger(skill::OddMode, Event::BeHitRandom, Type::Auto, 3, 0, 100),
      Trigger(skill::Wounded, Event::HurtCount, Type::Auto, 2, 2, 30),
      Shooting(skill::Shot, strong),
      Shooting(skill::Volley, ultimate),
      Row(skill::Unlearned, Enum_Skill_Type::Normal, 1000),
  };
}

std::vector<LNuclearEffectConfig> GemEffects() {
  const auto row = [](int id, int kind, double param1, double param2) {
    LNuclearEffectConfig effect;
    effect.Id = id;
    effect.SetEffectType = kind;
    effect.SetEffectParam1 = param1;
    effect.SetEffectParam2 = param2;
    return effect;
  };
  return {row(1, 13, 40, 10), row(2, 13, 40, 5), row(3, 17, 30, 20), row(4, 1, 99, 99), row(5, 19, 15, 0)};
}

}  // namespace

ArenaTest::ArenaTest() {
  // Tables are kept for the whole run, so the first one wins.
  static const bool once = [] {
    KeepLoadedTable(LSkillConfig::TableName, std::make_shared<const Table<LSkillConfig>>(Skills()));
    KeepLoadedTable(LNuclearEffectConfig::TableName, std::make_shared<const Table<LNuclearEffectConfig>>(GemEffects()));
    KeepLoadedTable(LBulletConfig::TableName, std::make_shared<const Table<LBulletConfig>>(Bullets()));
    return true;
  }();
  (void)once;
  host::SeedRandom(1);
  host::SetTimeScale(1);
  GlobleBattleState = Enum_Battlefield_Type::Over;
  arena->MakeCurrent();
}

ArenaTest::~ArenaTest() {
  EVENT_BATTLE_FINISH();
  GlobleBattleState = Enum_Battlefield_Type::Over;
  Game().SetBattleSpeed(1);
  attackFreeze = false;
  g_KillSkillCount_Own = g_KillSkillCount_Own1 = g_BlackScreenHeroPos = 0;
}

CardProperty ArenaTest::Card(std::vector<int> pool, std::vector<int> triggers) {
  CardProperty card;
  card.Id = card.heroId = 1001;
  card.HealthMax = 1000;
  card.EnergyMax = 1000;
  card.SPMax = 4;
  card.Restore = 150;
  card.PA = 500;
  card.ARM = card.MR = 1000;
  card.LV = 10;
  card.DieDurationTime = 1.5;
  card.DieEffectDelay = 0.3;
  card.SkillPool = card.SkillPoolEnemy = std::move(pool);
  card.SpecialSkillID = card.SpecialSkillIDEnemy = std::move(triggers);
  card.KillSkillID = card.KillSkillIDEnemy = skill::Ultimate;
  for (int id = skill::A; id < skill::Unlearned; ++id) card.SkillLVs.push_back({id, 1});
  return card;
}

LHeroBattle& ArenaTest::Put(int pos, CardProperty card) {
  const bool own = IsOwnPlace(pos);  // who takes the other side's skills has none
  (own ? card.SkillPoolEnemy : card.SkillPool).clear();
  (own ? card.SpecialSkillIDEnemy : card.SpecialSkillID).clear();
  (own ? card.KillSkillIDEnemy : card.KillSkillID) = 0;
  arena->m_Heros[pos] = std::make_shared<LHeroBattle>(std::move(card), pos);
  EVENT_BATTLE_CREATEHERO_COMPLETE({pos});
  return *arena->m_Heros[pos];
}

void ArenaTest::Start() {
  arena->ResetQueue();
  GlobleBattleState = Enum_Battlefield_Type::Start;
  EVENT_BATTLE_START(90);
  arena->m_Transitions = false;
}

void ArenaTest::Stop() {
  GlobleBattleState = Enum_Battlefield_Type::Stop;
  EVENT_BATTLE_STOP();
  EVENT_BATTLE_STOP_DONE();
  arena->m_Transitions = true;
}

void ArenaTest::SetSpeed(double speed) {
  Game().SetBattleSpeed(speed);
  arena->UpdateTimeScale();
}

LBuffConfig ArenaTest::Buff(Enum_Buff_Effect_Type effect, double param1) {
  LBuffConfig row;
  row.Id = 100 + static_cast<int>(effect);
  row.Class = row.Id;
  row.OverlayType = 9;
  row.StopType = {1};
  row.Effect = static_cast<int>(effect);
  row.EffectParam1 = param1;
  return row;
}

LBuffConfig ArenaTest::Correction(Enum_AttributeType attribute, double percent, double points) {
  LBuffConfig row = Buff(Enum_Buff_Effect_Type::PropertyCorrect);
  row.EffectParam3.emplace();
  row.EffectParam3->ID = static_cast<int>(attribute);
  row.EffectParam3->PercentBase = percent;
  row.EffectParam3->ParamBase = points;
  return row;
}
