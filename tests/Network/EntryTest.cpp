// From the icon to the game, on the maker's own channel and with a channel's SDK.
#include <gmock/gmock.h>

#include "Data/LDataManager.h"
#include "Host/Storage.h"
#include "Kit/Online.h"

using kit::OnlineTest;
using testing::ElementsAre;

namespace {

class EntryTest : public OnlineTest {};

// A channel that logs everybody in.
class FakeSdk : public host::ChannelSdk {
 public:
  void RequestChannel(std::function<void(const std::string&)> done) override { done("partner-7"); }
  void Login(std::function<void(const Record&)> done) override {
    ++Logins;
    done({{"uid", User}, {"token", "from the sdk"}});
  }
  void Logout() override { ++Logouts; }
  void OnLogout(std::function<void()>) override {}
  void OnAccountChange(std::function<void(const Record&)> action) override { AccountChange = std::move(action); }
  void ReportRole(const std::string& occasion, const Record& role) override {
    Reports.push_back(occasion + " " + role.at("nickname"));
  }
  void Products(std::function<void(std::vector<Record>)> done) override { done({}); }
  bool Pay(const Record&, std::function<void(const Record&)>) override { return false; }

  std::string User = "42";
  int Logins = 0, Logouts = 0;
  std::vector<std::string> Reports;
  std::function<void(const Record&)> AccountChange;
};

}  // namespace

TEST_F(EntryTest, ANewPlayerRegistersNamesHisRoleAndStandsInTheGame) {
  Enter("alice", "星火");
  EXPECT_EQ(LDataManager::Instance().GetOwnName(), "星火");
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::Load));
  EXPECT_EQ(host::storage::Text("UserName"), "alice");
  EXPECT_EQ(host::storage::Number("Region"), LDataManager::Instance().GetUserInfo().m_AreaId);
  Advance(1);
  EXPECT_THAT(m_Wire->Sent, testing::IsSupersetOf({101, 102, 101, 803, 1600, 2100, 908}));
}

TEST_F(EntryTest, TheSameAccountFindsItsRoleAgain) {
  Enter("alice", "星火");
  LDataManager::Instance().LeaveGame();
  ASSERT_TRUE(UntilShown(UISessionID::Logon));
  EXPECT_EQ(Logon("RegisterPanle/Card/UserName").Input(), "alice");
  Press(Logon("RegisterPanle/Card/RightBut_2"));
  ASSERT_TRUE(Until([] { return Seen("StartGameBut"); }));
  Press(Logon("NoticePanle/Card/NoticePanle_BGBut"));
  Press(Logon("StartGameBut"));
  ASSERT_TRUE(Until([] { return !TheUI().IsShownScene(UISessionID::Logon); }));
  EXPECT_EQ(LDataManager::Instance().GetOwnName(), "星火");
}

TEST_F(EntryTest, ARefusedAccountDoesNotReplaceTheWorkingOne) {
  StartGame();
  Register("alice", "secret");
  Press(Logon("AccountBut"));
  Logon("RegisterPanle/Card/Password").SetInput("wrong");
  Press(Logon("RegisterPanle/Card/RightBut_2"));
  Advance(2);
  Press(Logon("RegisterPanle/RegisterPanle_BGBut"));
  Press(Logon("StartGameBut"));
  EXPECT_TRUE(Until([] { return Seen("HeroNamePanle"); }));
}

TEST_F(EntryTest, AFailedAreaListIsAskedForAgain) {
  StartGame();
  const std::string areas = std::exchange(host::TheSettings().AreaListUrl, "http://127.0.0.1:1/areas");
  Logon("RegisterPanle/Card/UserName").SetInput("alice");
  Logon("RegisterPanle/Card/Password").SetInput("secret");
  Press(Logon("RegisterPanle/Card/LeftBut"));
  Advance(2);
  EXPECT_FALSE(Seen("StartGameBut"));
  host::TheSettings().AreaListUrl = areas;
  EXPECT_TRUE(Until([] { return Seen("StartGameBut"); }, 5));
}

TEST_F(EntryTest, AChannelSdkLogsThePlayerIn) {
  const auto sdk = std::make_shared<FakeSdk>();
  host::SetSdk(sdk);
  host::TheSettings().Channel = "orel";
  m_Server->Vouch = [](const std::string& channel, const host::Json& credential) -> std::optional<std::string> {
    if (channel != "partner-7" || host::TextOf(credential, "token") != "from the sdk") return {};
    return "orel:" + host::TextOf(credential, "userId");
  };
  StartGame();
  ASSERT_TRUE(Until([] { return Seen("StartGameBut"); }));
  EXPECT_FALSE(Seen("AccountBut"));
  Press(Logon("NoticePanle/Card/NoticePanle_BGBut"));
  Press(Logon("StartGameBut"));
  ASSERT_TRUE(Until([] { return Seen("HeroNamePanle"); }));
  Logon("HeroNamePanle/CreatePanle/HeroName").SetInput("远客");
  Press(Logon("HeroNamePanle/CreatePanle/CreateBut"));
  ASSERT_TRUE(Until([] { return !TheUI().IsShownScene(UISessionID::Logon); }));
  EXPECT_THAT(sdk->Reports, ElementsAre("create 远客", "enter 远客"));

  // Another account in the SDK: out of the game, without the SDK's own logout, and in with the new one.
  sdk->User = "43";
  sdk->AccountChange({});
  ASSERT_TRUE(Until([] { return TheUI().IsShownScene(UISessionID::Logon) && Seen("StartGameBut"); }));
  EXPECT_EQ(sdk->Logouts, 0);
  EXPECT_EQ(LDataManager::Instance().GetUserInfo().m_Account, "orel:43");
  host::SetSdk({});
}
