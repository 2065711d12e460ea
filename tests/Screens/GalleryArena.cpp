#include "ArenaMatchProto.pb.h"
#include "ArenaSettleProto.pb.h"
#include "ArenaStartBattleProto.pb.h"
#include "ArenaWantedRewardProto.pb.h"
#include "Controller/Arena/Records.h"
#include "Controller/CrownArenaHome/Records.h"
#include "Controller/Level_Event_Word_Boss/Records.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "Screens/Gallery.h"
#include "Screens/GalleryBattles.h"
#include "UIScripts/Ranking.h"
#include "server/Rules/Crown.h"
#include "server/Rules/Ladder.h"
#include "server/Rules/Ranking.h"

namespace gallery {
namespace {

// Eight fights, of which one is lost, and the first bounty taken.
void FightOnTheLadder() {
  const int64_t hero = Game().GetSaveHeroData(1001)->id;
  const auto ask = [](const auto& request) {
    AskServer(request, [](const auto&) {});
    Wait(0.3);
  };
  for (int fight = 1; fight <= 8; ++fight) {
    tutorial::ArenaMatchRequest match;
    match.add_heroid(hero);
    tutorial::ArenaSettleRequest settle;
    settle.add_heroidlist(hero);
    settle.set_iswin(fight != 6);
    ask(match);
    ask(tutorial::ArenaStartBattleRequest());
    ask(settle);
  }
  tutorial::ArenaTakeWantedRewardRequest take;
  take.set_fenceid(1);
  ask(take);
}

void Climb(practice::Call& call) {
  auto& scores = call.Me.Get<practice::LadderStanding>().Scores;
  scores[practice::SeasonOf(practice::Now()).Number] = 2890;
  scores[practice::LastSeason().Number] = 1500;
  call.Area().Get<practice::CrownLadder>().Swap(call.Me.Id(), 4);
}

tutorial::ArenaLoadDataResponse Standing(int score, int division, int rank) {
  tutorial::ArenaLoadDataResponse state;
  state.set_score(score);
  state.set_division(division);
  state.set_rank(rank);
  return state;
}

WorldBossRuleData BossRules() {
  WorldBossRuleData data{WorldBossRuleData::Boss};
  data.Decode.set_rankday(7);
  return data;
}

void SetSides() {
  const ArenaTeams sides{{1001, 1016, 1004, 1002}, Rivals(), "贝拉", 47, 0, 1320, 988};
  Game().SetArenaData(sides);
  Game().SetCrownArenaData(sides);
}

auto CrownEnd(Enum_Result_Type end) {
  return [end] { return CrownArenaBattleStatisticsData{end, Report(), Rivals(), Loot(2), {}, 988, 332, 1320, 1320}; };
}

RankingData Leaders(int places) {
  RankingData ranking{.myValue = 2890};
  for (int place = 1; place <= places; ++place) {
    const auto robot = practice::CrownRobot(place);
    ReadRecord(practice::RankInfoOf(robot, place, 3200 - place * 77, practice::StrongestHeroes(robot)),
               ranking.rankData.emplace_back());
  }
  ranking.rankData.at(2).nickName = Game().GetOwnName();
  return ranking;
}

const std::vector<Exhibit> Exhibits = {
    {UISessionID::ArenaRecord, "empty"},
    {.Opens = UISessionID::ArenaHome, .Before = FightOnTheLadder},
    {UISessionID::ArenaHome, "matching", Taps({"MatchBut"})},
    {UISessionID::ArenaRecord},
    {UISessionID::ArenaInstruct},
    {ArenaRuleData{Standing(2890, 12, 5)}},
    {WorldBossRuleData{WorldBossRuleData::Ladder, {}, Standing(2400, 12, -1)}, "ladder"},
    {BossRules},
    {.Opens = UISessionID::ArenaBattleLoading, .Before = SetSides},
    {.Opens = CrownBattleLoadingData{1320, 988, "贝拉", 47}, .Before = SetSides},
    {UISessionID::CrownArenaHome, "newcomer"},
    {CrownAwardData{{.rank = NoCrownRank, .level = 45}}, "newcomer"},
    {CrownAwardData{{.rank = 988, .level = 45}}},
    {CrownEnd(Enum_Result_Type::Victory)},
    {CrownEnd(Enum_Result_Type::Failure), "lost"},
    {CrownHisRankUpData{7504, 10000, 2496, {{item::Diamonds, 2496}}}},
    {UISessionID::CrownLog},
    {UISessionID::CrownSweep},
    {.Opens = UISessionID::ArenaHome, .Name = "peak", .Prepare = Climb},
    {UISessionID::CrownArenaHome},
    {[] { return ArenaTopData{Leaders(12), Leaders(3), ArenaTopData::Level}; }},
    {[] { return ArenaTopData{Leaders(12), Leaders(3), ArenaTopData::Peak}; }, "last", Taps({"Frame/LastBut"})},
    {{UISessionID::CrownTop, [] { return Leaders(12); }}},
};
const Wing Arena("Arena", Exhibits);

}  // namespace
}  // namespace gallery
