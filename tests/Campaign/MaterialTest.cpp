#include <gmock/gmock.h>

#include "Campaign/CampaignKit.h"
#include "Controller/Level/Records.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/LevelTables.h"
#include "Kit/Altered.h"
#include "Kit/Wire.h"
#include "LoadMaterialDungeonProto.pb.h"
#include "MaterialDungeonSettleProto.pb.h"

namespace {

// A strong player before the first difficulty of a dungeon that is open today.
class MaterialTest : public CampaignPlay {
 protected:
  void OpenDifficulty() {
    EnterWith([](practice::Call& call) {
      call.Role().set_level(60);
      for (auto& hero : *call.Game().mutable_herolist()) {
        hero.set_level(60);
        hero.set_qualitylevel(8);
        for (auto& piece : *hero.mutable_equiplist()) piece.set_qualitylevel(8);
        call.Changed(hero);
      }
    });
    OpenMap();
    PressOn(UISessionID::NLevel, "Content/btnHuoDong");
    ASSERT_TRUE(Until([] { return Game().GetHuoDongEliteInfoAll() != nullptr; }));
    const int today = Game().GetHuoDongEliteInfoAll()->weekday;
    for (const MaterialChapter& chapter : Game().GetHuoDongEliteInfoAll()->chapterData) {
      const auto& days = Game().GetChapterConfig(chapter.chapterId)->OpeningHours;
      if (std::ranges::find(days, today) != days.end()) m_Chapter = chapter.chapterId;
    }
    ASSERT_NE(m_Chapter, 0);
    PressOn(UISessionID::NLevel, "Content/ScrollEventViewInfo/Content/" + std::to_string(m_Chapter));
    PressOn(UISessionID::EventLvChoose, "Content/ScrollView/Content/LvItemPre1");
  }
  const MaterialChapter& Chapter() const {
    const auto& chapters = Game().GetHuoDongEliteInfoAll()->chapterData;
    return *std::ranges::find(chapters, m_Chapter, &MaterialChapter::chapterId);
  }
  int m_Chapter = 0;
};

}  // namespace

TEST_F(MaterialTest, AWinPaysAndOpensTheNextDifficulty) {
  ASSERT_NO_FATAL_FAILURE(OpenDifficulty());
  BeginFight(UISessionID::EventLevelInformation);
  FightToTheEnd();
  ASSERT_TRUE(UntilShown(UISessionID::EventBattleEnd));
  EXPECT_EQ(Chapter().count, 2);
  EXPECT_GE(Chapter().dungeonData[0].star, 2);
  EXPECT_EQ(Chapter().dungeonData[1].status, 1);
  Advance(3);
  Shot("material-won");
  PressOn(UISessionID::EventBattleEnd, "Settlement/LeaveBut");
  ASSERT_TRUE(UntilShown(UISessionID::EventLvChoose));
  EXPECT_EQ(On(UISessionID::NLevel).Pos().y, 0);
}

TEST_F(MaterialTest, TheShareOfTheEnemiesHealthDecidesPercentAndStars) {
  using enum Enum_Result_Type;
  const struct {
    Enum_Result_Type end;
    double share;
    std::optional<std::pair<int, int>> settled;  // percent, stars
  } cases[] = {
      {Failure, 0.9, {}}, {TimeOut, 0.509, {{50, 0}}}, {TimeOut, 0.511, {{51, 1}}}, {Victory, 1.255, {{125, 3}}}};
  ASSERT_NO_FATAL_FAILURE(OpenDifficulty());
  const LLevelConfig& level = Game().GetLevelConfigByID(m_Chapter * 100 + 1);
  double health = 0;
  for (const int monster : level.Enemys1ID)
    if (monster) health += Game().GetLMonsterConfigByID(monster).HealthMax;
  std::optional<std::pair<int, int>> sent;
  const auto send = SendToServer;
  const kit::Altered listening(SendToServer, [&](int key, std::string body, MessageCallback answered) {
    tutorial::MaterialDungeonSettleRequest request;
    if (key == Wire<tutorial::MaterialDungeonSettleRequest>::Key && request.ParseFromString(body))
      sent = {request.percent(), request.star()};
    send(key, std::move(body), std::move(answered));
  });
  for (const auto& [end, share, settled] : cases) {
    sent.reset();
    const kit::Altered time(level.BattleTimeOutSeconds, end == TimeOut ? 1 : level.BattleTimeOutSeconds);
    const Listener report = EVENT_BATTLE_FINISH.Add([half = health * share / 2, enemy = level.Enemys1ID.at(0)] {
      CurrentBattle().m_TotalOutPutDamages = {
          {1, {1001, half, 5000, 1}}, {5, {1002, half, 0, 5}}, {6, {enemy, 9000, 0, 6}}};
    });
    BeginFight(UISessionID::EventLevelInformation);
    if (end == Failure) EVENT_BATTLE_HALFWAY_QUIT();
    FightToTheEnd();
    if (settled) PressOn(UISessionID::EventBattleEnd, "Settlement/LeaveBut");
    EXPECT_EQ(sent, settled) << share;
    PressOn(UISessionID::EventLvChoose, "Content/ScrollView/Content/LvItemPre1");
  }
}

TEST_F(MaterialTest, AWinWhoseAnswerIsLostCountsAllTheSame) {
  ASSERT_NO_FATAL_FAILURE(OpenDifficulty());
  BeginFight(UISessionID::EventLevelInformation);
  const auto isCut = m_Wire->CutOnceServed<tutorial::MaterialDungeonSettleRequest>();
  FightToTheEnd();
  ASSERT_TRUE(Until(isCut));
  ASSERT_TRUE(UntilShown(UISessionID::EventLvChoose));
  EXPECT_EQ(Chapter().count, 2);
  PressOn(UISessionID::EventLvChoose, "Content/ScrollView/Content/LvItemPre2");
  EXPECT_TRUE(UntilShown(UISessionID::EventLevelInformation));
}

TEST_F(MaterialTest, ARefusedResultLeavesThePlayerBeforeTheDifficulties) {
  ASSERT_NO_FATAL_FAILURE(OpenDifficulty());
  BeginFight(UISessionID::EventLevelInformation);
  BehindHisBack([](practice::Call& call) {
    for (auto& chapter : *call.Me.Get<tutorial::LoadMaterialDungeonResponse>().mutable_chapterdata())
      chapter.set_count(0);
  });
  FightToTheEnd();
  ASSERT_TRUE(UntilShown(UISessionID::EventLvChoose));
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::EventBattleEnd));
  EXPECT_EQ(On(UISessionID::NLevel).Pos().y, 0);
  PressOn(UISessionID::EventLvChoose, "Content/ScrollView/Content/LvItemPre1");
  EXPECT_TRUE(UntilShown(UISessionID::EventLevelInformation));
}
