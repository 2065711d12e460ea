// What the server sends by itself, and what becomes of it.
#include <google/protobuf/text_format.h>

#include "ActivityNoticeProto.pb.h"
#include "ChatWorldReceiveMsgProto.pb.h"
#include "Common/ChatMessage.h"
#include "EmailNewNotifyProto.pb.h"
#include "GemstoneGetStonesProto.pb.h"
#include "Kit/PlayerTest.h"
#include "MissionNotifyProto.pb.h"
#include "NoticeInfoProto.pb.h"
#include "OperationsActivityNotifyProto.pb.h"
#include "RefreshHeroProto.pb.h"
#include "RoleVipUpProto.pb.h"
#include "ShopRefreshNotifyProto.pb.h"
#include "TattooGetItemsProto.pb.h"

namespace {

using namespace tutorial;

// Turns protobuf text format into wire bytes. Text that does not parse fails the test and is
// printed, but the function still returns, so the checks that follow may fail as well.
template <typename Message>
std::string Body(const std::string& text) {
  Message message;
  EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &message)) << text;
  return message.SerializeAsString();
}

class PushTest : public kit::PlayerTest {
 protected:
  // Plays the socket: the body follows a two-byte result code, and the key travels beside the
  // buffer and not in it. The clock then moves 0.2 s so that the effects can be checked right
  // after the call.
  static void Push(int key, int code, const std::string& body = {}) {
    host::ByteBuffer buffer;
    buffer.WriteShort(static_cast<uint16_t>(code));
    buffer.WriteBytes(body);
    NetworkManager::Instance().OnSocketData(key, std::move(buffer));
    Advance(0.2);
  }
};

TEST_F(PushTest, EachOneDoesItsWorkAndARefusedOneNothing) {
  std::string marquee, chat;
  const Listener lines = EVENT_MESSAGE_CHANGES.Add([&](int kind, const std::string& text) {
    if (kind == 2) marquee = text;
  });
  const Listener chats = EVENT_CHATDATA_UPDATE.Add([&](const ChatMessage& line) { chat = line.msg; });
  // A copy of the server's first hero, so that the pushes differ from what the server holds in the
  // level alone.
  RefreshHeroNotify grown;
  OnServer([&](practice::Call& call) { *grown.mutable_hero() = call.Game().herolist(0); });
  const auto hero = [&](int level) {
    grown.mutable_hero()->set_level(level);
    return grown.SerializeAsString();
  };
  const auto heroLevel = [&] { return Data.GetSaveHeroData(grown.hero().heroid())->level; };
  const auto wasAsked = [&](int key) { return std::ranges::count(Asked, key) > 0; };
  // The bodies are built once, when the table is, so each of the three hero rows keeps the bytes
  // of its own level although they share one message. The checks are functions because each runs
  // twice, before and after the accepted push.
  const struct {
    int key;
    std::string body;
    std::function<bool()> isDone;
  } cases[] = {
      {112, Body<RoleVipUpResponse>("level: 5 exp: 900"),
       [&] { return Data.GetVipLevel() == 5 && Data.GetVipExp() == 900 && Shown(UISessionID::VipUpgrade); }},
      {307, hero(7), [&] { return heroLevel() == 7; }},
      {308, hero(8), [&] { return heroLevel() == 8; }},
      {309, hero(9), [&] { return heroLevel() == 9; }},
      {601, Body<EmailNewNotifyResponse>("email {emailId: 777 emailExpirySeconds: 500}"),
       [&] { return std::ranges::count(Data.GetEmails(), 777, &EmailRecord::emailId) == 1; }},
      {903, {}, [&] { return static_cast<bool>(Data.GetSettlementUnLockGoods()); }},
      {906, Body<ShopRefreshNotifyResponse>("shopTypeList: 4"), [&] { return Data.ReturnShopRefreshTypeValue(); }},
      {906, {}, [&] { return !Data.ReturnShopRefreshTypeValue(); }},
      {1500, Body<MissionNotify>("missionInfo {missionId: 1001 status: 1}"),
       [&] { return (Data.GetMissionChangeIncident() & 2) != 0; }},
      {1603, Body<ActivityNoticeResponse>("activityType: 1 activityId: 1"), [&] { return wasAsked(1600); }},
      {2200, Body<NoticeInfoResponse>("noticeContent: 'news'"), [&] { return marquee == "news"; }},
      // The server's 1 is the seven days here, and not the sign-in.
      {2502, Body<OperationsActivityNotify>("actMission {actType: 1 actId: 10}"), [&] { return wasAsked(2500); }},
      {2601, Body<ChatWorldReceiveMsgResponse>("chatMsg {msg: 'hello'}"), [&] { return chat == "hello"; }},
      {2704, Body<GemstoneGetStonesResponse>("gemstoneList {id: 777}"),
       [&] { return Data.GetGemstoneListById(777) != nullptr; }},
      {2806, Body<TattooGetItemsResponse>("tattooList {id: 777}"),
       [&] { return std::ranges::count(Data.GetTattooList(), 777, &TattooRecord::id) == 1; }},
  };
  // Both start out unset, or the first check of 903 and of the first 906 would find the work done
  // already. The second 906 needs the first one before it: its empty list must clear the flag that
  // the first has set.
  Data.SetShopRefreshTypeValue(false);
  Data.SetSettlementUnLockGoods({});
  for (const auto& [key, body, isDone] : cases) {
    Asked.clear();
    // The same body goes out twice, so only the code can make the difference: 7 must change
    // nothing, 0 must do the work. A new row therefore needs a check that is false beforehand.
    Push(key, 7, body);
    EXPECT_FALSE(isDone()) << key;
    Push(key, 0, body);
    EXPECT_TRUE(isDone()) << key;
  }
  // 903 has filled these, so they are emptied again.
  Data.SetSettlementUnLockGoods({});
}

TEST_F(PushTest, AGameThatIsTooOldStandsStillBehindItsNotice) {
  // Here it is code 16 that brings the notice, and 0 that does nothing.
  Push(10001, 0);
  EXPECT_FALSE(Shown(UISessionID::MessagesTypeOne));
  Push(10001, 16);
  EXPECT_TRUE(Shown(UISessionID::MessagesTypeOne));
  EXPECT_EQ(host::TimeScale(), 0);
}

}  // namespace
