#include "Data/Settlement.h"

#include <algorithm>
#include <array>

#include "Common/Ids.h"
#include "Common/Records/TeamsUpgradeData.h"
#include "Common/RoleRecord.h"
#include "Common/ShownScreens.h"
#include "Common/UISessionID.h"
#include "CommonProto.pb.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "EventSystem/EventDefine.h"

namespace {

constexpr double ToldAfter = 1;

void ReportLevel() {
  if (!host::TheSdk() || host::TheSettings().Channel != "DAVIVIZADUDO") return;
  const PlayerRecord& player = Game().GetOwnData().player;
  const auto& area = Game().GetLargeAreaInformation();
  host::TheSdk()->ReportRole("levelUp", RoleRecord(player.playerId, player.nickname, player.level,
                                                   player.createTime * 1000, area.Id, area.Name));
}

}  // namespace

// ---- The player ----

void Settlement::SetPlayEnergy(int energy) {
  PlayerRecord& player = Game().GetUserData().player;
  m_OldPlayEnergy = player.energy;
  player.energy = energy;
}

void Settlement::ResetPlayInfo(int level, int exp) {
  PlayerRecord& player = Game().GetUserData().player;
  Log::Info("level", player.level, "exp", player.exp, "become", level, exp);
  const int oldLevel = player.level;
  player.level = level;
  player.exp = exp;
  if (level == oldLevel) return;
  // After a cut one push may bring both what the level gave and what was paid before.
  TellNewLevel(oldLevel, std::max(0, player.energy - m_OldPlayEnergy.value_or(player.energy)));
  ReportLevel();
}

// ---- News ----

void Settlement::TellNewLevel(int oldLevel, int energyGained) {
  m_NewLevels.push_back({host::Now(host::Clock::Game) + ToldAfter, oldLevel, energyGained});
  AwaitReader();
}

void Settlement::TellNewGoods() {
  m_TellsNewGoods = true;
  AwaitReader();
}

void Settlement::ForgetNews() {
  m_Reader.Cancel();
  m_NewLevels.clear();
  m_TellsNewGoods = false;
  m_SettlementUnLockGoods = {};
}

void Settlement::AwaitReader() {
  if (!m_Reader.Active()) m_Reader.Endless(host::Clock::Game, 0, 0.05, [this] { TellNews(); });
}

void Settlement::TellNews() {
  // Their buttons lead elsewhere: not from a battle, an unread result or a story, nor from a screen that awaits an
  // answer.
  using namespace UISessionID;
  constexpr std::array Before{BattleUI, EventBattleEnd, SweepAwardBox, AwardBox, Load, Story};
  if (HoldsNewsBack || std::ranges::any_of(Before, IsShownScene)) {
    for (NewLevel& level : m_NewLevels) level.Due = m_NewLevels.front().Due;  // what waits together is told as one
    return;
  }
  if (!m_NewLevels.empty()) {
    const double now = host::Now(host::Clock::Game);
    if (m_NewLevels.front().Due > now) return;
    const PlayerRecord& player = Game().GetOwnData().player;
    TeamsUpgradeData news{player.level, player.level, player.energy, player.energy};
    std::erase_if(m_NewLevels, [&](const NewLevel& level) {
      if (level.Due > now) return false;
      news.oldPlayLevel = std::min(news.oldPlayLevel, level.OldLevel);
      news.oldPlayEnergy -= level.EnergyGained;
      return true;
    });
    news.oldPlayEnergy = std::max(0, news.oldPlayEnergy);  // a sweep may have spent the gift already
    if (IsShownScene(TeamsUpgrade)) CloseWindow(TeamsUpgrade);
    return OpenWindow(news);
  }
  if (IsShownScene(TeamsUpgrade)) return;
  m_Reader.Cancel();
  if (std::exchange(m_TellsNewGoods, false) && m_SettlementUnLockGoods) m_SettlementUnLockGoods();
}

// ---- Around a battle ----

void Settlement::SetListenToTheGrand(const std::vector<int>& team) {
  const PlayerRecord& player = Game().GetOwnData().player;
  m_Snapshot = {{}, player.exp, player.level, player.gold, player.diamond, {}};
  for (const int id : team)
    if (const HeroDataPtr hero = Game().GetSaveHeroData(id)) m_Snapshot->Cards[id] = {hero->level, hero->currentExp};
}

void Settlement::NoteChangedItem(int item) {
  if (m_Snapshot) m_Snapshot->Items.insert(item);
}

void Settlement::SetDungeonDropItemList(const google::protobuf::RepeatedPtrField<tutorial::ItemChild>& items) {
  m_DungeonDropInfo = {};
  for (const tutorial::ItemChild& item : items) {
    if (item.itemid() == item::Gold)
      m_DungeonDropInfo.gold = item.itemcount();
    else
      ++m_DungeonDropInfo.itemCount;
  }
}
