#pragma once
#include <string>
#include <vector>

#include "UIScripts/Awards.h"
#include "UIScripts/RankRewards.h"
#include "UIScripts/Screen.h"

// "5", or "11-20".
inline std::string RangeText(const Range& places) {
  return std::to_string(places.First) + (places.First == places.Last ? "" : "-" + std::to_string(places.Last));
}

// The frame of a pop-up with rules and rewards: a title above one list, which ends in the form of a bracket.
class RulesPanel : public UIView {
 public:
  void Start() override {
    BGBut = Find("BGBut");
    Label("BGBut/Text", "TID_UI_Common_0003");
    Title = Find("Frame/Title");
    Content = Find("Frame/Scroll View/Content");
    RewardPre = Content.Find("RewardPre");
  }

  Node BGBut, Title, Content, RewardPre;
};

// Such a pop-up.
template <typename Panel>
class RulesScreen : public Screen<Panel> {
 public:
  using Screen<Panel>::Screen;

 protected:
  void AddItems(Node row, const std::vector<ItemInfo>& items) {
    for (const ItemInfo& item : items) this->AddItem(row, item);
  }
  void ListBracket(const std::string& title, const std::vector<ItemInfo>& items) {
    AddItems(AddBracket(this->m_View.RewardPre, this->m_View.Content, title), items);
  }
};
