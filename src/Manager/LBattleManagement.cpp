#include "Manager/LBattleManagement.h"

#include "Common/Records/BattleUIData.h"
#include "Common/UISessionID.h"
#include "EventSystem/EventDefine.h"
#include "Framework/FWFacade.h"
#include "Host/Assets.h"
#include "Manager/BattleView/BattleResources.h"
#include "Manager/BattleView/BattleStage.h"
#include "Manager/UIManager.h"

namespace {

Node MakeShield() {
  constexpr int BelowFatalNotices = 49;
  const Node shield = Node::Create("BattleShield", host::FindAny("UILayer"));
  shield.InitPos();
  shield.SetSortOrder(BelowFatalNotices, true);
  shield.OnPress([] {});
  return shield;
}

}  // namespace

LBattleManagement::LBattleManagement() {
  for (const auto* event : {&EVENT_BATTLE_EMBATTLE, &EVENT_BATTLE_EMBATTLE_EXPEDITION,
                            &EVENT_BATTLE_EMBATTLE_PVP_FROMPVE, &EVENT_BATTLE_EMBATTLE_PVP_DUOBAO})
    m_Listeners.push_back(event->Add(
        [this](const EmbattleInfo& info) { Begin(info.BattleMode, info.levelTypeCfg, BattleResources(info)); }));
  m_Listeners.push_back(EVENT_BATTLE_EMBATTLE_PVP.Add([this](const ReplayEmbattleInfo& info) {
    Begin(ENUM_BattleMode::PVP, info.levelTypeCfg, BattleResources(info));
  }));
  for (const auto* event : {&EVENT_BATTLE_EMBATTLE_COMPLETE, &EVENT_BATTLE_FINISH})
    m_Listeners.push_back(event->Add([this] { m_Shield.Destroy(); }));
  m_Listeners.push_back(EVENT_BATTLE_FINISH.Add([this] { m_Stage.reset(); }));
}

LBattleManagement::~LBattleManagement() = default;

const host::Asset& LBattleManagement::GetResourceByResID(int id) const {
  static const host::Asset none;
  return m_Stage ? m_Stage->Assets().Get(id) : none;
}

void LBattleManagement::Begin(ENUM_BattleMode mode, const LLevelTypeConfig* levelType, std::set<int> resources) {
  m_Stage.reset();
  // Those of the battle before, when this one follows it at once.
  if (TheUI().IsShownScene(UISessionID::BattleUI)) CloseWindow(UISessionID::BattleUI);
  m_Stage = std::make_shared<BattleStage>(mode);
  m_Shield.Destroy();
  m_Shield = MakeShield();
  const bool arena = mode == ENUM_BattleMode::PVPFROMPVE;
  OpenWindow(arena ? UISessionID::ArenaBattleLoading : UISessionID::LocalLoad);
  OpenWindow(BattleUIData{mode, levelType});
  m_Stage->Load(std::move(resources), [](double share) {
    if (const auto loading = TheUI().Shown(UISessionID::ArenaBattleLoading))
      loading->View().Root.TryFind("ProgressTime").SetFill(share);
  });
}
