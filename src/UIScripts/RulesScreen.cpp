/*
 * Turns a description row into text or into rows of a pop-up, and a range of places into its short
 * text, title or hint. ShowRules takes a page through the whole path: it shuts the buttons until
 * the opening has ended, binds the background, then fills title and paragraphs. AddBracket serves
 * lists of rewards, whose items go into the node it returns.
 */
#include "UIScripts/RulesScreen.h"

#include "Data/LDataManager.h"
#include "Excels/TextTables.h"

std::string NumberedRules(int description) {
  std::string rules;
  int number = 0;
  // The number counts up before its text is made, so two paragraphs get 1 and 2; a row without
  // paragraphs gives an empty string.
  for (const auto& paragraph : Game().GetDescriptionConfigByID(description).DesList)
    rules += Tid("TID_UI_Rules_Number", ++number) + Tid(paragraph.Des) + "\r\n";
  return rules;
}

std::string RangeText(const Range& places) {
  return std::to_string(places.First) + (places.First == places.Last ? "" : "-" + std::to_string(places.Last));
}

std::string BracketTitle(const Range& places) {
  return places.First == places.Last ? Tid("TID_UI_Common_0603", places.First)
                                     : Tid("TID_UI_Common_0604", places.First, places.Last);
}

std::string BracketHint(const Range& places) {
  return places.First == places.Last ? Tid("TID_UI_Common_0600", places.First)
                                     : Tid("TID_UI_Common_0601", places.First, places.Last);
}

void RulesPanel::Start() {
  BGBut = Button("BGBut", "TID_UI_Common_0003");
  Title = Find("Frame/Title");
  Content = Find("Frame/Scroll View/Content");
}

void RulesPanel::AddParagraphs(Node list, int description) {
  // Both patterns are looked up once, before rows are added to the same list.
  const Node heading = list.Find("Heading"), paragraph = list.Find("Paragraph");
  for (const DescriptionEntry& entry : Game().GetDescriptionConfigByID(description).DesList) {
    AddRow(heading, list).SetText(Tid(entry.Title));
    AddRow(paragraph, list).SetText(Tid(entry.Des));
  }
}

Node RulesPanel::AddBracket(const std::string& title) const {
  const Node line = AddRow(Content.Find("RewardPre"), Content);
  line.Find("Rewards/NameBg/Name").SetText(title);
  return line.Find("Rewards/Corp");
}

void RulesPage::ShowRules(int description) {
  GateOpening();
  CloseOn(m_View.BGBut);
  m_View.Title.SetText(Tid(Game().GetDescriptionConfigByID(description).DesName));
  m_View.AddParagraphs(m_View.Content, description);
}
