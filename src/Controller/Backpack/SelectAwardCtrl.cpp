#include "Common/Records/HeroInfoShowData.h"
#include "Controller/Backpack/ItemPopup.h"
#include "Controller/Backpack/Records.h"
#include "Controller/POP/Records.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Manager/LSoundManager.h"
#include "Manager/Widgets.h"
#include "View/Backpack/SelectAwardPanel.h"

namespace {

void Introduce(int heroId) {
  GetMgr(mgr_name::SoundManager).Load_HeroAudioSource(heroId, [heroId] { OpenWindow(HeroInfoShowData{heroId}); });
}

// Opens a gift box of which the player chooses one thing.
class SelectAwardCtrl : public ItemPopup {
 public:
  using ItemPopup::ItemPopup;
  SelectAwardPanel& View() override { return m_View; }

  void OnPostLoad() override {
    const LItemConfig& box = Game().GetItemConfigByID(Data<SelectAwardData>().ItemId);
    const ItemSelectGift gift = box.SelectGift.value_or(ItemSelectGift{});
    PickQuantity(box.Id);
    m_View.Quantity.SetActive(gift.UseType == 0);
    m_View.ConfirmBut.OnPress([this] { Confirm(); });
    m_View.ConfirmBut.SetCareful();
    CreateItem(gift.ItemList);
  }

 private:
  void CreateItem(std::vector<ItemCount> choices) {
    std::erase_if(choices, [](const ItemCount& choice) { return !IsKnownItem(choice.Id); });
    m_Chosen = choices.empty() ? 0 : choices.front().Id;
    host::ListSetup list{.live = 6, .gap = {0, 8}};
    for (const ItemCount& choice : choices) list.keys.push_back(std::to_string(choice.Id));
    list.fill = [this, choices](Node row, const std::string&, int place) { SetAward(row, choices[place - 1]); };
    m_View.ScrollView.SetList(std::move(list));
  }

  void SetAward(Node row, const ItemCount& choice) {
    const LItemConfig& item = Game().GetItemConfigByID(choice.Id);
    const Node cell = row.Find("Item");
    GetMgr(mgr_name::PrefabManager).SetNPackItem(cell, row, 2, item.ItemIcon, item.QualityLevel, choice.Count);
    if (item.Class == item_class::HeroCard)
      cell.OnPress([hero = item.UseGet.value_or(0)] { Introduce(hero); });
    else
      HookUp(cell, TipOf({item.Id}));
    row.Find("Button/Name").SetText(Tid(item.ItemName));
    row.Find("Button/Chosen").SetActive(item.Id == m_Chosen);
    row.Find("Button").OnPress([this, id = item.Id] {
      m_Chosen = id;
      m_View.ScrollView.RefreshList();
    });
  }

  void Confirm() {
    if (m_Chosen == 0) return ShowToast(Tid("TID_Bag_ChooseFirst"));
    Use(m_Chosen, [this](const std::vector<ItemInfo>& gains) {
      for (const ItemInfo& gain : gains) {
        const LItemConfig& item = Game().GetItemConfigByID(gain.Id);
        if (item.Class != item_class::HeroCard) {
          ShowGains(gains);  // opens once
          continue;
        }
        OpenWindow(GetCardData{item.UseGet.value_or(0)});
        CloseWhenNoneIsLeft();
      }
    });
  }

  SelectAwardPanel m_View;
  int m_Chosen = 0;  // item id
};

}  // namespace

REGISTER_SCREEN(SelectAwardCtrl, SelectAward);
