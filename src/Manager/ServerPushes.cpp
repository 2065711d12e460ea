// What the server sends on its own, and answers whose content concerns every screen.
#include "ActivityNoticeProto.pb.h"
#include "ChatWorldReceiveMsgProto.pb.h"
#include "Common/ChatMessage.h"
#include "Common/Ids.h"
#include "Common/Records/ShopData.h"
#include "Common/Records/ShopPromptTipsData.h"
#include "Common/Records/VipUpgradeData.h"
#include "Common/ShownScreens.h"
#include "Common/UISessionID.h"
#include "Data/LDataManager.h"
#include "EmailNewNotifyProto.pb.h"
#include "EventSystem/EventDefine.h"
#include "GemstoneGetStonesProto.pb.h"
#include "Manager/NetworkManager.h"
#include "Manager/UIManager.h"
#include "MissionNotifyProto.pb.h"
#include "NoticeInfoProto.pb.h"
#include "OperationsActivityNotifyProto.pb.h"
#include "PushSinglePropertyProto.pb.h"
#include "RefreshHeroProto.pb.h"
#include "RefreshItemProto.pb.h"
#include "RoleLevelUpProto.pb.h"
#include "RoleVipUpProto.pb.h"
#include "ShopRefreshNotifyProto.pb.h"
#include "TattooGetItemsProto.pb.h"
#include "UnLockDungeonProto.pb.h"

namespace {

void OnCounter(const tutorial::PushSinglePropertyResponse& push) {
  const int64_t count = push.count();
  const int time = push.time();
  switch (push.propertype()) {  // the class of its item
    case item_class::Energy:
      Game().SetPlayEnergy(count);
      Game().SetVit(count);
      Game().SetVitTime(time);
      break;
    case item_class::SkillPoints:
      Game().SetSkillPoint(count);
      break;
    case item_class::ActionPower:
      Game().SetActionPower(count);
      Game().SetActionPowerTime(time);
      break;
    case item_class::Vigour:
      Game().SetAreaPower(count);
      Game().SetAreaPowerTime(time);
      break;
    case item_class::Axis:
      Game().SetAxis(count);
      Game().SetAxisTime(time);
      break;
    case item_class::Gold:
      Game().SetGold(count);
      break;
    case item_class::Diamonds:
      Game().SetGem(count);
      break;
    case item_class::ArenaCoins:
      Game().SetArenaCoin(count);
      break;
    case item_class::ExpeditionCoins:
      Game().SetFarawayCoin(count);
      break;
    case item_class::ChallengeCoins:
      Game().SetPkCoin(count);
      break;
  }
}

void OnVip(const tutorial::RoleVipUpResponse& push) {
  const int held = Game().GetVipLevel();
  if (push.level() < held) return;
  Game().SetVipLevel(push.level());
  Game().SetVipExp(push.exp());
  if (push.level() > held) OpenWindow(VipUpgradeData{held});
  EVENT_VIP_CHANGES();
}

// New goods on the night market: told after the next won battle or sweep.
void OnNightMarket() {
  if (IsShownScene(UISessionID::ShopPromptTips)) CloseWindow(UISessionID::ShopPromptTips);
  Game().SetSettlementUnLockGoods([] {
    ShopPromptTipsData prompt;
    prompt.strShow = Game().GetLanguageConfigByID("TID_Des_Shop_0004");
    prompt.callbackDothing = [] {
      if (IsShownScene(UISessionID::BattleUI)) return;
      OpenWindow(UISessionID::MainPage);
      TheUI().CloseNORMAL();
      OpenWindow(ShopData{shop_tab::NightMarket});
      Game().SetSettlementUnLockGoods({});
    };
    OpenWindow(prompt);
  });
}

void OnShopRefresh(const tutorial::ShopRefreshNotifyResponse& push) {
  Game().SetShopRefreshTypeValue(push.shoptypelist_size() > 0);
  if (push.shoptypelist_size() == 0) return;
  SHOP_DATA_UPDATE();
}

void RefreshActivity(int type, int id) {
  Game().SendActivityTotalInfoByEnum(static_cast<ENUM_Event>(type), id, [] { EVENT_DATA_UPDATE(); });
}

// The server numbers some kinds of activities in its own way.
int ClientActivityType(int type) {
  switch (type) {
    case 1:
      return static_cast<int>(ENUM_Event::ActivitySevenDay);
    case 2:
      return static_cast<int>(ENUM_Event::ActivityFirstPay);
    case 3:
      return static_cast<int>(ENUM_Event::ActivityCumulativePay);
    case 6:
      return static_cast<int>(ENUM_Event::ActivityCumulativeSignIn);
    case 7:
      return static_cast<int>(ENUM_Event::ActivityFundBuying);
    case 8:
      return static_cast<int>(ENUM_Event::ActivityCreateSignOn);
    case 9:
      return static_cast<int>(ENUM_Event::ActivityEnergyReward);
    default:
      return type;
  }
}

std::string KickOutTextId(int reason) {
  switch (reason) {
    case 9:
      return "TID_Network_Suspended";
    case 12:
      return "TID_Network_OtherDevice";
    case 501:
      return "TID_Network_ServerClosed";
    default:
      return {};
  }
}

constexpr int KickOut = 105, NightMarketGoods = 903;  // pushes without a message

// Decodes the push and hands it on. One that can't be read changes nothing.
template <typename Message, typename Action>
void Take(const MessageAnswer& answer, Action action) {
  if (answer.Result != 0) return;
  Message message;
  if (!message.ParseFromString(answer.Body)) throw host::GameError("unreadable " + message.GetTypeName());
  action(message);
}

}  // namespace

void NetworkManager::OnPush(int key, const MessageAnswer& answer) {
  using namespace tutorial;
  switch (key) {
    case Wire<RoleLevelUpResponse>::Key:
      return Take<RoleLevelUpResponse>(answer, [](auto& push) { Game().ResetPlayInfo(push.level(), push.exp()); });
    case KickOut:
      return OnKickOut(answer.Result);
    case Wire<RoleVipUpResponse>::Key:
      return Take<RoleVipUpResponse>(answer, OnVip);
    case Wire<RefreshItemNotify>::Key:
      return Take<RefreshItemNotify>(answer, [](auto& push) { Game().SetSaveItem(push.itemarray()); });
    case Wire<RefreshHeroNotify>::Key:
    case Wire<HeroEquipLevelUpRequest>::Key:
    case Wire<HeroEquipStarUpRequest>::Key:
    case Wire<HeroEquipQualityUpRequest>::Key:
      return Take<RefreshHeroNotify>(answer, [](auto& push) { Game().SetSaveHero(push.hero()); });
    case Wire<PushSinglePropertyResponse>::Key:
      return Take<PushSinglePropertyResponse>(answer, OnCounter);
    case Wire<UnLockDungeonNotify>::Key:
      return Take<UnLockDungeonNotify>(
          answer, [](auto& push) { Game().UnlockNewLevels(push.chapterid(), push.dungeonid(), push.resettimes()); });
    case Wire<EmailNewNotifyResponse>::Key:
      return Take<EmailNewNotifyResponse>(answer, [](auto& push) { Game().SetAddEmail(push.email()); });
    case NightMarketGoods:
      if (answer) OnNightMarket();
      return;
    case Wire<ShopRefreshNotifyResponse>::Key:
      return Take<ShopRefreshNotifyResponse>(answer, OnShopRefresh);
    case Wire<MissionNotify>::Key:
      return Take<MissionNotify>(answer, [](auto& push) { Game().AddMission(push.missioninfo()); });
    case Wire<ActivityNoticeResponse>::Key:
      return Take<ActivityNoticeResponse>(answer,
                                          [](auto& push) { RefreshActivity(push.activitytype(), push.activityid()); });
    case Wire<NoticeInfoResponse>::Key:
      return Take<NoticeInfoResponse>(answer, [](auto& push) { EVENT_MESSAGE_CHANGES(2, push.noticecontent()); });
    case Wire<OperationsActivityNotify>::Key:
      return Take<OperationsActivityNotify>(answer, [](auto& push) {
        RefreshActivity(ClientActivityType(push.actmission().acttype()), push.actmission().actid());
      });
    case Wire<ChatWorldReceiveMsgResponse>::Key:
      return Take<ChatWorldReceiveMsgResponse>(
          answer, [](auto& push) { EVENT_CHATDATA_UPDATE(ToChatMessage(push.chatmsg())); });
    case Wire<GemstoneGetStonesResponse>::Key:
      return Take<GemstoneGetStonesResponse>(answer, [](auto& push) {
        for (const auto& gem : push.gemstonelist()) Game().AddGemstoneItem(gem);
      });
    case Wire<TattooGetItemsResponse>::Key:
      return Take<TattooGetItemsResponse>(answer, [](auto& push) {
        for (const auto& emblem : push.tattoolist()) Game().AddTattooItem(emblem);
      });
    case Wire<GameClientUpgradeResponse>::Key:
      if (answer.Result != 16) return;
      host::HoldGameTime(true);
      Game().UpdateTitle(16);
  }
}

// A fight goes on; the closed connection ends it later.
void NetworkManager::OnKickOut(int reason) {
  StopAllTimer();
  if (IsShownScene(UISessionID::BattleUI) || !m_LogInRemotely) return;
  host::HoldGameTime(true);
  ForceLogout(KickOutTextId(reason));
}
