#include "EventSystem/Event.h"
#include "Framework/FWFacade.h"
#include "Kit/Kit.h"

namespace {

class EventTest : public kit::GameTest {
 protected:
  std::string m_Seen;
};

TEST_F(EventTest, ListenersMayComeAndGoWhileItRuns) {
  const Event<int> event("Test");
  Listener first, second, third, late;
  first = event.Add([&](int value) {
    m_Seen += "1" + std::to_string(value);
    second.Remove();
    if (!late) late = event.Add([&](int) { m_Seen += 'L'; });
  });
  second = event.Add([&](int) { m_Seen += '2'; });
  third = event.Add([&](int value) {
    m_Seen += '3';
    if (value < 1) event(value + 1);  // fires inside its own call
    first = {};
  });
  event(0);
  EXPECT_EQ(m_Seen, "103113L");
  m_Seen.clear();
  event(5);
  EXPECT_EQ(m_Seen, "3L");
  EXPECT_EQ(event.Count(), 2u);

  m_Seen.clear();
  const Listener sweeper = event.Add([&](int) { event.RemoveAllEventListener(); });
  second = event.Add([&](int) { m_Seen += '2'; });
  event(5);
  event(5);
  EXPECT_EQ(m_Seen, "3L");
}

TEST_F(EventTest, AFailingListenerHarmsNobody) {
  const Event<> event("Test");
  const Listener bad = event.Add([] { throw host::GameError("broken"); });
  const Listener good = event.Add([&] { m_Seen += 'g'; });
  event();
  EXPECT_EQ(m_Seen, "g");
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(EventTest, CommandsMayReplaceThemselves) {
  struct Once : FWCommand {
    std::string& Seen;
    explicit Once(std::string& seen) : Seen(seen) {}
    void Execute(const FWMessage& msg) override {
      FWFacade::Instance().RemoveCommand(msg.name);
      Seen += msg.name + std::to_string(std::any_cast<int>(msg.body));
    }
  };
  FWFacade& facade = FWFacade::Instance();
  facade.RegisterCommand("go", std::make_shared<Once>(m_Seen));
  facade.SendMsgCommand("go", 7);
  facade.SendMsgCommand("go", 8);
  EXPECT_EQ(m_Seen, "go7");
  EXPECT_THROW(GetMgr(mgr_name::ObjPool), host::GameError);
}

}  // namespace
