#include "Controller/Babel/Records.h"
#include "DarkSpacePortalProto.pb.h"
#include "DarkSpaceSettleProto.pb.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "Screens/Gallery.h"
#include "UIScripts/RankingLoader.h"
#include "WorldBossContributionRankProto.pb.h"
#include "WorldBossHurtRankProto.pb.h"
#include "WorldBossLoadProto.pb.h"
#include "server/Call.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/TowerGuards.h"

namespace gallery {
namespace {

tutorial::DarkSpaceHeroStatus Left(int64_t id, double hp) {
  tutorial::DarkSpaceHeroStatus status;
  status.set_heroid(id);
  status.set_hp(static_cast<int>(hp));
  status.set_energy(status.hp() % 1000);
  status.set_isalive(hp > 0);
  return status;
}

// Floors that are behind the player already are refused, and that does no harm.
void Settle(int floor, bool isWon) {
  tutorial::DarkSpaceSettleRequest request;
  request.set_floor(floor);
  if (floor % 5) request.set_issuccess(isWon);
  double share = 1;
  for (const int id : {1001, 1016, 1021})
    *request.add_herostatus() = Left(Game().GetSaveHeroData(id)->id, Game().GetSaveHeroData(id)->hp * (share -= 0.25));
  for (const tutorial::Hero& guard : practice::GuardsOf(floor))
    *request.add_enermystatus() = Left(guard.heroid(), guard.hp() * request.enermystatus_size() / 6.0 - guard.hp() / 5);
  AskServer(request);
  if (isWon) AskServer(tutorial::DarkSpacePortalRequest());
  Wait(0.5);
}

auto OnFloor(int floor, bool hasLost = false) {
  return [=] {
    for (int below = 1; below < floor; ++below) Settle(below, true);
    if (hasLost) Settle(floor, false);
  };
}

void OpenChest() {
  Tap("Floor/Award/Box");
  Wait(2.5);
  CloseWindow(UISessionID::AwardBox);
}

BabelExploreData Dialog(BabelExploreData::Mode mode) {
  const auto state = std::make_shared<tutorial::DarkSpaceLoadDataResponse>();
  state->set_maxfloor(38);
  state->set_resetcount(1);
  state->set_sweepcountdown(3725);
  return {state, mode};
}

BabelReviveData Fallen() {
  BabelReviveData data{.ReviveCount = 3};
  for (const auto& [id, hero] : Game().GetSaveHeroList()) data.DelHeroList.push_back(Left(hero->id, 0));
  return data;
}

BabelTopData Record() {
  BabelTopData data;
  data.Memory.set_progress(12);
  data.Memory.set_passsecond(34);
  data.Memory.set_mypasssecond(125);
  data.Memory.set_fc(123456);
  data.Memory.mutable_rolebaseinfo()->set_nickname("星火");
  data.Memory.mutable_rolebaseinfo()->set_areaid("1");
  data.Memory.mutable_rolebaseinfo()->set_icon("1004");
  for (const tutorial::Hero& hero : practice::GuardsOf(21)) *data.Memory.add_herolist() = practice::BaseInfoOf(hero);
  return data;
}

void LoadBoss() {
  AskServer(tutorial::WorldBossLoadRequest(), [](const auto& reply) {
    Game().SetWordBoss(ReadRecord<WorldBossRecord>(reply.Read()));
    Game().SetWordBossChange(1234567, 23456789);
  });
  Wait(0.5);
}

template <typename Message>
RankingData Ranking() {
  RankingData ranking;
  AskServer(Message(), [&](const auto& reply) { ranking = ReadWithOwnFirst(reply.Read().ranklist()); });
  Wait(0.5);
  return ranking;
}

const std::vector<Exhibit> Tower = {
    {.Opens = UISessionID::BabelHome, .Before = OnFloor(2, true)},
    {.Opens = UISessionID::BabelHome, .Name = "chest", .Before = OnFloor(5)},
    {.Opens = UISessionID::BabelHome, .Name = "portal", .Then = OpenChest, .Before = OnFloor(5)},
    {.Opens = UISessionID::BabelHome, .Name = "top", .Then = OpenChest, .Before = OnFloor(40)},
    {Dialog(BabelExploreData::Sweeping), "sweeping"},
    {Dialog(BabelExploreData::OfferSweep), "sweep"},
    {Dialog(BabelExploreData::OfferReset), "reset"},
    {Dialog(BabelExploreData::Swept), "swept"},
    {BabelExploreFinishData{36,
                            {{200001, 212000}, {200000, 70}, {201003, 900}, {300004, 4}, {300007, 42}, {300016, 3}}}},
    {Fallen},
    {BabelReviveData{}, "empty"},
    {Record},
    {UISessionID::BabelRule},
    {.Opens = UISessionID::WorldBoss, .Before = LoadBoss},
    {{UISessionID::WorldBossDayTop, Ranking<tutorial::WorldBossHurtRankRequest>}},
    {{UISessionID::WorldBossWeekTop, Ranking<tutorial::WorldBossContributionRankRequest>}},
    {{UISessionID::WorldBossWeekTop, [] { return RankingData{}; }}, "empty"},
};
const Wing TowerWing("Tower", Tower, [](practice::Call& call) { call.Role().set_level(45); });

}  // namespace
}  // namespace gallery
