#include "Common/Records/LoadOpenData.h"
#include "Controller/Load/LoadingCtrl.h"
#include "Kit/ScreenTest.h"
#include "Manager/LResManager.h"

namespace {

class NoticeTest : public kit::ScreenTest {
 protected:
  NoticeTest() {
    OpenWindow(UISessionID::Alert);
    Advance(0.1);
  }
  static Node Slot(int number) { return Find("UILayer/TutorialRoot/Alert/Alert" + std::to_string(number)); }
  static std::string Toast(int number) { return Slot(number).Find("Text").Text(); }
};

TEST_F(NoticeTest, OneToastASecondInThreePlacesByTurns) {
  ShowToast("a");
  ShowToast("dropped");
  Advance(0.5);
  ShowToast("dropped");
  Advance(0.7);
  ShowToast("b");
  Advance(1.1);
  ShowToast("c");
  Advance(1.1);
  ShowToast("d");
  EXPECT_EQ(Toast(1), "d");
  EXPECT_EQ(Toast(2), "b");
  EXPECT_EQ(Toast(3), "c");
}

TEST_F(NoticeTest, AfterALogoutTheFirstToastShows) {
  ShowToast("former player");
  EVENT_MESSAGE_CHANGES(2, "a line");
  TheUI().HideAllShownSessions();
  ShowToast("wrong password");
  EXPECT_EQ(Toast(2), "wrong password");
  EVENT_MESSAGE_CHANGES(2, "the next line");
  EXPECT_EQ(Find("UILayer/TutorialRoot/Alert/WorldMessage/Text").Text(), "the next line");
}

TEST_F(NoticeTest, ALineScrollsOnceAcrossTheScreen) {
  const Node line = Find("UILayer/TutorialRoot/Alert/WorldMessage/Text");
  EVENT_MESSAGE_CHANGES(2, "恭喜玩家获得传说英雄");
  EVENT_MESSAGE_CHANGES(2, "dropped");
  Advance(1);
  EXPECT_NEAR(line.Pos().x, -184, 8);
  EXPECT_EQ(line.Text(), "恭喜玩家获得传说英雄");
  Advance((line.TextWidth() + 720) / 200);
  EVENT_MESSAGE_CHANGES(2, "next");
  EXPECT_EQ(line.Text(), "next");
}

TEST_F(NoticeTest, TheLoadingBarRunsToItsTargetAndReportsTheEndOnce) {
  OpenWindow(UISessionID::Loading);
  Advance(0.1);
  const auto loading = TheUI().Return<LoadingCtrl>(UISessionID::Loading);
  int full = 0;
  loading->Load(3, 4);
  Advance(2);
  EXPECT_NEAR(loading->m_View.m_Image.Fill(), 0.75, 0.011);
  loading->Load(1, 4);
  loading->Load(5, 5, [&] { ++full; });
  Advance(2);
  loading->Load(5, 5);
  Advance(0.1);
  EXPECT_EQ(full, 1);
  EXPECT_EQ(loading->m_View.ProgressText.Text(), "100%");
}

TEST_F(NoticeTest, TheSpinnerShowsItsSignOnlyWhenTheAnswerTakesLong) {
  OpenWindow(LoadOpenData{});
  Advance(0.1);
  const Node sign = TheUI().Return(UISessionID::Load)->View().Root.Find("LoadIcon");
  EXPECT_EQ(sign.Opacity(), 0);
  Advance(0.2);
  EXPECT_EQ(sign.Opacity(), 1);
}

class PreloadTest : public kit::ScreenTest {};

TEST_F(PreloadTest, EachPictureIsAskedForOnce) {
  LResManager& loader = GetMgr(mgr_name::ResManager);
  std::vector<size_t> found;
  const auto load = [&] {
    loader.LoadAssetByResList({61200000, 61200001}, [&](const auto& assets) { found.push_back(assets.size()); });
  };
  loader.BeginPreload();
  load();
  load();  // answers, with nothing
  Advance(0.1);
  loader.EndPreload();
  load();
  Advance(0.1);
  std::ranges::sort(found);
  EXPECT_EQ(found, (std::vector<size_t>{0, 2, 2}));
}

TEST_F(PreloadTest, AMissingAssetLeavesItsPlaceEmptyAndTheAnswerComes) {
  size_t found = 0;
  GetMgr(mgr_name::ResManager)
      .GetAssetsByPath("Assets/Res_CN/Prefabs/UI2/ItemPre", {"Nothing", "Item"}, [&](const auto& assets) {
        EXPECT_FALSE(assets[0]);
        found = assets.size();
      });
  Advance(0.1);
  EXPECT_EQ(found, 2u);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
