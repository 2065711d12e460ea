// The practice server's state: accounts, roles, costs, rewards, and what is pushed.
#include <gmock/gmock.h>

#include "CreateRoleProto.pb.h"
#include "Host/Frame.h"
#include "PushSinglePropertyProto.pb.h"
#include "RankLoadingProto.pb.h"
#include "RefreshHeroProto.pb.h"
#include "RefreshItemProto.pb.h"
#include "RoleHeadPortraitUpdateProto.pb.h"
#include "RoleNicknameUpdateProto.pb.h"
#include "WizardInfoListGetProto.pb.h"
#include "WizardStepSaveProto.pb.h"
#include "server/Login.h"
#include "server/Passwords.h"
#include "server/Registry.h"
#include "server/Rules/Mail.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Robots.h"
#include "server/Rules/Words.h"
#include "server/WebCalls.h"

using namespace practice;
using testing::ElementsAre;

namespace {

constexpr int Gold = 200001, Chip = 511001, PlayerExperience = 201000;

class PlayersTest : public testing::Test {
 protected:
  PlayersTest() {
    host::frame::StartClocks(false);
    HashPasswordsQuickly();
    m_Store.Register("alice", "secret");
    m_Token = m_Store.NewToken("alice");
  }

  std::vector<Frame> Create(const std::string& name, int area = 1) {
    tutorial::CreateRoleRequest request;
    request.set_token(m_Token);
    request.set_account("alice");
    request.set_areaid(area);
    request.set_nickname(name);
    return CreateRole(m_Store, request.SerializeAsString());
  }
  Entry Enter(const std::string& token, bool again = false) {
    tutorial::EnterGameRequest request;
    request.set_token(token);
    request.set_account("alice");
    request.set_areaid(1);
    if (!again) request.set_handset("");
    return EnterGame(m_Store, request.SerializeAsString());
  }
  // The account that the answer names; empty: refused.
  std::string AskWeb(const std::string& path, const std::string& account, const std::string& password) {
    const host::Json login{{"account", account}, {"password", password}};
    const WebRequest request{
        path, {{"account", account}, {"password", password}, {"channel", "Pemmix"}, {"data", host::WriteJson(login)}}};
    WebCall call{request, m_Store, {}, {}};
    const host::Json answer = host::TryReadJson(AnswerWebCall(call));
    return answer["success"] == true ? host::TextOf(answer["data"], "account") : std::string();
  }
  int64_t Role() { return *m_Store.FindRole("alice", 1); }
  template <typename Request>
  std::vector<Frame> Ask(const Request& request) {
    return m_Registry.Answer(m_Store, Role(), Wire<Request>::Key, request.SerializeAsString());
  }

  Store m_Store{":memory:"};
  std::string m_Token;
  const Registry& m_Registry = Registry::Instance();
};

std::vector<int> Keys(const std::vector<Frame>& frames) {
  std::vector<int> keys;
  for (const Frame& frame : frames) keys.push_back(frame.Key);
  return keys;
}

}  // namespace

TEST_F(PlayersTest, PasswordsAndTokensOpenOnlyTheirOwnAccount) {
  EXPECT_TRUE(m_Store.CheckPassword("alice", "secret"));
  EXPECT_FALSE(m_Store.CheckPassword("alice", "Secret"));
  EXPECT_FALSE(m_Store.CheckPassword("bob", ""));
  EXPECT_FALSE(m_Store.Register("alice", "other"));
  m_Store.AddChannelAccount("zorv:7");
  EXPECT_FALSE(m_Store.CheckPassword("zorv:7", ""));

  EXPECT_EQ(Enter("").Frames[0].Code, WrongLogin);
  EXPECT_EQ(Enter(m_Token).Frames[0].Code, NoRole);
  const std::string older = m_Token;
  m_Token = m_Store.NewToken("alice");
  EXPECT_EQ(Enter(older).Frames[0].Code, WrongLogin);
}

TEST_F(PlayersTest, BlanksAndCapitalsShutNobodyOut) {
  for (const auto& [older, password] :
       {std::pair("ALICE", "other"), {"Łukasz ", "secret "}, {"Dora ", "same"}, {"Dora", "same"}})
    m_Store.Register(older, password);
  EXPECT_EQ(AskWeb("/register", "Bob ", " key "), "Bob");
  const std::string mail = "wilhelmina.featherstonehaugh@example.org";
  EXPECT_EQ(AskWeb("/register", mail, "key"), mail);
  struct {
    const char *typed, *password, *account;
  } const logins[] = {{"Alice ", "secret ", "alice"},
                      {"ALICE", "other", "ALICE"},
                      {"ALICE", "secret", ""},
                      {"łukasz", "secret", "Łukasz "},
                      {"Dora", "same", "Dora"},
                      {"dora", "same", ""},  // which save is his?
                      {"bob", "key", "Bob"},
                      {"Bob ", " key ", "Bob"},
                      {"bob", "Key", ""},
                      {"bo", "key", ""},
                      {" ", "", ""}};
  for (const auto& login : logins)
    EXPECT_EQ(AskWeb("/login", login.typed, login.password), login.account) << login.typed << "," << login.password;
  for (const auto& [account, password] : {std::pair("bob", "other"), {"  ", "key"}, {"carol", "  "}})
    EXPECT_EQ(AskWeb("/register", account, password), "") << account << "," << password;
}

TEST_F(PlayersTest, ANewPlayerCanPlay) {
  EXPECT_EQ(Create("星火").at(0).Code, Done);
  const Entry entry = Enter(m_Token);
  ASSERT_THAT(Keys(entry.Frames), ElementsAre(101));
  tutorial::EnterGameResponse game;
  ASSERT_TRUE(game.ParseFromString(entry.Frames[0].Body));  // fails when a required field is missing
  EXPECT_EQ(game.player().nickname(), "星火");
  EXPECT_EQ(Call(m_Store, Role()).Count(301014), 1) << "the solvent of the first draw";
  EXPECT_EQ(game.pvenormalinfo().dungeonid(), 10101);
  ASSERT_EQ(game.herolist_size(), 5);
  for (const auto& hero : game.herolist()) {
    EXPECT_EQ(hero.equiplist_size(), 6);
    EXPECT_GE(hero.skilllist_size(), 3);
    EXPECT_GT(hero.hp(), 0);
    EXPECT_GT(hero.fc(), 0);
  }
}

TEST_F(PlayersTest, NamesAreCheckedAndUnique) {
  for (const char* name : {"", "   ", "ab\ncd", "a\x80\x80", "a\xe6\x98", "a\xc2\x85"})
    EXPECT_EQ(Create(name).at(0).Code, BadName) << name;
  for (const char* name : {"一二三四五六七", "Christopher C"}) EXPECT_EQ(Create(name).at(0).Code, LongName) << name;
  for (const char* name : {"Александра", "Nguyễn Hiền", "Nguyê\u0303n Hiê\u0300n", "김철수"})
    EXPECT_NO_THROW(CheckName(name)) << name;
  m_Store.AddRole("bob", 1, "星火");
  EXPECT_EQ(Create("星火").at(0).Code, NameTaken);
  EXPECT_EQ(Create(Robots()[0].player().nickname()).at(0).Code, NameTaken);
  EXPECT_EQ(Create("Sil'van").at(0).Code, NameTaken) << "as an English player sees a made-up one";
  for (const int area : {-1, 0, 4}) EXPECT_EQ(Create("迷路", area).at(0).Code, Unknown) << area;
  EXPECT_EQ(Create("一二三四五六").at(0).Code, Done);
  EXPECT_EQ(Create("又一个").at(0).Code, AlreadyTaken);
}

TEST_F(PlayersTest, CostsAndRewardsArePushedOnceWithTheirLastValue) {
  Create("星火");
  Call call(m_Store, Role());
  const int64_t gold = call.Count(Gold);
  call.Take(Gold, 100);
  call.Give(Gold, 30);
  call.Give(Chip, 5);
  const std::vector<Frame> pushes = call.TakePushes();
  ASSERT_THAT(Keys(pushes), ElementsAre(200, 306));
  tutorial::RefreshItemNotify items;
  items.ParseFromString(pushes[0].Body);
  EXPECT_EQ(items.itemarray(0).itemcount(), 5);
  tutorial::PushSinglePropertyResponse money;
  money.ParseFromString(pushes[1].Body);
  EXPECT_EQ(money.count(), gold - 70);
  EXPECT_THROW(call.Take(Gold, gold), Refusal);
}

TEST_F(PlayersTest, EnoughExperienceRaisesSeveralLevels) {
  Create("星火");
  Call call(m_Store, Role());
  call.Give(PlayerExperience, 100000);
  EXPECT_GT(call.Role().level(), 3);
  EXPECT_THAT(Keys(call.TakePushes()), testing::Contains(103));
}

TEST_F(PlayersTest, ARefusedRequestLeavesNoTrace) {
  Create("星火");
  const int64_t gold = Call(m_Store, Role()).Count(Gold);
  const auto refused = [](Call& call) {
    call.Take(Gold, 10);
    Refuse(LimitReached);
  };
  EXPECT_THROW(m_Registry.Change(m_Store, Role(), refused), Refusal);
  EXPECT_EQ(Call(m_Store, Role()).Count(Gold), gold);
}

TEST_F(PlayersTest, UnservedAndUnreadableRequestsAreAnswered) {
  Create("星火");
  EXPECT_EQ(m_Registry.Answer(m_Store, Role(), 12345, "").at(0).Code, NotOpenYet);
  EXPECT_EQ(m_Registry.Answer(m_Store, Role(), Wire<tutorial::WizardStepSaveRequest>::Key, "\xff\xff").at(0).Code,
            Unknown);
}

TEST_F(PlayersTest, GuideProgressIsKept) {
  Create("星火");
  tutorial::WizardStepSaveRequest save;
  save.set_wizardtype(0);
  save.set_wizardstepid(3);
  EXPECT_EQ(Ask(save).at(0).Code, Done);
  tutorial::WizardInfoListGetResponse progress;
  progress.ParseFromString(Ask(tutorial::WizardInfoListGetRequest()).at(0).Body);
  EXPECT_EQ(progress.wizardstrongid(), 3);
}

TEST_F(PlayersTest, WhoComesBackGetsEverythingPushed) {
  Create("星火");
  m_Registry.Change(m_Store, Role(), [](Call& call) {
    if (call.Game().mission().empty()) call.Game().add_mission()->set_missionid(1001);
    PostMail(call, {"title", "content", {}});
  });
  const std::vector<int> keys = Keys(Enter(m_Token, true).Frames);
  EXPECT_EQ(std::ranges::count(keys, 300), 5);
  EXPECT_THAT(keys, testing::IsSupersetOf({200, 306, 103, 112, 552, 601, 1500}));
  EXPECT_EQ(keys.back(), 101);
}

TEST_F(PlayersTest, HeroesOfAnOldSaveFollowTheTablesOfToday) {
  constexpr int Forgotten = 9999;
  Create("星火");
  Call rival(m_Store, *m_Store.AddRole("bob", 1, "晨星"));
  MakeNewPlayer(rival, "晨星");
  const int health = rival.Game().herolist(0).hp();
  const int64_t power = PowerOf(StrongestHeroes(rival.Game()));
  Call own(m_Store, Role());
  tutorial::Hero forgotten = own.Game().herolist(0);
  forgotten.set_heroid(Forgotten);
  *own.Game().add_herolist() = forgotten;
  for (Call* player : {&own, &rival}) {
    for (tutorial::Hero& hero : *player->Game().mutable_herolist()) hero.set_hp(7), hero.set_fc(7);
    player->Save();
  }

  tutorial::EnterGameResponse game;
  ASSERT_TRUE(game.ParseFromString(Enter(m_Token).Frames.back().Body));
  for (const tutorial::Hero& hero : game.herolist()) EXPECT_EQ(hero.hp() == 7, hero.heroid() == Forgotten);
  EXPECT_EQ(game.herolist(0).hp(), health);

  tutorial::RankLoadingRequest request;
  request.set_ranktype(static_cast<int>(RankKind::HeroPower));
  tutorial::RankLoadingResponse ranking;
  ranking.ParseFromString(Ask(request).back().Body);
  const auto bob = std::ranges::find(ranking.rankdata(), "晨星", &tutorial::RankInfo::nickname);
  ASSERT_NE(bob, ranking.rankdata().end());
  EXPECT_EQ(bob->rankvalue(), power) << "he has not entered since";
}

TEST_F(PlayersTest, ANewNameIsFreeOnceAndNeverTwiceInAnArea) {
  Create("星火");
  m_Store.AddRole("bob", 1, "晨星");
  const auto rename = [&](const std::string& name) {
    tutorial::RoleNicknameUpdateRequest request;
    request.set_nickname(name);
    return Ask(request);
  };
  const int64_t diamonds = Call(m_Store, Role()).Role().diamond();
  EXPECT_EQ(rename("晨星").back().Code, NameTaken);
  EXPECT_EQ(rename("").back().Code, BadName);
  EXPECT_EQ(rename("晚星").back().Code, Done);
  EXPECT_EQ(Call(m_Store, Role()).Role().diamond(), diamonds);
  EXPECT_THAT(Keys(rename("流星")), ElementsAre(108));  // the client takes off the price by itself
  EXPECT_LT(Call(m_Store, Role()).Role().diamond(), diamonds);
  EXPECT_TRUE(m_Store.AddRole("carol", 1, "星火"));  // given back
}

TEST_F(PlayersTest, OnlyTheHeadsOfOwnHeroesCanBeWorn) {
  Create("星火");
  tutorial::RoleHeadPortraitUpdateRequest request;
  request.set_headportrait(1012);
  EXPECT_EQ(Ask(request).back().Code, NotAllowed);
}

TEST_F(PlayersTest, RankingsHoldRealAndMadeUpPlayersInOrder) {
  Create("星火");
  Call rich(m_Store, *m_Store.AddRole("bob", 1, "晨星"));
  MakeNewPlayer(rich, "晨星");
  for (int hero = 1003; hero < 1027; ++hero) rich.AddHero(hero).set_starlevel(6);
  rich.Me.Save();
  for (const int type : {1, 10, 11}) {
    tutorial::RankLoadingRequest request;
    request.set_ranktype(type);
    tutorial::RankLoadingResponse ranking;
    ASSERT_TRUE(ranking.ParseFromString(Ask(request).back().Body));
    ASSERT_GT(ranking.rankdata_size(), 40);
    for (int i = 0; i < ranking.rankdata_size(); ++i) {
      const tutorial::RankInfo& row = ranking.rankdata(i);
      EXPECT_EQ(row.rank(), i + 1);
      EXPECT_LE(row.rankvalue(), ranking.rankdata(std::max(i - 1, 0)).rankvalue());
      EXPECT_TRUE(row.roleid() != Role() || row.rankvalue() == ranking.myvalue());
    }
    EXPECT_TRUE(type != 11 || ranking.rankdata(0).nickname() == "晨星");
    constexpr int AllOfTheStory = 3 * 88;
    EXPECT_TRUE(type != 1 || ranking.rankdata(0).rankvalue() > AllOfTheStory)
        << "rivals have stars of elite levels, too";
  }
}

TEST_F(PlayersTest, WhoDrawsLevelWithMadeUpPlayersStandsBeforeThem) {
  Ranking ranking;
  for (const int64_t role : {int64_t{7}, FirstRole + 1, int64_t{3}, FirstRole}) {
    tutorial::RankInfo row;
    row.set_roleid(role);
    ranking.Add(row, 10);
  }
  std::vector<int64_t> roles;
  for (const tutorial::RankInfo& row : ranking.Top(4)) roles.push_back(row.roleid());
  EXPECT_THAT(roles, ElementsAre(FirstRole, FirstRole + 1, 3, 7));
}
