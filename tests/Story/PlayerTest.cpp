// The story player, on small scripts of its own and on all that the game ships.
#include "Controller/Story/StoryScript.h"
#include "Data/LDataManager.h"
#include "Excels/LoadTable.h"
#include "Host/Device.h"
#include "Host/Scene/Scroll.h"
#include "Kit/ScreenTest.h"
#include "Manager/LSoundManager.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

constexpr int Meadow = 50200001, Night = 50200002, Tavi = 71100100, Odo = 71100200, TavisFace = Tavi + 1;
constexpr int Mood = 70510001, Tune = 1201;
const std::string Long = "TID_Hero_Story_1001", Short = "TID_Hero_Line_1001";
const std::string TavisName = "TID_Hero_Name_1001", OdosName = "TID_Hero_Name_1002";

// A row without its number. Rows that take no time of their own follow one another frame by frame.
struct Row {
  StoryCommand Command;
  int Time = 0;
};
Row Do(StoryKind kind, StoryCommand command = {}, int time = 0) {
  command.CmdID = static_cast<int>(kind);
  return {command, time};
}
Row Line(const std::string& text, int time = -1, double speed = 0) {
  return Do(StoryKind::Dialogue, {.Name = TavisName, .Dialogue = text, .DialogueSpeed = speed}, time);
}
Row Enter(int actor, int place) {
  return Do(StoryKind::Enter,
            {.ActorRes = actor, .MoveTargetPoint = place, .Name = actor == Tavi ? TavisName : OdosName});
}
Row Background(int scene) { return Do(StoryKind::ShowBackground, {.ScenesRes = scene}, 100); }
Row Curtain(const std::string& text, double speed) {
  return Do(StoryKind::Curtain, {.Dialogue = text, .DialogueSpeed = speed});
}
const Row Buttons = Do(StoryKind::ShowButtons), Frame = Do(StoryKind::ShowFrame),
          Stay = Do(StoryKind::ShowFrame, {}, 99000);
const Row Tappable = Line(Short, 0, 1000);  // leaves the stage open to taps

class StoryPlayer : public kit::ScreenTest {
 protected:
  static std::string Script(const std::vector<Row>& rows) {
    static int count = 0;
    std::vector<LStoryConfig> numbered;
    for (const Row& row : rows) numbered.push_back({int(numbered.size()) + 1, row.Time, row.Command});
    const std::string name = "LStory_Test" + std::to_string(++count);
    KeepLoadedTable(name, std::make_shared<const StoryScript>(numbered));
    return name;
  }
  void PlayScripts(std::vector<std::string> scripts, double seconds = 0.3) {
    OpenWindow(StoryData{std::move(scripts), [this] { m_Told += "end "; }, [this] { m_Told += "hide "; }});
    Advance(seconds);
  }
  void Play(const std::vector<Row>& rows, double seconds = 0.3) { PlayScripts({Script(rows)}, seconds); }

  static bool Shown(std::string_view screen = UISessionID::Story) { return TheUI().IsShownScene(screen); }
  static Node On(const std::string& path) { return Find("UILayer/PopUpRoot/Story/" + path); }
  static void TapStage(double wait = 0.1) {
    host::PressAt(360, 700);
    host::ReleaseAt(360, 700);
    Advance(wait);
  }
  static std::string Words() { return On("HeroWord").Text(); }
  static std::vector<std::string> Names(Node parent) {
    std::vector<std::string> names;
    for (const Node child : parent.Children())
      if (child.Active()) names.push_back(child.Name());
    return names;
  }
  static double Brightness(Node node) { return host::scene::Record::Of(node)->brightness; }
  static bool Plays(int voice, double volume = 1) {
    return std::ranges::any_of(GetMgr(mgr_name::SoundManager).AllAudioSource(), [&](const auto& effect) {
      return effect.Source.On() && effect.Id == voice && effect.Source.Volume() == volume;
    });
  }

  std::string m_Told;
};

TEST_F(StoryPlayer, PlaysScriptsInTurnAndTellsItsEndOnce) {
  PlayScripts({Script({Line(Short, 500, 1000)}), Script({Line(Long, 500, 1000)})});
  EXPECT_EQ(Words(), Tid(Short));
  OpenWindow(StoryData{{}, [this] { m_Told += "intruder "; }});
  Advance(0.4);
  EXPECT_EQ(Words(), Tid(Long));
  EXPECT_EQ(m_Told, "");
  Advance(0.5);
  EXPECT_FALSE(Shown());
  EXPECT_EQ(m_Told, "end hide ");
}

TEST_F(StoryPlayer, EndsAtOnceWithoutAScript) {
  const std::string later = Script({Line(Short)});
  for (const auto& [scripts, errors] :
       {std::pair<std::vector<std::string>, size_t>{{}, 0}, {{"", later}, 0}, {{"LStory_None", later}, 1}}) {
    m_Told.clear();
    PlayScripts(scripts);
    EXPECT_FALSE(Shown());
    EXPECT_EQ(m_Told, "end hide ");
    EXPECT_THAT(TakeErrors(), SizeIs(errors));
  }
}

TEST_F(StoryPlayer, SkipStopsItsMusicAndGivesTheGamesBack) {
  const auto& music = GetMgr(mgr_name::SoundManager).Music();
  Play({Buttons, Do(StoryKind::PlayMusic, {.BGMusic = Tune}), Line(Long)});
  EXPECT_TRUE(Plays(Tune));
  EXPECT_TRUE(music.Mute());
  Press(On("BtnSkip"));
  EXPECT_EQ(m_Told, "hide ");
  EXPECT_FALSE(Plays(Tune));
  EXPECT_FALSE(music.Mute());

  Play({Buttons, Line(Short, -1, 1000), Do(StoryKind::PlayMusic, {.BGMusic = Tune}), Stay});
  TapStage(0);
  Press(On("BtnSkip"));
  Advance(0.2);
  EXPECT_FALSE(Plays(Tune)) << "it was still loading, and would loop for ever";
}

TEST_F(StoryPlayer, ItsTuneFollowsTheSwitchOfTheMusic) {
  LSoundManager& sounds = GetMgr(mgr_name::SoundManager);
  for (const int music : {0, 1}) {
    sounds.SetBoolVolume_BackgroundMusic(music);
    sounds.SetBoolVolume_SpecialEffectsMusic(1 - music);
    Play({Do(StoryKind::PlayMusic, {.BGMusic = Tune}), Line(Long)});
    EXPECT_TRUE(Plays(Tune, music));
    CloseWindow(UISessionID::Story);
  }
}

TEST_F(StoryPlayer, TheFirstTapShowsTheLineAndTheSecondMovesOn) {
  Play({Line(Long, -1, 1), Line(Short)}, 2);
  EXPECT_FALSE(On("Img_Triangle").Active());
  TapStage(60);
  EXPECT_TRUE(On("Img_Triangle").Active());
  EXPECT_EQ(On("HeroWord").TypeSpeed(), 1000);
  EXPECT_EQ(Words(), Tid(Long));
  TapStage();
  EXPECT_EQ(Words(), Tid(Short));
  EXPECT_EQ(On("HeroWord").TypeSpeed(), 50);
  EXPECT_EQ(On("HeroWord").Alpha(), 0);
  Advance(0.2);
  EXPECT_EQ(On("HeroWord").Alpha(), 1);
}

TEST_F(StoryPlayer, ATimedLineKeepsItsTimeUnlessItIsTappedAway) {
  Play({Line(Long, 3000, 1), Line(Short, 3000, 1000), Line(Long), Line(Short)}, 0.5);
  TapStage(2.3);
  EXPECT_EQ(Words(), Tid(Long)) << "the tap only showed the rest";
  Advance(1.3);
  EXPECT_EQ(Words(), Tid(Short));
  TapStage(10);
  EXPECT_EQ(Words(), Tid(Long)) << "the timer of the row before starts nothing";
}

TEST_F(StoryPlayer, ALineTakesAsLongAsItHasCharactersInEitherLanguage) {
  for (const auto& [language, seconds] : {std::pair{Enum_SystemLanguage::Chinese, 0.9},     // 门还在，我就还在。
                                          std::pair{Enum_SystemLanguage::English, 3.1}}) {  // While the gate stands, …
    host::SetLanguage(static_cast<int>(language));
    Play({Line(Short, 0, 10)}, seconds - 0.1);
    EXPECT_TRUE(Shown());
    Advance(0.2);
    EXPECT_FALSE(Shown());
  }
}

TEST_F(StoryPlayer, ActorsTakeTheirPlacesNamesAndLight) {
  Play({Frame, Enter(Tavi, 1), Enter(Odo, 2), Do(StoryKind::PutFace, {.ActorRes = Tavi, .FaceRes = TavisFace}),
        Do(StoryKind::PutMood, {.ActorRes = Tavi, .MoodRes = Mood, .PosX = 30}), Line(Short, -1, 1000),
        Do(StoryKind::RemoveFace, {.ActorRes = Tavi, .HideFaceRes = TavisFace}),
        Do(StoryKind::Darken, {.ActorRes = Odo, .MoveTargetPoint = 5, .DarkenTime = 500, .MoveTime = 200}), Line(Long),
        Do(StoryKind::Leave, {.ActorRes = Tavi, .DeleteDelayTime = 100}),
        Do(StoryKind::Brighten, {.ActorRes = Odo, .BrightenTime = 100, .Name = OdosName}), Stay});
  const Node tavi = On("HeroPos2").Child(0), odo = On("HeroPos3").Child(0);
  const Node left = On("TextPanel/LeftImage/HeroName1"), right = On("TextPanel/RightImage/HeroName2");
  EXPECT_EQ(left.Text(), Tid(TavisName));
  EXPECT_EQ(right.Text(), Tid(OdosName));
  EXPECT_THAT(Names(tavi.Find("body/facePoint")), ElementsAre(std::to_string(TavisFace)));
  EXPECT_EQ(tavi.Find("MoodPoint/" + std::to_string(Mood)).Pos().x, 30);

  TapStage(2);
  EXPECT_THAT(Names(tavi.Find("body/facePoint")), IsEmpty());
  EXPECT_EQ(Brightness(odo), 0.25);
  EXPECT_NEAR(odo.WorldPos().x, On("HeroPos1").WorldPos().x, 1e-6);
  EXPECT_EQ(odo.Parent().Order(), 0);
  EXPECT_FALSE(right.Parent().Active());

  TapStage(1);
  EXPECT_FALSE(tavi);
  EXPECT_EQ(Brightness(odo), 1);
  EXPECT_TRUE(left.Visible()) << "her name went with her to the middle, whose name stands left";
  EXPECT_EQ(left.Text(), Tid(OdosName));
  EXPECT_GT(odo.Parent().Order(), On("HeroPos5").Order());
  EXPECT_LT(odo.Parent().Order(), On("TextPanel").Order());
}

TEST_F(StoryPlayer, TheBackgroundShownLastIsOnTopUntilItIsHidden) {
  Play({Background(Meadow), Background(Night), Background(Meadow), Line(Short, -1, 1000), Do(StoryKind::HideBackground),
        Stay},
       1);
  const Node overlay = On("CenterPoint").Child(0);
  EXPECT_THAT(Names(On("BgImg")), ElementsAre("Scene_Night", "Scene_Meadow"));
  EXPECT_EQ(overlay.Opacity(), 0.5);
  TapStage(0.7);
  EXPECT_EQ(overlay.Opacity(), 1);
  EXPECT_EQ(On("BgImg").ChildCount(), 2);
  Advance(0.2);
  EXPECT_THAT(Names(On("BgImg")), ElementsAre("Scene_Night"));
}

TEST_F(StoryPlayer, ALateTimerSparesWhatHasComeBack) {
  const auto tappedAway = [this](const Row& slow, const Row& back) {
    CloseWindow(UISessionID::Story);
    Play({Frame, Background(Meadow), Enter(Tavi, 1), Tappable, slow, back, Stay}, 0.5);
    TapStage(2);
  };
  tappedAway(Do(StoryKind::HideBackground), Background(Meadow));
  EXPECT_EQ(On("BgImg").ChildCount(), 1);

  tappedAway(Do(StoryKind::Leave, {.ActorRes = Tavi, .DeleteDelayTime = 1000}), Enter(Tavi, 5));
  EXPECT_EQ(On("HeroPos2").ChildCount(), 0);
  EXPECT_EQ(On("HeroPos1").ChildCount(), 1);
  EXPECT_TRUE(On("TextPanel/LeftImage").Active());

  const Row darken = Do(StoryKind::Darken, {.ActorRes = Tavi, .DarkenTime = 1000, .MoveTime = 1000});
  tappedAway(darken, Do(StoryKind::Brighten, {.ActorRes = Tavi, .Name = TavisName}));
  EXPECT_NE(On("HeroPos2").Order(), 0);
  EXPECT_EQ(Brightness(On("HeroPos2").Child(0)), 1);

  tappedAway(darken, Enter(Odo, 5));
  EXPECT_TRUE(On("TextPanel/LeftImage/HeroName1").Visible());
}

TEST_F(StoryPlayer, TheCurtainLiftsASecondAfterItsLastLine) {
  Play({Curtain(Short, 1000), Curtain(Short, 4.5), Stay}, 2.9);
  EXPECT_EQ(On("BlackCurtain/Text").Text(), Tid(Short));
  EXPECT_TRUE(On("BlackCurtain").Active());
  Advance(0.3);
  EXPECT_FALSE(On("BlackCurtain").Active());
}

TEST_F(StoryPlayer, ABrokenRowCostsOneErrorLineAndTheStoryGoesOn) {
  const std::pair<const char*, Row> broken[] = {
      {"no command 99", Do(StoryKind(99), {}, -1)},
      {"theEnding cant be 0", Enter(Odo, 0)},
      {"12345", Enter(12345, 1)},
      {"not on the stage", Do(StoryKind::Darken, {.ActorRes = Odo})},
      {"not on the stage", Do(StoryKind::PutFace, {.ActorRes = Odo, .FaceRes = TavisFace})},
      {"70510001", Do(StoryKind::RemoveMood, {.ActorRes = Tavi, .HideMoodRes = Mood})},
      {"lacks its resource", Background(0)},
      {"TID_None", Line("TID_None")},
  };
  for (const auto& [error, row] : broken) {
    Play({Enter(Tavi, 1), row}, 0.5);
    EXPECT_FALSE(Shown()) << error;
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr(error)));
  }
}

TEST_F(StoryPlayer, ADebutHoldsTheStoryUntilItIsClosed) {
  Play({Do(StoryKind::Debut, {.ActorRes = 41004010, .NameBehind = TavisName}, 100), Line(Short)}, 0.1);
  TapStage(2);
  EXPECT_TRUE(Shown(UISessionID::HeroDebut)) << "deaf while it opens";
  EXPECT_EQ(Words(), "");
  TapStage();
  EXPECT_FALSE(Shown(UISessionID::HeroDebut));
  EXPECT_EQ(Words(), Tid(Short));
}

TEST_F(StoryPlayer, TheLogListsThisScriptSoFarAndScrollsBeyondSevenLines) {
  for (const size_t lines : {7, 8}) {
    std::vector<Row> rows(lines, Line(Long));
    rows[0] = Tappable;
    rows.insert(rows.begin(), Buttons);
    PlayScripts({Script({Tappable}), Script(rows)});
    Press(On("BtnLog"));
    Advance(0.5);
    const Node list = Find("UILayer/PopUpRoot/StoryLog/BGBut/Frame/Lines");
    ASSERT_THAT(Names(list.Content()), ElementsAre("2", "3"));
    EXPECT_EQ(list.Find("Content/3/Name").Text(), Tid(TavisName));
    EXPECT_EQ(list.Find("Content/3/Dialogue").Text(), Tid(Long));
    EXPECT_EQ(host::scene::Record::Of(list)->Get<host::scene::ScrollPart>()->upright, lines > 7);
    CloseWindow(UISessionID::Story);
    EXPECT_TRUE(Shown(UISessionID::StoryLog));
    CloseWindow(UISessionID::StoryLog);
  }
}

TEST_F(StoryPlayer, TheSkipQuestionListsWhatIsToCome) {
  const StoryScript& script = LoadTable<LStoryConfig>(Script({Line(Short), Line(Long), Frame, Line(Short)}));
  for (const std::string button : {"CancelBut", "SkipBut"}) {
    OpenWindow(StorySkipData{&script, 2, [&] { m_Told += button; }});
    Advance(0.5);
    EXPECT_THAT(Names(Find("UILayer/PopUpRoot/StorySkip/Frame/Lines/Content")), ElementsAre("2", "4"));
    Press("UILayer/PopUpRoot/StorySkip/Frame/" + button);
    EXPECT_FALSE(Shown(UISessionID::StorySkip));
  }
  EXPECT_EQ(m_Told, "SkipBut");
}

TEST_F(StoryPlayer, EveryStoryOfTheGameIsReadToItsEndAndLeavesAnEmptyStage) {
  int stories = 0;
  for (const auto& file : std::filesystem::directory_iterator("data/Excels")) {
    const std::string name = file.path().stem();
    if (!name.starts_with("LStory_")) continue;
    SCOPED_TRACE(name);
    ++stories;
    PlayScripts({name, Script({Do(StoryKind::HideFrame, {}, 200), Curtain(Short, 0.001)})}, 0.1);
    for (int taps = 0; taps < 400 && On("BlackCurtain/Text").Text() != Tid(Short); ++taps) TapStage();
    ASSERT_EQ(On("BlackCurtain/Text").Text(), Tid(Short));
    for (const char* slot : {"HeroPos2", "HeroPos3"}) EXPECT_EQ(On(slot).ChildCount(), 0);
    for (int tune = Tune; tune < Tune + 5; ++tune) EXPECT_FALSE(Plays(tune));
    EXPECT_THAT(TakeErrors(), IsEmpty());
    CloseWindow(UISessionID::Story);
  }
  EXPECT_GT(stories, 30);
}

}  // namespace
