#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Controller/Emblem/Records.h"
#include "Data/LDataManager.h"
#include "UIScripts/EmblemBoard.h"

void EmblemPage::Start() {
  const auto open = [](const Destination& screen) {
    PlaySound(sound::Tab);
    OpenWindow(screen);
  };
  m_View.Emblem.Find("UpgradeBtn").OnPress([this, open] {
    if (!WornEmblem(Hero())) return m_Screen.Refuse(Tid("TID_Hero_NoEmblem"));
    open(EmblemUpgradeData{Hero().heroId});
  });
  m_View.Emblem.Find("ComposeBtn").OnPress([open] { open(UISessionID::EmblemCompose); });
  for (const char* button : {"Frame/ChangeBtn", "Frame/ChooseBtn"})
    m_View.Emblem.Find(button).OnPress([this, open] { open(EmblemData{Hero().heroId}); });
}

void EmblemPage::CreateTattooInfo() {
  const TattooRecord* emblem = WornEmblem(Hero());
  ShowEmblem(m_View.Emblem.Find("Frame"), Hero().Card_Pic, emblem);
  m_View.Emblem.Find("Frame/ChooseBtn").SetActive(!emblem);
  m_View.Emblem.Find("Frame/ChangeBtn").SetActive(emblem != nullptr);
  ShowEmblemBonuses(m_View.Emblem.Find("ProFrame/AddPro"), emblem);
  ShowEmblemEffects(m_View.Emblem.Find("ProFrame/Effects"), emblem);
}
