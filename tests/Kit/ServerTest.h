#pragma once
#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "Host/Frame.h"
#include "server/Dice.h"
#include "server/Login.h"
#include "server/Registry.h"

namespace kit {

// The practice server's rules without game and network: one new player, the date and the dice as at every start.
//   Change([](Call& call) { call.Role().set_level(20); });
//   const auto answer = Ask(request);
//   EXPECT_EQ(answer.Code, practice::Done);
//   EXPECT_THAT(Pushed<tutorial::RefreshHeroNotify>(), SizeIs(1));
class ServerTest : public testing::Test {
 protected:
  ServerTest() {
    host::frame::StartClocks(false);
    practice::Luck() = practice::Dice(1);
    m_Role = AddPlayer("艾达");
  }

  int64_t AddPlayer(const std::string& name, int area = 1) {
    practice::Call call(m_Store, *m_Store.AddRole(name, area, name));
    practice::MakeNewPlayer(call, name);
    call.Save();
    return call.Me.Id();
  }

  template <typename Answer>
  struct Answered : std::unique_ptr<Answer> {
    int Code = 0;
  };
  // One request of m_Role. Gives the `Code`, and the answer behind `->`.
  template <typename Request>
  auto Ask(const Request& request) {
    using Answer = typename ::Wire<Request>::Answer;
    m_Pushes =
        practice::Registry::Instance().Answer(m_Store, m_Role, ::Wire<Request>::Key, request.SerializeAsString());
    Answered<Answer> answer{std::make_unique<Answer>(), m_Pushes.back().Code};
    if (answer.Code == practice::Done) EXPECT_TRUE(answer->ParseFromString(m_Pushes.back().Body));
    m_Pushes.pop_back();
    return answer;
  }
  // Anything else, as a request would do it: with the families' hooks. A refusal is thrown.
  void Change(const practice::Registry::Hook& change) {
    m_Pushes = practice::Registry::Instance().Change(m_Store, m_Role, change);
  }

  // What the last Ask or Change pushed to the player himself, or to that other role.
  template <typename Push>
  std::vector<Push> Pushed(int64_t to = 0) const {
    std::vector<Push> pushes;
    for (const practice::Frame& frame : m_Pushes)
      if (frame.Key == ::Wire<Push>::Key && frame.To == to) pushes.emplace_back().ParseFromString(frame.Body);
    return pushes;
  }
  practice::Call Stored() { return {m_Store, m_Role}; }  // to look at; nothing is saved
  int64_t Count(int item) { return Stored().Count(item); }

  practice::Store m_Store{":memory:"};
  int64_t m_Role = 0;
  std::vector<practice::Frame> m_Pushes;
};

}  // namespace kit
