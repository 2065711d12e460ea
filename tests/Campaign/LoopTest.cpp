#include <gmock/gmock.h>

#include "Campaign/CampaignKit.h"
#include "Controller/Level/Records.h"
#include "Excels/LevelTables.h"
#include "Kit/Wire.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Mail.h"
#include "server/Server.h"

namespace {

constexpr int First = 10101, Second = 10102;

class LoopTest : public CampaignPlay {
 protected:
  static auto State() {
    return std::tuple(Game().GetMaxStar(First), Game().GetMaxStar(Second), Game().GetLevelUnlock(Second),
                      Game().IsStarBoxTaken(101, 1), Game().GetGold(), Game().GetOwnLevel(),
                      Game().GetOwnData().player.exp, Game().GetSaveHeroData(1001)->level);
  }
};

}  // namespace

TEST_F(LoopTest, ANewPlayerWinsTheFirstLevel) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  const int64_t gold = Game().GetGold();
  OpenMap();
  EXPECT_FALSE(Game().GetLevelUnlock(Second));
  PressLevel(First);
  SkipStory();
  BeginFight(UISessionID::PvELevelInformation);
  FightToTheEnd();
  ASSERT_TRUE(UntilShown(UISessionID::Settlement));
  ASSERT_GT(Game().GetMaxStar(First), 0) << "anybody can win the first level";
  EXPECT_GT(Game().GetGold(), gold);
  EXPECT_TRUE(Game().GetLevelUnlock(Second));
  Advance(3);
  Shot("loop-won");
  PressOn(UISessionID::Settlement, "LeaveBut");
  ASSERT_TRUE(UntilShown(UISessionID::NLevel));
  Advance(1.5);
  Shot("loop-map");
  const auto before = State();
  Game().LeaveGame();
  ASSERT_NO_FATAL_FAILURE(EnterAgain());
  EXPECT_EQ(State(), before);
}

TEST_F(LoopTest, AVictoryOutlivesTheConnection) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  OpenMap();
  PressLevel(First);
  SkipStory();
  BeginFight(UISessionID::PvELevelInformation);
  m_Wire->Cut();
  FightToTheEnd();
  ASSERT_TRUE(UntilShown(UISessionID::Settlement));
  EXPECT_GT(Game().GetMaxStar(First), 0);
  EXPECT_TRUE(Game().GetLevelUnlock(Second));
}

TEST_F(LoopTest, AVictoryCountsThoughTheLineDiedUnderItsResult) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  OpenMap();
  PressLevel(First);
  SkipStory();
  BeginFight(UISessionID::PvELevelInformation);
  FightToTheEnd();
  for (int frames = 0; frames < 60; ++frames) host::NextFrame();  // the result leaves, and the server hears nothing
  m_Wire->Cut();
  ASSERT_TRUE(UntilShown(UISessionID::Settlement, 20));
  EXPECT_GT(Game().GetMaxStar(First), 0);
}

TEST_F(LoopTest, AVictoryWhoseAnswerIsLostOpensTheNextLevelAllTheSame) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  OpenMap();
  PressLevel(First);
  SkipStory();
  BeginFight(UISessionID::PvELevelInformation);
  bool isSettled = false;
  m_Wire->ToGame = [&](const kit::Wire::Frame& frame) {
    isSettled |= frame.Key == Wire<tutorial::DungeonSettleRequest>::Key;
    return std::vector(Sent<tutorial::DungeonSettleRequest>() ? 0 : 1, frame);
  };
  FightToTheEnd();
  ASSERT_TRUE(Until([&] { return isSettled; }));
  m_Wire->ToGame = {};
  m_Wire->Cut();
  ASSERT_TRUE(UntilShown(UISessionID::Settlement));
  PressOn(UISessionID::Settlement, "LeaveBut");
  EXPECT_TRUE(Until([] { return Game().GetMaxStar(First) > 0; }, 3));
  PressLevel(Second);
  EXPECT_TRUE(UntilShown(UISessionID::PvELevelInformation));
}

TEST_F(LoopTest, AStoryThatTheServerRefusesLeadsBackToTheMap) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  m_Wire->Refuse<tutorial::DungeonSetStoryRequest>(practice::NotAllowed);
  OpenMap();
  PressLevel(First);
  SkipStory();
  EXPECT_TRUE(UntilShown(UISessionID::NLevel));
  EXPECT_FALSE(Shown(UISessionID::PvELevelInformation));
}

TEST_F(LoopTest, SweepsUseUpAnEliteLevelAndDiamondsBringItBack) {
  constexpr int Elite = 20101;
  const std::string buttons = "DeterminePanle/BtnBG/SweepFunction/";
  EnterAs(30, [](practice::Call& call) {
    call.Role().set_viplevel(2);
    call.Take(item::Diamonds, call.Count(item::Diamonds) - 20);
  });
  CloseWindow(UISessionID::Home);
  OpenWindow(PvELevelInformationData{Elite});
  const int energy = Game().GetVit();
  for (const char* button : {"FastBut", "NFastBut"}) {
    PressOn(UISessionID::PvELevelInformation, buttons + button);
    Advance(2);
    TheUI().ClosePoP();
  }
  EXPECT_EQ(Game().GetVit(), energy - 3 * 12);
  BehindHisBack([](practice::Call& call) { EXPECT_EQ(Tally(call, practice::Deed::EliteLevelWon), 3); });
  PressOn(UISessionID::PvELevelInformation, buttons + "ResetBut");
  EXPECT_EQ(On(UISessionID::Dialog, "Frame/Cost/Count").Text(), "20");
  PressOn(UISessionID::Dialog, "Frame/btnDothing");
  EXPECT_EQ(Game().GetGem(), 0);
  EXPECT_EQ(Game().GetResetTimes(Elite), Game().GetLevelConfigByID(Elite).Reset - 1);
  EXPECT_THAT(On(UISessionID::PvELevelInformation, "DeterminePanle/Value/PromptTxt").Text(), testing::EndsWith("3/3"));
  EXPECT_TRUE(On(UISessionID::PvELevelInformation, buttons + "FastBut").Visible());
}

TEST_F(LoopTest, WhatWasLostWithAnAnswerComesWithTheReEntry) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  OpenMap();
  const auto nextIsShut = [] {
    return On(UISessionID::NLevel, "Content/ScrollViewInfo/Content/" + std::to_string(Second) + "/Card/Cover")
        .Visible();
  };
  ASSERT_TRUE(nextIsShut());
  BehindHisBack([](practice::Call& call) {
    call.Game().mutable_pvenormalinfo()->mutable_dungeons(0)->set_flag(3);
    practice::OpenReachedLevels(call);
    auto& box = *call.Game().add_starboxinfo();
    box.set_chapterid(101);
    box.set_id(1);
    call.Give({{600001, 2}, {820001, 1}});  // gems and an emblem
    call.Role().set_vipexp(30);
  });
  m_Wire->Cut();
  ASSERT_TRUE(Until([] { return Game().GetMaxStar(First) == 3; }, 15));
  EXPECT_FALSE(nextIsShut());
  EXPECT_TRUE(Game().IsStarBoxTaken(101, 1));
  EXPECT_EQ(Game().GetGemstoneList().size(), 2u);
  EXPECT_EQ(Game().GetTattooList().size(), 1u);
  EXPECT_EQ(Game().GetOwnData().player.vipExp, 30);
}

TEST_F(LoopTest, NewsOfTheNightMarketLeadToTheShopAndBack) {
  EnterAs(4);
  OpenMap();
  for (const std::string_view screen : {UISessionID::NLevel, UISessionID::PvELevelInformation}) {
    if (!Shown(screen)) PressLevel(Second);
    ASSERT_TRUE(UntilShown(screen));
    m_Server->Push(903, 0, {});
    ASSERT_TRUE(Until([] { return static_cast<bool>(Game().GetSettlementUnLockGoods()); }));
    Game().GetSettlementUnLockGoods()();
    PressOn(UISessionID::ShopPromptTips, "Frame/btnDothing");
    ASSERT_TRUE(UntilShown(UISessionID::Shop));
    EXPECT_FALSE(Shown(screen));
    PressOn(UISessionID::Shop, "LeaveBut");
    EXPECT_TRUE(UntilShown(screen));
    EXPECT_EQ(On(UISessionID::MainPage, "Wealth/Vit").Opacity(), 1);
  }
  m_Server->Push(903, 0, {});
  ASSERT_TRUE(Until([] { return static_cast<bool>(Game().GetSettlementUnLockGoods()); }));
  LogInAgain();
  EXPECT_FALSE(Game().GetSettlementUnLockGoods()) << "they were another player's";
}

TEST_F(LoopTest, ASweepThatOpensTheNightMarketTellsOfTheLevelFirst) {
  EnterAs(3, [](practice::Call& call) { call.Role().set_exp(13); });  // of fourteen
  OpenMap();
  PressLevel(Second);
  PressOn(UISessionID::PvELevelInformation, "DeterminePanle/BtnBG/SweepFunction/FastBut");
  ASSERT_TRUE(UntilShown(UISessionID::SweepAwardBox));
  Advance(1);
  PressOn(UISessionID::SweepAwardBox, "OnceBox/PoPbutSue");
  ASSERT_TRUE(UntilShown(UISessionID::TeamsUpgrade));
  Advance(12);
  EXPECT_FALSE(Shown(UISessionID::ShopPromptTips));
  PressOn(UISessionID::TeamsUpgrade, "Frame/Exit");
  EXPECT_TRUE(UntilShown(UISessionID::ShopPromptTips));
}

TEST_F(LoopTest, MailArrivesInThePlayersLanguage) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  OnServer([](practice::Call& call) { practice::PostMail(call, {"TID_Data_UnlockTips_01;7|row", "as; it came", {}}); });
  const auto mails = Game().GetEmails();
  const auto mail = std::ranges::find(mails, "as; it came", &EmailRecord::emailContent);
  ASSERT_NE(mail, mails.end());
  EXPECT_EQ(mail->emailTile, Tid("TID_Data_UnlockTips_01", 7) + "|row");
  EXPECT_EQ(mail->emailSender, "学院邮局");
}

TEST_F(LoopTest, StarsBringSweepsAndBoxesAndALostBattleTakesNothing) {
  EnterWith([](practice::Call& call) {
    for (const int stars : {3, 2}) {  // five, as many as the first box asks for
      call.Game().mutable_pvenormalinfo()->mutable_dungeons()->rbegin()->set_flag(stars);
      practice::OpenReachedLevels(call);
    }
  });
  OpenMap();
  PressLevel(First);
  SkipStory();
  const int energy = Game().GetVit();
  PressOn(UISessionID::PvELevelInformation, "DeterminePanle/BtnBG/SweepFunction/FastBut");
  EXPECT_TRUE(Until([&] { return Game().GetVit() == energy - 6; }));
  Advance(1);
  CloseWindow(UISessionID::SweepAwardBox);
  PressOn(UISessionID::PvELevelInformation, "TopPanle/LeaveBut");

  PressOn(UISessionID::NLevel, "Content/btnXingJiJiangLi");
  PressOn(UISessionID::NLevelJiangLi, "Content/GameObject/ExpeditionStageRewardItem1/Button");
  EXPECT_TRUE(Until([] { return Game().IsStarBoxTaken(101, 1); }));
  Advance(1);
  CloseWindow(UISessionID::AwardBox);
  host::PressAt(360, 30);  // beside the boxes
  host::ReleaseAt(360, 30);

  PressLevel(Second);
  BeginFight(UISessionID::PvELevelInformation);
  EVENT_BATTLE_HALFWAY_QUIT();
  ASSERT_TRUE(UntilShown(UISessionID::Settlement, 30));
  EXPECT_EQ(Game().GetMaxStar(Second), 2);
  Advance(1);
  Shot("loop-lost");
  for (const auto& [tip, level] : {std::pair{"EqGuideBut", 3}, {"StarGuideBut", 6}})
    EXPECT_THAT(On(UISessionID::Settlement, std::string("Failure/") + tip + "/Text").Text(),
                testing::EndsWith(Tid("TID_UI_Common_0101", level)));
  PressOn(UISessionID::Settlement, "AgainBut");
  PressOn(UISessionID::PvELevelInformation, "TopPanle/LeaveBut");
  ASSERT_TRUE(UntilShown(UISessionID::NLevel));

  const auto before = State();
  Game().LeaveGame();
  ASSERT_NO_FATAL_FAILURE(EnterAgain());
  EXPECT_EQ(State(), before);
}

TEST_F(LoopTest, ARefusedResultIsToldAndLeadsBackToo) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  OpenMap();
  PressLevel(First);
  SkipStory();
  BeginFight(UISessionID::PvELevelInformation);
  BehindHisBack([](practice::Call& call) { call.Me.Notes().erase("fight"); });
  FightToTheEnd();
  ASSERT_TRUE(UntilShown(UISessionID::Settlement));
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::PromptTips));
  EXPECT_EQ(Game().GetMaxStar(First), 0);
  EXPECT_FALSE(Game().GetLevelUnlock(Second));
  Advance(4);  // the tip closes by itself
  PressOn(UISessionID::Settlement, "LeaveBut");
  EXPECT_TRUE(UntilShown(UISessionID::NLevel));
}

TEST_F(LoopTest, NothingTakesAPressWhileABattleIsSetUp) {
  EnterAs(1);
  PressOn(UISessionID::Home, "JnstanceBut");
  PressLevel(First);
  SkipStory();
  const Node button = Node::Create("Button", TheUI().GetSessionRoot(EnumUISessionType::POPUP));
  button.SetSize({100, 100});
  int presses = 0;
  button.OnPress([&] { ++presses; });
  const Listener setUp =
      EVENT_BATTLE_EMBATTLE.Add([&](const EmbattleInfo&) { host::After(0, [&] { Press(button); }); });
  PressOn(UISessionID::PvELevelInformation, "DeterminePanle/BtnBG/ChallengeBut");
  UntilFighting();
  EXPECT_EQ(presses, 0);
  Press(button);
  EXPECT_EQ(presses, 1);
}

TEST_F(LoopTest, AChallengeThatIsSentAgainAfterACutKeepsItsSpinner) {
  EnterAs(1);
  PressOn(UISessionID::Home, "JnstanceBut");
  PressLevel(First);
  SkipStory();
  Advance(2);
  m_Wire->Cut();
  Advance(0.1);
  const Node leave = On(UISessionID::PvELevelInformation, "TopPanle/LeaveBut");
  Press(On(UISessionID::PvELevelInformation, "DeterminePanle/BtnBG/ChallengeBut"));
  for (; leave; NextFrame()) Press(leave);
  UntilFighting();
  EXPECT_FALSE(Shown(UISessionID::NLevel));
}

TEST_F(LoopTest, ANewLevelIsToldNeitherAboveTheSpinnerNorInABattleButAfterIt) {
  EnterAs(1);
  OpenMap();
  PressLevel(First);
  SkipStory();
  Advance(2);
  OnServer([](practice::Call& call) { call.Give(item::PlayerExperience, 7); });
  int told = 0;
  const Listener opens =
      UI_EVENT_WINDOW_OPEN.Add([&](std::string_view id, const std::any&) { told += id == UISessionID::TeamsUpgrade; });
  m_Wire->Break();
  Advance(0.1);
  Press(On(UISessionID::PvELevelInformation, "DeterminePanle/BtnBG/ChallengeBut"));
  Advance(2);
  m_Wire->Mend();
  UntilFighting();
  FightToTheEnd();
  EXPECT_EQ(told, 0);
  EXPECT_TRUE(UntilShown(UISessionID::TeamsUpgrade));
}

TEST_F(LoopTest, ANewLevelGivesWayToABattleThatBeginsByItselfAndGoingHomeEndsThat) {
  EnterAs(1);
  OnServer([](practice::Call& call) { call.Give(item::PlayerExperience, 7); });
  ASSERT_TRUE(UntilShown(UISessionID::TeamsUpgrade));
  Game().SetNewLevel(First);
  LBattlePVE::Instance().InitData(Game().GetLevelConfigByID(First), std::map<int, int>{{1, 1001}},
                                  [](const auto&) { ADD_FAILURE(); });
  UntilFighting();
  EXPECT_FALSE(Shown(UISessionID::TeamsUpgrade));

  host::SetTimeScale(0);  // as in an ultimate
  TheUI().GoBackHome();
  EXPECT_FALSE(LBattlePVE::Instance().IsInProgress());
  EXPECT_TRUE(UntilShown(UISessionID::TeamsUpgrade));
}
