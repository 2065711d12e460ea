#include <gmock/gmock.h>

#include "ArenaLoadDataProto.pb.h"
#include "Controller/CrownArenaHome/Records.h"
#include "Controller/Level_Event_Word_Boss/Records.h"
#include "Data/TeamStore.h"
#include "Host/Device.h"
#include "Tower/StrongEvening.h"
#include "server/Login.h"
#include "server/Rules/Crown.h"
#include "server/Rules/Ladder.h"
#include "server/Rules/Mail.h"
#include "server/Rules/Robots.h"

namespace {

using namespace testing;
namespace id = UISessionID;
using practice::Call;
using practice::CrownLadder;

void GrowTeam(Call& call, int level) {
  for (const int kind : {1001, 1016, 1021, 1004, 1002}) {
    tutorial::Hero& hero = call.FindHero(kind) ? *call.FindHero(kind) : call.AddHero(kind);
    hero = practice::UsualHero(kind, level, hero.id());
    call.Changed(hero);
  }
}

class ArenaEvening : public StrongEvening {
 protected:
  // Level 10, in the trial hall.
  void Begin(const kit::Change& more = {}) {
    EnterAs(10, [&](Call& call) {
      GrowTeam(call, 10);
      if (more) more(call);
    });
    ToTheHall();
  }
  void ToTheHall() { PressOn(id::Home, "ExpeditionBut"); }
  void ToTheLadder() { PressOn(id::ZCHome, "ScrollViewInfo/Content/Holy"); }
  void ToTheCrown() { PressOn(id::ZCHome, "ScrollViewInfo/Content/Wrestling"); }

  void CloseTheError() {
    ASSERT_TRUE(UntilShown(id::PromptTips));
    CloseWindow(id::PromptTips);
  }
  void TapAway(std::string_view popup) {
    ASSERT_TRUE(UntilShown(popup));
    Advance(2);
    host::PressAt(360, 30);
    host::ReleaseAt(360, 30);
    ASSERT_TRUE(Until([&] { return !Shown(popup); })) << popup;
  }
  static std::string TextOn(std::string_view screen, const std::string& path) { return On(screen, path).Text(); }

  // Sends the first hero home.
  void ChangeTheTeam(std::string_view screen, const std::string& button) {
    PressOn(screen, button);
    PressOn(id::PvEOptions, "AllHero/All/1@1001");
    Advance(1);
    PressOn(id::PvEOptions, "DetermineBut");
  }

  static Node Rung(int site) { return On(id::CrownArenaHome, "Ladder").Cell(site).Find("Body"); }
  // What the loading screen says of both ranks.
  std::pair<std::string, std::string> FightAndSeeRanks(Node challenge = {}) {
    if (challenge) Press(challenge);
    EXPECT_TRUE(UntilShown(id::ArenaBattleLoading));
    const std::pair ranks(TextOn(id::ArenaBattleLoading, "Own/Player/Rank"),
                          TextOn(id::ArenaBattleLoading, "Enemy/Player/Rank"));
    Advance(1.9);  // to be read
    EXPECT_TRUE(Shown(id::ArenaBattleLoading));
    UntilFighting();
    FightToTheEnd();
    return ranks;
  }
};

TEST_F(ArenaEvening, BothArenasAndTheNextDay) {
  Begin();
  ToTheLadder();
  ChangeTheTeam(id::ArenaHome, "Team/AdjustmentBut");
  EXPECT_EQ(On(id::ArenaHome, "Team/Corp").FindAll("SquareCard").size(), 4u);
  const int vigour = Game().GetAreaPower();
  PressOn(id::ArenaHome, "MatchBut");
  Advance(4.6);
  EXPECT_EQ(TextOn(id::ArenaHome, "Matching/Plate/Name"), Game().GetArenaData().enemyName);
  PressOn(id::ArenaHome, "Matching/CancelBut");
  Advance(1);
  EXPECT_EQ(Sent<tutorial::ArenaStartBattleRequest>(), 0);
  EXPECT_EQ(Game().GetAreaPower(), vigour);

  PressOn(id::ArenaHome, "MatchBut");
  OnServer([](Call& call) { GrowTeam(call, 40); });  // the rival is chosen: now he has no chance
  EXPECT_THAT(FightAndSeeRanks(), Pair("", ""));
  PressOn(id::ArenaBattleStatistics, "DetermineBut");
  const std::string score = TextOn(id::ArenaHome, "Score/Value");
  EXPECT_THAT(score, AnyOf("25", "30"));
  EXPECT_EQ(Game().GetAreaPower(), vigour - 10);

  PressOn(id::ArenaHome, "RecordBut");
  const Node record = On(id::ArenaRecord, "Frame/Scroll View/Content/ArenaRecordItem");
  EXPECT_TRUE(record.Find("Win").Active());
  EXPECT_EQ(record.Find("Enemy/Name").Text(), Game().GetArenaData().enemyName);
  TapAway(id::ArenaRecord);
  for (const auto& [button, isListed] : {std::pair("TopBut/LevelTopBut", true), {"TopBut/PeakTopBut", false}}) {
    PressOn(id::ArenaHome, button);
    EXPECT_EQ(On(id::ArenaTop, "Frame/MyDesign/GridImg1").Active(), isListed);
    EXPECT_EQ(TextOn(id::ArenaTop, "Frame/MyDesign/Grade/Value"), score);
    PressOn(id::ArenaTop, "Frame/LastBut");
    EXPECT_TRUE(On(id::ArenaTop, "Frame/Current").Active()) << "there was no last season";
    TapAway(id::ArenaTop);
  }
  PressOn(id::ArenaHome, "LeaveBut");

  ToTheCrown();
  EXPECT_EQ(TextOn(id::CrownArenaHome, "Own/Rank/Value"), "1W以外");
  ChangeTheTeam(id::CrownArenaHome, "DefTroopsBut");
  EXPECT_THAT(FightAndSeeRanks(Rung(20).Find("ChallengeBut")), Pair("排名 10000", "排名 9688"));
  ASSERT_TRUE(UntilShown(id::CrownArenaBattleStatistics));
  EXPECT_EQ(TextOn(id::CrownArenaBattleStatistics, "Sections/Facts/Fact1/Value"), "10000 → 9688");
  PressOn(id::CrownArenaBattleStatistics, "DetermineBut");
  EXPECT_EQ(TextOn(id::CrownHisRankUp, "Frame/Gain/Value"), "312名");
  EXPECT_EQ(On(id::CrownHisRankUp, "Items").ChildCount(), 1);
  TapAway(id::CrownHisRankUp);
  EXPECT_EQ(On(id::MainPage).Pos().y, 0);
  EXPECT_EQ(On(id::CrownArenaHome, "Own/Awards").ChildCount(), 3);
  PressOn(id::CrownArenaHome, "RankTopBut");
  TapAway(id::CrownTop);
  PressOn(id::CrownArenaHome, "LeaveBut");
  EXPECT_TRUE(UntilShown(id::ZCHome));

  LogInAgain([](Call&) { practice::SetNow(practice::Now() + practice::Day); });
  ToTheHall();
  ToTheLadder();
  EXPECT_EQ(TextOn(id::ArenaHome, "Score/Value"), score);
  EXPECT_EQ(On(id::ArenaHome, "Team/Corp").FindAll("SquareCard").size(), 4u);
  practice::SetNow(practice::ThisMonth().End);
  EXPECT_TRUE(Until([] { return TextOn(id::ArenaHome, "Score/Value") == "0"; }, 20)) << "a new season";
  PressOn(id::ArenaHome, "LeaveBut");
  ToTheCrown();
  EXPECT_EQ(TextOn(id::CrownArenaHome, "Own/Rank/Value"), "9688");
  Tap(Rung(19).Find("BG"));
  EXPECT_EQ(On(id::NPlayTeamInfo).FindAll("SquareCard").size(), 4u) << "his own defence";
  BehindHisBack([](Call& call) {
    EXPECT_THAT(practice::LettersOf(call), IsSupersetOf({Field(&practice::Letter::Title, "TID_Mail_LadderDay_Title"),
                                                         Field(&practice::Letter::Title, "TID_Mail_Crown_Title")}));
  });
}

TEST_F(ArenaEvening, TwoRealPlayersSwapPlaces) {
  int64_t rival = 0;
  Begin([&](Call& call) {
    GrowTeam(call, 40);
    rival = *call.Players().AddRole("bella", 1, "贝拉");
    practice::MakeNewPlayer(call.Other(rival), "贝拉");
    call.Area().Get<CrownLadder>().Holders = {{14, rival}, {15, call.Me.Id()}};
  });
  ToTheCrown();
  // Six leaders, then the places from 7 on; his own row is the third in sight.
  EXPECT_DOUBLE_EQ(On(id::CrownArenaHome, "Ladder").ScrollPos().y, 12 * 140);
  EXPECT_EQ(TextOn(id::CrownArenaHome, "Own/Rank/Value"), "15") << "and not his best";
  EXPECT_TRUE(Rung(15).Find("OwnBut").Active());
  EXPECT_FALSE(Rung(15).Find("ChallengeBut").Active());
  On(id::CrownArenaHome, "Ladder").SetScrollPos({0, 4 * 140});
  EXPECT_FALSE(Rung(6).Find("ChallengeBut").Active());
  EXPECT_TRUE(Rung(7).Find("ChallengeBut").Active());
  On(id::CrownArenaHome, "Ladder").SetScrollPos({0, 12 * 140});

  EXPECT_EQ(Rung(14).Find("Name").Text(), "贝拉");
  FightAndSeeRanks(Rung(14).Find("ChallengeBut"));
  PressOn(id::CrownArenaBattleStatistics, "DetermineBut");
  EXPECT_TRUE(Rung(14).Find("OwnBut").Active());
  EXPECT_EQ(Rung(15).Find("Name").Text(), "贝拉");
  BehindHisBack([&](Call& call) { EXPECT_EQ(call.Area().Get<CrownLadder>().PlaceOf(rival), 15); });
}

TEST_F(ArenaEvening, TheShopAndTheRankingHubLeadBack) {
  Begin();
  for (const std::string_view arena : {id::ArenaHome, id::CrownArenaHome}) {
    arena == id::ArenaHome ? ToTheLadder() : ToTheCrown();
    PressOn(arena, "ShopBut");
    PressOn(id::Shop, "LeaveBut");
    PressOn(arena, "LeaveBut");
  }
  PressOn(id::ZCHome, "BackBut");
  PressOn(id::Home, "MoreBut");
  PressOn(id::Home, "MoreFrame/TopBut");
  PressOn(id::TopHome, "Arenas/CrownTop");
  TapAway(id::CrownTop);
  PressOn(id::TopHome, "Arenas/ArenaPeakTop");
  TapAway(id::ArenaTop);
  EXPECT_EQ(On(id::TopHome).Pos().y, 0);
}

TEST_F(ArenaEvening, ARefusalLeavesAWayBack) {
  Begin([](Call& call) { GrowTeam(call, 40); });
  const auto leave = [this](std::string_view screen) {
    CloseTheError();
    PressOn(screen, "LeaveBut");
    ASSERT_TRUE(UntilShown(id::ZCHome));
  };
  m_Wire->Refuse<tutorial::ArenaLoadDataRequest>(practice::Fault);
  ToTheLadder();
  leave(id::ArenaHome);
  m_Wire->Refuse<tutorial::ArenaPkSetDefenseTeamRequest>(practice::Fault);
  ToTheCrown();
  leave(id::CrownArenaHome);
  m_Wire->Refuse<tutorial::ArenaPkRankDataRequest>(practice::Fault);
  ToTheCrown();
  leave(id::CrownArenaHome);

  m_Wire->Refuse<tutorial::ArenaPkSettleRequest>(practice::Fault);
  ToTheCrown();
  FightAndSeeRanks(Rung(20).Find("ChallengeBut"));
  CloseTheError();
  EXPECT_EQ(On(id::MainPage).Pos().y, 0);
  PressOn(id::CrownArenaHome, "LeaveBut");

  m_Wire->Refuse<tutorial::ArenaMatchRequest>(practice::ArenaClosed);
  ToTheLadder();
  PressOn(id::ArenaHome, "MatchBut");
  EXPECT_EQ(Toast, Tid("TID_Des_PVP_0022"));

  m_Wire->Refuse<tutorial::ArenaStartBattleRequest>(practice::Fault);
  PressOn(id::ArenaHome, "MatchBut");
  CloseTheError();
  PressOn(id::ArenaHome, "Matching/CancelBut");
  PressOn(id::ArenaHome, "LeaveBut");
  EXPECT_TRUE(UntilShown(id::ZCHome));
}

TEST_F(ArenaEvening, TheLadderShowsWhenItIsClosed) {
  Begin();
  ToTheLadder();
  ASSERT_TRUE(UntilShown(id::ArenaHome));
  Advance(1);
  EXPECT_EQ(On(id::ArenaHome, "MatchBut").Material(), "");
  OnServer([](Call&) { practice::SetNow(practice::Now() + 10 * practice::Hour); });
  Advance(1.1);
  EXPECT_EQ(On(id::ArenaHome, "MatchBut").Material(), "UIGray");
  EXPECT_EQ(TextOn(id::ArenaHome, "Subtitle"), Tid("TID_Des_PVP_0022"));
  PressOn(id::ArenaHome, "MatchBut");
  EXPECT_EQ(Toast, Tid("TID_Des_PVP_0022"));
}

TEST_F(ArenaEvening, ALossCountsAsOneAndTheLastSeasonIsKept) {
  Begin([](Call& call) {
    call.Me.Get<practice::LadderStanding>().Scores = {{practice::LastSeason().Number, 500},
                                                      {practice::SeasonOf(practice::Now()).Number, 30}};
  });
  ToTheLadder();
  PressOn(id::ArenaHome, "MatchBut");
  OnServer([](Call& call) { GrowTeam(call, 1); });
  FightAndSeeRanks();
  PressOn(id::ArenaBattleStatistics, "DetermineBut");
  EXPECT_EQ(TextOn(id::ArenaHome, "Score/Value"), "15");
  PressOn(id::ArenaHome, "RecordBut");
  EXPECT_FALSE(On(id::ArenaRecord, "Frame/Scroll View/Content/ArenaRecordItem/Win").Active());
  TapAway(id::ArenaRecord);

  PressOn(id::ArenaHome, "TopBut/LevelTopBut");
  EXPECT_EQ(TextOn(id::ArenaTop, "Frame/MyDesign/Grade/Value"), "15");
  PressOn(id::ArenaTop, "Frame/LastBut");
  EXPECT_EQ(TextOn(id::ArenaTop, "Frame/MyDesign/Grade/Value"), "500");
  EXPECT_TRUE(On(id::ArenaTop, "Frame/Last").Active());
}

TEST_F(ArenaEvening, LostAnswersCostNeitherTheFightNorTheWin) {
  Begin();
  ToTheLadder();
  const int vigour = Game().GetAreaPower();
  PressOn(id::ArenaHome, "MatchBut");
  ASSERT_TRUE(Until(m_Wire->CutOnceServed<tutorial::ArenaStartBattleRequest>()));
  OnServer([](Call& call) { GrowTeam(call, 60); });
  UntilFighting();
  EXPECT_EQ(Game().GetAreaPower(), vigour - 10);
  Shot("fight-ladder");
  const auto isCut = m_Wire->CutOnceServed<tutorial::ArenaSettleRequest>();
  FightToTheEnd();
  ASSERT_TRUE(Until(isCut));
  CloseTheError();
  EXPECT_TRUE(Until([] { return Shown(id::ArenaHome) && !TextOn(id::ArenaHome, "Score/Value").empty(); }));
  EXPECT_THAT(TextOn(id::ArenaHome, "Score/Value"), AnyOf("25", "30"));
  PressOn(id::ArenaHome, "LeaveBut");
  EXPECT_TRUE(UntilShown(id::ZCHome));
}

TEST_F(ArenaEvening, TheFightNamesBothPlayersInTheOwnLanguage) {
  Begin();
  ToTheCrown();
  EXPECT_EQ(Rung(20).Find("Name").Text(), "小·月影");
  PressOn(id::CrownArenaHome, "LeaveBut");
  host::SetLanguage(static_cast<int>(Enum_SystemLanguage::English));
  ToTheCrown();
  EXPECT_EQ(Rung(20).Find("Name").Text(), "Lil'mit");
  const std::string power = Rung(20).Find("Power/Value").Text();
  Press(Rung(20).Find("ChallengeBut"));
  UntilFighting();
  Advance(2);
  Shot("fight-crown.en");
  const Node bar = On(id::BattleUI).FindAll("Defender").at(0).Parent();
  const auto side = [&](const std::string& name) {
    return bar.Find(name + "/Name").Text() + " " + bar.Find(name + "/Lv/Value").Text();
  };
  EXPECT_TRUE(bar.Visible());
  EXPECT_EQ(side("AttackingParty"), Game().GetOwnName() + " 10");
  EXPECT_EQ(side("Defender"), "Lil'mit 6");
  EXPECT_EQ(bar.Find("Defender/FC/Value").Text(), power) << "as the ladder told";
}

TEST_F(ArenaEvening, NoFightWithoutTeamOrVigour) {
  Begin();
  std::string power;
  const auto tryBoth = [&] {
    ToTheLadder();
    PressOn(id::ArenaHome, "MatchBut");
    power = TextOn(id::ArenaHome, "Team/FC");
    PressOn(id::ArenaHome, "LeaveBut");
    ToTheCrown();
    Tap(Rung(20).Find("ChallengeBut"));
    EXPECT_EQ(Sent<tutorial::ArenaMatchRequest>() + Sent<tutorial::ArenaPkEnterRequest>(), 0);
  };
  for (const int type : {3, 12}) SetCorpData(Game().GetLevelTypeConfig(type), {});
  tryBoth();
  EXPECT_EQ(power, "0");
  PressOn(id::CrownArenaHome, "LeaveBut");

  for (const int type : {3, 12}) SetCorpData(Game().GetLevelTypeConfig(type), {0, 1001, 0, 1002, 0});
  OnServer([](Call& call) { call.Take(item::Vigour, call.Count(item::Vigour) - 9); });
  tryBoth();
  EXPECT_TRUE(Shown(id::NItemGetWayInfo));
  CloseWindow(id::NItemGetWayInfo);
  OnServer([](Call& call) { call.Grant(item::Vigour, 1); });
  Tap(Rung(20).Find("ChallengeBut"));
  EXPECT_EQ(Sent<tutorial::ArenaPkEnterRequest>(), 1) << "the last ten do";
}

TEST_F(ArenaEvening, TheLoadingScreenPlacesBothTeams) {
  Begin(
      [](Call& call) { call.Changed(*call.FindHero(1002) = practice::UsualHero(1002, 7, call.FindHero(1002)->id())); });
  ArenaTeams sides{.own = {1001, 1016, 1002}};
  // Their levels tell them apart: five of the back row, and last of all a guard.
  for (const int level : {1, 2, 3, 4, 5, 6})
    sides.enemy.push_back(
        std::make_shared<const HeroRecord>(HeroRecord{.level = level, .heroId = level < 6 ? 1004 : 1001, .fc = 100}));
  Game().SetArenaData(sides);
  OpenWindow(id::ArenaBattleLoading);
  ASSERT_TRUE(UntilShown(id::ArenaBattleLoading));
  std::vector<std::string> levels;
  for (int slot = 1; slot <= 10; ++slot)
    levels.push_back(On(id::ArenaBattleLoading, (slot <= 5 ? "Enemy/" : "Own/") + std::to_string(slot))
                         .Child(0)
                         .Find("textLV")
                         .Text());
  EXPECT_THAT(levels, ElementsAre("Lv 6", "Lv 1", "Lv 2", "Lv 3", "Lv 4", "Lv 7", "Lv 10", "Lv 10", "", ""));
  EXPECT_EQ(TextOn(id::ArenaBattleLoading, "Enemy/Player/Fc"), "战斗力:500");
}

TEST_F(ArenaEvening, TheBountyBoardPaysAndCountsDown) {
  Begin();
  tutorial::ArenaLoadDataResponse board;
  for (const auto& [fence, step, cd] : {std::tuple(1, 3, 0), {2, 4, 0}, {3, 0, 2}, {4, 0, 0}}) {
    auto& bounty = *board.add_wanted();
    bounty.set_fence(fence), bounty.set_taskid(1), bounty.set_step(step), bounty.set_cd(cd);
    *bounty.add_items() = practice::Goods(item::ArenaCoins, 130).Listed();
  }
  m_Wire->ToGame = [&](kit::Wire::Frame frame) {
    if (frame.Key == Wire<tutorial::ArenaLoadDataRequest>::Key) frame.Body = board.SerializeAsString();
    if (frame.Key == Wire<tutorial::ArenaTakeWantedRewardRequest>::Key) frame.Code = 0;
    return std::vector{frame};
  };
  OpenWindow(id::ArenaInstruct);
  UntilAnswered();
  EXPECT_EQ(TextOn(id::ArenaInstruct, "Frame/Slots/1/Task/Progress"), "[ 进度3/3 ]");
  EXPECT_FALSE(On(id::ArenaInstruct, "Frame/Slots/2/Task/TakeBut").Active());
  Advance(1.1);
  EXPECT_EQ(TextOn(id::ArenaInstruct, "Frame/Slots/3/Cooldown/Time"), "00:00:01");
  board.mutable_wanted(2)->set_cd(0);
  Advance(5);
  EXPECT_EQ(Sent<tutorial::ArenaLoadDataRequest>(), 2);
  EXPECT_EQ(On(id::ArenaInstruct, "Frame/Slots/1/Task/Rewards").ChildCount(), 1);

  PressOn(id::ArenaInstruct, "Frame/Slots/1/Task/TakeBut");
  TapAway(id::AwardBox);
  EXPECT_TRUE(Until([this] { return Sent<tutorial::ArenaLoadDataRequest>() == 3; }));
}

TEST_F(ArenaEvening, TheRulesShowWhatTheOwnStandingEarns) {
  Begin();
  const auto ladder = [](int score, int division, int rank) {
    WorldBossRuleData data{WorldBossRuleData::Ladder};
    data.ArenaData.set_score(score), data.ArenaData.set_division(division), data.ArenaData.set_rank(rank);
    return data;
  };
  const auto boss = [](int day) {
    WorldBossRuleData data{WorldBossRuleData::Boss};
    data.Decode.set_rankday(day);
    return data;
  };
  const struct {
    WorldBossRuleData Data;
    std::string Line;  // of the daily block
    Matcher<std::string> FirstCount;
    size_t Brackets;
  } cases[] = {{ladder(0, 1, -1), "- 未有记录数据 -", "", 31},
               {ladder(300, 3, -1), "第3段 保持当前磁极，今日磁场消失可获得", "100", 31},
               {ladder(2400, 12, -1), "圣职位阶:100名以外 保持当前排名，今日磁场消失可获得", "340", 31},
               {ladder(2400, 12, 5), "第5名 保持当前排名，今日磁场消失可获得", "500", 31},
               {boss(0), "未上榜", "", 17},
               {boss(7), "第7名 第4至10名奖励", Ne(""), 17},
               {boss(1500), "第1500名 第1001至999999999名奖励", "", 17}};
  for (const auto& one : cases) {
    OpenWindow(one.Data);
    ASSERT_TRUE(UntilShown(id::WorldBossRule));
    const Node content = On(id::WorldBossRule, "Frame/Scroll View/Content"), day = content.Find("DayRewards");
    EXPECT_EQ(day.Find("NotFight").Active() ? day.Find("NotFight").Text()
                                            : day.Find("TopInfo/Num").Text() + " " + day.Find("TopInfo/Text").Text(),
              one.Line);
    EXPECT_THAT(day.Find("Corp").Child(0).Find("Text").Text(), one.FirstCount) << one.Line;
    EXPECT_EQ(content.FindAll("RewardPre").size() - 1, one.Brackets) << one.Line;
    if (one.Data.PlaneType == WorldBossRuleData::Ladder) {
      const auto bracket = [lines = content.FindAll("RewardPre")](size_t number) {
        return lines.at(number).Find("Rewards/NameBg/Name").Text() + " " +
               lines.at(number).Find("Rewards/Corp").Child(0).Find("Text").Text();
      };
      EXPECT_EQ(bracket(12), "第1段 60") << "a day in the lowest division";
      EXPECT_EQ(bracket(24), "第1段 450") << "a season in it";
      EXPECT_THAT(bracket(31), testing::StartsWith("第51-100名 "));
    }
    CloseWindow(id::WorldBossRule);
  }
}

TEST_F(ArenaEvening, OnlyAWinBeyondTheBestRankIsCelebrated) {
  Begin();
  ToTheCrown();
  const struct {
    Enum_Result_Type End;
    int Before, After;
    std::string Change;
    bool IsCelebrated;
  } cases[] = {{Enum_Result_Type::Victory, 120, 95, "120 → 95", false},
               {Enum_Result_Type::Victory, 95, 95, "名次不变", false},
               {Enum_Result_Type::TimeOut, 70, 70, "无变化", false},
               {Enum_Result_Type::Victory, 95, 60, "95 → 60", true}};
  for (const auto& one : cases) {
    CloseWindow(id::CrownArenaHome);
    OpenWindow(CrownArenaBattleStatisticsData{.isWin = one.End,
                                              .rankValue = one.After,
                                              .upRankValue = one.Before - one.After,
                                              .mostRankValue = 80,
                                              .history_HighestRank = one.Before});
    ASSERT_TRUE(UntilShown(id::CrownArenaBattleStatistics));
    EXPECT_EQ(TextOn(id::CrownArenaBattleStatistics, "Sections/Facts/Fact1/Value"), one.Change);
    PressOn(id::CrownArenaBattleStatistics, "DetermineBut");
    EXPECT_TRUE(Shown(id::CrownArenaHome));
    EXPECT_EQ(Shown(id::CrownHisRankUp), one.IsCelebrated) << one.Change;
  }
}

}  // namespace
