#include "Manager/BattleView/BattleStage.h"

#include <algorithm>

#include "Battle/BattleState.h"
#include "Common/Records/HeroInfoShowData.h"
#include "Common/UISessionID.h"
#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Excels/TextTables.h"
#include "Framework/FWFacade.h"
#include "Manager/LResManager.h"
#include "Manager/LSoundManager.h"
#include "Manager/UIManager.h"

using host::Clock;
using host::Node;

namespace {

constexpr const char* Bundle = "Assets/Res_CN/Prefabs/UI2/BattleUI";
const std::vector<std::string> Templates = {"BattleScene",
                                            "ColorTest",
                                            "BuffImg",
                                            "Minion_Blood",
                                            "Boss_Blood",
                                            "MinBoss_Blood",
                                            "Monster_Blood",
                                            "Monster_NoneEp_Blood",
                                            "UIOnOwn",
                                            "Buff_Blood",
                                            "MinBoss_NoneEp_Blood",
                                            "Boss_NoneEp_Blood"};
constexpr int NewCardEffect = 10101011;

double LifeTimeOf(int resource) { return Game().GetResConfigByID(resource).LifeTime.value_or(0.1); }

}  // namespace

BattleStage::BattleStage(ENUM_BattleMode mode) : m_Mode(mode) {
  if (mode == ENUM_BattleMode::PVE || mode == ENUM_BattleMode::PVEBoss)
    m_Level = &Game().GetLevelConfigByID(Game().GetNewLevel());
}

BattleStage::~BattleStage() {
  if (const auto sounds = FWFacade::Instance().FindMgr(mgr_name::SoundManager))
    sounds->SetBoolMute_BackgroundMusic(false);
  m_Scene.Destroy();
}

void BattleStage::Load(std::set<int> resources, std::function<void(double)> progress) {
  m_Resources = std::move(resources);
  m_Progress = std::move(progress);
  Listen(EVENT_BATTLE_VOICES_READY, [this] { OnReport(); });
  BindFlow();
  BindNumbers();
  BindSkills();
  BindStatuses();
  GetMgr(mgr_name::ResManager)
      .GetAssetsByPath(Bundle, Templates, [weak = weak_from_this()](const std::vector<host::Asset>& templates) {
        if (const auto stage = weak.lock()) stage->Build(templates);
      });
}

void BattleStage::Build(const std::vector<host::Asset>& templates) {
  if (GlobleBattleState == Enum_Battlefield_Type::Over) return;
  const auto controls = TheUI().Shown(UISessionID::BattleUI);
  if (!controls) throw host::GameError("a battle without its controls");
  for (size_t i = 0; i < Templates.size(); ++i) m_Forms[Templates[i]] = templates[i].Form;
  m_Scene = m_Forms["BattleScene"].Create(host::FindAny("BattleCanvas"));
  m_Hud = controls->View().Root;
  m_Points.FindScene(m_Scene, m_Hud);
  m_Texts.SetTemplate(m_Forms["ColorTest"]);
  m_Buffs.SetTemplate(m_Forms["BuffImg"]);
  m_Ground.Find(m_Points.Background(), m_Hud, [this] {
    m_Effects.DestroyAll();
    m_Buffs.RemoveAll();
    EVENT_BATTLE_NEXT();
  });
  GetMgr(mgr_name::ResManager)
      .LoadAssetByResList(
          {m_Resources.begin(), m_Resources.end()},
          [weak = weak_from_this()](const LResManager::Assets& assets) {
            const auto stage = weak.lock();
            if (!stage) return;
            stage->m_Assets.Set(assets);
            stage->OnReport();
          },
          m_Progress);
}

void BattleStage::OnReport() {
  if (++m_Reports != 2) return;
  if (m_Mode != ENUM_BattleMode::PVPFROMPVE) return Start();
  constexpr double TimeToSeeBothTeams = 2;  // loading itself takes a moment only
  host::After(TimeToSeeBothTeams, [weak = weak_from_this()] {
    if (const auto stage = weak.lock()) stage->Start();
  });
}

void BattleStage::Start() {
  m_Scene.OnFrame([this](double) { m_Bars.Update(m_Bodies.AllAlive(), IsWaves()); });
  CloseLoading();
  const Node root = m_Hud;
  root.SetPos({0, 0});  // it opened out of sight
  root.Find("Panel").SetActive(true);
  if (IsWaves()) {
    m_BossDamageText = root.Find("Panel/Panel_TopWorldBoss/TotalDamage/Value");
    m_BossDamageText.SetText(0);
  }
  EVENT_BATTLE_EMBATTLE_COMPLETE();
}

void BattleStage::CloseLoading() {
  if (m_Mode == ENUM_BattleMode::PVPFROMPVE)
    return host::After(0, [] { CloseWindow(UISessionID::ArenaBattleLoading); });
  const auto loading = TheUI().Shown(UISessionID::LocalLoad);
  if (!loading) return;
  loading->View().Root.Find("BG").SetActive(false);
  loading->View().Root.Trigger("SpLoadEnd");
  host::After(1, [] { CloseWindow(UISessionID::LocalLoad); });
}

// ---- Heroes enter ----

// A body whose template was not loaded leaves its place empty; the battle goes on.
bool BattleStage::AddBody(int pos, int resource) {
  const Node body = m_Assets.Create(resource, m_Points.HeroParent(pos));
  if (!body) return false;
  m_Points.RegisterBody(pos, body);
  m_Bodies.Add(pos, body);
  m_Bars.Forget(pos);
  return true;
}

void BattleStage::AddBar(int pos, const char* form, const char* parent, double scale, int level, int spMax,
                         int bossLayers) {
  const Node place = m_Bodies.Get(pos).TryFind(parent);
  if (!place) return;
  const Node bar = m_Forms[form].Create(place);
  bar.SetScale(scale);
  for (const char* text : {"LvIcon/Text", "textbg/Text"}) bar.TryFind(text).SetText(level);
  m_Bars.Add(pos, bar, spMax, bossLayers);
}

double BattleStage::AddEnemy(int pos, int body, int appearEffect, std::function<void()> addBar) {
  if (!AddBody(pos, body)) return 0.1;
  m_Bodies.SetClock(pos, Clock::Real);
  EVENT_HERO_PLAYANIMATION({pos}, Enum_AnimTrigger::Appear);
  EVENT_EFFECTS_CREATE({.posID = pos, .resID = appearEffect});
  const double seconds = LifeTimeOf(appearEffect);
  if (seconds > 1)
    m_Timers.Add(Clock::Game, seconds - 1, std::move(addBar));
  else
    addBar();
  return seconds;
}

double BattleStage::AddMonster(int pos, int monster) {
  const LMonsterConfig& row = Game().GetLMonsterConfigByID(monster);
  return AddEnemy(pos, row.Body_Enemy, row.AppearEffect_Enemy, [this, pos, &row] {
    const bool energy = row.IsEnergy == 1;
    switch (row.Type) {
      case monster_type::Monster:
        return AddBar(pos, energy ? "Monster_Blood" : "Monster_NoneEp_Blood", "Canvas", 0.0135, row.Level, row.SPMax);
      case monster_type::SmallBoss:
        return AddBar(pos, energy ? "MinBoss_Blood" : "MinBoss_NoneEp_Blood", "Canvas", 0.0135, row.Level, row.SPMax);
      case monster_type::Boss:
        return AddBar(pos, energy ? "Boss_Blood" : "Boss_NoneEp_Blood", "Canvas", 0.009, row.Level, row.SPMax,
                      std::max(row.HPNumber, 1));
      case monster_type::Minion:
        return AddBar(pos, "Minion_Blood", "Canvas", 0.0135, row.Level, row.SPMax);
    }
  });
}

double BattleStage::AddEnemyHero(int pos, int hero, int level) {
  const HeroDisplayRow row = Game().GetHeroConfigJudgmentWakeByID(hero);
  return AddEnemy(pos, row.Body_Enemy, row.cfg->AppearEffect_Enemy, [this, pos, level, spMax = row.cfg->SPMax] {
    AddBar(pos, "Monster_Blood", "Canvas", 0.015, level, spMax);
  });
}

void BattleStage::AddOwnHero(int pos, int hero, int level, int stars) {
  const HeroDisplayRow row = Game().GetHeroConfigJudgmentWakeByID(hero);
  if (!AddBody(pos, row.Body_Own)) return;
  AddBar(pos, "UIOnOwn", "body/Blood", 1, level, row.cfg->SPMax);
  for (int i = 1; i <= 6; ++i) m_Bars.Obj(pos).TryFind("star/star" + std::to_string(i)).SetActive(i <= stars);

  const Node body = m_Bodies.Get(pos);
  const Node ultimate = body.Find("body/StrokesBut"), trigger = body.Find("body/SmallStrokessBut");
  ultimate.SetActive(false);
  trigger.SetActive(false);
  ultimate.OnPress([this, pos] { Tap(pos, true); });
  trigger.OnPress([this, pos] { Tap(pos, false); });
  m_Glows.SetButtons(pos, ultimate, trigger);
}

void BattleStage::OnCreateHeroes(const CreateHeroInfo& info) {
  if (GlobleBattleState == Enum_Battlefield_Type::Over) return;
  const auto left = std::make_shared<size_t>(info.positions.size());
  const auto made = [left, positions = info.positions] {
    if (--*left == 0) EVENT_BATTLE_CREATEHERO_COMPLETE(positions);
  };
  double longest = 0.1;
  for (size_t i = 0; i < info.positions.size(); ++i) {
    const int pos = info.positions[i];
    const HeroRecord* record = i < info.serverHeros.size() ? info.serverHeros[i].get() : nullptr;
    if (const auto own = info.ownRecords.find(pos); own != info.ownRecords.end()) record = own->second.get();
    if (IsOwnPlace(pos)) {
      const int hero = record ? record->heroId : info.ids.at(i);
      const auto saved = record ? nullptr : Game().GetSaveHeroData(hero);
      if (!record) record = saved.get();
      AddOwnHero(pos, hero, record ? record->level : 1, record ? record->starLevel : 1);
    } else if (IsWaves() && !record) {
      longest = std::max(longest, AddMonster(pos, info.ids.at(i)));
    } else {
      longest =
          std::max(longest, AddEnemyHero(pos, record ? record->heroId : info.ids.at(i), record ? record->level : 1));
    }
    if (Reveals(pos))
      Reveal(pos, longest, made);
    else
      made();
  }
}

bool BattleStage::Reveals(int pos) const {
  if (m_Mode != ENUM_BattleMode::PVE || !m_Level->NewHero) return false;
  const RevealedHero& hero = *m_Level->NewHero;
  return pos == SidePlaces + hero.Slot && m_CurrentWave == hero.Wave && Game().GetMaxStar(m_Level->Id) == 0;
}

void BattleStage::Reveal(int pos, double appearTime, std::function<void()> seen) {
  m_Timers.Add(Clock::Game, appearTime, [pos] { EVENT_EFFECTS_CREATE({.posID = pos, .resID = NewCardEffect}); });
  m_Timers.Add(Clock::Game, appearTime + LifeTimeOf(NewCardEffect),
               [hero = m_Level->NewHero->HeroId, weak = weak_from_this(), seen = std::move(seen)] {
                 if (GlobleBattleState == Enum_Battlefield_Type::Over) return;
                 OpenWindow(HeroInfoShowData{.HeroId = hero,
                                             .theCallBack =
                                                 [weak, seen] {
                                                   if (weak.lock()) seen();
                                                 },
                                             .theEffect = true});
               });
}
