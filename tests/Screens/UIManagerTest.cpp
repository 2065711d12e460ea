#include <gmock/gmock.h>

#include <fstream>
#include <iterator>

#include "Common/Guide.h"
#include "Common/Records/LoadOpenData.h"
#include "Common/TextTools.h"
#include "Kit/ScreenTest.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PlainPanel : public UIView {
 public:
  void Start() override { Button = Find("Button"); }
  Node Button;
};

// A screen that notes what happens to it. Its record is a word.
class PlainCtrl : public Screen<PlainPanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override {
    ++Shown;
    Listen(SomethingHappened, [] {});
    Every(1, 1, [] {});
    if (OnLoad) OnLoad(*this);
  }
  void HideSession(const UICommonHandler* handler) override {
    if (OnHide) OnHide();
    Screen::HideSession(handler);
  }
  void ResetWindow(const std::any& arguments) override { Arguments = arguments; }
  std::any Arguments;
  std::string Word() const { return Data<std::string>(); }
  using Screen::Every;
  using Screen::Listen;
  ScreenTimer Countdown{*this};
  int Shown = 0;
  static inline const Event<> SomethingHappened{"test"};
  static inline std::function<void(PlainCtrl&)> OnLoad;
  static inline std::function<void()> OnHide;
};

// Screens with one button each, made from templates of their own.
class UIManagerTest : public kit::ScreenTest {
 protected:
  UIManagerTest() : ScreenTest(Templates()), m_Ui(TheUI()) {
    for (const std::string_view id : Ids) m_Ui.Register<PlainCtrl>(id);
  }
  ~UIManagerTest() override { PlainCtrl::OnLoad = {}, PlainCtrl::OnHide = {}; }

  static constexpr std::string_view Ids[] = {
      UISessionID::Home,  UISessionID::Mail,     UISessionID::Shop,  UISessionID::MainPage, UISessionID::BgSprite,
      UISessionID::NItem, UISessionID::AwardBox, UISessionID::Alert, UISessionID::Load,     UISessionID::BattleUI};
  static std::string Templates() {
    static const kit::TempFolder folder;
    for (const std::string_view id : Ids)
      folder.Write(std::string(id) + ".xml",
                   "<Panel name=\"" + GetSessionNameByID(id) +
                       "\" stretch=\"0 0 0 0\"><Button name=\"Button\" w=\"200\" h=\"80\"/></Panel>");
    for (const char* time : {"Day", "Night"})
      folder.Write(
          std::string("Assets/UI/Town/Town_") + time + ".svg",
          R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8"/></svg>)");
    std::ifstream tune("data/Assets/Res_CN/Sound/Music/Music_Home.ogg", std::ios::binary);
    folder.Write("Assets/Res_Cn/Sound/Music/Music_Home.ogg", {std::istreambuf_iterator<char>(tune), {}});
    return folder.Path();
  }
  void Open(std::string_view id, const std::string& word = "") {
    OpenWindow(id, word);
    Advance(0.1);
  }
  static std::shared_ptr<PlainCtrl> Build(std::string_view id, bool isFirst = false) {
    return std::make_shared<PlainCtrl>(UISessionData{EnumUISessionType::NORMAL, id, {}, isFirst});
  }
  std::string WordOf(std::string_view id) const { return m_Ui.Return<PlainCtrl>(id)->Word(); }
  std::vector<std::string_view> Back() const {
    std::vector<std::string_view> ids;
    for (const auto& session : m_Ui.BackStack()) ids.push_back(session->GetSessionId());
    return ids;
  }

  UIManager& m_Ui;
};

TEST_F(UIManagerTest, AScreenStandsUnderTheRootOfItsLayer) {
  Open(UISessionID::Home);
  Open(UISessionID::AwardBox);
  Open(UISessionID::BgSprite);
  EXPECT_TRUE(host::FindAny("UILayer/NormalRoot/Home/Button"));
  EXPECT_TRUE(host::FindAny("UILayer/PopUpRoot/AwardBox/Button"));
  EXPECT_TRUE(host::FindAny("UILayer/BgRoot/BgSprite/Button"));
}

TEST_F(UIManagerTest, TheBackgroundIsThatOfTheLastScreenWhichHasOne) {
  Open(UISessionID::BgSprite);
  const auto background = [this] { return m_Ui.Return(UISessionID::BgSprite)->View().Root.Picture(); };
  const host::Sprite none = background();
  Open(UISessionID::Mail);
  EXPECT_EQ(background(), none);
  Open(UISessionID::Home);
  const host::Sprite town = background();
  EXPECT_NE(town, none);
  Open(UISessionID::Shop);
  EXPECT_EQ(background(), town);
}

TEST_F(UIManagerTest, ABattleWithoutAResultLeadsBackToItsScreen) {
  Open(UISessionID::MainPage);
  Open(UISessionID::Home);
  Open(UISessionID::Mail);
  MoveAway(UISessionID::MainPage);
  const auto y = [this](std::string_view id) { return m_Ui.Return(id)->View().Root.Pos().y; };

  MoveAway(UISessionID::Mail);  // one that stayed open during the battle
  m_Ui.ReturnAfterBattle({UISessionID::Mail});
  EXPECT_EQ(y(UISessionID::MainPage), 0);
  EXPECT_EQ(y(UISessionID::Mail), 0);

  CloseWindow(UISessionID::Mail);  // and one that closed before it
  m_Ui.ReturnAfterBattle();
  EXPECT_TRUE(m_Ui.IsShownScene(UISessionID::Mail));
  EXPECT_THAT(Back(), ElementsAre(UISessionID::Home, UISessionID::Mail));
}

TEST_F(UIManagerTest, AShownScreenKeepsItsRecordAndTheShopTakesTheNewOne) {
  for (const std::string_view id : {UISessionID::Mail, UISessionID::Shop, UISessionID::NItem}) {
    Open(id, "first");
    Open(id, "second");
  }
  EXPECT_EQ(WordOf(UISessionID::Mail), "first");
  EXPECT_EQ(WordOf(UISessionID::Shop), "second");
  EXPECT_EQ(WordOf(UISessionID::NItem), "second");
  EXPECT_THAT(Back(), ElementsAre(UISessionID::Mail, UISessionID::Shop));
}

TEST_F(UIManagerTest, ACloseDuringTheFirstLoadIsHeard) {
  OpenWindow(UISessionID::Mail, std::string("first"));
  CloseWindow(UISessionID::Mail);
  Advance(0.1);
  EXPECT_FALSE(m_Ui.IsShownScene(UISessionID::Mail));

  OpenWindow(UISessionID::Shop, std::string("first"));
  CloseWindow(UISessionID::Shop);
  OpenWindow(UISessionID::Shop, std::string("second"));
  OpenWindow(UISessionID::Shop, std::string("third"));
  Advance(0.1);
  EXPECT_EQ(WordOf(UISessionID::Shop), "second");
  EXPECT_EQ(Find("UILayer/NormalRoot").ChildCount(), 1);
}

TEST_F(UIManagerTest, GoingBackShowsTheSameControllerOnANewView) {
  Open(UISessionID::Home, "home");
  const auto home = m_Ui.Return<PlainCtrl>(UISessionID::Home);
  const Node view = home->m_View.Root;
  CloseWindow(UISessionID::Home);
  Open(UISessionID::Mail);
  EXPECT_FALSE(view);

  CloseWindow(UISessionID::Mail);
  m_Ui.GoBack();
  EXPECT_EQ(m_Ui.Return(UISessionID::Home), home);
  EXPECT_EQ(home->Shown, 2);
  EXPECT_TRUE(home->m_View.Root.Visible());
  m_Ui.GoBack();  // only the hub is left
  EXPECT_THAT(Back(), ElementsAre(UISessionID::Home));
}

TEST_F(UIManagerTest, GoingHomeLeavesTheHubTheBarAndTheBackground) {
  for (const std::string_view id : {UISessionID::BgSprite, UISessionID::Home, UISessionID::Mail, UISessionID::AwardBox})
    Open(id);
  m_Ui.GoBackHome();
  Advance(0.1);
  EXPECT_THAT(m_Ui.ReturnNowScene(),
              testing::UnorderedElementsAre(UISessionID::BgSprite, UISessionID::Home, UISessionID::MainPage));
  EXPECT_THAT(Back(), ElementsAre(UISessionID::Home));
  EXPECT_EQ(Music, music::Home);
}

TEST_F(UIManagerTest, ClosingAnyScreenClosesTheTip) {
  Open(UISessionID::NItem);
  CloseWindow(UISessionID::Mail);
  EXPECT_FALSE(m_Ui.IsShownScene(UISessionID::NItem));
}

TEST_F(UIManagerTest, ALogoutLeavesNothingOfTheFormerPlayer) {
  for (const std::string_view id : {UISessionID::Alert, UISessionID::Home, UISessionID::Mail}) Open(id);
  PlainCtrl::OnHide = [] { OpenWindow(UISessionID::AwardBox); };
  OpenWindow(UISessionID::Shop);  // still on its way
  m_Ui.HideAllShownSessions();
  Advance(0.1);
  EXPECT_THAT(m_Ui.ReturnNowScene(), IsEmpty());
  EXPECT_THAT(Back(), IsEmpty());
  EXPECT_TRUE(host::FindAny("UILayer/TutorialRoot/Alert"));
  PlainCtrl::OnHide = {};
  Open(UISessionID::Home);
  EXPECT_TRUE(host::FindActive("UILayer/NormalRoot/Home"));
}

TEST_F(UIManagerTest, AFailureInAPopupTrapsNobody) {
  const auto fail = [] { throw host::GameError("nothing to show"); };
  PlainCtrl::OnLoad = [&](PlainCtrl&) { fail(); };
  Open(UISessionID::AwardBox);
  EXPECT_FALSE(m_Ui.IsShownScene(UISessionID::AwardBox));
  EXPECT_FALSE(host::FindAny("UILayer/PopUpRoot/AwardBox"));

  PlainCtrl::OnLoad = {};
  Open(UISessionID::AwardBox);
  PlainCtrl::OnHide = fail;
  CloseWindow(UISessionID::AwardBox);
  EXPECT_FALSE(m_Ui.IsShownScene(UISessionID::AwardBox));
  EXPECT_FALSE(host::FindAny("UILayer/PopUpRoot/AwardBox"));
  EXPECT_EQ(PlainCtrl::SomethingHappened.Count(), 0u);
  EXPECT_EQ(TakeErrors().size(), 2u);
}

TEST_F(UIManagerTest, AFullScreenThatFailsIsLeftAsByItsButton) {
  Open(UISessionID::Home);
  CloseWindow(UISessionID::Home);
  PlainCtrl::OnLoad = [](PlainCtrl& screen) {
    if (screen.GetSessionId() == UISessionID::Mail) throw host::GameError("nothing to show");
  };
  Open(UISessionID::Mail);
  EXPECT_THAT(m_Ui.ReturnNowScene(), ElementsAre(UISessionID::Home));
  EXPECT_THAT(Back(), ElementsAre(UISessionID::Home));
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(UIManagerTest, AScreenThatIsReachedASecondTimeLeadsBackToWhereThePlayerCameFrom) {
  for (const std::string_view id : {UISessionID::Home, UISessionID::Shop, UISessionID::Mail, UISessionID::Shop}) {
    m_Ui.CloseNORMAL();
    Open(id);
  }
  EXPECT_THAT(Back(), ElementsAre(UISessionID::Home, UISessionID::Mail, UISessionID::Shop));
}

TEST_F(UIManagerTest, AClosedScreenStartsNothing) {
  Open(UISessionID::Mail);
  const auto mail = m_Ui.Return<PlainCtrl>(UISessionID::Mail);
  const auto fail = [] { ADD_FAILURE() << "ran on a closed screen"; };
  mail->Countdown.Once(host::Clock::Game, 1, fail);
  CloseWindow(UISessionID::Mail);
  Advance(2);
  mail->Countdown.Once(host::Clock::Game, 1, fail);
  mail->Every(1, 1, fail);
  mail->Listen(PlainCtrl::SomethingHappened, fail);
  PlainCtrl::SomethingHappened();
  Advance(2);
}

TEST_F(UIManagerTest, ALogoutHidesEachScreenOnceThoughOneClosesAnother) {
  for (const std::string_view id : {UISessionID::Home, UISessionID::Mail, UISessionID::Shop}) Open(id);
  int hidden = 0;
  PlainCtrl::OnHide = [&] {
    if (++hidden == 1) CloseWindow(UISessionID::Shop);
    if (hidden == 3) CloseWindow(UISessionID::Home);
  };
  m_Ui.HideAllShownSessions();
  EXPECT_EQ(hidden, 3);
}

TEST_F(UIManagerTest, ATipIsTiedToItsWidgetForOneShowing) {
  const Node widget = Node::Create("Widget");
  Open(UISessionID::AwardBox);
  m_Ui.TieTip(UISessionID::AwardBox, widget);
  widget.Destroy();
  CloseWindow(UISessionID::Load);
  EXPECT_FALSE(m_Ui.IsShownScene(UISessionID::AwardBox));
  Open(UISessionID::AwardBox);
  CloseWindow(UISessionID::Load);
  EXPECT_TRUE(m_Ui.IsShownScene(UISessionID::AwardBox));
}

TEST_F(UIManagerTest, TheTutorialHearsOfEachScreenOnceItStands) {
  struct Listening : Guide {
    void CheckGuideForce(Trigger trigger, std::string_view screen, int, int) override {
      EXPECT_EQ(trigger, Trigger::Opened);
      EXPECT_EQ(TheUI().Return<PlainCtrl>(screen)->Shown, 1);
      heard = screen;
    }
    std::string_view heard;
  };
  const auto guide = std::make_shared<Listening>();
  SetGuide(guide);
  Open(UISessionID::Mail);
  EXPECT_EQ(guide->heard, UISessionID::Mail);
  SetGuide(std::make_shared<Guide>());
}

TEST_F(UIManagerTest, WhileTheSpinnerTurnsTapsAreDroppedAndOtherRequestsWait) {
  std::vector<int> sent;
  const auto request = [&](int number) {
    OpenWindow(LoadOpenData{false, [&sent, number] { sent.push_back(number); }});
  };
  PlainCtrl::OnLoad = [](PlainCtrl& screen) {
    if (screen.GetSessionId() == UISessionID::Load)
      if (const auto* data = std::any_cast<LoadOpenData>(&screen.sessionData.data); data->theCallBack)
        data->theCallBack();
  };
  Open(UISessionID::Home);
  request(1);
  Advance(0.1);
  request(2);
  request(3);
  Find("UILayer/NormalRoot/Home/Button").OnPress([&] { request(4); });
  Find("UILayer/PopUpRoot/Load").SetActive(false);
  Press("UILayer/NormalRoot/Home/Button");
  EXPECT_THAT(sent, ElementsAre(1));
  CloseWindow(UISessionID::Load);
  Advance(0.1);
  EXPECT_THAT(sent, ElementsAre(1, 2));
  CloseWindow(UISessionID::Load);
  OpenWindow(UISessionID::BattleUI);  // a battle forgets what still waits
  Advance(0.1);
  EXPECT_THAT(sent, ElementsAre(1, 2));
}

TEST_F(UIManagerTest, AHundredOpeningsLeaveNothingBehind) {
  PlainCtrl::OnLoad = [&](PlainCtrl& screen) { screen.m_View.Button.OnPress([] {}); };
  const auto openAndClose = [] {
    OpenWindow(UISessionID::AwardBox);
    Advance(0.05);
    CloseWindow(UISessionID::AwardBox);
    Advance(0.05);
  };
  openAndClose();
  const size_t nodes = host::NodeCount(), timers = host::TimerCount();
  for (int i = 0; i < 100; ++i) openAndClose();
  EXPECT_EQ(host::NodeCount(), nodes);
  EXPECT_EQ(host::TimerCount(), timers);
  EXPECT_EQ(PlainCtrl::SomethingHappened.Count(), 0u);
}

TEST_F(UIManagerTest, ADelayedScreenGetsItsArgumentsAndStaysOffTheWayBack) {
  Open(UISessionID::Home);
  const auto mail = Build(UISessionID::Mail);
  m_Ui.ShowSessionDelay(1, mail, 7);
  Advance(0.9);
  EXPECT_FALSE(m_Ui.IsShownScene(UISessionID::Mail));
  Advance(0.2);
  ASSERT_EQ(m_Ui.Shown(UISessionID::Mail), mail);
  EXPECT_EQ(std::any_cast<int>(mail->Arguments), 7);
  EXPECT_THAT(Back(), ElementsAre(UISessionID::Home));
  m_Ui.ShowSessionDelay(0, Build(UISessionID::Shop, true));
  Advance(0.2);
  EXPECT_THAT(Back(), IsEmpty()) << "a first screen empties it";
}

TEST_F(UIManagerTest, ABarePopupStandsUntilItDestroysItselfOrThePlayerLeaves) {
  const auto first = Build(UISessionID::AwardBox), second = Build(UISessionID::AwardBox),
             late = Build(UISessionID::NItem);
  Open(UISessionID::MainPage);
  for (const auto& popup : {first, second}) m_Ui.ShowPopup(popup);
  Advance(0.1);
  EXPECT_EQ(first->Shown + second->Shown, 2);
  EXPECT_FALSE(m_Ui.IsShownScene(UISessionID::AwardBox));
  std::vector<bool> stands;
  const auto look = [&] { stands.push_back(static_cast<bool>(first->m_View.Root)); };
  const UICommonHandler handler{look, look};
  first->DestroySession(&handler);
  EXPECT_THAT(stands, ElementsAre(true, false));

  m_Ui.ShowPopup(late);
  m_Ui.HideAllShownSessions(false);
  Advance(0.1);
  EXPECT_EQ(late->Shown, 0);
  ASSERT_TRUE(m_Ui.IsShownScene(UISessionID::MainPage));
  EXPECT_TRUE(m_Ui.Shown(UISessionID::MainPage)->View().Root) << "the fixed layer was spared";
  EXPECT_EQ(PlainCtrl::SomethingHappened.Count(), 1u) << "the bar alone still listens";
}

}  // namespace
