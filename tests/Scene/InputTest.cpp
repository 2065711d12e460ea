#include <variant>

#include "Host/Scene/Press.h"
#include "TemplateKit.h"

using host::Node;
using host::scene::Compose;
using host::scene::FieldKey;
using host::scene::PressKey;

namespace {

class InputTest : public TemplateTest {
 protected:
  std::string m_Seen;
};

TEST_F(InputTest, InputsTakeTextUpToTheirLimit) {
  const Node screen =
      Show(R"(<Panel stretch="0"><Input name="Name" w="400" h="80" color="#000000" placeholder="Your name"/>
    <Input name="Word" y="200" w="400" h="80" color="#000000" secret="true"/></Panel>)");
  const Node name = screen.Find("Name"), word = screen.Find("Word");
  host::TypeText("lost");
  name.SetInputLimit(5);
  name.OnInput([&](const std::string& text) { m_Seen += text + ' '; });
  Press(name);
  host::TypeText("安娜\n<b>");
  EXPECT_EQ(name.Input(), "安娜<b>");
  host::TypeText("more");
  EXPECT_EQ(m_Seen, "安娜<b> ");
  EXPECT_FALSE(name.Find("Placeholder").Active());
  Press(word);
  host::TypeText("pw");
  EXPECT_EQ(word.Input(), "pw");
  EXPECT_EQ(word.Text(), "●●");
  Compose("x", 1);
  EXPECT_EQ(word.Text(), "●●●");
  name.SetInputLimit(0);
  name.SetInput("Anastasia Konstantinowna Wolkonskaja of the Seven Mountains");
  EXPECT_TRUE(name.Text().ends_with("Seven Mountains") && name.Text().size() < name.Input().size());
  EXPECT_LE(name.TextWidth(), 360);
  name.SetInput("");
  EXPECT_TRUE(name.Find("Placeholder").Active());
}

TEST_F(InputTest, TypingReplacesASuggestionUnlessItIsTappedAgain) {
  const Node name =
      Show(R"(<Panel stretch="0"><Input name="Name" w="400" h="80" color="#000000"/></Panel>)").Find("Name");
  name.SetInput("Wynmit");
  Press(name);
  for (const char* nothing : {"", "\n"}) host::TypeText(nothing);  // pasted
  EXPECT_EQ(name.Input(), "Wynmit");
  host::TypeText("A");
  host::TypeText("da");
  EXPECT_EQ(name.Input(), "Ada");
  name.SetInput("Wynmit");
  Press(name);
  host::TypeText("o");
  EXPECT_EQ(name.Input(), "Wynmito");
  PressKey(FieldKey::Back);
  EXPECT_EQ(name.Input(), "Wynmit");
  name.SetInput("Orso");
  PressKey(FieldKey::Back);
  EXPECT_EQ(name.Input(), "");
  name.SetInput("Orso");
  host::scene::PointerDownAgain({});
  host::scene::PointerUp();
  host::TypeText("Pip");
  EXPECT_EQ(name.Input(), "Pip") << "a double click marks the text";
}

TEST_F(InputTest, EnterGoesToTheNextFieldOrPressesItsButton) {
  const Node screen = Show(R"(<Panel stretch="0"><Input name="Name" y="200" w="400" h="80"/>
    <Input name="Line" enter="Send" w="400" h="80"/><Button name="Send" style="button" y="-200"/></Panel>)");
  const Node line = screen.Find("Line");
  screen.Find("Send").OnPress([&] { m_Seen += line.Input() + ' '; });
  Press(screen.Find("Name"));
  for (const char* text : {"me", "one", "two"}) {
    host::TypeText(text);
    PressKey(FieldKey::Enter);
  }
  EXPECT_EQ(m_Seen, "one onetwo ");
}

TEST_F(InputTest, TheTabKeyGoesRoundTheFieldsEitherWay) {
  const Node screen = Show(R"(<Panel stretch="0"><Input name="1" y="200" w="400" h="80"/>
    <Input name="2" w="400" h="80"/><Input name="3" y="-200" w="400" h="80"/></Panel>)");
  Press(screen.Find("1"));
  int typed = 0;
  for (const FieldKey key : {FieldKey::Next, FieldKey::Next, FieldKey::Next, FieldKey::Previous, FieldKey::Previous}) {
    PressKey(key);
    host::TypeText(std::to_string(++typed));
  }
  EXPECT_EQ(screen.Find("1").Input(), "3");
  EXPECT_EQ(screen.Find("2").Input(), "15");
  EXPECT_EQ(screen.Find("3").Input(), "24");
}

struct Composed {
  const char* Text;
};
using Step = std::variant<const char*, Composed, FieldKey>;  // typed, composed by an input method, pressed

void Do(const Step& step) {
  if (const auto* typed = std::get_if<const char*>(&step)) host::TypeText(*typed);
  if (const auto* composed = std::get_if<Composed>(&step)) Compose(composed->Text, 1);
  if (const auto* key = std::get_if<FieldKey>(&step)) PressKey(*key);
}

TEST_F(InputTest, TheCaretMovesAndWhatIsComposedStandsThere) {
  using enum FieldKey;
  const struct {
    std::vector<Step> Steps;
    std::string Text, Shown;
  } cases[] = {
      {{"你好", Left, "们"}, "你们好"},
      {{"你好", Left, Back}, "好"},
      {{"你好", Left, Delete}, "你"},
      {{"你好", Start, Left, Back, "早"}, "早你好"},
      {{"你好", Start, Right, Right, Right, Delete, "!"}, "你好!"},
      {{"𠮷a", Left, Left, "x", Right, Back}, "xa"},
      {{Start, Left, Right, Back, Delete, MarkAll, "a", "b"}, "ab"},
      {{"你好", Left, MarkAll, "a", "b"}, "ab"},
      {{"你好", MarkAll, Delete}, ""},
      {{"你好", MarkAll, Left, "a"}, "a你好"},
      {{"你好", MarkAll, Right, "a"}, "你好a"},
      {{"一二三四", Start, "五六七"}, "五一二三四"},
      {{"一二三四", Left, Composed{"wu liu"}}, "一二三四", "一二三wu liu四"},
      {{"你好", Left, Composed{"men"}, Left, Back, MarkAll, Composed{"men"}, "们"}, "你们好"},
      {{"你好", Left, Composed{"men"}, Composed{""}, "!"}, "你!好"},
      {{"你好", MarkAll, Composed{"zao"}}, "你好", "zao"},
      {{"你好", MarkAll, Composed{"zao"}, Composed{""}}, "你好"},
      {{"你好", MarkAll, Composed{"zao"}, "早"}, "早"},
  };
  for (const auto& [steps, text, shown] : cases) {
    const Node screen =
        Show(R"(<Panel stretch="0"><Input name="Name" w="400" h="80" color="#000000" limit="5"/></Panel>)");
    const Node name = screen.Find("Name");
    Press(name);
    for (const Step& step : steps) Do(step);
    EXPECT_EQ(name.Input(), text);
    EXPECT_EQ(name.Text(), shown.empty() ? text : shown);
    EXPECT_EQ(name.Find("Placeholder").Active(), name.Text().empty());
    screen.Destroy();
  }
}

TEST_F(InputTest, WhatIsComposedGoesWithTheFocus) {
  const Node screen = Show(R"(<Panel stretch="0"><Input name="Name" w="400" h="80" color="#000000"/>
    <Input name="Other" y="200" w="400" h="80" color="#000000"/></Panel>)");
  const Node name = screen.Find("Name");
  const std::function<void()> ends[] = {[&] { Press(screen.Find("Other")); },
                                        [&] { Press(name); },
                                        [&] { host::PressAt(1, 1); },
                                        [&] { screen.SetActive(false); },
                                        [&] { screen.SetEnabled(false); },
                                        [&] { screen.SetTakesPresses(false); },
                                        [&] { name.Destroy(); }};
  for (const auto& end : ends) {
    screen.SetActive(true);
    screen.SetEnabled(true);
    screen.SetTakesPresses(true);
    Press(name);
    Compose("ni", 2);
    EXPECT_EQ(name.Text(), "ni");
    end();
    EXPECT_FALSE(host::scene::IsComposing());
    EXPECT_EQ(name.Text(), "");
  }
}

TEST_F(InputTest, NoButtonGoesOnWithoutTheWordThatIsComposed) {
  const Node screen = Show(R"(<Panel stretch="0"><Input name="Line" y="200" w="400" h="80" color="#000000"/>
    <Button name="Send" style="button"/></Panel>)");
  const Node line = screen.Find("Line"), send = screen.Find("Send");
  send.OnPress([&] { m_Seen += line.Input() + ' '; });
  Press(line);
  host::TypeText("你好");
  Compose("shi jie", 7);
  Press(send);
  host::scene::PointerDownAgain({});  // the rest of a double click
  host::scene::PointerUp();
  EXPECT_EQ(m_Seen, "");
  EXPECT_EQ(line.Text(), "你好");
  host::TypeText("世界");
  Press(send);
  EXPECT_EQ(m_Seen, "你好世界 ");
}

TEST_F(InputTest, AClickPutsTheCaretBetweenTwoLetters) {
  const Node name =
      Show(R"(<Panel stretch="0"><Input name="Name" w="400" h="80" color="#000000"/></Panel>)").Find("Name");
  Press(name);
  host::TypeText("一二三四五六七八九十一二三四五六七八九十");  // 26 units each, and room for 13
  const auto click = [](double x) {
    host::PressAt(x, 640);
    host::ReleaseAt(x, 640);
  };
  const std::string end = name.Text();
  EXPECT_EQ(end, "八九十一二三四五六七八九十");
  click(180 + 26 * 3 - 5);
  EXPECT_EQ(name.Text(), end);
  host::TypeText("a");
  EXPECT_TRUE(name.Input().ends_with("八九十a一二三四五六七八九十"));
  click(165);
  PressKey(FieldKey::Back);
  EXPECT_TRUE(name.Text().starts_with("八九十a一二")) << "the caret stays in sight";
  PressKey(FieldKey::Start);
  EXPECT_TRUE(name.Text().starts_with("一二三四五六八九"));
  click(555);
  host::TypeText("b");
  EXPECT_EQ(name.Input(), "一二三四五六八九十a一二三四b五六七八九十");
  host::scene::PointerDownAgain({165 - 360, 0});
  host::scene::PointerUp();
  host::TypeText("c");
  EXPECT_TRUE(name.Text().starts_with("c")) << "a quick second click moves it too";
}

}  // namespace
