#pragma once
#include "UIScripts/Screen.h"

// The view of a page of rules: title, headings and paragraphs, and a background that closes it.
class RulesPagePanel : public UIView {
 public:
  void Start() override;
  Node BGBut, Title, Content, Heading, Paragraph;
};

// A pop-up that tells the rules of a mode. Its template holds the common one:
// <Use name="Rules" template="…/POP/Other/RulesPage"/>.
class RulesPage : public Screen<RulesPagePanel> {
 public:
  using Screen::Screen;

 protected:
  void ShowRules(int description);  // a row of LDescriptionConfig
};
