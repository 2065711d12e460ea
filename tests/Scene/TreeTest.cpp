#include "Kit/Kit.h"

using host::Node;
using host::Place;

namespace {

class TreeTest : public kit::GameTest {
 protected:
  const Node root = Node::Create("Root");
};

TEST_F(TreeTest, StandsReadyWithItsFixedNodes) {
  Node::Create("Late");
  for (const char* path : {"UILayer", "GameManager", "BattleCanvas", "Camera/Mask"})
    EXPECT_TRUE(host::FindActive(path));
  EXPECT_FALSE(host::FindAny("ObjectPool"));
}

TEST_F(TreeTest, FindsByPath) {
  for (const char* name : {"Descriptio ", "0/0", "0", "Own", "2/123", "Item [5]", "Twin", "Twin"})
    Node::Create(name, root);
  const Node own = Node::Create("Own", root.Find("Own"));
  const Node zero = Node::Create("0", root.Find("0"));
  const Node below = Node::Create("Star", root.Find("0/0"));
  const Node second = Node::Create("Only here", root.Child(7));
  EXPECT_TRUE(root.Find("Descriptio "));
  EXPECT_FALSE(root.TryFind("Descriptio"));
  EXPECT_EQ(root.Find("Own/Own"), own);
  EXPECT_EQ(root.Find("0/0"), root.Child(1)) << "of two readings the first child counts";
  EXPECT_EQ(root.Find("0/0/Star"), below);
  EXPECT_NE(zero, below);
  EXPECT_TRUE(root.Find("2/123"));
  EXPECT_TRUE(root.Find("Item [5]"));
  EXPECT_EQ(root.Find("Twin"), root.Child(6)) << "of equal siblings the first counts";
  EXPECT_FALSE(root.TryFind("Twin/Only here")) << "the first Twin has no such child";
  EXPECT_EQ(second.Path(), "Root/Twin/Only here");
  EXPECT_THROW(root.Find("Own/Other"), host::GameError);
}

TEST_F(TreeTest, WhatIsSoughtMadeOrPutBelowADeadNodeIsDead) {
  const Node gone = Node::Create("Gone", root);
  gone.Destroy();
  const size_t nodes = host::NodeCount();
  const Node list = gone.Find("Frame/List").Child(0);
  const Node row = root.Clone();
  row.SetParent(list);
  EXPECT_FALSE(row.Find("Text"));
  EXPECT_FALSE(Node::Create("Mark", list));
  EXPECT_EQ(host::NodeCount(), nodes) << "nothing is left lying at the top of the scene";
}

TEST_F(TreeTest, FromTheTopSeesActiveNodesOrAll) {
  const Node panel = Node::Create("Panel", root);
  const Node leaf = Node::Create("Leaf", panel);
  panel.SetActive(false);
  EXPECT_FALSE(host::FindActive("Root/Panel/Leaf"));
  EXPECT_EQ(host::FindAny("Root/Panel/Leaf"), leaf);
  EXPECT_TRUE(leaf.Active());
  EXPECT_FALSE(leaf.Visible());
  const Node other = Node::Create("Panel", root);
  EXPECT_EQ(host::FindActive("Root/Panel"), other) << "the hidden one of that name doesn't stand in the way";
}

TEST_F(TreeTest, DeadHandlesDoNothing) {
  const Node panel = Node::Create("Panel", root);
  const Node leaf = Node::Create("Leaf", panel);
  const uint64_t id = leaf.Id();
  panel.Destroy();
  panel.Destroy();
  EXPECT_FALSE(leaf);
  EXPECT_EQ(root.ChildCount(), 0);
  leaf.SetText("late answer");
  leaf.SetParent(root);
  leaf.SetWorldPos({1, 1});
  EXPECT_EQ(leaf.Name(), "");
  EXPECT_EQ(leaf.Size(), host::Vec2());
  EXPECT_FALSE(leaf.Clone());
  host::NextFrame();
  for (int i = 0; i < 100; ++i) {
    const Node next = Node::Create("Next", root);
    EXPECT_NE(next.Id(), id);
    next.Destroy();
  }
  EXPECT_FALSE(leaf);
}

TEST_F(TreeTest, EachChangeCountsAtOnce) {
  for (const char* name : {"A", "B", "C"}) Node::Create(name, root);
  root.Child(0).Destroy();
  const Node added = Node::Create("D", root);
  EXPECT_EQ(root.ChildCount(), 3);
  EXPECT_EQ(root.Child(0).Name(), "B");
  added.SetName("body");
  EXPECT_EQ(root.Find("body"), added);
  added.MoveFirst();
  EXPECT_EQ(added.Order(), 0);
  added.SetOrder(1);
  EXPECT_EQ(root.Child(1), added);
  added.MoveLast();
  EXPECT_EQ(added.Order(), 2);
  EXPECT_FALSE(root.Child(3));
  EXPECT_FALSE(root.Child(-1));
}

TEST_F(TreeTest, SortsByTheNumbersInNames) {
  for (const char* name : {"Cell10", "Cell2", "Head", "Cell1"}) Node::Create(name, root);
  root.SortChildrenByNumber();
  std::string names;
  for (const Node child : root.Children()) names += child.Name() + " ";
  EXPECT_EQ(names, "Head Cell1 Cell2 Cell10 ");
}

TEST_F(TreeTest, CopiesLookAsTheNodeLooksNow) {
  const Node label = Node::Create("Label", root);
  const Node hidden = Node::Create("Hidden", root);
  label.SetText("now");
  hidden.SetActive(false);
  const Node copy = root.Clone();
  EXPECT_FALSE(copy.Parent());
  EXPECT_EQ(copy.Find("Label").Text(), "now");
  EXPECT_FALSE(copy.Find("Hidden").Active());
  label.SetText("later");
  EXPECT_EQ(copy.Find("Label").Text(), "now");
}

TEST_F(TreeTest, ANodeCantGoBelowItself) {
  const Node inner = Node::Create("Inner", root);
  EXPECT_THROW(root.SetParent(inner), host::GameError);
  EXPECT_EQ(inner.Parent(), root);
}

TEST_F(TreeTest, ChangesParentInThreeWays) {
  const Node far = Node::Create("Far", root), node = Node::Create("Node", root);
  far.SetPos({100, 50});
  far.SetScale(2);
  far.SetTurn(90);
  node.SetPos({30, 40});
  const host::Vec2 before = node.WorldPos();
  node.SetParent(far, Place::World);
  EXPECT_NEAR(node.WorldPos().x, before.x, 1e-9);
  EXPECT_NEAR(node.WorldPos().y, before.y, 1e-9);
  EXPECT_NEAR(node.Scale().x, 0.5, 1e-9);
  EXPECT_NEAR(node.Turn(), -90, 1e-9);
  node.SetParent(root, Place::Reset);
  EXPECT_EQ(node.Pos(), host::Vec2());
  EXPECT_EQ(node.Scale(), (host::Vec2{1, 1}));
  node.SetPos({7, 7});
  node.SetParent(far, Place::Local);
  EXPECT_EQ(node.Pos(), (host::Vec2{7, 7}));
}

TEST_F(TreeTest, KnowsTheNearestScreen) {
  const Node screen = Node::Create("Mail", root);
  screen.SetScreenRoot(true);
  const Node leaf = Node::Create("Leaf", Node::Create("Panel", screen));
  EXPECT_EQ(leaf.ScreenRoot(), screen);
  EXPECT_EQ(screen.ScreenRoot(), screen);
  EXPECT_FALSE(root.ScreenRoot());
}

}  // namespace
