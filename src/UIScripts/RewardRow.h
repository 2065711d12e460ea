#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Common/Records/ItemInfo.h"
#include "Host/Assets.h"
#include "Host/Node.h"

// One row of a list of rewards: what they are, what they are for, and the one thing that the player can do about them.
struct RewardRow {
  enum Look {
    Plain,      // title and rewards only
    Open,       // progress, price and a go button, as far as they are given
    Claimable,  // the claim button
    Covered,    // taken
    Locked,
  };
  struct Progress {
    int Step = 0, Need = 0;
  };

  std::string Title;
  std::vector<ItemInfo> Rewards;
  Look State = Plain;
  std::string Caption;          // of the go button, the cover or the lock
  std::function<void()> Press;  // of the go or claim button
  std::string Note;             // below the button, or below the caption of the lock
  std::optional<Progress> Bar;
  std::optional<int64_t> Price, FullPrice;  // diamonds
  double Discount = 0;                      // the tenths of the full price that are asked; 0: no badge
  bool IsGrey = false;                      // a claim button that will refuse
};

host::Template RewardRowForm();

// Fills a new instance of that template. `addItem` makes the widget of one reward, as a screen's AddItem does.
void DrawRewardRow(host::Node node, const RewardRow& row,
                   const std::function<host::Node(host::Node strip, const ItemInfo& item)>& addItem);
