#include <algorithm>

#include "Common/ShowPart.h"
#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Controller/CardUpgrade/ItemStock.h"
#include "Data/LDataManager.h"
#include "HeroEquipQualityUpProto.pb.h"
#include "Manager/Widgets.h"
#include "RefreshHeroProto.pb.h"
#include "UIScripts/HeroLooks.h"

void QualityUpgradeCtrl::Bind(Node button, const Piece& piece) {
  button.SetMaterial(WhatForbids(piece).empty() ? "" : "UIGray");
  button.OnPress([this, type = piece.Type] {
    const Piece present = Present(type);
    const std::string reason = WhatForbids(present);
    reason.empty() ? Press(present) : m_Screen.Refuse(reason);
  });
}

// Empty when only its price is asked.
std::string QualityUpgradeCtrl::WhatForbids(const Piece& piece) const {
  const int needed = piece.Quality.NeedLevel.value_or(0);
  if (formula::IsTopQuality(piece.Quality)) return Tid("TID_Hero_TopQuality");
  if (piece.qualityLevel > Hero().qualityLevel) return Tid("TID_Tips_EQQualityUpgrade_001", Hero().qualityLevel + 1);
  return Hero().level < needed ? Tid("TID_Tips_EQQualityUpgrade_002", needed) : "";
}

void QualityUpgradeCtrl::Raise(const Piece& piece) {
  PlaySound(sound::Confirm);
  m_Screen.Ask(piece.Request<tutorial::HeroEquipQualityUpRequest>(), [this] {
    m_Screen.RefreshEqu();
    PlayTemporarySound(sound::EquipmentQualityUp);
    m_View.Root.Trigger("EquipUp");
    m_Report.Once(host::Clock::Real, 1.3, [] { TheGuide().CompleteStep(Finish::EquipmentQualityUp); });
  });
}

// ---- Weapon and garments ----

void EQualityUpgradeCtrl::Start(const Piece& piece) {
  Open(m_View.MaterialsDown, "MaterialsOpen");
  TheGuide().CheckGuideForce(Trigger::Ready, "EquipmentUp");  // the sheet is no screen, and has a name of its own
  for (const Node button : {m_View.MaterialsLeftBut, m_View.MaterialsRightBut}) button.SetActive(false);
  m_View.MaterialsMiddleBut.SetActive(true);
  ShowNextQuality(piece);
  ShowAmount(m_View.MaterialsGold, std::to_string(piece.Quality.QualityCost),
             Game().GetGold() < piece.Quality.QualityCost);
  const std::vector<ItemCost>& costs = piece.Quality.QualityUpList;
  for (size_t i = 0; i < m_View.Materials.size(); ++i)
    SetMaterial(m_View.Materials[i], i < costs.size() ? &costs[i] : nullptr);
  Bind(m_View.MaterialsMiddleBut, piece);
}

void EQualityUpgradeCtrl::SetMaterial(Node place, const ItemCost* cost) {
  place.Find("Material").SetActive(false);
  const Node widget = place.Find("ItemWithCount");
  widget.SetActive(true);
  const Node frame = widget.Find("imgBack"), icon = widget.Find("eq/Item"), count = widget.Find("Text");
  for (const Node part : {icon, count}) Reveal(part, cost != nullptr);
  frame.ResetPicture();
  if (!cost) return widget.Find("Button").OnPress({});

  const LItemConfig& row = Game().GetItemConfigByID(cost->Item);
  const int held = Game().GetItemCount(row.Id);
  SetSprite(icon, row.ItemIcon);
  GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_130ByItem(frame, row.QualityLevel);
  ShowAmount(count, OutOf(held, cost->Cost), held < cost->Cost);
  widget.Find("Button").OnPress([id = row.Id] { ShowSources(id, NewType::Equipment); });
}

void EQualityUpgradeCtrl::Press(const Piece& piece) {
  if (!HasGold(piece.Quality.QualityCost)) return;
  if (std::ranges::any_of(piece.Quality.QualityUpList, IsShort)) return m_Screen.Refuse(Tid("TID_Des_Common_0201"));
  Raise(piece);
}

// ---- Accessories ----

void AQualityUpgradeCtrl::Start(const Piece& piece) {
  Open(m_View.AccessoryUpDown, "AccTipsOpen");
  const bool attack = piece.Type == slot::AttackAccessory;
  const ItemCount coins =
      piece.Quality.QualityCost2.value_or(ItemCount{.Id = attack ? item::ArenaCoins : item::ExpeditionCoins});
  for (const Node icon : {m_View.AccessoryUpDown_Icon, m_View.AccessoryUpDown_TipsItemIcon})
    SetCostTypeIconByItem(icon, coins.Id);
  m_View.AccessoryUpDown_TipsItemName.SetText(Tid(attack ? "TID_Hero_ArenaCoins" : "TID_Hero_ExpeditionCoins"));
  m_View.AccessoryUpDown_TipsItemText.SetText(
      Tid(attack ? "TID_UI_CardUpgrade_EquipmentDataPlane_0001" : "TID_UI_CardUpgrade_EquipmentDataPlane_0002"));
  m_View.AccessoryUpDown_Gold.SetText(piece.Quality.QualityCost);
  m_View.AccessoryUpDown_JinJiBi.SetText(coins.Count);
  m_View.AccessoryUpDown_JinJiBi.Parent().SetActive(true);
  ShowNextQuality(piece);
  Bind(m_View.AccessoryUpDown_MiddleBut, piece);
}

void AQualityUpgradeCtrl::Press(const Piece& piece) {
  if (const auto& coins = piece.Quality.QualityCost2) {
    const int kind = Game().GetItemConfigByID(coins->Id).Class;
    if ((kind == item_class::ArenaCoins && Game().GetArenaCoin() < coins->Count) ||
        (kind == item_class::ExpeditionCoins && Game().GetFarawayCoin() < coins->Count))
      return m_Screen.Lacks(coins->Id);
  }
  if (Game().GetGold() < piece.Quality.QualityCost) return m_Screen.Lacks(item::Gold);
  Raise(piece);
}
