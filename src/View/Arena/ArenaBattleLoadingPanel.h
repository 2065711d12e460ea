#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"

// Two teams face each other while their fight loads. The battle view fills "ProgressTime".
class ArenaBattleLoadingPanel : public UIView {
 public:
  void Start() override {
    Enemy = Find("Enemy/Player");
    Own = Find("Own/Player");
    for (int i = 0; i < 10; ++i) Slots[i] = Find((i < 5 ? "Enemy/" : "Own/") + std::to_string(i + 1));
  }

  Node Enemy, Own;             // each with "Name", "Lv", "Fc" and "Rank"
  std::array<Node, 10> Slots;  // five of the enemy, then five own ones
};
