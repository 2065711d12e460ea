#include "Controller/Home/HomeCtrl.h"

#include <algorithm>
#include <ranges>

#include "Common/Records/ShopData.h"
#include "Common/TimeText.h"
#include "Controller/Event/Records.h"
#include "Controller/Level/Records.h"
#include "Controller/POP/Records.h"
#include "Controller/Story/Records.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Excels/Table.h"
#include "Manager/Widgets.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/GreyWhileLocked.h"
#include "UIScripts/HeroLooks.h"

namespace {

void SetPrompt(Node button, bool lit) { button.Find("Prompt").SetActive(lit); }

}  // namespace

void HomeCtrl::OnPostLoad() {
  GateOpening([this] { OnOpened(); });
  SetCurrency(Wealth::None, Wealth::Gold, Wealth::Gem);
  BindEntrances();  // first: whatever fails below, the hub can be left
  BindMoreFrame();
  ShowTimeOfDay();

  ShowAfterTutorial();
  ShowPlayer();
  ShowLocks();
  for (const std::string_view left :
       {UISessionID::EventLevelInformation, UISessionID::PvELevelInformation, UISessionID::EventHome})
    if (TheUI().IsShownScene(left)) CloseWindow(left);

  Listen(EVENT_WEALTH_CHANGES, [this](Wealth kind, const std::string&) {
    if (kind == Wealth::Level || kind == Wealth::Vit || kind == Wealth::Vigor) ShowPlayer();
    if (kind == Wealth::Level) ShowLocks();
  });
  Listen(EVENT_DATA_UPDATE, [this] {
    ShowPlayer();
    Refresh();
  });
  Listen(SHOP_DATA_UPDATE, [this] { SetPrompt(m_View.ShopBut, true); });
  ShowDailyEvents();
  ShowFirstPay();
  Refresh();
  After(0.5, [this] { OfferFirstPay(); });
}

void HomeCtrl::ShowAfterTutorial() {
  const bool isFree = TheGuide().IsGuideForceComplete();
  m_View.Housekeeper.SetActive(isFree);
  m_View.Event.SetActive(isFree);
  StartTalking();
  if (!isFree) return;
  Game().OpenChatPlane();
  ShowBanner();
}

void HomeCtrl::ShowTimeOfDay() {
  const bool isNight = IsNight();
  m_View.Day.SetActive(!isNight);
  m_View.Night.SetActive(isNight);
  for (const Node building :
       {m_View.JnstanceBut, m_View.ForgeBut, m_View.ExpeditionBut, m_View.FatoryBut, m_View.GuildBut}) {
    building.Find("House").SetMaterial(isNight ? "Night" : "");
    building.Find("Lights").SetActive(isNight);
  }
}

void HomeCtrl::OnOpened() {
  HoldEnergyForTip();
  ReportReady();
  if (!TheGuide().IsGuideForceComplete()) return;
  if (!m_View.Housekeeper.Active()) ShowAfterTutorial();  // its last press led here
  OfferLesson(Trigger::Ready);
  m_View.GuideTips.SetOpacity(0);
  After(0.5, [this] {
    if (Game().GetOwnLevel() < Game().m_DefCfg.GuideLvJnstanceButTips && !TheGuide().iSReturnLockScrrrn())
      m_View.GuideTips.SetOpacity(1);
  });
}

void HomeCtrl::HideSession(const UICommonHandler* handler) {
  Game().CloseChatPlane();
  Screen::HideSession(handler);
}

void HomeCtrl::BindEntrances() {
  const auto enter = [this](Node button, const Destination& screen) {
    OnTap(button, [this, screen] { LeaveFor(screen); });
  };
  const auto enterIfOpen = [this](Node button, int feature, const Destination& screen) {
    OnTap(button, [this, feature, screen] { Game().GetLUpgradeConfigUnlock(feature, [&] { LeaveFor(screen); }); });
  };
  enterIfOpen(m_View.ForgeBut, feature::Alchemy, UISessionID::AlchemyHome);
  enterIfOpen(m_View.ExpeditionBut, feature::Trials, UISessionID::ZCHome);
  enterIfOpen(m_View.FatoryBut, feature::Workshop, UISessionID::FactoryHome);
  OnTap(m_View.JnstanceBut, [this] {
    LeaveFor(NLevelData{1});
    TheGuide().CompleteStep(Finish::CampaignOpened);
  });
  OnTap(m_View.GuildBut, [this] { Refuse(Tid("TID_Tips_Common_0004")); });

  enterIfOpen(m_View.FormationBut, feature::Presets, UISessionID::CorpsPreset);
  OnTap(m_View.HeroBut, [this] {
    TheGuide().CompleteStep(Finish::Tap);
    LeaveFor(UISessionID::StudentsRegister);
  });
  enterIfOpen(m_View.WarehouseBut, feature::Backpack, UISessionID::Backpack);
  enterIfOpen(m_View.TaskBut, feature::Missions, UISessionID::Mission);
  enterIfOpen(m_View.ShopBut, feature::Shop, ShopData{shop_tab::NightMarket});

  enter(m_View.VipBut, ShopData{shop_tab::Recharge});
  enter(m_View.DayEventBut, EventHomeData{});
  enter(m_View.PayBut, EventHomeData{});
  OnTap(m_View.PlayerBut, [this] { OpenAbove(UISessionID::PlayInfo); });

  // The frame of the other buttons.
  OnTap(m_View.FriendBut,
        [this] { Game().GetLUpgradeConfigUnlock(feature::Mail, [this] { Refuse(Tid("TID_Tips_Common_0004")); }); });
  enterIfOpen(m_View.MailBut, feature::Mail, UISessionID::Mail);
  enter(m_View.TopBut, UISessionID::TopHome);
  enter(m_View.StoryBut, StoryMainData{});
  OnTap(m_View.GoodCodeBut, [this] {
    OpenAbove(MessagesTypeFourData{.strShow1 = Tid("TID_UI_Home_0007"),
                                   .strNothing = Tid("TID_Button_Common_0002"),
                                   .strDothing = Tid("TID_UI_Home_0008")});
  });
  OnTap(m_View.NoticeBut, [this] { OpenAbove(UISessionID::Notice); });
}

void HomeCtrl::BindMoreFrame() {
  ShowMore(false);
  OnTap(m_View.MoreBut, [this] {
    PlaySound(sound::Press);
    ShowMore(!m_View.MoreFrame.Active());
  });
}

void HomeCtrl::ShowMore(bool shown) {
  m_View.MoreFrame.SetActive(shown);
  m_View.MoreBut.Find("Open").SetActive(shown);
}

void HomeCtrl::HoldEnergyForTip() {
  HoldForTip(m_View.PowerBut, [] {
    const bool fullEnergy = Game().GetVit() >= Game().GetLUpgradeConfig(Game().GetOwnLevel()).MaxPower;
    const bool fullVigor = Game().GetAreaPower() >= Game().m_DefCfg.MaxVitality;
    return RecoverTimeData{Wealth::Vit, fullEnergy ? 0 : Game().GetVitTime(), Wealth::Vigor,
                           fullVigor ? 0 : Game().GetAreaPowerTime()};
  });
}

// --- What the player sees of himself ---

void HomeCtrl::ShowPlayer() {
  const PlayerRecord& player = Game().GetOwnData().player;
  const LUpgradeConfig& level = Game().GetLUpgradeConfig(player.level);
  m_View.Name.SetText(player.nickname);
  m_View.Level.SetText(player.level);
  m_View.Exp.SetFill(player.level < Game().m_DefCfg.max_role_level ? static_cast<double>(player.exp) / level.Need : 1);
  m_View.Vip.SetText("V" + std::to_string(Game().GetVipLevel()));
  m_View.Energy.SetText(std::to_string(Game().GetVit()) + "/" + std::to_string(level.MaxPower));
  m_View.Vigor.SetText(std::to_string(Game().GetAreaPower()) + "/" + std::to_string(Game().m_DefCfg.MaxVitality));
  const auto& heads = Game().GetLHeadSetConfig();
  if (std::ranges::any_of(heads, [&](const LHeadSetConfig& row) { return row.HeadId == player.headPortrait; }))
    SetSprite(m_View.Head, Game().GetHeroConfigJudgmentWakeByID(player.headPortrait).SpUI_Head);
}

void HomeCtrl::ShowLocks() {
  for (const auto& [button, feature] :
       {std::pair(m_View.ForgeBut, feature::Alchemy), std::pair(m_View.ExpeditionBut, feature::Trials),
        std::pair(m_View.FatoryBut, feature::Workshop)}) {
    const Node lock = button.Find("Lock");
    lock.SetActive(Game().GetLUpgradeConfigUnlockBool(feature));
    lock.Find("Text").SetText(Tid("TID_UI_Common_0101", Game().GetLUpgradeConfigUnlockLv(feature).value_or(0)));
  }
  GreyWhileLocked(m_View.FormationBut, feature::Presets);
  GreyWhileLocked(m_View.ShopBut, feature::Shop);
}

void HomeCtrl::Refresh() {
  const auto isOpen = [](int feature) { return !Game().GetLUpgradeConfigUnlockBool(feature); };
  const auto hasStarBox = [](const LChapterConfig& chapter) { return Game().GetChapterStarBoxInfo(chapter.Id); };
  SetPrompt(m_View.JnstanceBut, std::ranges::any_of(Game().GetChapterTable(), hasStarBox));
  SetPrompt(m_View.MailBut, Game().GetEmailChangeIncident());
  SetPrompt(m_View.MoreBut, Game().GetEmailChangeIncident());
  SetPrompt(m_View.TaskBut, Game().GetMissionChangeIncident() != 0);
  SetPrompt(m_View.HeroBut, std::ranges::any_of(Game().GetSaveHeroList() | std::views::keys, CanGrow));
  SetPrompt(m_View.ShopBut, isOpen(feature::Shop) && Game().ReturnShopRefreshTypeValue());
}

// --- Events ---

void HomeCtrl::ShowDailyEvents() {
  const auto* activities = Game().GetActivityTotalInfo();
  const auto hasReward = [](const ActivityListEntry& activity) {
    return activity.displayType == 0 && activity.activityGetRewardState == 1;
  };
  SetPrompt(m_View.DayEventBut, activities && std::ranges::any_of(*activities, hasReward));
}

void HomeCtrl::ShowFirstPay() {
  constexpr int FirstPay = static_cast<int>(ENUM_Event::ActivityFirstPay);
  const auto* activities = Game().GetActivityTotalInfo();
  const auto isFirstPay = [](const ActivityListEntry& activity) { return activity.activityType == FirstPay; };
  const bool runs = activities && std::ranges::any_of(*activities, isFirstPay);
  m_View.PayBut.SetActive(runs);
  if (!runs) return;
  const auto details = Game().GetActivityByEnum<OperationsActivity>(FirstPay);
  const auto isLeft = [](const ActivityMission& gift) { return gift.status != mission_status::Claimed; };
  const bool isOffered = details && std::ranges::any_of(details->actMissionList, isLeft);
  m_View.PayBut.Find("Signs/FirstPay").SetActive(isOffered);
  m_View.PayBut.Find("Signs/Recharge").SetActive(!isOffered);
  SetPrompt(m_View.PayBut, isOffered);
}

// Once for each account, after the first levels, the first-pay offer opens by itself, unless its gift is taken.
void HomeCtrl::OfferFirstPay() {
  const int level = Game().m_DefCfg.GuideFirstTips;
  auto& progress = Game().WizardInfoData;
  if (TheGuide().iSReturnLockScrrrn() || !progress || progress->rechargeUIFlag != 0) return;
  if (Game().GetMaxStar(level) == 0 || !m_View.PayBut.Find("Signs/FirstPay").Visible()) return;
  progress->rechargeUIFlag = 1;
  constexpr int OfferKind = 3;
  Game().SetStatisticsIDSave(OfferKind, 1);
  LeaveFor(EventHomeData{});
}

REGISTER_SCREEN(HomeCtrl, Home);
