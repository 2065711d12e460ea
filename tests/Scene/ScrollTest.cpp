#include "Host/Scene/Scroll.h"

#include "Host/Scene/Press.h"
#include "TemplateKit.h"

using host::Node;

namespace {

class ScrollTest : public TemplateTest {
 protected:
  // A view 400 x 600 in the middle of the screen.
  Node View(const std::string& attributes = "", const std::string& inside = "") {
    return Show("<Panel stretch=\"0\"><Scroll name=\"View\" w=\"400\" h=\"600\" " + attributes +
                "><Panel name=\"Content\"><Panel name=\"Row\" hidden=\"true\" w=\"400\" h=\"100\" color=\"#FFFFFF\">"
                "<Text name=\"Label\"/><Panel name=\"Mark\" hidden=\"true\"/></Panel>" +
                inside + "</Panel></Scroll></Panel>")
        .Find("View");
  }
  host::ListSetup Rows(int count) {
    host::ListSetup setup;
    for (int i = 1; i <= count; ++i) setup.keys.push_back(std::to_string(i));
    setup.live = 7;
    setup.fill = [this](Node cell, const std::string& key, int place) {
      m_Filled += key + (std::to_string(place) != key ? "! " : cell.Find("Mark").Active() ? "* " : " ");
      cell.Find("Mark").SetActive(true);
      cell.Find("Label").SetText(key);
      cell.OnPress([this, key] { m_Pressed += key + ' '; });
    };
    return setup;
  }
  void Drag(host::Vec2 from, host::Vec2 to) {
    host::PressAt(from.x, from.y);
    host::DragTo(to.x, to.y);
    host::NextFrame();
    host::ReleaseAt(to.x, to.y);
  }
  void Fling() {
    host::PressAt(360, 400);
    for (int frame = 1; frame <= 10; ++frame) {
      host::DragTo(360, 400 + 30 * frame);
      host::NextFrame();
    }
    host::ReleaseAt(360, 700);
  }
  std::string m_Filled, m_Pressed;
};

TEST_F(ScrollTest, AListFillsAtOnceAndKeepsToItsLiveCells) {
  const Node view = View(), content = view.Content();
  view.SetList(Rows(1000));
  EXPECT_EQ(m_Filled, "1 2 3 4 5 6 7 ");
  EXPECT_EQ(content.ChildCount(), 8);
  EXPECT_DOUBLE_EQ(content.Size().y, 100000);
  EXPECT_TRUE(content.Find("3").Visible());
  EXPECT_NEAR(content.Find("2").WorldPos().y - content.Find("3").WorldPos().y, 1, 1e-9);

  m_Filled.clear();
  view.SetScrollPos({0, 250});
  EXPECT_EQ(m_Filled, "8 9 ");
  view.SetScrollPos({0, 99400});
  EXPECT_EQ(m_Filled, "8 9 994 995 996 997 998 999 1000 ");
  EXPECT_EQ(content.ChildCount(), 8);
  EXPECT_EQ(view.Cell(1000).Name(), "1000");
  EXPECT_FALSE(view.Cell(9));
  m_Filled.clear();
  view.RefreshList();  // the same cells again
  EXPECT_EQ(m_Filled, "994* 995* 996* 997* 998* 999* 1000* ");
}

TEST_F(ScrollTest, AnEmptyListHidesAllAndAFillMaySetTheListUpAnew) {
  const Node view = View("", "<Panel name=\"ByHand\" w=\"10\" h=\"10\"/>");
  view.Parent().SetActive(false);
  view.SetList(Rows(3));
  EXPECT_EQ(m_Filled, "1 2 3 ");
  host::ListSetup again = Rows(2), first = Rows(9);
  first.fill = [&](Node, const std::string& key, int) {
    m_Filled += "f" + key + ' ';
    if (key == "2") view.SetList(again);
  };
  m_Filled.clear();
  view.SetList(first);
  EXPECT_EQ(m_Filled, "f1 f2 1 2 ");
  view.SetList(Rows(50));
  view.SetScrollPos({0, 3000});
  view.SetList(Rows(8));  // too short for where the content stood
  EXPECT_DOUBLE_EQ(view.ScrollPos().y, 200);
  view.SetList(Rows(0));
  EXPECT_EQ(view.Content().ChildCount(), 2);
  EXPECT_TRUE(view.Content().TryFind("ByHand"));
  EXPECT_DOUBLE_EQ(view.Content().Size().y, 0);
}

TEST_F(ScrollTest, GridsAndSidewaysListsStandInLines) {
  const Node view = View();
  host::ListSetup grid = Rows(20);
  grid.perLine = 3;
  grid.live = 12;
  grid.cellSize = {100, 250};
  grid.cellScale = 0.8;
  grid.gap = {20, 10};
  grid.start = 30;
  view.SetList(grid);
  EXPECT_EQ(view.Content().ChildCount(), 13);
  EXPECT_DOUBLE_EQ(view.Content().Size().y, 30 + 7 * 210 - 10);
  const host::Vec2 first = view.Cell(1).WorldPos(), fifth = view.Cell(5).WorldPos();
  EXPECT_NEAR(fifth.x - first.x, 1, 1e-9);
  EXPECT_NEAR(fifth.y - first.y, -2.1, 1e-9);
  EXPECT_NEAR(fifth.x, 0, 0.81);

  const Node strip = View("drag=\"x\"");
  host::ListSetup cells = Rows(9);
  cells.sideways = true;
  cells.cellSize = {100, 133};
  cells.gap = {20, 0};
  m_Filled.clear();
  strip.SetList(cells);
  strip.SetScrollPos({-85, 0});
  EXPECT_EQ(m_Filled, "1 2 3 4 5 6 7 ");
  strip.SetScrollPos({-325, 0});
  EXPECT_EQ(m_Filled, "1 2 3 4 5 6 7 8 9 ");
  EXPECT_NEAR(strip.Cell(4).WorldPos().x - strip.Cell(3).WorldPos().x, 1.2, 1e-9);
}

TEST_F(ScrollTest, ADragScrollsAndPressesNothing) {
  const Node view = View();
  view.SetList(Rows(50));
  std::string hook;
  view.Cell(2).SetHook({[&] { hook += '('; }, [&](bool tap) { hook += tap ? ')' : 'x'; }, {}});
  int scrolled = 0;
  view.OnScroll([&] { ++scrolled; });
  host::PressAt(360, 780);
  host::DragTo(363, 785);  // a finger trembles
  EXPECT_DOUBLE_EQ(view.ScrollPos().y, 0);
  host::DragTo(360, 880);
  EXPECT_EQ(hook, "(x");
  EXPECT_GT(view.ScrollPos().y, 90);
  EXPECT_GT(scrolled, 0);
  host::NextFrame();
  host::ReleaseAt(360, 880);
  EXPECT_EQ(m_Pressed, "");
  const double released = view.ScrollPos().y;
  host::Advance(0.2);
  EXPECT_GT(view.ScrollPos().y, released);  // goes on by itself
  view.SetScrollPos({0, 500});
  host::Advance(0.5);
  EXPECT_DOUBLE_EQ(view.ScrollPos().y, 500);
  Press(view.Cell(8));
  EXPECT_EQ(m_Pressed, "8 ");

  Drag({360, 900}, {360, 100});  // beyond the start, and back
  host::Advance(3);
  EXPECT_DOUBLE_EQ(view.ScrollPos().y, 0);
}

TEST_F(ScrollTest, WhoseFingerSlippedMayPressACarefulButtonAgain) {
  const Node view = View();
  view.SetList(Rows(50));
  view.Cell(2).SetCareful();
  view.Cell(3).OnPress({});
  const auto slip = [](double from) {
    host::scene::PointerClick({0, from});
    host::DragTo(360, 640 + from + 15);
    host::ReleaseAt(360, 640 + from + 15);
    host::Advance(0.6);
  };
  for (const double from : {140, 95}) {  // on the button, and just below it
    m_Pressed.clear();
    view.SetScrollPos({});
    slip(from);
    ClickOn({0, 130}, 1, 1);
    EXPECT_EQ(m_Pressed, "2 ");
  }

  const Node cover = Show(R"(<Panel stretch="0" color="#204060"/>)");
  cover.OnPress([=] { cover.SetActive(false); });
  ClickOn({0, 140}, 1, 0.6);
  slip(140);
  ClickOn({0, 140}, 1, 0);
  EXPECT_EQ(m_Pressed, "2 ") << "who taps on is refused, slip or not";
}

TEST_F(ScrollTest, AFingerHoldsAListThatRuns) {
  const Node view = View();
  view.SetList(Rows(50));
  const struct {
    double after;
    bool presses;
  } cases[] = {{0.1, false}, {1, true}};
  for (const auto& [after, presses] : cases) {
    view.SetScrollPos({0, 0});
    Fling();
    host::Advance(after);
    const double before = view.ScrollPos().y;
    host::PressAt(360, 640);
    host::Advance(0.2);
    EXPECT_DOUBLE_EQ(view.ScrollPos().y, before);
    host::ReleaseAt(360, 640);
    EXPECT_EQ(!std::exchange(m_Pressed, {}).empty(), presses) << after << " s after the fling";
  }
}

TEST_F(ScrollTest, AListThatRanAsItWasHiddenOrSwitchedOffRests) {
  const Node view = View();
  view.SetList(Rows(50));
  const std::function<void(bool)> switches[] = {[&](bool on) { view.SetActive(on); },
                                                [&](bool on) { view.SetScrollOn(false, on); }};
  for (const auto& set : switches) {
    Fling();
    set(false);
    const double before = view.ScrollPos().y;
    host::Advance(1);
    set(true);
    host::Advance(0.1);
    EXPECT_DOUBLE_EQ(view.ScrollPos().y, before);
    host::PressAt(360, 640);
    host::ReleaseAt(360, 640);
    EXPECT_FALSE(std::exchange(m_Pressed, {}).empty());
  }
}

TEST_F(ScrollTest, AListThatAClickHasBroughtScrollsAtOnce) {
  const Node opener = Show("<Button w=\"400\" h=\"600\"/>");
  Node view;
  opener.OnPress([&] {
    opener.Destroy();
    view = View();
    view.SetList(Rows(50));
  });
  Press(opener);
  host::scene::PointerDownAgain({0, -140});
  host::DragTo(360, 600);
  host::ReleaseAt(360, 600);
  EXPECT_GT(view.ScrollPos().y, 90);
  EXPECT_EQ(m_Pressed, "");
}

TEST_F(ScrollTest, ADragWhoseListEndsIsNoTap) {
  const Node view = View(), screen = view.Parent();
  screen.SetScreenRoot(true);
  view.SetList(Rows(50));
  view.Cell(2).SetHook({[] {}, {}, {}});
  host::AfterTap(screen, [this] { m_Pressed += "tap"; });
  host::PressAt(360, 780);
  host::DragTo(360, 880);
  view.Destroy();
  host::ReleaseAt(360, 880);
  EXPECT_EQ(m_Pressed, "");
}

TEST_F(ScrollTest, DirectionsSwitchSeparately) {
  const Node view = View();
  view.SetList(Rows(50));
  Drag({360, 640}, {500, 640});
  view.SetScrollOn(true, false);
  Drag({360, 640}, {360, 800});
  host::Advance(0.2);
  EXPECT_EQ(view.ScrollPos(), (host::Vec2{0, 0}));
  view.SetScrollPos({0, 300});  // by code it goes all the same
  EXPECT_TRUE(view.Cell(4));
  // Somebody moves the content itself: the list notices with the next frame.
  view.Content().SetPos({0, 2000});
  host::NextFrame();
  EXPECT_TRUE(view.Cell(21).Visible());
}

TEST_F(ScrollTest, TheWheelIsNotCaughtByAStripInsideTheList) {
  Node view =
      View("", R"(<Scroll name="Strip" drag="x" w="200" h="100"><Panel name="Items" w="900" h="100"/></Scroll>)");
  const Node strip = view.Find("Content/Strip");
  const auto wheeled = [&] { return WheeledAbove(host::scene::Record::Of(strip.Child(0)))->Self(); };
  view.SetList(Rows(50));
  EXPECT_EQ(wheeled(), view);
  EXPECT_EQ(WheeledAbove(host::scene::Record::Of(strip.Child(0)), true)->Self(), strip);  // by two fingers sideways
  view.SetList(Rows(2));
  EXPECT_EQ(wheeled(), strip);
}

TEST_F(ScrollTest, WhatIsClippedTakesNoPresses) {
  const Node view = View();
  view.SetList(Rows(50));
  Press(view.Cell(7));  // just below the edge of the view
  EXPECT_EQ(m_Pressed, "");
  Press(view.Cell(6));
  EXPECT_EQ(m_Pressed, "6 ");
}

}  // namespace
