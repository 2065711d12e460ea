#pragma once
#include <gmock/gmock.h>

#include "Common/Ids.h"
#include "Host/Host.h"
#include "Kit/Kit.h"
#include "server/Login.h"
#include "server/Registry.h"

// A player of level 30 on the practice server, without a game in front of it. It is Wednesday at noon.
class Served : public kit::GameTest {
 protected:
  using Call = practice::Call;

  Served() { m_Role = NewPlayer("alice", 1); }

  int64_t NewPlayer(const std::string& account, int area) {
    const int64_t role = *m_Store.AddRole(account, area, account);
    practice::Registry::Instance().Change(m_Store, role, [&](Call& call) {
      practice::MakeNewPlayer(call, account);
      call.Role().set_level(30);
    });
    return role;
  }
  void Change(const std::function<void(Call&)>& change = [](Call&) {}) {
    m_Pushes = practice::Registry::Instance().Change(m_Store, m_Role, change);
  }
  static void Wait(int64_t seconds) { practice::SetNow(practice::Now() + seconds); }
  int64_t Count(int item) { return Call(m_Store, m_Role).Count(item); }

  // Gives the answer, and keeps the code and the pushes.
  template <typename Request>
  auto Ask(const Request& request) {
    m_Pushes = practice::Registry::Instance().Answer(m_Store, m_Role, Wire<Request>::Key, request.SerializeAsString());
    typename Wire<Request>::Answer answer;
    answer.ParseFromString(m_Pushes.back().Body);
    m_Code = m_Pushes.back().Code;
    m_Pushes.pop_back();
    return answer;
  }
  template <typename Request>
  int CodeOf(const Request& request) {
    Ask(request);
    return m_Code;
  }
  template <typename Push>
  std::vector<Push> Pushed() const {
    std::vector<Push> pushes;
    for (const practice::Frame& frame : m_Pushes)
      if (frame.Key == Wire<Push>::Key) pushes.emplace_back().ParseFromString(frame.Body);
    return pushes;
  }

  practice::Store m_Store{":memory:"};
  int64_t m_Role = 0;
  int m_Code = 0;
  std::vector<practice::Frame> m_Pushes;
};
