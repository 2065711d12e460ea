#pragma once
#include <string>
#include <vector>

#include "UIScripts/Awards.h"
#include "UIScripts/Screen.h"

// Pop-ups with the rules of a mode, and with what the places of its ranking earn. A `description` is a row of
// LDescriptionConfig.

std::string NumberedRules(int description);     // its paragraphs, each ending its line
std::string RangeText(const Range& places);     // "5", or "11-20"
std::string BracketTitle(const Range& places);  // "Places 4 to 10"
std::string BracketHint(const Range& places);   // "Rewards of places 4 to 10"

// A title above one list, on a background that closes the pop-up.
class RulesPanel : public UIView {
 public:
  void Start() override;

  // Appends headings and paragraphs to a list that holds their hidden forms, "Heading" and "Paragraph".
  static void AddParagraphs(Node list, int description);
  // Appends the line of a range of places, from the hidden <Use name="RewardPre" template="…/Top/RewardPre"/>. Gives
  // the row for its items.
  Node AddBracket(const std::string& title) const;

  Node BGBut, Title, Content;
};

// The controller of such a pop-up.
template <typename Panel>
class RulesScreen : public Screen<Panel> {
 public:
  using Screen<Panel>::Screen;

 protected:
  void AddItems(Node row, const std::vector<ItemInfo>& items) {
    for (const ItemInfo& item : items) this->AddItem(row, item);
  }
  void ListBracket(const std::string& title, const std::vector<ItemInfo>& items) {
    AddItems(this->m_View.AddBracket(title), items);
  }
};

// One with rules alone. Its template is POP/Other/RulesPage under its own name: see Babel/BabelRule.xml.
class RulesPage : public Screen<RulesPanel> {
 public:
  using Screen::Screen;

 protected:
  void ShowRules(int description);
};
