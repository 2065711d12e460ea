#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Kit/ScreenTest.h"
#include "Manager/ComponentManager.h"
#include "Manager/LResManager.h"
#include "Manager/ObjectPool.h"
#include "Manager/ObjectPoolManager.h"
#include "Manager/Widgets.h"

namespace {

class WidgetsTest : public kit::ScreenTest {
 protected:
  Node New(std::string_view name) { return TheUI().m_AssetDic.Form(name).Create(m_Parent); }
  static std::string PictureOf(Node widget, std::string_view path) { return widget.Find(path).Picture().Name(); }

  LPrefabManager& m_Fill = GetMgr(mgr_name::PrefabManager);
  ObjectPoolManager& m_Pool = GetMgr(mgr_name::ObjPool);
  const Node m_Parent = Node::Create("Parent", Find("UILayer"));
};

TEST_F(WidgetsTest, FramesFollowTheQuality) {
  struct {
    bool hero;
    int quality;
    const char* frame;
  } const cases[] = {{false, 1, "Commom_Background_RectangleInfo0"},
                     {false, 5, "Commom_Background_RectangleInfo4"},
                     {true, 5, "Commom_Background_RectangleInfo2"},
                     {true, 13, "Commom_Background_RectangleInfo4"},
                     {false, 0, "frame_wu_01"},
                     {true, 0, "frame_wu_01"}};
  const Node item = New("Item");  // one widget for all: none keeps the look of the one before
  for (const auto& [hero, quality, frame] : cases) {
    if (hero)
      m_Fill.SetItemByHero(item, m_Parent, 0, quality);
    else
      m_Fill.SetItemByItem(item, m_Parent, 0, quality);
    EXPECT_EQ(PictureOf(item, "Quality"), frame) << (hero ? "hero " : "item ") << quality;
  }
}

TEST_F(WidgetsTest, ASquareCardShowsAllOfAHeroAndNothingOfTheLast) {
  const Node card = New("SquareCard");
  const int head = LDataManager::Instance().GetHeroConfigByID(1001).UIHead.at(0);
  m_Fill.SetSquareCard(card, m_Parent, head, 45, 1234, 5, 10);
  EXPECT_EQ(card.Find("QualityUpper").Text(), "+3");
  EXPECT_EQ(card.Find("QualityUpper").Opacity(), 1);
  EXPECT_EQ(card.Find("star/star5").Opacity(), 1);
  EXPECT_EQ(card.Find("star/star6").Opacity(), 0);

  m_Fill.SetSquareCard(card, m_Parent, head, 1, {}, 1, 7);
  EXPECT_EQ(card.Find("QualityUpper").Opacity(), 0);
  EXPECT_EQ(card.Find("star/star2").Opacity(), 0);
  EXPECT_EQ(card.Find("FC").Text(), Tid("TID_UI_Card_0007") + " ??");
}

TEST_F(WidgetsTest, ALargeCardShowsItsHeroAndPowerOnlyWhenThereIsOne) {
  const Node card = New("SquareHero2");
  const LHeroConfig& hero = Game().GetHeroConfigByID(1006);  // SSR
  m_Fill.SetSquareHero2(card, m_Parent, hero.Id, hero.UIHead[0], 4321, 3, 1, false);
  EXPECT_THAT(card.Find("Name").Text(), testing::EndsWith(Tid(hero.Name)));
  EXPECT_EQ(card.Find("FC").Text(), "4321");
  EXPECT_EQ(card.Find("Potential/SSR").Opacity(), 1);
  EXPECT_EQ(std::ranges::count(card.Find("star").Children(), true, &Node::Active), 3);
  m_Fill.SetSquareHero2(card, m_Parent, 1001, hero.UIHead[0], {}, {}, 1, false);
  EXPECT_EQ(card.Find("FC").Text() + card.Find("FCtext").Text(), "");
  EXPECT_EQ(card.Find("Potential/SSR").Opacity(), 0);
}

TEST_F(WidgetsTest, AParkedWidgetIsBareAndStandsInTheListOnce) {
  const host::Template form = TheUI().m_AssetDic.Form("ItemWithCount");
  const Node widget = m_Pool.GetObjsByGroup("ItemWithCount", "ItemWithCount", form);
  int presses = 0;
  m_Fill.SetItemWithCountByItem(widget, m_Parent, 0, 5, 12, {[&](Node) { ++presses; }, {}});
  const Node effect = Node::Create("Effect", widget.Find("eq"));
  widget.Find("imgBack").SetAlpha(0);
  widget.SetActive(false);
  m_Pool.PutObjsInGroup("ItemWithCount", "ItemWithCount", widget);
  m_Pool.PutObjsInGroup("ItemWithCount", "ItemWithCount", widget);
  EXPECT_FALSE(widget.Visible());

  const Node again = m_Pool.GetObjsByGroup("ItemWithCount", "ItemWithCount", form);
  EXPECT_EQ(again, widget);
  EXPECT_NE(m_Pool.GetObjsByGroup("ItemWithCount", "ItemWithCount", form), widget);
  again.SetParent(m_Parent);
  EXPECT_EQ(PictureOf(again, "imgBack"), "frame_wu_01");
  EXPECT_TRUE(again.Visible());
  EXPECT_EQ(again.Find("imgBack").Alpha(), 1);
  EXPECT_FALSE(effect);
  Press(again);
  EXPECT_EQ(presses, 0);
}

TEST_F(WidgetsTest, TheLastPictureAskedForStays) {
  const int first = Game().GetHeroConfigByID(1001).NewBatDebutPic, last = Game().GetHeroConfigByID(1002).NewBatDebutPic;
  const host::Sprite cached = TheUI().m_AssetDic.Picture(last);
  const Node image = Node::Create("Image", m_Parent), holder = Node::Create("Holder", m_Parent);
  for (const int id : {first, last}) {
    SetSprite(image, id);
    newObjectSetParent(id, holder, true);
  }
  Advance(0.2);
  EXPECT_EQ(image.Picture(), cached);
  ASSERT_EQ(holder.ChildCount(), 1);
  EXPECT_EQ(holder.Child(0).Picture(), cached);
}

TEST_F(WidgetsTest, TheComponentCacheServesNoChildThatIsGoneAndDoesNotGrow) {
  ComponentManager& cache = GetMgr(mgr_name::ComMag);
  const Node item = New("Item");
  const Node icon = cache.RewriteFindChild(item, "Body/Icon"), frame = cache.RewriteGetChild(item, 0);
  icon.SetParent(item);
  const Node other = Node::Create("Icon", item.Find("Body"));
  EXPECT_EQ(cache.RewriteFindChild(item, "Body/Icon"), other);
  frame.MoveLast();
  EXPECT_EQ(cache.RewriteGetChild(item, 0).Name(), "Body");
  for (int i = 0; i < 1000; ++i) m_Fill.SetItemByItem(New("Item"), m_Parent, 0, 1).Obj.Destroy();
  EXPECT_LT(cache.Count(), 100u);
}

TEST_F(WidgetsTest, AGroupOfEffectsKeepsLessThanFifty) {
  std::vector<Node> effects;
  for (int i = 0; i < 50; ++i) {
    effects.push_back(Node::Create("effect"));
    m_Pool.PutObjInPoolBaseCount("FlyEffect", std::to_string(i), effects.back());
  }
  EXPECT_EQ(m_Pool.Count("FlyEffect"), 49u);
  EXPECT_FALSE(effects[0]);
  EXPECT_TRUE(effects[1]);
}

TEST_F(WidgetsTest, CurrenciesHaveNamesAndIcons) {
  EXPECT_EQ(GetCurrencyPrompt(200000), Tid("TID_Data_ItemName_0200000"));
  EXPECT_EQ(GetCurrencyPrompt(300001), "");
  const Node image = Node::Create("image", m_Parent);
  SetCostTypeIconByItem(image, 200000);
  EXPECT_TRUE(image.Picture());
}

TEST_F(WidgetsTest, APoolKeepsOneViewOfANameAndDestroysOnlyWhatIsParked) {
  const host::Template form = TheUI().m_AssetDic.Form("Item");
  const Node former = New("Item"), view = New("Item"), other = New("Item"), widget = New("Item");
  for (const Node one : {former, view}) m_Pool.PutUIInPool("UI", "Mail", one);
  m_Pool.PutUIInPool("UI", "Shop", other);
  m_Pool.PutObjsInGroup("Item", "Item", widget);
  EXPECT_FALSE(former);
  const Node taken = m_Pool.GetUIFormGroup("UI", "Mail", form);
  EXPECT_EQ(taken, view);
  taken.SetParent(m_Parent);
  m_Pool.DestoryAllGroupObj();
  EXPECT_TRUE(view && !other && widget);
  m_Pool.DestoryPool();
  EXPECT_TRUE(view && !widget);
  EXPECT_EQ(m_Pool.Count("Item"), 0u);
}

TEST_F(WidgetsTest, APoolOfOneTemplateHandsOutTheFirstFreeInstance) {
  ActionSliderPool pool(TheUI().m_AssetDic.Form("Item"));
  const Node first = pool.GetObj(), second = pool.GetObj();
  EXPECT_NE(first, second);
  pool.Recover(second);
  EXPECT_EQ(pool.GetObj(), second);
  pool.AllHide();
  EXPECT_FALSE(second.Active());
  first.Destroy();
  EXPECT_EQ(pool.GetObj(), second) << "never one that is gone";
  pool.Clear();
  EXPECT_FALSE(second);
}

TEST_F(WidgetsTest, APlainCellIsRefilledAndABackgroundGoesBehindIt) {
  const Node cell = New("NPackItem");
  cell.Find("Content/imgBack").SetName("imgFrame");
  cell.Find("Content/icon").SetName("imgIcon");
  for (const int count : {5, 1}) {
    PackItem(cell, count, Game().GetItemConfigByID(item::Gold));
    EXPECT_EQ(cell.Find("Content/Text").Active(), count > 1);
    EXPECT_EQ(cell.Find("Content/imgIcon").Children(), std::vector{cell.Find("Content/imgIcon/icon")});
  }
  SetBackground(m_Parent, 3);
  EXPECT_EQ(m_Parent.Child(1), cell);
}

TEST_F(WidgetsTest, AWindowGrowsBeyondItsSizeAndSwingsBack) {
  std::string told;
  play_open_window_anim(m_Parent, {.before_handler = [&] { told += '<'; }, .after_handler = [&] { told += '>'; }});
  EXPECT_EQ(m_Parent.Scale().x, 0);
  Advance(0.12);
  EXPECT_GT(m_Parent.Scale().x, 1.05);
  EXPECT_EQ(told, "<");
  Advance(0.1);
  EXPECT_EQ(m_Parent.Scale().x, 1);
  EXPECT_EQ(told, "<>");
}

TEST_F(WidgetsTest, FoldersLoadOneAfterTheOther) {
  const int gold = Game().GetItemConfigByID(item::Gold).ItemIcon;
  std::vector<size_t> left;
  LResManager::Assets found;
  GetMgr(mgr_name::ResManager)
      .LoadAssetByResList2(
          {50100000, gold, 0, 50100001}, [&](const auto& assets) { found = assets; },
          [&](size_t folders) { left.push_back(folders); });
  Advance(0.2);
  EXPECT_EQ(left, (std::vector<size_t>{2, 1, 0}));
  EXPECT_EQ(found.size(), 3u);
}

TEST_F(WidgetsTest, WithAllTemplatesLoadedAScreenOpensInsideTheCall) {
  bool done = false;
  TheUI().LoadAllPanel([&] { done = true; });
  for (int frame = 0; frame < 1000 && !done; ++frame) host::NextFrame();
  OpenWindow(UISessionID::Prompt);
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::Prompt));
}

}  // namespace
