// Every served key, whichever family serves it, gets requests that no client would send.
#include <google/protobuf/stubs/logging.h>

#include <climits>
#include <cstdlib>

#include "Common/MayRepeat.h"
#include "Excels/ItemTables.h"
#include "Kit/ServerTest.h"
#include "Kit/Setting.h"
#include "server/Rules/Campaign.h"
#include "server/Tables.h"

using namespace practice;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

namespace {

class BadInputTest : public kit::ServerTest {
 protected:
  // TRIES=500 SEED=2 searches further.
  void WalkTheRegistry() {
    const google::protobuf::LogSilencer aboutBrokenTexts;
    const int64_t stranger = AddPlayer("路人");
    const PlayerState strangerBefore = Call(m_Store, stranger).Game();
    m_ForeignHero = strangerBefore.herolist(0).id();
    for (const auto& [key, empty] : Registry::Instance().Requests()) {
      SCOPED_TRACE("key " + std::to_string(key));
      Send(key, "");
      Send(key, Noise());
      for (int left = kit::Setting("TRIES", 40); left > 0; --left) {
        const std::unique_ptr<Message> request(empty->New());
        m_NamesForeignHero = false;
        Fill(*request);
        SCOPED_TRACE(request->ShortDebugString());
        const int code = Send(key, request->SerializePartialAsString());
        EXPECT_FALSE(m_NamesForeignHero && code == Done) << "another role's hero was accepted";
        if (code != Done || !MayRepeat(key)) continue;
        const std::string served = StateText();
        Send(key, request->SerializePartialAsString());
        EXPECT_EQ(StateText(), served)
            << "a QUESTION is sent again after a cut: what changes the player each time is a MESSAGE";
      }
    }
    EXPECT_EQ(Call(m_Store, stranger).Game().SerializeAsString(), strangerBefore.SerializeAsString());
  }

 private:
  std::string StateText() { return m_Store.Load(m_Role, PlayerState::descriptor()->full_name()); }

  int Send(int key, const std::string& body) {
    const std::string before = StateText();
    const std::vector<Frame> frames = Registry::Instance().Answer(m_Store, m_Role, key, body);
    const int code = frames.back().Code;
    EXPECT_NE(code, Fault) << "what a request names must be checked, and refused";
    EXPECT_TRUE(code == Done || (frames.size() == 1 && StateText() == before)) << "a refusal left a trace";
    if (StateText() != before || !m_State.has_player()) {
      EXPECT_TRUE(m_State.ParseFromString(StateText()));
      for (const auto& held : m_State.items()) EXPECT_GT(held.itemcount(), 0) << held.itemid();
      EXPECT_GE(std::min({m_State.player().gold(), m_State.player().diamond(), int64_t{m_State.player().energy()}}), 0);
    }
    return code;
  }

  std::string Noise() {
    std::string bytes;
    for (int left = m_Dice.Roll(1, 30); left > 0; --left) bytes += static_cast<char>(m_Dice.Roll(0, 255));
    return bytes;
  }

  // Often right, so that a request gets past its first checks.
  int64_t Number(const FieldDescriptor& field) {
    const std::string& name = field.lowercase_name();
    const bool isHero = name.starts_with("heroid") && field.cpp_type() == field.CPPTYPE_INT64;
    if (isHero && m_Dice.Chance(0.15)) return m_NamesForeignHero = true, m_ForeignHero;
    if (m_Dice.Chance(0.35))
      return m_Dice.Pick(std::vector<int64_t>{0, -1, INT_MIN, INT_MAX, 1000000, INT64_MIN, INT64_MAX});
    const tutorial::Hero& hero = m_Dice.Pick(m_State.herolist());
    if (isHero) return hero.id();
    if (name.starts_with("hero")) return hero.heroid();
    if (name.starts_with("equip")) return m_Dice.Pick(hero.equiplist()).id();
    if (name.starts_with("skill")) return m_Dice.Pick(hero.skilllist()).skillid();
    if (name == "itemid") return m_Dice.Pick(LoadTable<LItemConfig>()).Id;
    if (name.starts_with("gemstone") && m_State.gemstonelist_size()) return m_Dice.Pick(m_State.gemstonelist()).id();
    if (name.starts_with("tattoo") && m_State.tattoolist_size()) return m_Dice.Pick(m_State.tattoolist()).id();
    if (name == "chapterid") return m_Dice.Pick(std::vector{101, 403});
    if (name == "dungeonid") return m_Dice.Pick(std::vector{10101, 20101, 40301});
    return m_Dice.Roll(1, m_Dice.Chance(0.7) ? 3 : 30);
  }

  void Fill(Message& message) {
    for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
      const FieldDescriptor& field = *message.GetDescriptor()->field(i);
      const int count = field.is_repeated() ? m_Dice.Roll(0, 6) : field.is_required() || m_Dice.Chance(0.9);
      for (int k = 0; k < count; ++k) AddValue(message, field);
    }
  }

  void AddValue(Message& message, const FieldDescriptor& field) {
    const auto& fields = *message.GetReflection();
    const auto put = [&](auto add, auto set, auto value) {
      (fields.*(field.is_repeated() ? add : set))(&message, &field, value);
    };
    using Fields = google::protobuf::Reflection;
    switch (field.cpp_type()) {
      case FieldDescriptor::CPPTYPE_INT32:
        return put(&Fields::AddInt32, &Fields::SetInt32, static_cast<int32_t>(Number(field)));
      case FieldDescriptor::CPPTYPE_INT64:
        return put(&Fields::AddInt64, &Fields::SetInt64, Number(field));
      case FieldDescriptor::CPPTYPE_DOUBLE:
        return put(&Fields::AddDouble, &Fields::SetDouble, static_cast<double>(Number(field)));
      case FieldDescriptor::CPPTYPE_BOOL:
        return put(&Fields::AddBool, &Fields::SetBool, m_Dice.Chance(0.5));
      case FieldDescriptor::CPPTYPE_STRING:
        return put(&Fields::AddString, &Fields::SetString, m_Dice.Chance(0.5) ? Noise() : std::string("[1]"));
      case FieldDescriptor::CPPTYPE_MESSAGE:
        return Fill(
            *(field.is_repeated() ? fields.AddMessage(&message, &field) : fields.MutableMessage(&message, &field)));
      default:
        FAIL() << "no values for " << field.full_name();
    }
  }

  Dice m_Dice{static_cast<uint64_t>(kit::Setting("SEED", 1))};
  PlayerState m_State;
  int64_t m_ForeignHero = 0;
  bool m_NamesForeignHero = false;
};

}  // namespace

TEST_F(BadInputTest, FromANewPlayer) { WalkTheRegistry(); }

// His file is from the days when it held nothing but his state and a few notes. All features are open to him.
TEST_F(BadInputTest, FromAVeteranOfAnOlderFile) {
  Call call = Stored();
  call.Role().set_level(60);
  call.Game().mutable_pvenormalinfo()->mutable_dungeons(0)->set_flag(3);
  OpenReachedLevels(call);
  call.Grant({{item::Gold, 5000000}, {item::Diamonds, 50000}, {item::Energy, 800}, {600001, 4}, {820001, 6}});
  call.Game().clear_mission();
  m_Role = *m_Store.AddRole("old", 1, "老人");
  call.Role().set_playerid(m_Role);
  m_Store.Save(m_Role, "tutorial.EnterGameResponse", call.Game().SerializeAsString());
  m_Store.Save(m_Role, "notes", R"({"days":{"levels":2026060},"regeneration":{"1":1772400000},"renames":1})");
  WalkTheRegistry();
}

TEST(Protocol, EveryRequestOfTheGameIsServed) {
  const auto isRequest = []<int... Keys>(std::integer_sequence<int, Keys...>) {
    return std::vector<bool>{IsRequestKey<Keys>...};
  }(std::make_integer_sequence<int, RequestKeysEnd>());
  const auto served = Registry::Instance().Requests();
  std::vector<int> others;
  for (int key = 0; key < std::ssize(isRequest); ++key)
    if (isRequest[key] && !served.contains(key)) others.push_back(key);
  // The connection itself answers the entry and the making of a role. No screen asks for 308, or for a replay (500).
  EXPECT_EQ(others, (std::vector{101, 102, 308, 500}));
}
