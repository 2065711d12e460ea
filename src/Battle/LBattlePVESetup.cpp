#include <algorithm>

#include "Battle/BattleState.h"
#include "Battle/Buff/LBuffManager.h"
#include "Battle/Bullet/LBulletFactory.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattlePVE.h"
#include "Common/Guide.h"
#include "Common/Records/BattleUIData.h"
#include "Data/LDataManager.h"
#include "Excels/GuideTables.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"
#include "Host/Clock.h"

// What comes before the fight: the hand-off, the view's scene and bodies, the heroes of both sides, auras and entrance
// buffs.

namespace {
constexpr double FightAfter = 2;  // seconds from the enemies' appearance
}  // namespace

LBattlePVE& LBattlePVE::Instance() {
  static const auto instance = std::make_shared<LBattlePVE>();
  return *instance;
}

// ---- Hand-off ----

void LBattlePVE::InitData(const LLevelConfig& level, const std::map<int, int>& heroes, BattleResultCallback onResult) {
  MakeCurrent();
  m_OwnRecords.clear();
  BeginLevel(level, heroes, std::move(onResult));
}

void LBattlePVE::InitData(const LLevelConfig& level, const std::map<int, LGuideHeroConfig>& heroes,
                          BattleResultCallback onResult) {
  MakeCurrent();
  m_OwnRecords.clear();
  std::map<int, int> ids;
  for (const auto& [pos, row] : heroes) {
    ids[pos] = row.heroId;
    m_OwnRecords[pos] = std::make_shared<const HeroRecord>(ToHeroRecord(row));
  }
  BeginLevel(level, std::move(ids), std::move(onResult));
}

void LBattlePVE::BeginLevel(const LLevelConfig& level, std::map<int, int> heroes, BattleResultCallback onResult) {
  const auto isUnused = [](const std::vector<int>& wave) {
    return wave.size() == SidePlaces && std::ranges::count(wave, 0) == SidePlaces;
  };
  m_LevelCfg = &level;
  m_EnemyHeros.clear();
  Begin(Game().GetLevelTypeConfig(level.Type), std::move(heroes),
        3 - isUnused(level.Enemys1ID) - isUnused(level.Enemys2ID) - isUnused(level.Enemys3ID), std::move(onResult));
}

void LBattlePVE::BeginAgainstTeams(const LLevelTypeConfig& levelType, const std::vector<int>& heroes,
                                   std::vector<std::vector<HeroRecordPtr>> enemies, BattleResultCallback onResult) {
  const auto priority = [](const HeroRecordPtr& hero) { return Game().GetHeroConfigByID(hero->heroId).Priority; };
  for (auto& team : enemies) {
    std::ranges::stable_sort(team, [&](const auto& a, const auto& b) { return priority(a) < priority(b); });
    if (team.size() > SidePlaces) team.resize(SidePlaces);  // there is no place for more
  }
  std::map<int, int> places;
  for (size_t i = 0; i < heroes.size() && i < SidePlaces; ++i) places[static_cast<int>(i) + 1] = heroes[i];
  m_LevelCfg = nullptr;
  m_OwnRecords.clear();
  m_EnemyHeros = std::move(enemies);
  const int waves = static_cast<int>(m_EnemyHeros.size());
  Begin(levelType, std::move(places), waves, std::move(onResult));
}

void LBattlePVE::Begin(const LLevelTypeConfig& levelType, std::map<int, int> heroes, int waves,
                       BattleResultCallback onResult) {
  m_InProgress = true;
  m_LevelTypeCfg = &levelType;
  m_SaveHeroList = std::move(heroes);
  std::erase_if(m_SaveHeroList, [](const auto& place) { return place.second == 0; });
  m_CallbackOnResult = std::move(onResult);
  GlobleBattleState = Enum_Battlefield_Type::Start;
  m_Transitions = true;
  host::SetTimeScale(1);
  m_Round = 0;
  m_MaxRound = std::max(waves, 1);
  m_DieCount = 0;
  m_TimeDuration = 0;
  ResetQueue();  // before the heroes that may still wait in it go
  m_Heros = {};
  m_HeroDatas.clear();
  m_AuraBuffs = {};
  m_TotalOutPutDamages.clear();

  m_Listeners.push_back(EVENT_HERO_DEAD.Add([this](int pos) { OnHeroDead(pos); }));
  m_Listeners.push_back(EVENT_BATTLE_HALFWAY_QUIT.Add([this] { OnHalfwayQuit(); }));
  m_Listeners.push_back(EVENT_BATTLE_PAUSE.Add([this](bool) { OnBattlePause(); }));
  m_Listeners.push_back(EVENT_BATTLE_NEXT.Add([this] { OnBattleNext(); }));
  m_CreateListener = EVENT_BATTLE_EMBATTLE_COMPLETE.Add([this] { OnEmBattleComplete(); });
  InitEmbattle();
}

void LBattlePVE::InitEmbattle() {
  const auto type = static_cast<LevelType>(m_LevelCfg->Type);
  const bool isBoss = type == LevelType::WorldBoss || type == LevelType::Gold;
  EVENT_BATTLE_EMBATTLE(MakeEmbattleInfo(isBoss ? ENUM_BattleMode::PVEBoss : ENUM_BattleMode::PVE));
}

EmbattleInfo LBattlePVE::MakeEmbattleInfo(ENUM_BattleMode mode) const {
  EmbattleInfo info;
  info.BattleMode = mode;
  info.heroIds = m_SaveHeroList;
  info.levelTypeCfg = m_LevelTypeCfg;
  info.heroData = m_OwnRecords;
  if (m_LevelCfg) info.monsterIds = GetLevelMonsters(*m_LevelCfg);
  info.backgroundRes = m_LevelTypeCfg->BackgroundRes;
  for (const EntranceBuff& buff : m_LevelCfg ? m_LevelCfg->StarGetBuff : m_LevelTypeCfg->StarGetBuff)
    info.buffIds.push_back(buff.ID);
  for (const auto& team : m_EnemyHeros)
    info.theEnemyHeroList.insert(info.theEnemyHeroList.end(), team.begin(), team.end());
  return info;
}

std::vector<int> LBattlePVE::GetLevelMonsters(const LLevelConfig& level) {
  std::vector<int> monsters = level.Enemys1ID;
  monsters.insert(monsters.end(), level.Enemys2ID.begin(), level.Enemys2ID.end());
  monsters.insert(monsters.end(), level.Enemys3ID.begin(), level.Enemys3ID.end());
  return monsters;
}

void LBattlePVE::OnEmBattleComplete() {
  m_CreateListener.Remove();
  CheckAutoFight();
  m_BattleWave = std::make_unique<LBattleWave>();
  CreateHeros();
}

void LBattlePVE::CheckAutoFight() {
  m_AutoFight = m_LevelTypeCfg->AutoBattleSwitch == 0;
  if (!m_AutoFight && TheGuide().IsGuideForceComplete() && !TheGuide().iSReturnLockScrrrn() && m_LevelTypeCfg->Type) {
    const auto& choices = Game().GetBattleAuto();
    const auto found =
        std::ranges::find_if(choices, [this](const auto& choice) { return choice.Type == *m_LevelTypeCfg->Type; });
    m_AutoFight = found != choices.end() && found->Bool;
  }
  if (m_AutoFight) EVENT_BATTLE_AUTOMATIC(true);
}

// ---- Heroes ----

void LBattlePVE::CreateHeros() {
  CreateHeroInfo request;
  request.ownRecords = m_OwnRecords;
  for (auto place = m_SaveHeroList.rbegin(); place != m_SaveHeroList.rend(); ++place) {
    const auto [pos, hero] = *place;
    const auto record = m_OwnRecords.find(pos);
    m_Heros[pos] = record != m_OwnRecords.end() ? std::make_shared<LHeroBattle>(*record->second, pos)
                                                : std::make_shared<LHeroBattle>(Game().GetHeroConfigByID(hero), pos);
    SetUpHero(*m_Heros[pos]);
    request.positions.push_back(pos);
    request.ids.push_back(hero);
  }
  if (request.positions.empty()) {
    EndWave(false);  // nobody to fight
    return;
  }
  RequestHeros(std::move(request), [this] { StartBattle(); });
}

void LBattlePVE::CreateEnemys() {
  CreateHeroInfo request;
  if (m_LevelCfg) {
    const std::vector<int>* waves[] = {&m_LevelCfg->Enemys1ID, &m_LevelCfg->Enemys2ID, &m_LevelCfg->Enemys3ID};
    const std::vector<int>& wave = *waves[m_Round - 1];
    // The place of a 0 keeps whom it held: a fallen enemy of an earlier wave stays there.
    for (int i = std::min(static_cast<int>(wave.size()), SidePlaces); i >= 1; --i) {
      if (wave[i - 1] == 0) continue;
      request.positions.push_back(SidePlaces + i);
      request.ids.push_back(wave[i - 1]);
      m_Heros[SidePlaces + i] =
          std::make_shared<LHeroBattle>(Game().GetLMonsterConfigByID(wave[i - 1]), SidePlaces + i);
    }
  } else {
    request.serverHeros = m_EnemyHeros.at(m_Round - 1);
    int pos = SidePlaces;
    for (const HeroRecordPtr& record : request.serverHeros) {
      request.positions.push_back(++pos);
      m_Heros[pos] = std::make_shared<LHeroBattle>(*record, pos);
    }
  }
  for (const int pos : request.positions) SetUpHero(*m_Heros[pos]);
  if (request.positions.empty()) {
    EndWave(true);
    return;
  }
  RequestHeros(std::move(request), [this] {
    m_Handles.Add(host::Clock::Game, FightAfter, [this] {
      FireFlight();
      SetBuffByFireBefore();
      TheGuide().CheckGuideForce(m_Round == 1 ? Trigger::FirstWave : Trigger::LaterWave);
    });
  });
}

// Has the view build the bodies; they get the energy that their gems bring along.
void LBattlePVE::RequestHeros(CreateHeroInfo request, std::function<void()> onCreated) {
  m_CreateListener =
      EVENT_BATTLE_CREATEHERO_COMPLETE.Add([this, request, onCreated](const std::vector<int>& positions) {
        if (positions.size() != request.positions.size()) return;
        const auto kept = std::move(m_CreateListener);
        const bool isOwn = IsOwnPlace(request.positions.front());
        CheckHeroEnergyFromStone(isOwn ? 1 : FirstEnemyPlace, isOwn ? SidePlaces : BattlePlaces);
        OnHerosCreated(request);
        onCreated();
      });
  EVENT_BATTLE_CREATEHERO(request);
}

// ---- Auras and entrance buffs ----

void LBattlePVE::UseHaloSkill() {
  m_AuraBuffs = {};
  const auto heroes = m_Heros;
  for (const auto& hero : heroes) {
    if (!hero) continue;
    for (const int id : hero->m_CardCfg.AuraSkillID) {
      const LSkillConfig& skill = Game().GetSkillConfigByID(id);
      if (IsNoTargetToAttack(hero->m_PosID, skill.BulletHurtType)) continue;
      const BulletCreater creater{BulletCreater::Skill, skill.SkillId, false, skill.SkillType};
      for (const SkillBullet& bullet : skill.BulletList)
        LBulletFactory::CreatBullet(*this, creater, *hero, bullet.BulletId, hero->GetSkillLVBySkillID(id),
                                    bullet.TargetFormula, bullet.TargetFormulaArgs, skill.BulletHurtType,
                                    skill.SkillElementType);
    }
  }
}

void LBattlePVE::SetBuffByFireBefore() {
  const auto holdsAnyone = [this](int first, int last) {
    return std::any_of(m_Heros.begin() + first, m_Heros.begin() + last + 1,
                       [](const auto& hero) { return hero != nullptr; });
  };
  // The row that is meant, or the other one when nobody stands there.
  const auto grantRow = [&](const EntranceBuff& buff, int firstPlace, bool front) {
    if (!holdsAnyone(firstPlace + (front ? 0 : 2), firstPlace + (front ? 1 : 4))) front = !front;
    GrantBuff(firstPlace + (front ? 0 : 2), firstPlace + (front ? 1 : 4), buff.ID, buff.Time, buff.BuffLv);
  };
  for (const EntranceBuff& buff : m_LevelCfg ? m_LevelCfg->StarGetBuff : m_LevelTypeCfg->StarGetBuff) {
    if (buff.Wave != m_Round) continue;
    switch (static_cast<Enum_Entrance_Buff_Target>(buff.Target)) {
      case Enum_Entrance_Buff_Target::All:
        GrantBuff(1, BattlePlaces, buff.ID, buff.Time, buff.BuffLv);
        break;
      case Enum_Entrance_Buff_Target::Own_All:
        GrantBuff(1, SidePlaces, buff.ID, buff.Time, buff.BuffLv);
        break;
      case Enum_Entrance_Buff_Target::Own_Forward:
        grantRow(buff, 1, true);
        break;
      case Enum_Entrance_Buff_Target::Own_Back:
        grantRow(buff, 1, false);
        break;
      case Enum_Entrance_Buff_Target::Enemy_All:
        GrantBuff(FirstEnemyPlace, BattlePlaces, buff.ID, buff.Time, buff.BuffLv);
        break;
      case Enum_Entrance_Buff_Target::Enemy_Forward:
        grantRow(buff, FirstEnemyPlace, true);
        break;
      case Enum_Entrance_Buff_Target::Enemy_Back:
        grantRow(buff, FirstEnemyPlace, false);
        break;
    }
  }
}

void LBattlePVE::GrantBuff(int firstPos, int lastPos, int buff, double milliseconds, int lv) {
  for (int pos = firstPos; pos <= lastPos; ++pos)
    if (LHeroBattle* hero = GetHeroByPosID(pos)) hero->m_BuffManager->CreateBuff(pos, buff, milliseconds, lv, nullptr);
}
