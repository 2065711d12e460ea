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

constexpr double PopupAfter = 1;

void ReportLevel() {
  if (!host::TheSdk() || host::TheSettings().Channel != "DAVIVIZADUDO") return;
  const PlayerRecord& player = Game().GetOwnData().player;
  const auto& area = Game().GetLargeAreaInformation();
  host::TheSdk()->ReportRole("levelUp", RoleRecord(player.playerId, player.nickname, player.level,
                                                   player.createTime * 1000, area.Id, area.Name));
}

}  // namespace

// ---- Level-ups ----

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
  ShowLevelUpSoon(oldLevel);
  ReportLevel();
}

void Settlement::ShowLevelUpSoon(int oldLevel) {
  std::erase_if(m_Popups, [](const host::Timer& timer) { return !timer.Active(); });
  m_Popups.emplace_back().Once(host::Clock::Game, PopupAfter, [this, oldLevel] { ShowLevelUp(oldLevel); });
}

void Settlement::ShowLevelUp(int oldLevel) {
  // Its button may lead home: not from a battle or an unread result, nor from a screen that awaits an answer.
  using namespace UISessionID;
  if (std::ranges::any_of(std::array{BattleUI, EventBattleEnd, SweepAwardBox, AwardBox, Load}, IsShownScene))
    return ShowLevelUpSoon(oldLevel);
  const auto open = [this, oldLevel] {
    const PlayerRecord& player = Game().GetOwnData().player;
    OpenWindow(TeamsUpgradeData{oldLevel, player.level, m_OldPlayEnergy.value_or(player.energy), player.energy});
  };
  if (IsShownScene(UISessionID::TeamsUpgrade)) CloseWindow(UISessionID::TeamsUpgrade);
  if (IsShownScene(UISessionID::Settlement) && AfterLevelUpEffect)
    AfterLevelUpEffect(open);
  else if (!IsShownScene(UISessionID::Story))
    open();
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
