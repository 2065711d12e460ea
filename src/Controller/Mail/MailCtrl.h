#pragma once
#include <cstdint>
#include <map>
#include <string>

#include "Data/PlayerRecords.h"
#include "UIScripts/Screen.h"
#include "View/Mail/MailPanel.h"

// The list of mail. While it is open no row changes its place: a new one, and one that is dealt with, go to the end.
class MailCtrl : public Screen<MailPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override;
  void HideSession(const UICommonHandler* handler) override;
  void SetMail();  // draws the row of the mail that was opened last anew

  static std::string TitleOf(const EmailRecord& mail);

 private:
  void Refresh();
  void SetMailPrefabs(const EmailRecord& mail);
  void Open(int64_t id);
  void CloseOwnSpinner();

  std::map<int64_t, Node> m_Rows;  // by mail id
  EmailRecord m_Current;
  bool m_HasList = false, m_HasSpinner = false;
};
