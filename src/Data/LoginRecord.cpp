#include "Data/LoginRecord.h"

#include "Excels/HeroTables.h"
#include "Excels/Table.h"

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

bool LoginRecord::GetSensitiveWords(std::string_view text) const {
  for (const LShieldTextConfig& row : LoadTable<LShieldTextConfig>())
    if (!row.ShieldText.empty() && text.find(row.ShieldText) != std::string_view::npos) return true;
  return false;
}
