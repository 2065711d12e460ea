#include "UIScripts/RulesPage.h"

#include "Data/LDataManager.h"
#include "Excels/TextTables.h"

void RulesPagePanel::Start() {
  BGBut = Find("Rules/BGBut");
  Title = Find("Rules/Frame/Title");
  Content = Find("Rules/Frame/Scroll View/Content");
  Heading = Find("Rules/Frame/Heading");
  Paragraph = Find("Rules/Frame/Paragraph");
  Label("Rules/BGBut/Text", "TID_UI_Common_0003");
}

void RulesPage::ShowRules(int description) {
  GateOpening();
  CloseOn(m_View.BGBut);
  const LDescriptionConfig& page = Game().GetDescriptionConfigByID(description);
  m_View.Title.SetText(Tid(page.DesName));
  for (const DescriptionEntry& entry : page.DesList) {
    AddRow(m_View.Heading, m_View.Content).SetText(Tid(entry.Title));
    AddRow(m_View.Paragraph, m_View.Content).SetText(Tid(entry.Des));
  }
}
