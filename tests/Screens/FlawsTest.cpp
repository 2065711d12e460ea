#include "Screens/Flaws.h"

#include "EventSystem/SharedEnums.h"
#include "Host/Assets.h"
#include "Host/Device.h"
#include "Scene/TemplateKit.h"

namespace {

using FlawsTest = TemplateTest;

TEST_F(FlawsTest, EachFlawIsFoundAndNamesItsNode) {
  data.Write("dot.svg",
             R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8"/></svg>)");
  const std::pair<std::string, std::string> cases[] = {
      {R"(Text w="300" h="40" text="Fine")", ""},
      {R"(Text w="300" h="40" text="TID_UI_Lost")", "a text id"},
      {R"(Text w="300" h="40" text="Level %s")", "an unfilled placeholder"},
      {R"(Text w="300" h="40" text="确定")", "Chinese on an English screen"},
      {R"(Text w="300" h="40" text="星火 %s" markup="false")", ""},  // typed by a player
      {R"(Text w="60" h="24" text="Far too many words")", "a text that leaves its box"},
      {R"(Text w="300" h="40" x="300" text="Aside")", "a text that leaves the screen"},
      {R"(Button w="100" h="40" y="630")", "a button outside the screen"},
      {R"(Image w="100" h="100")", "no picture"},
      {R"(Image w="100" h="100" sprite="dot")", ""},
      {R"(Image w="100" h="100" sprite="dot" scale="0.01")", "under ten pixels"},
  };
  host::SetLanguage(static_cast<int>(Enum_SystemLanguage::English));
  for (const auto& [element, flaw] : cases) {
    const host::Node shown = Show(R"(<Panel name="Screen" stretch="0 0 0 0"><)" + element + R"( name="It"/></Panel>)");
    if (flaw.empty())
      EXPECT_THAT(FlawsInSight(), testing::IsEmpty());
    else
      EXPECT_THAT(FlawsInSight(), testing::ElementsAre(testing::HasSubstr("/It: " + flaw)));
    shown.Destroy();
  }
  host::SetLanguage(static_cast<int>(Enum_SystemLanguage::Chinese));
}

}  // namespace
