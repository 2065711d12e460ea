#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

// What the steps of the login hand on to each other.
class LoginRecord {
 public:
  struct UserInfo {
    std::string m_Token, m_Account;
    int m_AreaId = 0;
    std::string m_PartnerId;
    int64_t m_RoleId = 0;
  };
  struct Area {
    int Id = 0;
    std::string Name;
  };
  using LoginInfo = std::map<std::string, std::string>;  // what a channel's SDK gave

  void SetUserInfo(std::string token, std::string account, int area, std::string partner);
  void SetRoleId(int64_t role) { m_UserInfo.m_RoleId = role; }
  const UserInfo& GetUserInfo() const { return m_UserInfo; }

  void SetLargeAreaInformation(int id, std::string name) { m_Area = {id, std::move(name)}; }
  const Area& GetLargeAreaInformation() const { return m_Area; }
  int GetLargeAreaID() const { return m_Area.Id; }

  void SetLoginText(std::string answer) { m_LoginText = std::move(answer); }
  const std::string& GetLoginText() const { return m_LoginText; }  // of the last HTTP login
  void SetLoginInfo(LoginInfo info) { m_LoginInfo = std::move(info); }
  const std::optional<LoginInfo>& GetLoginInfo() const { return m_LoginInfo; }

  void ResetLogInfo();  // role and area stay

  bool GetSensitiveWords(std::string_view text) const;  // whether it holds a forbidden word

 private:
  UserInfo m_UserInfo;
  Area m_Area;
  std::string m_LoginText;
  std::optional<LoginInfo> m_LoginInfo;
};
