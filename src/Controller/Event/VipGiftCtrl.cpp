#include <set>

#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Excels/ShopTables.h"
#include "Excels/Table.h"
#include "UIScripts/RewardListPage.h"
#include "VipPackProto.pb.h"
#include "VipPackPurchaseProto.pb.h"

namespace {

// The pack of each VIP level, to be bought once. The bought ones stand last.
class VipGiftCtrl : public RewardListPage<> {
 public:
  using RewardListPage::RewardListPage;

 private:
  void Fill() override { Refresh(true); }

  void Refresh(bool) override {
    Request(
        tutorial::VipPackRequest(),
        [this](const auto& answer) {
          std::set<int> bought;
          for (const auto& pack : answer.packlist())
            if (pack.haspurchase()) bought.insert(pack.vip());
          Clear();
          for (const bool isBought : {false, true})
            for (const LVIPConfig& pack : Game().GetLLVIPConfig())
              if (bought.contains(pack.VIPLv) == isBought)
                AddRewardRow(m_View.Content, pack.VIPLv, [&] { return PackRow(pack, isBought); });
        },
        [this](int code) {
          Clear();
          OpenErrorDesPanel(code);
        });
  }

  void Clear() {
    ReturnWidgets();
    m_View.Content.DestroyChildren();
  }

  RewardRow PackRow(const LVIPConfig& pack, bool isBought) {
    return {.Title = Tid("TID_UI_VipGift_Title", pack.VIPLv),
            .Rewards = RewardsOf(pack.VIPGift.Item),
            .State = isBought ? RewardRow::Covered : RewardRow::Open,
            .Caption = Tid(isBought ? "TID_UI_Event_Bought" : "TID_UI_Event_Buy"),
            .Press = [this, &pack] { BuyPack(pack); },
            .Price = pack.VIPGift.OFF.Count,
            .FullPrice = pack.VIPGift.Original.Count};
  }

  void BuyPack(const LVIPConfig& pack) {
    if (pack.VIPLv > Game().GetVipLevel()) return Refuse(Tid("TID_UI_VipGift_LowVip", pack.VIPLv));
    if (pack.VIPGift.OFF.Count > Game().GetGem()) return Refuse(NotEnoughOf(item::Diamonds));
    tutorial::VipPackPurchaseRequest request;
    request.set_level(pack.VIPLv);
    Ask(request, [this](const auto& answer) { Reward(ItemInfos(answer.item())); });
  }
};

}  // namespace

REGISTER_SCREEN(VipGiftCtrl, VipGift);
