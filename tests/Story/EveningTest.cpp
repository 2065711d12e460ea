// Stories in the game: around levels, for new heroes, and in the review.
#include <algorithm>

#include "Campaign/CampaignKit.h"
#include "Controller/POP/Records.h"
#include "Controller/Story/StoryState.h"
#include "Host/Pointing.h"
#include "Kit/LevelUpLesson.h"
#include "WizardInfoListGetProto.pb.h"
#include "server/Call.h"
#include "server/Rules/Robots.h"

using namespace UISessionID;
using testing::ElementsAre;

namespace {

constexpr int Opening = 10201, Rival = 10203, Ending = 10206;

class StoryEvening : public CampaignPlay {
 protected:
  void EnterBefore(int level) {           // one of chapter 2
    const int won = 5 + level % 100 - 1;  // the first chapter has five
    EnterAs(won, [](practice::Call& call) {
      call.Role().set_level(30);
      for (const int id : {1001, 1002, 1004, 1016, 1021}) {
        tutorial::Hero& hero = call.FindHero(id) ? *call.FindHero(id) : call.AddHero(id);
        hero = practice::UsualHero(id, 30, hero.id());
        call.Changed(hero);
      }
    });
  }
  void OpenReview() {
    PressOn(Home, "MoreBut");
    PressOn(Home, "MoreFrame/StoryBut");
  }
  static std::vector<std::string> Listed(const std::string& list) {
    std::vector<std::string> names;
    for (const Node item : On(StoryMain, list + "/Content").Children())
      if (item.Active()) names.push_back(item.Name());
    return names;
  }
  // Taps through the story to its end; gives all that was said.
  std::string Read() {
    EXPECT_TRUE(UntilShown(Story));
    std::string said;
    for (int taps = 0; taps < 600 && Shown(Story); ++taps) {
      if (const std::string line = On(Story, "HeroWord").Text(); !said.ends_with(line)) said += line;
      Press(On(Story));
      Advance(0.1);
    }
    EXPECT_FALSE(Shown(Story));
    return said;
  }
  void Win(int level) {
    PressLevel(level);
    BeginFight(PvELevelInformation);
    FightToTheEnd();
    ASSERT_TRUE(UntilShown(UISessionID::Settlement));
    ASSERT_GT(Game().GetMaxStar(level), 0);
    Advance(3);
  }
  void WinTheLastLevel() {
    ASSERT_NO_FATAL_FAILURE(Win(Ending));
    PressOn(UISessionID::Settlement, "LeaveBut");
    ASSERT_TRUE(UntilShown(Story));
  }
};

TEST_F(StoryEvening, AChapterIsToldOnceAndReadAgainInTheReview) {
  EnterBefore(Ending);
  OpenMap();
  PressLevel(Opening);
  PressOn(Story, "BtnNextStep");  // the chapter's title
  EXPECT_GT(On(MainPage).Pos().y, 5000);
  Advance(2);
  PressOn(Story, "BtnLog");
  ASSERT_TRUE(UntilShown(StoryLog));
  EXPECT_EQ(On(StoryLog, "BGBut/Frame/Lines/Content").Children().back().Find("Name").Text(), "皮普");
  PressOn(StoryLog, "BGBut/Text");
  PressOn(Story, "BtnSkip");
  PressOn(PvELevelInformation, "TopPanle/LeaveBut");
  EXPECT_EQ(On(MainPage).Pos().y, 0);

  ASSERT_NO_FATAL_FAILURE(WinTheLastLevel());
  const std::string ending = Read();
  EXPECT_THAT(ending, testing::StartsWith("不能停"));
  PressOn(NLevel, "Content/btnFanHui");

  OpenReview();
  PressOn(StoryMain, "Main/Stories/Content/000");
  EXPECT_THAT(Read(), testing::AllOf(testing::StartsWith("急件"), testing::EndsWith("茶我替你们温着。")));
  PressOn(StoryMain, "Main/Chapters/Content/103");
  EXPECT_THAT(Listed("Main/Stories"), ElementsAre("000")) << "nothing of that chapter was read";
  PressOn(StoryMain, "Main/Chapters/Content/102");
  EXPECT_THAT(Listed("Main/Stories"), ElementsAre("1", "6"));
  PressOn(StoryMain, "Main/Stories/Content/6");
  EXPECT_EQ(Read(), ending);
  EXPECT_TRUE(On(StoryMain, "Main/Chapters/Content/102/Chosen").Active());

  const int64_t diamonds = Game().GetOwnData().player.diamond;
  PressOn(StoryMain, "PeopleTab");
  EXPECT_THAT(Listed("People/List"), ElementsAre("10203"));
  for (const bool unread : {true, false}) {
    EXPECT_EQ(On(StoryMain, "People/List/Content/10203/Unread").Active(), unread);
    PressOn(StoryMain, "People/List/Content/10203");
    SkipStory();
    EXPECT_EQ(Game().GetOwnData().player.diamond, diamonds + 20);
  }
  PressOn(StoryMain, "LeaveBut");
  EXPECT_TRUE(Shown(Home));

  LogInAgain();
  EXPECT_EQ(Game().GetDungeonStoryType(Ending), story_state::LeaveRead);
  OpenReview();
  PressOn(StoryMain, "PeopleTab");
  EXPECT_FALSE(On(StoryMain, "People/List/Content/10203/Unread").Active());
  PressOn(StoryMain, "LeaveBut");
  OpenMap();
  PressOn(NLevel, "Content/ScrollView/Content/102");
  PressLevel(Opening);
  EXPECT_TRUE(UntilShown(PvELevelInformation));
}

// Its pop-up leads home, past the button of the result screen.
TEST_F(StoryEvening, ALessonOfANewLevelBeginsAfterTheChaptersEnding) {
  constexpr int FirstEnding = 10105, Lesson = 100;  // offered from level 2 on
  const kit::LevelUpLesson fromThePopup(Lesson);
  EnterAs(4, [&](practice::Call& call) {
    call.Role().set_level(1);
    call.Role().set_exp(5);  // of seven
    for (tutorial::Hero& hero : *call.Game().mutable_herolist())
      hero = practice::UsualHero(hero.heroid(), 20, hero.id());
    auto& taken = *call.Me.Get<tutorial::WizardInfoListGetResponse>().mutable_wizardweaklist();
    taken.erase(std::ranges::find(taken, Lesson));
  });
  OpenMap();
  ASSERT_NO_FATAL_FAILURE(Win(FirstEnding));
  PressOn(TeamsUpgrade, "Frame/Exit");
  EXPECT_THAT(Read(), testing::StartsWith("第九百条"));
  EXPECT_EQ(Game().GetDungeonStoryType(FirstEnding), story_state::LeaveRead);
  EXPECT_TRUE(Until([] { return TheGuide().isLGuide(); }));
  EXPECT_TRUE(Shown(Home));
}

TEST_F(StoryEvening, ALogoutInTheLeaveStoryBringsNoScreenBack) {
  EnterBefore(Ending);
  OpenMap();
  ASSERT_NO_FATAL_FAILURE(WinTheLastLevel());
  const auto map = TheUI().Return(NLevel);
  LogInAgain();
  EXPECT_FALSE(map->is_shown);
  EXPECT_FALSE(Shown(Story));
}

TEST_F(StoryEvening, ARefusedHeroStoryStaysUnread) {
  EnterBefore(Rival);
  Game().SetPVEChapterInfoByFlag(102, Rival, 3);  // the server knows of no such star
  const int64_t diamonds = Game().GetOwnData().player.diamond;
  OpenReview();
  PressOn(StoryMain, "PeopleTab");
  PressOn(StoryMain, "People/List/Content/10203");
  EXPECT_TRUE(UntilShown(PromptTips));
  EXPECT_FALSE(Shown(Story));
  EXPECT_TRUE(On(StoryMain, "People/List/Content/10203/Unread").Active());
  EXPECT_EQ(Game().GetOwnData().player.diamond, diamonds);
}

TEST_F(StoryEvening, ANewHeroTellsHisStoryAndHisCardComesBack) {
  EnterWith([](practice::Call& call) {
    if (!call.FindHero(1016)) call.AddHero(1016);
  });
  OpenWindow(GetCardData{1016});
  Advance(2);
  Press(On(GetCard, "Role/SquareHero2/Button"));
  ASSERT_TRUE(UntilShown(Story));
  EXPECT_FALSE(host::WholeScreen.Overlaps(host::RectOf(On(HeroInfoShow)))) << "two pictures of him";
  EXPECT_THAT(Read(), testing::StartsWith("成功了"));
  PressOn(HeroInfoShow, "Button_Exit");
  PressOn(GetCard, "LeaveBut");
  EXPECT_FALSE(Shown(GetCard));

  OpenWindow(GetCardData{1016});
  Advance(1);
  PressOn(GetCard, "LeaveBut");
  Advance(3);
  EXPECT_FALSE(Shown(GetCard) || Shown(Story)) << "who has left hears no story";
}

}  // namespace
