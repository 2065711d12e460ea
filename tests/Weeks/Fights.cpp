// The regular's fights. He tries a level twice on one visit, and sweeps for what his heroes lack.
#include <algorithm>

#include "Common/Ids.h"
#include "Data/CurrencyItems.h"
#include "Excels/DefaultTable.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Weeks/Regular.h"

using namespace UISessionID;

namespace {

// Only a level with AllStars can be swept. Tries is held against m_Defeats in PushOn.
constexpr int AllStars = 3, Tries = 2;
constexpr int FightsADay = 3;  // in each arena and on the expedition: what the missions ask
const std::string Buttons = "DeterminePanle/BtnBG/";

const LLevelConfig& RowOf(int level) { return Game().GetLevelConfigByID(level); }

// As far as energy and attempts go.
int RunsLeft(const LLevelConfig& level) {
  // Whole runs only, at the full price of entering and winning: 50 energy at 1 + 5 gives 8. The
  // two costs must add up to more than zero.
  const int runs = Game().GetVit() / (level.EnterCost + level.WinCost);
  const DungeonInfo* progress = Game().GetCheckpointData(level.Id);
  // A level with BattleTimes 0, or without progress, is bound by energy alone. With 3 attempts, 1
  // of them used, and energy for 8 runs, 2 are left.
  return progress && level.BattleTimes ? std::min(runs, level.BattleTimes - progress->times) : runs;
}

// The levels of a track that he can sweep now, the furthest first.
std::vector<int> Sweepable(int track) {
  // Inserting at the front turns the order of the progress round, so the last level comes first.
  std::vector<int> levels;
  for (const auto& [level, progress] : Game().GetPVEProgress(track).dungeons)
    if (progress.flag == AllStars && RunsLeft(RowOf(level)) > 0) levels.insert(levels.begin(), level);
  return levels;
}

}  // namespace

// ---- The campaign ----

void Regular::OpenLevel(int level) {
  if (!Shown(NLevel)) Do(Home, "JnstanceBut");
  Do(NLevel, RowOf(level).Type == campaign::Elite ? "Content/btnWaiFan" : "Content/btnZhuXianJuQing");
  // The chapter is the level without its last two digits: 1203 belongs to chapter 12.
  Do(NLevel, "Content/ScrollView/Content/" + std::to_string(level / 100));
  Do(NLevel, "Content/ScrollViewInfo/Content/" + std::to_string(level) + "/Card");
  Reach(PvELevelInformation);
}

bool Regular::FightLevel(int level) {
  OpenLevel(level);
  Do(PvELevelInformation, Buttons + "ChallengeBut");
  // Counted as a defeat in advance and taken back below on a victory, so a fight whose result he
  // never sees stays a defeat.
  ++m_Defeats[level];  // a lesson may lead him away from the result
  Fight();
  Reach(UISessionID::Settlement);
  const bool isWon = Sees(UISessionID::Settlement, "Victory");
  // The bool takes away 1 after a victory and 0 after a defeat.
  m_Defeats[level] -= isWon;
  ++m_Today[isWon ? "won" : "lost"];
  if (RowOf(level).Type == campaign::Elite) Used(EliteLevels);
  Leave(UISessionID::Settlement);
  Reach(NLevel);
  return isWon;
}

void Regular::PushOn(int track) {
  for (;;) {
    const int level = Game().GetPVEProgress(track).dungeonId;
    // Stops when the track has no next level, when the level already has stars, after too many
    // defeats, or without a run left.
    if (!level || Game().GetMaxStar(level) > 0 || m_Defeats[level] >= Tries || RunsLeft(RowOf(level)) < 1) return;
    // A lost fight ends this call. The second try comes with the next call, and by then m_Defeats
    // has kept the count.
    if (!FightLevel(level)) return;
  }
}

void Regular::Sweep(int level, int runs) {
  OpenLevel(level);
  const int left = RunsLeft(RowOf(level));
  // One press of the multiple sweep replaces the single ones if he wants at least as many runs as
  // it would make, taken as ten or what is left. With 4 left, a wish for 10 goes this way; with 20
  // left, a wish for 5 means five single sweeps.
  if (runs >= std::min(left, 10) && IsOpen(feature::CampaignMultiSweep)) {
    Do(PvELevelInformation, Buttons + "SweepFunction/NFastBut");
    Used(feature::CampaignMultiSweep);
  } else {
    // Never more presses than runs left, however many were asked for.
    for (runs = std::min(runs, left); runs > 0; --runs) Do(PvELevelInformation, Buttons + "SweepFunction/FastBut");
  }
  Leave(PvELevelInformation);
}

// For the chips of his team: two levels a day.
void Regular::SweepElite() {
  const auto isChipOfTeam = [](int item) {
    return std::ranges::count(Team, Game().GetItemConfigByID(item).UseGet.value_or(0)) > 0;
  };
  // The list is made once, but each sweep spends energy, so RunsLeft is asked again for every
  // level.
  for (const int level : Sweepable(campaign::Elite))
    if (m_Today["elite sweeps"] < 2 && RunsLeft(RowOf(level)) > 0 &&
        std::ranges::any_of(RowOf(level).DropItem, isChipOfTeam))
      Sweep(level, RowOf(level).BattleTimes), ++m_Today["elite sweeps"];
}

// Where most of what he lacks is found. Without a level to sweep he fights for the stars of the first.
void Regular::SpendTheRest() {
  std::vector<int> levels = Sweepable(campaign::Elite);
  // The main levels go before the elite ones. As max returns the first of equals, a tie goes to
  // the furthest main level.
  std::ranges::copy(Sweepable(campaign::Main), std::inserter(levels, levels.begin()));
  // Counts the kinds of lacking items that a level drops, not how many of each he needs. The needs
  // are worked out once and kept in the lambda.
  const auto use = [lacking = Lacking()](int level) {
    return std::ranges::count_if(RowOf(level).DropItem, [&](int item) { return lacking.contains(item); });
  };
  if (!levels.empty()) Sweep(std::ranges::max(levels, {}, use), 10);
}

void Regular::FightForMaterials() {
  if (!IsOpen(feature::Materials) || m_Today["material dungeons"]) return;
  Do(Home, "JnstanceBut");
  Do(NLevel, "Content/btnHuoDong");
  Reach(NLevel);
  for (size_t i = 0; i < Game().GetHuoDongEliteInfoAll()->chapterData.size(); ++i) {
    // Fetched anew on each call, because a fight or a sweep changes the data and a kept reference
    // could grow stale.
    const auto chapter = [i]() -> const MaterialChapter& { return Game().GetHuoDongEliteInfoAll()->chapterData[i]; };
    const std::string row = "Content/ScrollEventViewInfo/Content/" + std::to_string(chapter().chapterId);
    while (Sees(NLevel, row + "/Normal") && chapter().count > 0) {
      // The hardest that is open to him, unless it has beaten him.
      int place = 0;
      // Counts the dungeons that are open, within his level and not yet lost, and takes the count
      // as the place of the hardest. With three open that is place 3; after a defeat there it is
      // place 2. This needs the open ones to stand first, from easy to hard.
      for (const MaterialDungeon& dungeon : chapter().dungeonData)
        place +=
            dungeon.status != 0 && RowOf(dungeon.dungeonId).Lv <= Game().GetOwnLevel() && !m_Defeats[dungeon.dungeonId];
      if (!place) break;
      // A copy, since its id is still needed after the fight has changed the chapter.
      const MaterialDungeon dungeon = chapter().dungeonData[place - 1];
      const int before = chapter().count;
      // Leaves without marking the day as done, so he can go on later with new energy.
      if (RunsLeft(RowOf(dungeon.dungeonId)) < 1) return;
      Do(NLevel, row);
      Do(EventLvChoose, "Content/ScrollView/Content/LvItemPre" + std::to_string(place));
      // Short of full stars he has to fight; with them a sweep is enough.
      if (dungeon.star < AllStars) {
        Do(EventLevelInformation, Buttons + "ChallengeBut");
        Fight();
        Advance(1);
        Leave(EventBattleEnd);
      } else {
        const bool isMulti = IsOpen(feature::MaterialMultiSweep);
        Do(EventLevelInformation, Buttons + (isMulti ? "SweepFunction/NFastBut" : "SweepFunction/FastBut"));
        if (isMulti) Used(feature::MaterialMultiSweep);
        Leave(EventLevelInformation);
      }
      Reach(EventLvChoose);
      Leave(EventLvChoose);
      // An unspent attempt is read as a defeat. It also keeps the loop from choosing the same
      // dungeon for ever, as the next round takes an easier one.
      if (chapter().count == before) ++m_Defeats[dungeon.dungeonId], ++m_Today["lost"];
      Used(feature::Materials);
    }
  }
  ++m_Today["material dungeons"];
}

// ---- The trials ----

void Regular::OpenTrial(const std::string& entry) {
  Do(Home, "ExpeditionBut");
  Do(ZCHome, "ScrollViewInfo/Content/" + entry);
}

void Regular::FightUntil(std::string_view result, const std::string& mode) {
  // Counted before the fight, and this count is what ends the loops of the callers. A victory is
  // counted apart under the mode's name with " won", and the tower compares the two.
  ++m_Today[mode];
  Fight();
  Reach(result);
  if (FirstInSight(On(result), "Triumph")) ++m_Today[mode + " won"];
  Leave(result);
}

void Regular::ClimbTheLadder() {
  const auto isDue = [this] {
    // FightUntil raises the count, so at most three fights a day pass this test, fewer if the
    // power runs out.
    return m_Today["ladder"] < FightsADay && Game().GetAreaPower() >= Game().m_DefCfg.PVP_BattleCost;
  };
  if (!IsOpen(feature::Arena) || !isDue()) return;
  OpenTrial("Holy");
  while (isDue()) {
    Reach(ArenaHome);
    Do(ArenaHome, "MatchBut");
    FightUntil(ArenaBattleStatistics, "ladder");
    Used(feature::Arena);
  }
}

// Once a day, against one a few places above him.
void Regular::ReachForTheCrown() {
  const auto isDue = [this] { return !m_Today["crown"] && AmountOf(item::Vigour) >= Game().m_DefCfg.PVP_BattleCost; };
  if (!IsOpen(feature::CrownArena) || !isDue()) return;
  OpenTrial("Wrestling");
  while (isDue()) {
    Reach(CrownArenaHome);
    Node rival;
    // Searches from cell 30 downwards for his own, known by its OwnBut, and takes the cell two
    // before it: from cell 12 the rival is cell 10.
    for (int place = 30; place > 0 && !rival; --place)
      if (const Node cell = On(CrownArenaHome, "Ladder").Cell(place); FirstInSight(cell, "OwnBut"))
        rival = On(CrownArenaHome, "Ladder").Cell(place - 2);
    Do(FirstInSight(rival, "ChallengeBut"));
    FightUntil(CrownArenaBattleStatistics, "crown");
    Used(feature::CrownArena);
  }
}

void Regular::Snatch() {
  if (!IsOpen(feature::Snatch) || m_Today["snatch"] || AmountOf(item::Vigour) < Game().m_DefCfg.Treasure_RobCost)
    return;
  OpenTrial("HuntingWP");
  // The same number as the SwordDrawing that SmeltMaterials needs.
  Do(HuntingHome, "Snatch/304101");
  Do(HuntingSnatch, "List/Content/TargetPre1/FightBut");
  FightUntil(HuntingBattleStatistics, "snatch");
  Used(feature::Snatch);
}

void Regular::GoOnExpedition() {
  const auto isDue = [this] {
    return m_Today["expedition"] < FightsADay && Game().GetGold() >= 3000 &&
           Game().GetAxis() >= Game().m_DefCfg.ZCleanerBattleEventCost;
  };
  if (!IsOpen(feature::Expedition) || !isDue()) return;
  OpenTrial("Exterminate");
  while (isDue()) {
    Reach(ExpeditionHome);
    Do(ExpeditionHome, "AcceptBut");
    Advance(1.5);
    // His target is the last child of the map, looked up only after the wait above.
    Do(On(ExpeditionHome, "Map").Children().back().Find("Button"));
    Do(ExpeditionEvent, "FightBut");
    Fight();
    // Victory and defeat have screens of their own here. FightUntil waits for a single one, so the
    // fight is followed by hand.
    Until([] { return Shown(ExpeditionFinish) || Shown(ExpeditionFailure); });
    ++m_Today["expedition"];
    m_Today["expedition won"] += Shown(ExpeditionFinish);
    Leave(Shown(ExpeditionFinish) ? ExpeditionFinish : ExpeditionFailure);
    Used(feature::Expedition);
  }
}

// One fight earns a place in the day's ranking.
void Regular::FightTheBoss() {
  if (!IsOpen(BossFight) || m_Today["boss"]) return;
  Do(Home, "Event");
  Do(EventHome, "Scroll View/Viewport/Content/3/But");
  Reach(ActivityByWorldBoss);
  for (const Node tile : On(ActivityByWorldBoss, "Content").Children()) {
    // Tiles without a visible time are passed over. The first that has one is fought, and if there
    // is none the day isn't counted.
    if (!tile.TryFind("Time").Visible()) continue;
    Do(tile.Find("Button"));
    Do(WorldBoss, "Frame/FightBut");
    FightUntil(WorldBossFinish, "boss");
    return Used(BossFight);
  }
}

// The fallen have left his team, so he picks them again.
void Regular::ResetTheTower() {
  Do(BabelHome, "ResetBut");
  Do(BabelExplore, "Frame/multi/btnDothing");
  Do(BabelHome, "Team/AdjustmentBut");
  for (const int hero : Team)
    if (!Game().GetSaveTeamsById({hero}, static_cast<int>(LevelType::BetweenBlack)))
      Do(PvEOptions, host::Format("AllHero/All/%s@%s", Hero(hero).category, hero));
  Do(PvEOptions, "DetermineBut");
}

// Up to his first defeat. Each later day begins with a reset, and a sweep that he collects on his next visit.
void Regular::ClimbTheTower() {
  // More fights than victories mean that he has lost today, and then he stays away.
  if (!IsOpen(feature::Tower) || m_Today["tower"] > m_Today["tower won"]) return;
  OpenTrial("BlackRoom");
  Reach(BabelHome);
  // The popup that he meets on arriving is answered before anything else, as it lies over the
  // tower.
  if (Shown(BabelExplore)) {
    Do(BabelExplore, "Frame/btnAlone");
  } else if (DaysSince(feature::Tower) > 0 && !m_Today["tower resets"]++) {
    ResetTheTower();
  }
  // Each round handles what the floor shows: a door, an award or an enemy. Equal counts mean no
  // defeat so far, and the summit ends the climb.
  while (Reach(BabelHome), m_Today["tower"] == m_Today["tower won"] && !Sees(BabelHome, "Floor/Summit")) {
    if (Sees(BabelHome, "Floor/Next")) {
      Do(BabelHome, "Floor/Next/Door");
    } else if (Sees(BabelHome, "Floor/Award")) {
      Do(BabelHome, "Floor/Award/Box");
    } else {
      Do(BabelHome, "Floor/EnemyCorp/StartBut");
      // If the tower is still shown after the start button, no fight has begun. He turns the
      // question down and goes, without a fight counted.
      if (Shown(BabelHome)) return Do(BabelExplore, "Frame/multi/btnNothing");
      FightUntil(BabelBattleStatistics, "tower");
    }
    Advance(2);
    Used(feature::Tower);
  }
}
