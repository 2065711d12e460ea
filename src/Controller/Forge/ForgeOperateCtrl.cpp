#include <string>
#include <utility>
#include <vector>

#include "Controller/Forge/ForgeCtrl.h"
#include "Controller/Forge/Records.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Excels/Formulas/Forge.h"
#include "Manager/Widgets.h"
#include "SmeltProto.pb.h"
#include "UIScripts/IfLost.h"
#include "View/Forge/ForgeOperatePanel.h"

namespace {

// Fills one free furnace: a blueprint, and the heroes who mind the fire.
class ForgeOperateCtrl : public Screen<ForgeOperatePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    OnTap(m_View.LeaveBut, [this] {
      PlaySound(sound::Back);
      BackToTheForge();
    });
    OnTap(m_View.TargetBut, [this] {
      OpenAbove(ForgeOperateSelItemData{Furnace().Type, Kept([this](int blueprint) { SetDrawing(blueprint); })});
    });
    OnTap(m_View.StartBut, [this] { Start(false); });
    OnTap(m_View.InstantBut, [this] { Start(true); });

    ForgeCtrl::ShowCurrencies(Furnace().Type);
    m_View.Title.SetText(Tid(IsForGems() ? "TID_UI_ForgeOperate_0003" : "TID_UI_ForgeOperate_0001"));
    m_View.Des.SetText(Tid(IsForGems() ? "TID_UI_ForgeOperate_0004" : "TID_UI_ForgeOperate_0002"));
    ShowSmeltTimes(Furnace().SmeltTimes);
    Listen(EVENT_NEW_ATTEMPTS, [this] { ShowSmeltTimes(0); });

    m_Blueprint = 0;
    TeamPicker::Setup setup = m_View.Picker();
    setup.Refusal = [this](const HeroData& hero) {
      return Furnace().HeroDataList.contains(hero.heroId) ? CardMark::Busy : CardMark::None;
    };
    setup.Changed = [this] { SetReward(); };
    setup.FullSound = sound::Card;
    m_Picker.Open(std::move(setup));
    SetReward();
    ReportReady();
  }

 private:
  const ForgeOperateData& Furnace() const { return Data<ForgeOperateData>(); }
  bool IsForGems() const { return Furnace().Type != smelt::Materials; }
  const LSmeltConfig& Row() const { return Game().GetSmeltConfigByID(Furnace().Type); }

  void ShowSmeltTimes(int today) {
    m_SmeltTimes = today;
    m_View.Reserve.SetText(Tid("TID_UI_ForgeOperate_Reserve", Row().Limit - today, Row().Limit));
  }

  // ---- The preview ----

  void SetDrawing(int blueprint) {
    m_Blueprint = blueprint;
    ReturnWidgets(m_View.Drawing);
    AddItemWithoutCount(m_View.Drawing, blueprint);
    SetReward();
  }

  void SetReward() {
    const SmeltBlueprintCost* cost = formula::SmeltCost(Row(), m_Blueprint);
    m_View.CostIcon.SetActive(cost != nullptr);
    if (cost) SetCostTypeIconByItem(m_View.CostIcon, cost->CostItem);
    m_View.Cost.SetText(cost ? cost->CostNum : 0);
    m_View.Instant.SetText(cost ? cost->SpeedCost : 0);

    std::vector<int> heroes;
    for (const HeroDataPtr& hero : m_Picker.Members()) heroes.push_back(hero->heroId);
    const bool isKnown = m_Blueprint && !(IsForGems() && heroes.empty());
    ReturnWidgets(m_View.Rewards);
    m_View.NoRewards.SetActive(!isKnown);
    if (!isKnown) return;
    for (const int item : formula::SmeltYield(Row(), m_Blueprint, heroes, Game().GetOwnLevel())) AddReward(item);
  }

  void AddReward(int item) {
    const LItemConfig& row = Game().GetItemConfigByID(item);
    WidgetHook tip = TipOf({item}, {.istop = true, .lenth = 100});
    if (IsForGems()) tip.released = [](Node) { CloseWindow(UISessionID::NItem); };
    GetMgr(mgr_name::PrefabManager)
        .SetItemByItem(TakeWidget("Item"), m_View.Rewards, row.ItemIcon, row.QualityLevel, std::move(tip));
  }

  // ---- The start ----

  // The item of which the player has too little, or 0. Of other prices than gold and skill points the server judges.
  int Missing(bool isInstant) const {
    const SmeltBlueprintCost* cost = formula::SmeltCost(Row(), m_Blueprint);
    if (!cost) return 0;
    const int kind = Game().GetItemConfigByID(cost->CostItem).Class;
    if (kind == item_class::Gold && Game().GetGold() < cost->CostNum) return item::Gold;
    if (kind == item_class::SkillPoints && Game().GetSkillPoint() < cost->CostNum) return item::SkillPoints;
    return isInstant && Game().GetItemCount(item::SpeedUpTool) < cost->SpeedCost ? item::SpeedUpTool : 0;
  }

  void Start(bool isInstant) {
    if (m_SmeltTimes >= Row().Limit) return Refuse(Tid("TID_Tips_ForgeOperate_NoneLeft"));
    if (!m_Blueprint) return Refuse(Tid("TID_Tips_ForgeOperate_0001"));
    if (m_Picker.Members().empty()) return Refuse(Tid("TID_Tips_Common_0001"));
    if (const int missing = Missing(isInstant)) return Refuse(NotEnoughOf(missing));
    PlaySound(sound::Confirm);
    tutorial::SmeltRequest request;
    request.set_smelttype(Furnace().Type);
    request.set_smeltslot(Furnace().SmeltSlot);
    request.set_itemid(m_Blueprint);
    request.set_smeltflag(isInstant);
    for (const HeroDataPtr& hero : m_Picker.Members()) request.add_heroidlist(hero->id);
    Request(
        request,
        [this](const auto& answer) {
          if (answer.itemlist().empty()) return BackToTheForge();
          ShowAwards(answer.itemlist(), Kept([this] { BackToTheForge(); }));
        },
        IfLost([this] { BackToTheForge(); }));
  }

  void BackToTheForge() {
    Close();
    TheUI().GoBack();
    if (const auto forge = TheUI().Shown<ForgeCtrl>(UISessionID::Forge)) forge->SetTypePanle(Furnace().Type);
  }

  TeamPicker m_Picker;
  int m_Blueprint = 0, m_SmeltTimes = 0;
};

}  // namespace

REGISTER_SCREEN(ForgeOperateCtrl, ForgeOperate);
