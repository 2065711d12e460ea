#pragma once
#include <string>

#include "Common/Message.h"
#include "Kit/Kit.h"
#include "server/Dice.h"
#include "server/Login.h"
#include "server/Registry.h"

namespace kit {

// The practice server's rules alone: no client, no socket.
//   const int64_t ada = AddPlayer("ada", 8);
//   EXPECT_EQ(Ask(ada, request).Result, practice::NotEnough);
class ServedTest : public GameTest {
 protected:
  ServedTest() { practice::Luck() = practice::Dice(1); }

  int64_t AddPlayer(const std::string& name, int level) {
    const int64_t role = *m_Store.AddRole(name, 1, name);
    With(role, [&](practice::Call& call) {
      practice::MakeNewPlayer(call, name);
      call.Role().set_level(level);
    });
    return role;
  }

  template <typename Request>
  Reply<typename ::Wire<Request>::Answer> Ask(int64_t role, const Request& request) {
    const practice::Frame answer =
        practice::Registry::Instance().Answer(m_Store, role, ::Wire<Request>::Key, request.SerializeAsString()).back();
    return {{answer.Code, answer.Body}};
  }

  // Reads or changes what the server holds of him; no time is caught up.
  void With(int64_t role, const practice::Registry::Hook& change) {
    practice::Call call(m_Store, role);
    change(call);
    call.Save();
  }
  int64_t Count(int64_t role, int item) { return practice::Call(m_Store, role).Count(item); }

 private:
  practice::Store m_Store{":memory:"};
};

}  // namespace kit
