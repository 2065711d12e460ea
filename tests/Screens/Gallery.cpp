#include <map>

#include "Common/PopupData.h"
#include "Common/TextTools.h"
#include "Controller/Load/LoadingCtrl.h"
#include "Kit/ScreenTest.h"

// Opens every screen that exists, as a player could meet it. With SHOTS=folder it saves a picture of each.

namespace {

// One screen: what opens it, and what brings it into the state of its picture.
struct Exhibit {
  std::string_view Id;
  std::function<std::any()> Record = {};
  std::function<void()> Then = {};
  std::string Name = {};  // when a screen has several pictures

  std::string Title() const { return Name.empty() ? GetSessionNameByID(Id) : Name; }
  friend void PrintTo(const Exhibit& exhibit, std::ostream* out) { *out << exhibit.Title(); }
};

const std::vector<Exhibit>& Exhibits() {
  static const std::vector<Exhibit> exhibits = {
      {UISessionID::Alert, {}, [] { ShowToast("铂金不足"); }},
      {UISessionID::Alert, {}, [] { EVENT_MESSAGE_CHANGES(2, "恭喜玩家获得传说英雄！"); }, "Marquee"},
      {UISessionID::BgSprite},
      {UISessionID::Load,
       [] {
         return LoadOpenData{true, {}};
       }},
      {UISessionID::Loading, {}, [] { TheUI().Return<LoadingCtrl>(UISessionID::Loading)->Load(45, 100); }},
      {UISessionID::LocalLoad},
      {UISessionID::Logon},
      {UISessionID::PromptTips,
       [] {
         return PromptTipsData{Tid("TID_Tips_Common_0100", 17), {}};
       }},
      {UISessionID::PromptTips,
       [] {
         return PromptTipsData{Tid("TID_Tips_Common_0100", 17), [] {}};
       },
       {},
       "PromptTips with button"},
  };
  return exhibits;
}

class Gallery : public kit::ScreenTest, public testing::WithParamInterface<Exhibit> {
 protected:
  Gallery() {}
};

TEST_P(Gallery, Opens) {
  const Exhibit& exhibit = GetParam();
  if (exhibit.Id != UISessionID::BgSprite) OpenWindow(UISessionID::BgSprite);
  OpenWindow(exhibit.Id, exhibit.Record ? exhibit.Record() : std::any());
  Advance(1);
  ASSERT_TRUE(TheUI().Return(exhibit.Id)) << "did not open";
  if (exhibit.Then) exhibit.Then();
  Advance(1);
  Shot(exhibit.Title());
  CloseWindow(exhibit.Id);
}

std::string NameOf(const testing::TestParamInfo<Exhibit>& info) {
  std::string name = info.param.Title();
  std::erase(name, ' ');
  return name;
}
INSTANTIATE_TEST_SUITE_P(Screens, Gallery, testing::ValuesIn(Exhibits()), NameOf);

class GalleryList : public kit::ScreenTest {};

TEST_F(GalleryList, HoldsEveryScreenThatExists) {
  for (const ScreenRow& row : ScreenTable())
    if (TheUI().CanOpen(row.Id))
      EXPECT_TRUE(std::ranges::count(Exhibits(), row.Id, &Exhibit::Id)) << row.Name << " has no row in this file";
}

}  // namespace
