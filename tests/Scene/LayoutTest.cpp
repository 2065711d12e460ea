#include <cmath>

#include "Host/Scene/Fonts.h"
#include "Host/Scene/Paragraph.h"
#include "TemplateKit.h"

using host::Node;
using host::Vec2;

namespace {

// Left, bottom, width and height on the screen, from its lower left corner.
std::vector<double> Place(Node node) {
  const Vec2 at = node.WorldPos() * 100 + Vec2{360, 640}, size = node.Size(), pivot = node.Pivot();
  return {std::round(at.x - pivot.x * size.x), std::round(at.y - pivot.y * size.y), std::round(size.x),
          std::round(size.y)};
}

struct Case {
  const char* what;
  const char* form;
  const char* path;
  std::vector<double> place;
};

class LayoutTest : public TemplateTest {};

TEST_F(LayoutTest, PlacesWhatTemplatesSay) {
  data.Write("Wide.svg", "<svg viewBox='0 0 40 20'/>");
  const Case cases[] = {
      {"a picture of given width",
       R"(<Panel stretch="0"><Image name="N" sprite="Wide" w="100"/></Panel>)",
       "N",
       {310, 615, 100, 50}},
      {"centre", R"(<Panel stretch="0"><Panel name="N" w="100" h="50"/></Panel>)", "N", {310, 615, 100, 50}},
      {"corner",
       R"(<Panel stretch="0"><Panel name="N" at="top-left" x="10" y="-20" w="100" h="50"/></Panel>)",
       "N",
       {10, 1210, 100, 50}},
      {"margins", R"(<Panel stretch="0"><Panel name="N" stretch="10 20 30 40"/></Panel>)", "N", {10, 40, 680, 1220}},
      {"one way",
       R"(<Panel stretch="0"><Panel name="N" at="bottom" stretch-x="10 30" h="50" y="5"/></Panel>)",
       "N",
       {10, 5, 680, 50}},
      {"pivot", R"(<Panel stretch="0"><Panel name="N" pivot="0 1" w="100" h="50"/></Panel>)", "N", {360, 590, 100, 50}},
      {"row",
       R"(<Panel stretch="0"><Row w="400" h="100" gap="10" pad="20 0 0 0"><Panel w="50" h="60"/>
              <Panel w="50" h="60" hidden="true"/><Panel name="Out" w="9" h="9" layout="false"/><Panel name="N" w="70" h="40"/></Row></Panel>)",
       "Row/N",
       {240, 620, 70, 40}},
      {"row takes its children's size",
       R"(<Panel stretch="0"><Row name="N" gap="10" pad="5"><Panel w="50" h="60"/>
              <Panel w="70" h="40"/></Row></Panel>)",
       "N",
       {290, 605, 140, 70}},
      {"column",
       R"(<Panel stretch="0"><Column at="top" w="400" h="300" gap="10"><Panel w="50" h="60"/>
              <Panel name="N" w="70" h="40"/></Column></Panel>)",
       "Column/N",
       {325, 1170, 70, 40}},
      {"aligned",
       R"(<Panel stretch="0"><Column at="top" w="400" h="300" align="bottom-right"><Panel w="50" h="60"/>
              <Panel name="N" w="70" h="40"/></Column></Panel>)",
       "Column/N",
       {490, 980, 70, 40}},
      {"the rest of the room",
       R"(<Panel stretch="0"><Row w="400" h="100" gap="10"><Panel w="90" h="60"/>
              <Panel name="N" stretch-x="0 0" h="40"/><Panel w="90" h="60"/></Row></Panel>)",
       "Row/N",
       {260, 620, 200, 40}},
      {"grid",
       R"(<Panel stretch="0"><Grid at="top-left" columns="2" gap="10 20"><Panel w="50" h="60"/><Panel w="30" h="20"/>
              <Panel name="N" w="50" h="60"/></Grid></Panel>)",
       "Grid/N",
       {0, 1140, 50, 60}},
      {"grid by width",
       R"(<Panel stretch="0"><Grid at="top-left" w="175" gap="10"><Panel w="50" h="50"/><Panel w="50" h="50"/>
              <Panel w="50" h="50"/><Panel name="N" w="50" h="50"/></Grid></Panel>)",
       "Grid/N",
       {3, 1170, 50, 50}},
      {"grid of few",
       R"(<Panel stretch="0"><Grid at="top-left" w="400" columns="4" gap="10">
              <Panel name="N" w="50" h="50"/></Grid></Panel>)",
       "Grid/N",
       {175, 1230, 50, 50}},
      {"column of a wrapped text",
       R"(<Panel stretch="0"><Column at="top" w="100"><Text style="text" wrap="true" stretch-x="0 0"
              text="一二三四五六七八"/><Panel name="N" w="10" h="10"/></Column></Panel>)",
       "Column/N",
       {355, 1218, 10, 10}},
  };
  for (const Case& each : cases) EXPECT_EQ(Place(Show(each.form).Find(each.path)), each.place) << each.what;
}

TEST_F(LayoutTest, IsRightInTheCallThatChangesIt) {
  const Node column = Show(R"(<Column at="top" w="200" gap="10"/>)");
  std::vector<Node> cells;
  for (int i = 0; i < 3; ++i) {
    cells.push_back(Node::Create("Cell" + std::to_string(i), column));
    cells.back().SetSize({100, 50});
    EXPECT_DOUBLE_EQ(column.Size().y, 50 + 60 * i);
  }
  EXPECT_EQ(Place(cells[2])[1], Place(cells[0])[1] - 120);
  cells[0].SetActive(false);
  EXPECT_EQ(Place(cells[2])[1], Place(cells[1])[1] - 60) << "a hidden child leaves no gap";
  EXPECT_DOUBLE_EQ(column.Size().y, 110);
  cells[2].MoveFirst();
  EXPECT_GT(Place(cells[2])[1], Place(cells[1])[1]);
  cells[2].SetScale(0.5);
  EXPECT_EQ(cells[2].Scale(), (Vec2{0.5, 0.5}));
  cells[2].SetInLayout(false);
  cells[2].SetLocalPos({7, 9});
  EXPECT_EQ(cells[2].LocalPos(), (Vec2{7, 9}));
  EXPECT_DOUBLE_EQ(column.Size().y, 50);
  cells[1].Destroy();
  EXPECT_DOUBLE_EQ(column.Size().y, 0);
}

TEST_F(LayoutTest, TextsKnowTheirWidth) {
  const Node text = Show(R"(<Text style="text" text="战斗"/>)");
  EXPECT_DOUBLE_EQ(text.TextWidth(), 40);
  text.SetText("战斗<color=#FF0000>力</color>");
  EXPECT_DOUBLE_EQ(text.TextWidth(), 60) << "marks take no room";
  EXPECT_DOUBLE_EQ(text.Size().x, 60);
  text.SetMarkup(false);
  EXPECT_GT(text.TextWidth(), 200) << "what players typed stays literal";
  text.SetText("\"Moth\", it's");
  const double straight = text.TextWidth();
  text.SetText("“Moth”, it’s");
  EXPECT_DOUBLE_EQ(text.TextWidth(), straight) << "Latin letters have no wide signs beside them";
  text.SetText("“战斗”");
  EXPECT_DOUBLE_EQ(text.TextWidth(), 80);
  text.SetFontSize(40);
  text.SetText("战斗");
  EXPECT_DOUBLE_EQ(text.TextWidth(), 80);
}

TEST_F(LayoutTest, WhatPlayersTypeIsNoRowOfBoxes) {
  constexpr std::u32string_view typed = U"łřğțőЇқώשع👍😂🎉🔥🙏🤣❤\uFE0F";
  for (const uint32_t letter : typed)
    for (const bool bold : {false, true}) EXPECT_GT(host::scene::GlyphOf(letter, bold).family, 0) << std::hex << letter;
  host::scene::TextLook look;
  look.text = "ma\u0300 ma\u0309 ma\u0303 ma\u0301 ma\u0323";  // Vietnamese keyboards type tones apart
  EXPECT_EQ(host::scene::Lay(look, {}).lines[0].runs[0].text, "mà mả mã má mạ");
}

TEST_F(LayoutTest, AScreenMovedAwayComesBackUnchanged) {
  const Node screen = Show(R"(<Panel stretch="0"><Panel name="N" w="100" h="50"/></Panel>)");
  const auto before = Place(screen.Find("N"));
  screen.SetPos({0, 10000});
  EXPECT_EQ(Place(screen.Find("N"))[1], before[1] + 10000);
  EXPECT_EQ(screen.Size(), (Vec2{720, 1280}));
  screen.SetPos({0, 0});
  EXPECT_EQ(Place(screen.Find("N")), before);
}

TEST_F(LayoutTest, WorldPlacesHoldAcrossLayers) {
  const Node scene = host::FindAny("BattleCanvas"), body = Node::Create("Body", scene),
             bar = Node::Create("Bar", Show("<Panel/>"));
  body.SetLocalPos({-1.8, 1.6});
  EXPECT_NEAR(body.WorldPos().x, -1.8, 1e-9);
  bar.SetWorldPos(body.WorldPos());
  EXPECT_NEAR(bar.LocalPos().x, -180, 1e-9);
  EXPECT_NEAR(bar.LocalPos().y, 160, 1e-9);
}

}  // namespace
