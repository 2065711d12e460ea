#include "Controller/Home/HubListCtrl.h"

#include "Common/TextTools.h"
#include "Data/LDataManager.h"
#include "UIScripts/CurrencyBar.h"

void HubListCtrl::Open(const char* title) {
  m_View.Title.SetText(Tid(title));
  GateOpening([this] { ReportReady(); });
  SetCurrency(Wealth::None, Wealth::None, Wealth::None);
  LeaveOn(m_View.BackBut);
}

Node HubListCtrl::ShowPlace(const std::string& name, int feature, bool alwaysLocked) {
  const LDataManager& data = Game();
  const std::string texts = "TID_UI_" + std::string(GetSessionNameByID(GetSessionId()));
  const Node place = m_View.Content.Find(name);
  place.Find("Row/Title").SetText(Tid(texts + "_TitleCH_" + name));
  place.Find("Row/Des").SetText(Tid(texts + "_Des_" + name));
  const Node lock = place.Find("Row/Lock");
  lock.SetActive(alwaysLocked || data.GetLUpgradeConfigUnlockBool(feature));
  lock.Find("Text").SetText(Tid("TID_UI_Common_0101", data.GetLUpgradeConfigUnlockLv(feature).value_or(0)));
  return place;
}
