#include "server/Login.h"

#include <algorithm>
#include <iostream>

#include "CreateRoleProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Campaign.h"
#include "server/Rules/Robots.h"
#include "server/Rules/Words.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int FirstHeroes[] = {1001, 1002};  // the tutorial brings three more
constexpr int FirstGold = 20000, FirstDiamonds = 1000;

}  // namespace

Entry EnterGame(Store& store, const std::string& body) {
  try {
    tutorial::EnterGameRequest request;
    if (!request.ParseFromString(body) || !store.CheckToken(request.account(), request.token())) Refuse(WrongLogin);
    const auto role = store.FindRole(request.account(), request.areaid());
    if (!role) Refuse(NoRole);
    const Registry& registry = Registry::Instance();
    // Without a device the client comes back after a lost connection, and pushes may have been lost with it.
    const bool isBack = !request.has_handset();
    const auto enter = [&](Call& call) {
      call.WorkOutHeroes();
      using namespace item_class;
      for (const int type : {Energy, SkillPoints, ActionPower, Vigour, Axis}) call.Regenerate(type);
      if (isBack) registry.TellReEntry(call);
    };
    Entry entry{*role, registry.Change(store, *role, enter)};
    // A client that logs in has no player yet for whom it could take pushes. It asks for what the answer lacks.
    if (!isBack) std::erase_if(entry.Frames, [](const Frame& frame) { return frame.To == 0; });
    entry.Frames.push_back({101, Done, Call(store, *role).Game().SerializeAsString()});
    return entry;
  } catch (const Refusal& refusal) {
    return {0, {{101, refusal.Code, {}}}};
  } catch (const std::exception& error) {
    std::cerr << "entering: " << error.what() << std::endl;
    return {0, {{101, Fault, {}}}};
  }
}

std::vector<Frame> CreateRole(Store& store, const std::string& body) {
  try {
    tutorial::CreateRoleRequest request;
    if (!request.ParseFromString(body) || !store.CheckToken(request.account(), request.token())) Refuse(WrongLogin);
    if (AreaName(request.areaid()).empty()) Refuse(Unknown);
    CheckName(request.nickname());
    if (store.FindRole(request.account(), request.areaid())) Refuse(AlreadyTaken);
    if (IsRobotName(request.nickname())) Refuse(NameTaken);
    Store::Transaction transaction(store);
    const auto role = store.AddRole(request.account(), request.areaid(), request.nickname());
    if (!role) Refuse(NameTaken);
    Call call(store, *role);
    MakeNewPlayer(call, request.nickname());
    call.Save();
    transaction.Commit();
    tutorial::CreateRoleResponse answer;
    answer.set_roleid(*role);
    answer.set_rolecreatetimemillis(call.Role().createtime() * 1000);
    return {{102, Done, answer.SerializeAsString()}};
  } catch (const Refusal& refusal) {
    return {{102, refusal.Code, {}}};
  } catch (const std::exception& error) {
    std::cerr << "new role: " << error.what() << std::endl;
    return {{102, Fault, {}}};
  }
}

void MakeNewPlayer(Call& call, const std::string& nickname) {
  const auto& constants = Constants();
  auto& role = call.Role();
  role.set_playerid(call.Me.Id());
  role.set_nickname(nickname);
  role.set_level(1);
  role.set_exp(0);
  role.set_createtime(Now());
  role.set_viplevel(0);
  role.set_vipexp(0);
  role.set_energy(constants.DefaultPower);
  role.set_areapower(constants.MaxVitality);
  role.set_actionpower(constants.MaxActionPoint);
  role.set_actionbattlepower(constants.MaxBattleActionPoint);
  role.set_skillpoint(constants.v0_max_skill_point);
  role.set_arenacoin(0);
  role.set_farawaycoin(0);
  role.set_pkcoin(0);
  role.set_gold(0);
  role.set_diamond(0);

  auto& game = call.Game();
  for (auto* track : {game.mutable_pvenormalinfo(), game.mutable_pveeliteinfo()}) {
    track->set_chapterid(0);
    track->set_dungeonid(0);
    track->set_resettimes(0);
  }
  OpenReachedLevels(call);

  for (const int hero : FirstHeroes) call.AddHero(hero);
  call.Grant(item::Gold, FirstGold);
  call.Grant(item::Diamonds, FirstDiamonds);
  call.Grant(constants.InitItems);
  Registry::Instance().TellNewPlayer(call);
}

}  // namespace practice
