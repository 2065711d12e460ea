#include <gtest/gtest.h>

#include "Common/LQueueAdvanced.h"
#include "Common/Set.h"

namespace {

TEST(Queue, HoldsOneLessThanItsSizeAcrossTheWrap) {
  int a = 1, b = 2, c = 3;
  LQueue<int*> queue(3);
  for (int round = 0; round < 5; ++round) {
    queue.EnQueue(&a);
    queue.EnQueue(&b);
    queue.EnQueue(&c);  // dropped
    EXPECT_EQ(queue.DeQueue(), &a);
    queue.EnQueue(&c);
    EXPECT_EQ(queue.DeQueue(), &b);
    EXPECT_EQ(queue.DeQueue(), &c);
    EXPECT_EQ(queue.DeQueue(), nullptr);
  }
}

TEST(Queue, UltimatesFirstAndWithdrawnEntriesNever) {
  int normal = 1, withdrawn = 2, ultimate = 3, gone = 4;
  LQueueAdvanced<int*> queue(20);
  queue.EnQueue(&normal, 2);
  queue.EnQueue(&gone, 1);
  queue.EnQueue(&ultimate, 1);
  queue.EnQueue(&withdrawn, 2);
  queue.Remove(&gone);
  queue.Remove(&withdrawn);
  EXPECT_EQ(queue.Size(), 4);  // their places still count
  EXPECT_EQ(queue.DeQueueForceAndLock(), nullptr);
  EXPECT_EQ(queue.DeQueueForceAndLock(), &ultimate);
  EXPECT_EQ(queue.DeQueueAndLock(), nullptr);  // locked
  EXPECT_EQ(queue.DeQueueForceAndLock(), &normal);
  EXPECT_EQ(queue.DeQueueAndLock(), nullptr);  // the last place is empty
  EXPECT_TRUE(queue.IsEmpty());
}

TEST(Set, KeepsItsOrderAndMayChangeDuringAWalk) {
  const auto listed = [](const Set<char>& set) {
    std::string order;
    set.ForEach([&](char member) { return order += member, false; });
    return order;
  };
  Set<char> set{'c', 'a', 'c', 'b', 'd'};
  std::string visited;
  set.ForEach([&](char member) {
    visited += member;
    set.Remove('a');
    set.Insert('e');
    return member == 'b';
  });
  EXPECT_EQ(visited, "cab");
  EXPECT_EQ(listed(set), "cbde");
  EXPECT_EQ(listed(Union({'e', 'x'}, set)), "excbd");
  EXPECT_EQ(listed(Intersection(set, {'e', 'x', 'c'})), "ce");
}

}  // namespace
