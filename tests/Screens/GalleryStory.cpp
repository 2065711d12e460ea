#include "Controller/Story/StoryScript.h"
#include "Data/LDataManager.h"
#include "Screens/Gallery.h"
#include "UIScripts/Screen.h"

namespace gallery {
namespace {

// Taps on until the story has stopped for the player that many times.
std::function<void()> ReadOn(int stops) {
  return [stops] {
    const Node root = TheUI().Shown(UISessionID::Story)->View().Root;
    for (int stop = 1; stop <= stops; ++stop) {
      for (int i = 0; i < 100 && !root.Find("BtnNextStep").Active(); ++i) Wait(0.1);
      Wait(2);
      if (stop < stops) Tap("BtnNextStep");
    }
  };
}

const StoryScript* Ending() { return &LoadTable<LStoryConfig>("LStory_10508_Leave"); }

HeroDebutData Debut() {
  for (const LStoryConfig& row : LoadTable<LStoryConfig>("LStory_NewCard1004"))
    if (KindOf(row.Command) == StoryKind::Debut) return {row.Command, {}};
  return {};
}

void ReadSome() {
  for (const auto [level, state] : {std::pair{10101, 1}, {10105, 2}, {10201, 1}, {10203, 3}, {10301, 1}})
    Game().SetDungeonStoryType(level, state);
}

const std::vector<Exhibit> Exhibits = {
    {StoryData{{"LStory_Guide_LogIn"}}, "opening"},
    {StoryData{{"LStory_Guide_LogIn"}}, "founders", ReadOn(2)},
    {StoryData{{"LStory_Guide_LogInEnd"}}, "keeper", ReadOn(3)},
    {StoryData{{"LStory_10301_Enter"}}, "chapter", ReadOn(1)},
    {StoryData{{"LStory_10105_Leave"}}, "boss", ReadOn(2)},
    {StoryData{{"LStory_10105_Leave"}}, "end", ReadOn(6)},
    {Debut},
    {[] { return StoryLogData{Ending(), 1000}; }},
    {[] { return StorySkipData{Ending(), 20}; }},
    {.Opens = StoryMainData{}, .Before = ReadSome},
    {StoryMainData{.currentToggle = 1}, "people"},
};
const Wing Story("Story", Exhibits);

}  // namespace
}  // namespace gallery
