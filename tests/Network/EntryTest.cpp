// From the icon to the game, on the maker's own channel and with a channel's SDK.
#include <gmock/gmock.h>

#include "Battle/LBattlePVE.h"
#include "Data/LDataManager.h"
#include "Director/Main.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/LevelTables.h"
#include "Host/Device.h"
#include "Host/Scene/Press.h"
#include "Host/Storage.h"
#include "Kit/Online.h"
#include "Kit/Wire.h"
#include "Manager/NetworkManager.h"
#include "Pay/LPayManager.h"
#include "server/Login.h"
#include "server/Server.h"

using kit::OnlineTest;
using testing::ElementsAre;

namespace {

// A channel that logs everybody in.
class FakeSdk : public host::ChannelSdk {
 public:
  void RequestChannel(std::function<void(const std::string&)> done) override { done("partner-7"); }
  void Login(std::function<void(const Record&)> done) override {
    ++Logins;
    done({{"uid", User}, {"userId", "id " + User}, {"sid", "session"}, {"token", "from the sdk"}});
  }
  void Logout() override { ++Logouts; }
  void OnLogout(std::function<void()>) override {}
  void OnAccountChange(std::function<void(const Record&)> action) override { AccountChange = std::move(action); }
  void ReportRole(const std::string& occasion, const Record& role) override {
    Reports.push_back(occasion + " " + role.at("nickname"));
  }
  void Products(std::function<void(std::vector<Record>)> done) override { done({}); }
  bool Pay(const Record& order, std::function<void(const Record&)> done) override {
    Orders.push_back(order);
    done({{"success", "true"}});
    return true;
  }

  std::string User = "42";
  int Logins = 0, Logouts = 0;
  std::vector<std::string> Reports;
  std::vector<Record> Orders;
  std::function<void(const Record&)> AccountChange;
};

class EntryTest : public OnlineTest {
 protected:
  ~EntryTest() override { host::SetSdk({}); }
  static Node Areas() { return Logon("RegionPanle/Card/ScrollViewInfo").Content(); }
  std::shared_ptr<FakeSdk> UseSdk(const std::string& channel) {
    const auto sdk = std::make_shared<FakeSdk>();
    host::SetSdk(sdk);
    host::TheSettings().Channel = channel;
    m_Server->Vouch = [](const std::string& partner, const host::Json& credential) -> std::optional<std::string> {
      if (partner != "partner-7" || host::TextOf(credential, "token") != "from the sdk") return {};
      return "sdk:" + host::TextOf(credential, "userId");
    };
    return sdk;
  }
  void BeforeTheStart() {
    StartGame();
    Register("alice", "secret");
    UseWire();
    Advance(1.1);  // the last toast ends
  }
  void StartWithALateConnection() {  // it is on its way then
    BeforeTheStart();
    m_Wire->Break();
    Press(Logon("StartGameBut"));
    ASSERT_TRUE(Until([&] { return Toast == Tid("TID_Tips_Logon_0006"); }, 5));
    m_Wire->Mend();
    host::socket::Connect();
  }
  static void Create(const std::string& name) {
    Logon("HeroNamePanle/CreatePanle/HeroName").SetInput(name);
    Press(Logon("HeroNamePanle/CreatePanle/CreateBut"));
  }
};

}  // namespace

TEST_F(EntryTest, ANewPlayerRegistersNamesHisRoleAndStandsInTheGame) {
  Enter("alice", "星火");
  EXPECT_EQ(LDataManager::Instance().GetOwnName(), "星火");
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::Load));
  EXPECT_EQ(host::storage::Text("UserName"), "alice");
  EXPECT_EQ(host::storage::Number("Region"), LDataManager::Instance().GetUserInfo().m_AreaId);
  ASSERT_TRUE(UntilShown(UISessionID::Home));
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::MainPage));
  EXPECT_LT(host::Now(host::Clock::Real), 60);  // from the icon to the hub
  Advance(1);
  EXPECT_THAT(m_Wire->Sent, testing::IsSupersetOf({101, 102, 101, 803, 1600, 2100, 908}));
}

TEST_F(EntryTest, AnImpatientPlayerMakesOneRole) {
  BeforeTheStart();
  Press(Logon("StartGameBut"));
  ASSERT_TRUE(Until([] { return Seen("HeroNamePanle"); }));
  EXPECT_TRUE(Until([] {
    if (!Shown(UISessionID::Logon)) return true;
    Create("Ada");
    return false;
  }));
  EXPECT_EQ(Sent<tutorial::CreateRoleRequest>(), 1);
}

// The cut takes the spinner off, and his first request still leaves.
TEST_F(EntryTest, WhoNamesHisRoleTwiceAroundACutEntersOnce) {
  BeforeTheStart();
  Press(Logon("StartGameBut"));
  ASSERT_TRUE(Until([] { return Seen("HeroNamePanle"); }));
  m_Wire->Sent.clear();
  Create("Ada");
  m_Wire->Cut();
  ASSERT_TRUE(Until([] { return !Shown(UISessionID::Load); }, 0.1));
  Create("Ada");
  EXPECT_TRUE(Until([] { return !Shown(UISessionID::Logon); }));
  Advance(1);
  EXPECT_EQ(Sent<tutorial::EnterGameRequest>(), 1);
}

TEST_F(EntryTest, TheSameAccountFindsItsRoleAgain) {
  Enter("alice", "星火");
  LDataManager::Instance().LeaveGame();
  ASSERT_TRUE(UntilShown(UISessionID::Logon));
  EXPECT_EQ(Logon("RegisterPanle/Card/UserName").Input(), "alice");
  EnterAgain();
  EXPECT_EQ(LDataManager::Instance().GetOwnName(), "星火");
}

TEST_F(EntryTest, EachAreaHasItsOwnRoles) {
  Enter("alice", "星火");
  LDataManager::Instance().LeaveGame();
  ASSERT_TRUE(UntilShown(UISessionID::Logon));
  Press(Logon("RegisterPanle/Card/RightBut_2"));
  ASSERT_TRUE(Until([] { return Seen("StartGameBut"); }));
  Press(Logon("NoticePanle/Card/NoticePanle_BGBut"));
  Press(Logon("ChangeBut"));
  Advance(1);
  Shot("login-areas");
  Press(Areas().Find("2"));
  for (const char* row : {"RegionChangeBut", "RegionPanle/Card/CurServer_But"})
    EXPECT_EQ(Logon(row).Find("RegionTxt").Text(), Areas().Find("2/RegionTxt").Text()) << row;
  Press(Logon("StartGameBut"));
  EXPECT_TRUE(Until([] { return Seen("HeroNamePanle"); }));
}

TEST_F(EntryTest, AnotherAreaIsAnotherConnection) {
  StartGame();
  Register("alice", "secret");
  UseWire();
  m_Wire->ToGame = [](const kit::Wire::Frame& frame) { return std::vector<kit::Wire::Frame>{{frame.Key, 13, {}}}; };
  Press(Logon("StartGameBut"));
  ASSERT_TRUE(Until([&] { return NetworkManager::Instance().Connected(); }));
  ASSERT_TRUE(Until([] { return !TheUI().IsShownScene(UISessionID::Load); }));
  Press(Logon("ChangeBut"));
  Advance(1);
  Press(Areas().Find("2"));
  Press(Logon("StartGameBut"));
  EXPECT_TRUE(Until([] { return Seen("HeroNamePanle"); }));
  EXPECT_THAT(m_Wire->Sent, ElementsAre(101));  // it still leads to the first area
}

TEST_F(EntryTest, AnUnreadableGameCanBeEnteredAgain) {
  StartGame();
  Register("alice", "secret");
  UseWire();
  m_Wire->ToGame = [](const kit::Wire::Frame& frame) { return std::vector<kit::Wire::Frame>{{frame.Key, 0, "\xff"}}; };
  Press(Logon("StartGameBut"));
  ASSERT_TRUE(UntilShown(UISessionID::PromptTips));
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::Load));
  TakeErrors();
  m_Wire->ToGame = {};
  Press(Logon("StartGameBut"));
  EXPECT_TRUE(Until([] { return Seen("HeroNamePanle"); }));
}

TEST_F(EntryTest, ARefusedAccountDoesNotReplaceTheWorkingOne) {
  StartGame();
  Register("alice", "secret");
  Press(Logon("AccountBut"));
  const Node password = Logon("RegisterPanle/Card/Password");
  Press(password);
  host::TypeText("wrong");
  Press(Logon("RegisterPanle/Card/RightBut_2"));
  Advance(2);
  for (int taps = 0; taps < 2; ++taps) Press(password), Advance(0.5);
  host::TypeText("other");
  EXPECT_EQ(password.Input(), "other") << "a refused one makes room";
  Press(Logon("RegisterPanle/RegisterPanle_BGBut"));
  Press(Logon("StartGameBut"));
  EXPECT_TRUE(Until([] { return Seen("HeroNamePanle"); }));
}

TEST_F(EntryTest, NobodyRegistersWithChineseBehindTheDots) {
  StartGame();
  Advance(1);
  Logon("RegisterPanle/Card/UserName").SetInput("alice");
  const Node password = Logon("RegisterPanle/Card/Password");
  const auto registerWith = [&](const char* typed) {
    Press(password);
    host::TypeText(typed);
    EXPECT_EQ(password.Input(), typed) << "a refused one makes room";
    Press(Logon("RegisterPanle/Card/LeftBut"));
  };
  for (const char* typed : {"密码23", "123，", "12——3", "12·3"}) {
    Toast.clear();
    registerWith(typed);
    EXPECT_TRUE(Until([&] { return Toast == Tid("TID_Server_InputMethod"); })) << typed;
  }
  registerWith("schön€пароль");
  EXPECT_TRUE(Until([] { return Seen("StartGameBut"); }));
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

TEST_F(EntryTest, TabGoesRoundTheFieldsThatAreInSight) {
  StartGame();
  Advance(1);
  using enum host::scene::FieldKey;
  for (const auto& [key, letter] : {std::pair(Next, "a"), {Next, "1"}, {Next, "b"}, {Previous, "2"}}) {
    host::scene::PressKey(key);
    host::TypeText(letter);
  }
  EXPECT_EQ(Logon("RegisterPanle/Card/UserName").Input(), "ab");
  EXPECT_EQ(Logon("RegisterPanle/Card/Password").Input(), "12");
}

TEST_F(EntryTest, AnAreaThatIsGoneGivesWayToTheNewest) {
  host::storage::SetNumber("Region", 99);
  BeforeTheStart();
  EXPECT_EQ(Logon("RegionChangeBut/RegionTxt").Text(), Areas().Children().back().Find("RegionTxt").Text());
}

TEST_F(EntryTest, WithoutAConnectionNobodyWaitsForGood) {
  BeforeTheStart();
  std::optional<int> result;
  NetworkManager::Instance().SendMessage(604, {}, [&](const MessageAnswer& answer) { result = answer.Result; });
  m_Wire->Break();
  Press(Logon("StartGameBut"));
  EXPECT_TRUE(Until([&] { return Toast == Tid("TID_Tips_Logon_0006"); }, 5));
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::Load));
  EXPECT_EQ(result, MessageAnswer::Lost);
}

TEST_F(EntryTest, AConnectionThatComesLateLeadsOnBehindASpinner) {
  StartWithALateConnection();
  ASSERT_TRUE(Until([] { return NetworkManager::Instance().Connected(); }));
  EXPECT_TRUE(Shown(UISessionID::Load));
  EXPECT_TRUE(Until([] { return !Shown(UISessionID::Load); }));
  EXPECT_TRUE(Seen("HeroNamePanle"));
}

TEST_F(EntryTest, WhoStartsAgainWhileHisFirstConnectionComesEntersOnce) {
  StartWithALateConnection();
  Press(Logon("StartGameBut"));
  for (int frames = 0; frames < 30; ++frames) {  // the login's answer takes longer
    m_Wire->Step();
    host::NextFrame();
  }
  EXPECT_TRUE(Until([] { return Seen("HeroNamePanle"); }));
  Advance(1);
  EXPECT_EQ(Sent<tutorial::EnterGameRequest>(), 1);
}

TEST_F(EntryTest, ABadNameIsRefusedAndTheNextOneTaken) {
  BeforeTheStart();
  Press(Logon("StartGameBut"));
  ASSERT_TRUE(Until([] { return Seen("HeroNamePanle"); }));
  Advance(1);
  for (const auto& [name, refusal] : {std::pair("", "TID_Tips_Logon_0004"), {"管理员", "TID_Tips_Common_0003"}}) {
    Create(name);
    EXPECT_EQ(Toast, Tid(refusal));
  }
  Toast.clear();
  Create(" ");  // the server's to refuse
  ASSERT_TRUE(Until([&] { return !Toast.empty(); }));
  EXPECT_EQ(Sent<tutorial::CreateRoleRequest>(), 1);
  Create("一二三四五六七");
  EXPECT_TRUE(Until([&] { return Toast == Tid("TID_Data_ErrorDes_Description_108"); })) << Toast;
  Create("星火");
  EXPECT_TRUE(Until([] { return !TheUI().IsShownScene(UISessionID::Logon); }));
}

// The connection breaks in place of one answer, of which the key and how many of that key came before.
class CutEntryTest : public EntryTest, public testing::WithParamInterface<std::pair<int, int>> {};
INSTANTIATE_TEST_SUITE_P(At, CutEntryTest,
                         testing::Values(std::pair(101, 0), std::pair(102, 0), std::pair(101, 1), std::pair(2100, 0),
                                         std::pair(908, 0)));

TEST_P(CutEntryTest, ThePlayerGetsInByPressingWhatHeSees) {
  BeforeTheStart();
  int toPass = GetParam().second;
  m_Wire->ToGame = [&](const kit::Wire::Frame& frame) {
    if (frame.Key == GetParam().first) --toPass;
    return std::vector(toPass < 0 ? 0 : 1, frame);
  };
  const auto goOn = [&] {
    if (!TheUI().IsShownScene(UISessionID::Logon)) return;
    Seen("HeroNamePanle") ? Create("星火") : Press(Logon("StartGameBut"));
    Advance(2);
  };
  for (int presses = 0; presses < 2 && toPass >= 0; ++presses) goOn();
  ASSERT_LT(toPass, 0);
  m_Wire->ToGame = {};
  m_Wire->Cut();
  Advance(4);
  for (int presses = 0; presses < 2; ++presses) goOn();
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::Logon));
  EXPECT_EQ(Game().GetOwnName(), "星火");
}

TEST_F(EntryTest, AChannelSdkLogsThePlayerIn) {
  const auto sdk = UseSdk("orel");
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
  EXPECT_EQ(LDataManager::Instance().GetUserInfo().m_Account, "sdk:43");
}

TEST_F(EntryTest, ATokenThatEndsAtTheNamePanelIsRenewedByTheSdk) {
  const auto sdk = UseSdk("orel");
  const auto reachTheName = [&] {
    if (!Until([] { return Seen("StartGameBut"); })) return false;
    Press(Logon("NoticePanle/Card/NoticePanle_BGBut"));
    Press(Logon("StartGameBut"));
    return Until([] { return Seen("HeroNamePanle"); });
  };
  StartGame();
  ASSERT_TRUE(reachTheName());
  practice::Store(m_Players.Path() + "/players.db").NewToken("sdk:42");  // he has logged in elsewhere
  Create("远客");
  ASSERT_TRUE(reachTheName());
  Create("远客");
  EXPECT_TRUE(Until([] { return !TheUI().IsShownScene(UISessionID::Logon); }));
  EXPECT_EQ(sdk->Logouts, 0);
}

TEST_F(EntryTest, EachChannelSendsItsOwnCredential) {
  UseSdk("Zorv");
  std::string sent;
  m_Server->Vouch = [&](const std::string&, const host::Json& credential) {
    sent = host::WriteJson(credential);
    return "guest";
  };
  host::TheSettings().PartnerChannel = "partner-7";
  StartGame();
  for (const auto& [channel, credential] :
       {std::pair("Zorv", R"({"sid":"session"})"), {"CBT", R"({"userId":"id 42","token":"from the sdk"})"}}) {
    host::TheSettings().Channel = channel;
    Game().LeaveGame();
    ASSERT_TRUE(Until([] { return TheUI().IsShownScene(UISessionID::Logon) && Seen("StartGameBut"); })) << channel;
    Press(Logon("NoticePanle/Card/NoticePanle_BGBut"));
    Press(Logon("StartGameBut"));
    EXPECT_TRUE(Until([] { return Seen("HeroNamePanle"); })) << channel;
    EXPECT_EQ(sent, credential);
  }
}

TEST_F(EntryTest, AnAnswerToAnEarlierLoginIsIgnored) {
  const auto sdk = UseSdk("DAVIVIZADUDO");
  practice::Server slow(":memory:");  // gets the first login, and answers it last
  bool hasAnswered = false;
  slow.Vouch = [&](const std::string&, const host::Json&) {
    hasAnswered = true;
    return "sdk:42";
  };
  std::string& url = host::TheSettings().LoginUrl;
  const std::string quick = std::exchange(url, "http://127.0.0.1:" + std::to_string(slow.WebPort()) + "/login");
  StartGame();
  ASSERT_EQ(sdk->Logins, 1);
  url = quick;
  sdk->User = "43";
  sdk->AccountChange({});
  ASSERT_TRUE(Until([] { return TheUI().IsShownScene(UISessionID::Logon) && Seen("StartGameBut"); }));
  ASSERT_TRUE(Until([&] { return slow.Step(0), hasAnswered; }));
  Advance(2);
  EXPECT_EQ(Game().GetUserInfo().m_Account, "sdk:43");
}

TEST_F(EntryTest, AnOrderReachesTheSdkOnlyWhenItIsWhole) {
  const auto sdk = UseSdk("orel");
  StartGame();
  ASSERT_TRUE(Until([] { return Seen("StartGameBut"); }));
  HearErrors();
  practice::Store store(m_Players.Path() + "/players.db");
  practice::Call buyer(store, *store.AddRole("alice", 1, "星火"));
  practice::MakeNewPlayer(buyer, "星火");
  buyer.Role().set_level(9);
  buyer.Save();
  LPayManager pay;
  bool paid = false;
  const auto order = [&](const std::string& path) {
    host::TheSettings().OrderUrl = "http://127.0.0.1:" + std::to_string(m_WebPort) + path;
    pay.ToRequestOrder({buyer.Me.Id(), 1, "alice", "orel", 1, "product", ""}, [&](bool success) { paid = success; });
    Advance(1);
  };
  order("/order");  // nobody has said yet where payments are reported
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::PromptTips));
  pay.SetChargeUri("http://pay/report");
  order("/areas");  // an answer without an order
  EXPECT_TRUE(sdk->Orders.empty());
  order("/order");
  ASSERT_EQ(sdk->Orders.size(), 1u);
  EXPECT_THAT(sdk->Orders[0].at("extension"), testing::StartsWith(R"({"orderid":"practice-)"));
  EXPECT_EQ(sdk->Orders[0].at("productId"), "product");
  EXPECT_TRUE(paid);
  TakeErrors();
}

TEST_F(EntryTest, ALogoutInABattleEndsIt) {
  Enter();
  LDataManager& data = LDataManager::Instance();
  data.SetNewLevel(10101);
  LBattlePVE::Instance().InitData(data.GetLevelConfigByID(10101), std::map<int, int>{{1, 1001}},
                                  [](const auto&) { ADD_FAILURE(); });
  int finished = 0;
  const Listener finish = EVENT_BATTLE_FINISH.Add([&] { ++finished; });
  Advance(1);
  data.LeaveGame();
  EXPECT_EQ(finished, 1);
  EXPECT_EQ(host::TimeScale(), 1);
  EnterAgain();
}
