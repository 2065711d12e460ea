#include "Data/Settlement.h"

#include "Common/PopupData.h"
#include "Common/RoleRecord.h"
#include "Common/ShownScreens.h"
#include "Common/UISessionID.h"
#include "CommonProto.pb.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "EventSystem/EventDefine.h"

namespace {

constexpr int GoldItem = 200001;
constexpr double PopupAfter = 1;

LDataManager& Data() { return LDataManager::Instance(); }

void ReportLevel() {
  if (!host::TheSdk() || host::TheSettings().Channel != "DAVIVIZADUDO") return;
  const PlayerRecord& player = Data().GetOwnData().player;
  const auto& area = Data().GetLargeAreaInformation();
  host::TheSdk()->ReportRole("levelUp", RoleRecord(player.playerId, player.nickname, player.level,
                                                   player.createTime * 1000, area.Id, area.Name));
}

}  // namespace

// ---- Level-ups ----

void Settlement::SetPlayEnergy(int energy) {
  PlayerRecord& player = Data().GetUserData().player;
  m_OldPlayEnergy = player.energy;
  player.energy = energy;
}

void Settlement::ResetPlayInfo(int level, int exp) {
  PlayerRecord& player = Data().GetUserData().player;
  Log::Info("level", player.level, "exp", player.exp, "become", level, exp);
  const int oldLevel = player.level;
  player.level = level;
  player.exp = exp;
  if (level == oldLevel) return;
  std::erase_if(m_Popups, [](const host::Timer& timer) { return !timer.Active(); });
  m_Popups.emplace_back().Once(host::Clock::Game, PopupAfter, [this, oldLevel] { ShowLevelUp(oldLevel); });
  ReportLevel();
}

void Settlement::ShowLevelUp(int oldLevel) {
  const auto open = [this, oldLevel] {
    const PlayerRecord& player = Data().GetOwnData().player;
    OpenWindow(UISessionID::TeamsUpgrade,
               TeamsUpgradeData{oldLevel, player.level, m_OldPlayEnergy.value_or(player.energy), player.energy});
  };
  if (IsShownScene(UISessionID::TeamsUpgrade)) CloseWindow(UISessionID::TeamsUpgrade);
  if (IsShownScene(UISessionID::Settlement) && AfterLevelUpEffect)
    AfterLevelUpEffect(open);
  else if (!IsShownScene(UISessionID::Story))
    open();
}

// ---- Around a battle ----

void Settlement::SetListenToTheGrand(const std::vector<int>& team) {
  const PlayerRecord& player = Data().GetOwnData().player;
  m_Snapshot = {{}, player.exp, player.level, player.gold, player.diamond, {}};
  for (const int id : team)
    if (const HeroDataPtr hero = Data().GetSaveHeroData(id)) m_Snapshot->Cards[id] = {hero->level, hero->currentExp};
}

void Settlement::NoteChangedItem(int item) {
  if (m_Snapshot) m_Snapshot->Items.insert(item);
}

void Settlement::SetDungeonDropItemList(const google::protobuf::RepeatedPtrField<tutorial::ItemChild>& items) {
  m_DungeonDropInfo = {};
  for (const tutorial::ItemChild& item : items) {
    if (item.itemid() == GoldItem)
      m_DungeonDropInfo.gold = item.itemcount();
    else
      ++m_DungeonDropInfo.itemCount;
  }
}
