// The fuzzer's target reaches the readers that it is meant for.
#include "Fuzz/StreamFuzz.h"
#include "Kit/Peer.h"
#include "Kit/Wire.h"
#include "RoleVipUpProto.pb.h"

namespace {

using testing::HasSubstr;
using testing::StartsWith;

TEST_F(StreamFuzz, ReachesEveryReader) {
  const auto feed = [this](Reader reader, const std::string& bytes) { return Feed(static_cast<char>(reader) + bytes); };
  for (const Reader reader : {ServerOfAStranger, ServerOfAPlayer, WebServer, TheGame})
    for (const std::string& noise : {std::string(), std::string(9, '\xff'), kit::Wire::Write({200, 0, "\xff"})})
      feed(reader, noise);
  EXPECT_FALSE(TakeErrors().empty());

  const std::string presets = kit::Peer::Request(803, {});
  EXPECT_EQ(feed(ServerOfAStranger, presets), kit::Wire::Write({803, practice::WrongLogin, {}}));
  EXPECT_THAT(feed(ServerOfAPlayer, presets), HasSubstr(kit::Wire::Write({803, practice::Done, {}})));
  EXPECT_THAT(feed(WebServer, "GET /notices HTTP/1.1\r\n\r\n"), StartsWith("HTTP/1.1 200"));
  tutorial::RoleVipUpResponse vip;
  vip.set_level(9);
  feed(TheGame, kit::Wire::Write({112, 0, vip.SerializeAsString()}));
  EXPECT_EQ(Data.GetVipLevel(), 9);
}

}  // namespace
