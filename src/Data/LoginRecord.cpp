#include "Data/LoginRecord.h"

#include "Excels/Formulas/Words.h"

void LoginRecord::SetUserInfo(std::string token, std::string account, int area, std::string partner) {
  m_UserInfo.m_Token = std::move(token);
  m_UserInfo.m_Account = std::move(account);
  m_UserInfo.m_AreaId = area;
  m_UserInfo.m_PartnerId = std::move(partner);
}

void LoginRecord::ResetLogInfo() {
  SetUserInfo({}, {}, 0, {});
  m_LoginText.clear();
  m_LoginInfo.reset();
}

bool LoginRecord::GetSensitiveWords(std::string_view text) const { return formula::HasForbiddenWord(text); }
