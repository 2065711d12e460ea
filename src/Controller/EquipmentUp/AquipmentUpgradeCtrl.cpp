#include <algorithm>

#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Controller/CardUpgrade/ItemStock.h"
#include "Data/LDataManager.h"
#include "Excels/Table.h"
#include "HeroEquipLevelUpProto.pb.h"
#include "Manager/Widgets.h"
#include "RefreshHeroProto.pb.h"
#include "UIScripts/HeroLooks.h"

void AquipmentUpgradeCtrl::Start(const Piece& piece) {
  Type = piece.Type;
  Open(m_View.MaterialsDown, "MaterialsOpen", true);
  for (const Node button : {m_View.MaterialsLeftBut, m_View.MaterialsRightBut}) button.SetActive(true);
  m_View.MaterialsMiddleBut.SetActive(false);
  m_View.MaterialsLeftBut.OnPress([this] { Fill(); });
  m_View.MaterialsRightBut.OnPress([this] { Confirm(); });
  SetMaterials({});
}

formula::AccessoryGain AquipmentUpgradeCtrl::GainOf(const std::vector<int>& units) const {
  const Piece piece = Present(Type);
  return formula::FeedAccessory(piece.Quality, piece.level, piece.exp, units);
}

void AquipmentUpgradeCtrl::SetMaterials(const MaterialList& chosen) {
  MaterialsList = chosen;
  const std::vector<int> units = chosen.value_or(std::vector<int>());
  for (size_t i = 0; i < m_View.Materials.size(); ++i)
    SetOneMaterial(m_View.Materials[i], i < units.size() ? units[i] : 0);

  const Piece piece = Present(Type);
  const formula::AccessoryGain gain = GainOf(units);
  const int need = piece.NextLevel().AccessoriesExp;
  const std::string added = gain.Added ? "<color=#4DFFFFFF>+" + std::to_string(gain.Added) + "</color>" : "";
  m_View.EXPValue.SetText(std::to_string(piece.exp) + added + "/" + std::to_string(need));
  m_View.NewEXP.SetFill(FillOf(piece.exp, need));
  m_View.AddEXP.SetFill(FillOf(piece.exp + gain.Added, need));
  ShowAmount(m_View.MaterialsGold, std::to_string(gain.Gold), gain.Gold > Game().GetGold());
  ShowAtLevel(piece, chosen ? std::optional(gain.Level) : std::nullopt);
}

// Item 0 is none.
void AquipmentUpgradeCtrl::SetOneMaterial(Node place, int itemId) {
  place.Find("ItemWithCount").SetActive(false);
  const Node widget = place.Find("Material"), filled = widget.Find("Filled");
  widget.SetActive(true);
  widget.Find("Empty").SetActive(!itemId);
  filled.SetActive(itemId != 0);
  if (itemId) {
    const LItemConfig& row = Game().GetItemConfigByID(itemId);
    GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_120ByItem(filled, row.QualityLevel);
    SetSprite(filled.Find("Icon"), row.ItemIcon);
  }
  widget.Find("Button").OnPress([this] {
    PlaySound(MaterialsList ? sound::Tab : sound::Press);
    OpenWindow(SelectMaterialData{formula::MaterialClassOf(Type), Present(Type), MaterialsList});
  });
}

// The six best units of the bag, as far as they are of use.
void AquipmentUpgradeCtrl::Fill() {
  const auto rank = [](int item) { return Game().GetItemConfigByID(item).Sequence; };
  std::vector<int> units;
  for (const LItemConfig& row : Game().GetItemTable()) {
    if (row.Class != formula::MaterialClassOf(Type)) continue;
    for (int left = Game().GetItemCount(row.Id); left > 0; --left) {
      if (units.size() == formula::AccessoryGain::MostUnits) {
        const auto lesser = std::ranges::find_if(units, [&](int unit) { return rank(unit) < row.Sequence; });
        if (lesser == units.end()) break;
        units.erase(lesser);
        ShowToast(Tid("TID_Hero_MaterialsFull"));
      }
      units.push_back(row.Id);
    }
  }
  if (units.empty()) return m_Screen.Refuse(Tid("TID_Des_Common_0201"));
  PlaySound(sound::Confirm);
  units.resize(GainOf(units).Useful);
  SetMaterials(units);
}

void AquipmentUpgradeCtrl::Confirm() {
  if (!MaterialsList || MaterialsList->empty()) return m_Screen.Refuse(Tid("TID_Des_Common_0201"));
  if (!HasGold(GainOf(*MaterialsList).Gold)) return;
  PlaySound(sound::Confirm);
  auto request = Present(Type).Request<tutorial::HeroEquipLevelUpRequest>();
  for (const int unit : *MaterialsList) {
    tutorial::ItemChild& entry = *request.add_item();
    entry.set_itemid(unit);
    entry.set_itemcount(1);
  }
  PlayTemporarySound(sound::EquipmentLevelUp);
  m_Screen.Ask(request, [this] {
    m_Screen.RefreshEqu();
    ShowToast(Tid("TID_Tips_EQUpgrade_001"));
  });
}
