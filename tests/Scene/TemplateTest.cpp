#include "TemplateKit.h"

using host::Node;
using testing::HasSubstr;

namespace {

TEST_F(TemplateTest, MistakesNameFileAndLineAndTheRestGoesOn) {
  const struct {
    const char* line;
    const char* error;
  } cases[] = {
      {R"(<Pannel name="A"/>)", "unknown element <Pannel>"},
      {R"(<Panel name="A" colour="gold"/>)", "<Panel> has no \"colour\""},
      {R"(<Panel name="A" w="1o0"/>)", "w needs 1 number, not \"1o0\""},
      {R"(<Panel name="A" stretch="1 2 3"/>)", "stretch needs 4 numbers"},
      {R"(<Panel name="A" style="shiny"/>)", "no style \"shiny\""},
      {R"(<Panel name="A" color="golden"/>)", "color needs a colour, not \"golden\""},
      {R"(<Panel name="A" hidden="yes"/>)", "hidden needs \"true\" or \"false\""},
      {R"(<Panel name="A" at="middle"/>)", "\"middle\" names no point"},
      {R"(<Panel name="Good"/>)", "\"Good\" stands here twice"},
      {R"(<Image name="A" sprite="Missing"/>)", "no picture \"Missing\""},
      {R"(<Use name="A" template="Missing"/>)", "no template \"Missing\""},
  };
  for (const auto& each : cases) {
    const Node form =
        Show("<Panel>\n  <Text name=\"Good\"/>\n  " + std::string(each.line) + "\n  <Text name=\"Last\"/>\n</Panel>");
    EXPECT_TRUE(form.TryFind("Last")) << each.line;
    std::string all;
    for (const std::string& error : TakeErrors()) all += error + "\n";
    EXPECT_THAT(all, HasSubstr(each.error));
    EXPECT_THAT(all, HasSubstr(".xml:3: ")) << all;
  }
}

class BrokenThemeTest : protected OwnData, public kit::GameTest {
 protected:
  BrokenThemeTest()
      : GameTest((data.Write("theme/looks.xml", R"(<Theme>
  <Colour name="red"/>
  <Style name="a" base="missing" w="50"/>
  <Style name="a" w="60"/>
  <Color name="blue" value="#12"/>
  <Style name="b" h="tall"/>
  <Style w="1"/>
</Theme>)"),
                  data.Path())) {}
};

TEST_F(BrokenThemeTest, MistakesNameFileAndLineAndTheRestGoesOn) {
  data.Write("Form.xml", R"(<Panel><Panel name="N" style="a b"/></Panel>)");
  const Node form = host::LoadAssetNow("Form").Form.Create();
  EXPECT_EQ(form.Find("N").Size(), (host::Vec2{50, 0}));
  std::string lines;
  for (const std::string& error : TakeErrors()) lines += error.substr(error.find("looks.xml:") + 10, 1);
  EXPECT_EQ(lines, "234576") << "the broken height shows when it is used, and names the theme's line";
}

TEST_F(TemplateTest, ABrokenFileKeepsWhatCanBeRead) {
  const Node form = Show("<Panel>\n  <Text name=\"Good\"/>\n  <Text name=\"Open\"\n</Panel>");
  EXPECT_TRUE(form.TryFind("Good"));
  EXPECT_THAT(TakeErrors().at(0), HasSubstr(".xml:4: "));
}

TEST_F(TemplateTest, StylesGiveWhatTheElementLeavesOut) {
  const Node form =
      Show(R"(<Panel><Text name="A" style="big" text="战"/><Text name="B" style="big" size="30" text="战"/>
                            <Button name="C" style="button" text="OK"/></Panel>)");
  EXPECT_DOUBLE_EQ(form.Find("A").TextWidth(), 40);
  EXPECT_DOUBLE_EQ(form.Find("B").TextWidth(), 30);
  EXPECT_EQ(form.Find("A").Tint(), host::Color::Hex("#F2C14E"));
  EXPECT_EQ(form.Find("C").Size(), (host::Vec2{200, 80}));
  EXPECT_EQ(form.Find("C/Text").Text(), "OK");
  const Node button = form.Find("C");
  button.SetText("Go");
  EXPECT_EQ(form.Find("C/Text").Text(), "Go");
}

TEST_F(TemplateTest, UsesOtherTemplatesInItsOwnPlace) {
  data.Write("Parts/Card.xml", R"(<Panel name="Card" w="100" h="60"><Text name="Name" text="?"/></Panel>)");
  const Node form = Show(R"(<Panel stretch="0"><Use name="First" template="parts/card" x="50"/>
                            <Use template="Parts/Card" w="200"/></Panel>)");
  EXPECT_EQ(form.Find("First").Pos(), (host::Vec2{50, 0}));
  EXPECT_EQ(form.Find("First/Name").Text(), "?");
  EXPECT_EQ(form.Find("Card").Size(), (host::Vec2{200, 60}));
}

TEST_F(TemplateTest, ATemplateThatUsesItselfIsAnError) {
  data.Write("Round.xml", R"(<Panel><Use template="Trip"/><Text name="Last"/></Panel>)");
  data.Write("Trip.xml", R"(<Panel><Use template="Round"/></Panel>)");
  EXPECT_TRUE(host::LoadAssetNow("Round").Form.Create().TryFind("Last"));
  EXPECT_THAT(TakeErrors().at(0), HasSubstr("Round.xml uses itself"));
}

TEST_F(TemplateTest, InstancesAreTheirOwnAndFormsOutOfSight) {
  data.Write("Cell.xml", R"(<Panel name="Cell"><Image name="Icon" sprite="Sign"/></Panel>)");
  data.Write("Sign.svg", "<svg viewBox='0 0 40 30'/>");
  const size_t before = host::NodeCount();
  const host::Template cell = host::LoadAssetNow("CELL").Form;
  EXPECT_EQ(host::NodeCount(), before);
  EXPECT_FALSE(host::FindAny("Cell"));
  EXPECT_EQ(cell.Picture("Icon").Name(), "Sign");
  const Node one = cell.Create(host::FindAny("UILayer")), other = cell.Create();
  EXPECT_EQ(one.Find("Icon").Size(), (host::Vec2{40, 30}));
  one.Find("Icon").SetPicture({});
  EXPECT_FALSE(one.Find("Icon").Picture());
  EXPECT_TRUE(other.Find("Icon").Picture());
  one.Find("Icon").ResetPicture();
  EXPECT_EQ(one.Find("Icon").Picture(), cell.Picture("Icon"));
  EXPECT_FALSE(other.Parent());
}

TEST_F(TemplateTest, LoadsAnswerLaterInTheOrderAsked) {
  data.Write("A/Sign.svg", "<svg viewBox='0 0 1 1'/>");
  data.Write("B/Sign.svg", "<svg viewBox='0 0 2 2'/>");
  std::string heard;
  host::LoadAssets(
      {"a/sign", "Missing", "b/SIGN"},
      [&](std::vector<host::Asset> found) {
        heard += "first ";
        ASSERT_EQ(found.size(), 3u);
        EXPECT_FALSE(found[1]);
        EXPECT_NE(found[0].Picture, found[2].Picture);
        EXPECT_EQ(found[0].Path, "a/sign");
        host::LoadAssets({"a/sign"}, [&](auto) { heard += "third "; });
      },
      [&](double share) { heard += std::to_string(static_cast<int>(share * 100)) + " "; });
  host::LoadAssets({"a/sign"}, [&](auto) { heard += "second "; });
  host::LoadAssets({}, [&](auto) { heard += "nothing "; });
  EXPECT_EQ(heard, "nothing ");
  host::NextFrame();
  EXPECT_EQ(heard, "nothing 33 66 100 first second ");
  host::NextFrame();
  EXPECT_EQ(heard, "nothing 33 66 100 first second third ");
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(TemplateTest, ReadsFilesOnlyBelowItsFolder) {
  data.Write("Excels/Hero.table", "rows");
  EXPECT_EQ(*host::ReadDataFile("excels/hero.TABLE"), "rows");
  EXPECT_FALSE(host::ReadDataFile("Excels/../../" + data.Path()));
  EXPECT_FALSE(host::ReadDataFile("Excels/Other.table"));
}

}  // namespace
