#include "Controller/Backpack/ItemPopup.h"
#include "Controller/Backpack/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "SaleItemProto.pb.h"
#include "UIScripts/SingleClick.h"
#include "View/Backpack/TradeInformationPanel.h"

namespace {

// Sells some of an item, or uses them.
class TradeInformationCtrl : public ItemPopup {
 public:
  using ItemPopup::ItemPopup;
  TradeInformationPanel& View() override { return m_View; }

  void OnPostLoad() override {
    const auto& data = Data<TradeInformationData>();
    const LItemConfig& item = Game().GetItemConfigByID(data.ItemId);
    PickQuantity(item.Id);
    m_View.Name.SetText(Tid("TID_UI_Common_Heading", Tid(item.ItemName)));
    m_View.Sale.SetActive(data.isSell);
    m_View.Use.SetActive(!data.isSell);
    m_View.UseDes.SetText(item.ItemDes.empty() ? "" : Tid(item.ItemDes));
    m_View.ConfirmBut.Find("Text").SetText(
        Tid(data.isSell ? "TID_Button_TradeInformation_0001" : "TID_Button_TradeInformation_0002"));
    if (data.isSell)
      m_View.ConfirmBut.OnPress(SingleClick([this] { Sell(); }));
    else
      m_View.ConfirmBut.OnPress([this] { Use(0, [this](const auto& gains) { ShowGains(gains); }); });
  }

 private:
  void ShowQuantity() override {
    ItemPopup::ShowQuantity();
    m_View.Value.SetText(int64_t{NewNum} * Game().GetItemConfigByID(m_ItemId).SellingPrice);
  }

  void Sell() {
    tutorial::SaleItemRequest request;
    request.set_itemid(m_ItemId);
    request.set_itemcount(NewNum);
    Request(request, [this] {
      PlayTemporarySound(sound::Sale);
      Spend();
      ShowToast(Tid("TID_Bag_Sold"));
      CloseWhenNoneIsLeft();
    });
  }

  TradeInformationPanel m_View;
};

}  // namespace

REGISTER_SCREEN(TradeInformationCtrl, TradeInformation);
