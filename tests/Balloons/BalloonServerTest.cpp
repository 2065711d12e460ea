#include <algorithm>
#include <tuple>
#include <utility>

#include "BalloonActivityAllRankDataProto.pb.h"
#include "BalloonActivityGetRewardProto.pb.h"
#include "BalloonActivityGetTimesDataProto.pb.h"
#include "BalloonActivityPlayerRankDataProto.pb.h"
#include "BalloonActivitySettleProto.pb.h"
#include "BalloonActivityStartProto.pb.h"
#include "Common/Ids.h"
#include "Kit/ServerTest.h"
#include "server/Rules/Calendar.h"
#include "server/Rules/Mail.h"

namespace {

using namespace practice;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

// 90 s bring 20 spawns of three balloons of up to 30 points, 20 of three of up to 40, and 20 of four of up to 50.
constexpr int HighestScore = 8200;

class BalloonServer : public kit::ServerTest {
 protected:
  BalloonServer() { SetLevel(8); }

  void SetLevel(int level) {
    Change([&](Call& call) { call.Role().set_level(level); });
  }
  int Start() { return Ask(tutorial::BalloonActivityStartRequest()).Code; }
  auto Settle(int score) {
    tutorial::BalloonActivitySettleRequest request;
    request.set_score(score);
    return Ask(request);
  }
  auto Play(int score) {
    Start();
    return *Settle(score);
  }
  int Claim(int task) {
    tutorial::BalloonActivityGetRewardRequest request;
    request.set_id(task);
    return Ask(request).Code;
  }
  tutorial::RankInfo Own() { return Ask(tutorial::BalloonActivityPlayerRankDataRequest())->plyaerrank(); }
  bool HasReward() {
    const auto list = Ask(tutorial::ActivityListGetRequest());
    return std::ranges::any_of(list->activitylist(), [](const auto& entry) {
      return entry.activitytype() == static_cast<int>(ENUM_Event::ActivityBalloon) && entry.activitygetrewardstate();
    });
  }
  // The words and the gold of each mail with a rank reward.
  std::vector<std::pair<std::string, int64_t>> RankMails() {
    std::vector<std::pair<std::string, int64_t>> mails;
    Change([&](Call& call) {
      for (const Letter& letter : LettersOf(call))
        if (letter.Title == "TID_Mail_Balloon_Title") mails.emplace_back(letter.Content, letter.Attachment.at(0).Count);
    });
    return mails;
  }
};

TEST_F(BalloonServer, AStartIsSettledOnceAndWithinReason) {
  SetLevel(7);
  EXPECT_EQ(Start(), LevelTooLow);
  EXPECT_EQ(Settle(100).Code, NotAllowed);
  SetLevel(8);
  ASSERT_EQ(Start(), Done);
  for (const int score : {-10, HighestScore + 1}) EXPECT_EQ(Settle(score).Code, NotAllowed) << score;
  EXPECT_EQ(Own().rank(), -1);
  EXPECT_EQ(Settle(HighestScore).Code, Done);
  EXPECT_EQ(Settle(HighestScore).Code, NotAllowed);
}

TEST_F(BalloonServer, TheDaysBestScoreIsRanked) {
  const auto first = Play(0), better = Play(6000), worse = Play(20);
  EXPECT_EQ(std::tuple(first.ranknum(), first.rankupnum(), first.maxupscore()), std::tuple(36, 0, 0));
  EXPECT_EQ(std::tuple(better.ranknum(), better.rankupnum(), better.maxupscore()), std::tuple(1, 35, 6000));
  EXPECT_EQ(std::tuple(worse.maxscore(), worse.rankupnum(), worse.maxupscore()), std::tuple(6000, 0, 0));

  const int64_t ada = m_Role;
  for (int rival = 1; rival <= 16; ++rival) {
    m_Role = AddPlayer("rival" + std::to_string(rival), rival == 16 ? 2 : 1);  // the last one in another area
    SetLevel(8);
    Play(6000 + rival);
  }
  m_Role = ada;
  const auto ranking = Ask(tutorial::BalloonActivityAllRankDataRequest());
  EXPECT_EQ(ranking->plyaerrank().rank(), 16);
  ASSERT_EQ(ranking->ranklist_size(), 50);
  EXPECT_EQ(ranking->ranklist(0).nickname(), "rival15");
  for (const auto& row : ranking->ranklist()) EXPECT_GE(row.level(), 8) << row.nickname();
}

TEST_F(BalloonServer, EachRewardForGamesPaysOnceADay) {
  EXPECT_FALSE(HasReward());
  Start();
  EXPECT_EQ(Claim(1), NotAllowed) << "a game counts when it is settled";
  Play(10);
  EXPECT_TRUE(HasReward());
  EXPECT_EQ(Claim(2), NotAllowed);
  const int64_t gold = Count(item::Gold);
  EXPECT_EQ(Claim(1), Done);
  EXPECT_EQ(Claim(1), AlreadyTaken);
  EXPECT_EQ(Count(item::Gold), gold + 3000);
  EXPECT_FALSE(HasReward());

  SetNow(MomentOf({2026, 3, 11, 22, 59, 59}));
  EXPECT_TRUE(Ask(tutorial::BalloonActivityGetTimesDataRequest())->tasklist(0).istake());
  SetNow(Now() + 1);
  const auto tasks = Ask(tutorial::BalloonActivityGetTimesDataRequest());
  EXPECT_EQ(std::pair(tasks->tasklist(0).step(), tasks->tasklist(0).istake()), std::pair(0, false));
  Play(10);
  EXPECT_EQ(Claim(1), Done);
}

TEST_F(BalloonServer, TheDaysEndMailsEachPlaceItsRewardOnce) {
  const int64_t ada = m_Role, bob = AddPlayer("bob"), idle = AddPlayer("idle");
  Play(7000);
  m_Role = bob;
  SetLevel(8);
  Play(8000);
  SetNow(MomentOf({2026, 3, 11, 22, 59, 59}));
  EXPECT_THAT(RankMails(), IsEmpty());

  SetNow(Now() + 3 * Day);
  EXPECT_EQ(Own().rank(), -1);
  Play(10);  // a new day's game does not change the old day's places
  EXPECT_THAT(RankMails(), ElementsAre(Pair("TID_Mail_Balloon_Content;8000;1", 48000)));
  m_Role = ada;
  EXPECT_THAT(RankMails(), ElementsAre(Pair("TID_Mail_Balloon_Content;7000;2", 24600)));
  SetNow(Now() + Day);
  EXPECT_EQ(RankMails().size(), 1u);
  m_Role = idle;
  EXPECT_THAT(RankMails(), IsEmpty());
}

}  // namespace
