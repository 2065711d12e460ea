#include "Controller/Level/LevelCtrl.h"

#include <algorithm>
#include <climits>

#include "Controller/POP/Records.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"

namespace {

constexpr int VipForSweeps = 2;

}  // namespace

void LevelCtrl::ShowLevel(const LLevelConfig& level, int stars) {
  LevelPanel& view = Panel();
  m_Level = &level;
  m_Stars = stars;
  const std::string* conditions[] = {&level.Star01Des, &level.Star02Des, &level.Star03Des};
  for (int i = 0; i < 3; ++i) {
    view.StarTexts[i].SetText(Tid(*conditions[i]));
    view.Stars[i].SetActive(stars > i);
  }
  for (const int item : level.DropItem) AddItemWithoutCount(view.Rewards, item, {.istop = true, .lenth = 75});
  view.ConsumeTxt.SetText(Cost());
  view.yuan.OnFrame([ring = view.yuan](double) { ring.SetTurn(ring.Turn() + 0.3); });
}

// ---- Requirements ----

bool LevelCtrl::HasTeam() {
  if (!m_Team.ServerIds.empty()) return true;
  Refuse(Tid("TID_Tips_Common_0001"));
  return false;
}

bool LevelCtrl::HasEnergy() {
  if (Game().GetVit() >= Cost()) return true;
  Shortage(item::Energy);
  return false;
}

bool LevelCtrl::HasAttempts() {
  if (AttemptsLeft() > 0) return true;
  Refuse(Tid("TID_Des_Common_0202"));
  return false;
}

bool LevelCtrl::HasThreeStars() {
  if (m_Stars == 3) return true;
  Refuse(Tid("TID_Tips_LevelInformation_0005"));
  return false;
}

bool LevelCtrl::HasRepeatedSweeps() const {
  return !Game().GetLUpgradeConfigUnlockBool(RepeatedSweeps()) || Game().GetVipLevel() >= VipForSweeps;
}

bool LevelCtrl::MaySweepRepeatedly() {
  if (HasRepeatedSweeps()) return true;
  Refuse(Tid("TID_Tips_LevelInformation_0004", Game().GetLUpgradeConfigUnlockLv(RepeatedSweeps()).value_or(0),
             VipForSweeps));
  return false;
}

int LevelCtrl::ReturnFastNumber() {
  int runs = std::min(AttemptsLeft(), Cost() > 0 ? Game().GetVit() / Cost() : INT_MAX);
  int most = INT_MAX;
  for (const auto& cap : Game().m_DefCfg.FastBattle)
    if (cap.LevelType == m_Level->Type) most = cap.BattleTimes;
  runs = std::max(std::min(runs, most), 0);
  Panel().NFastBut.Find("Text").SetText(Tid("TID_Button_Level_0022", runs));
  const bool canSweep = m_Stars == 3 && runs > 0;
  Panel().FastBut.SetMaterial(canSweep ? "" : "UIGray");
  Panel().NFastBut.SetMaterial(canSweep && HasRepeatedSweeps() ? "" : "UIGray");
  return runs;
}

// ---- Battles and sweeps ----

void LevelCtrl::Fight(const google::protobuf::RepeatedPtrField<tutorial::ItemChild>& drops,
                      BattleResultCallback onResult) {
  Game().SetDungeonDropItemList(drops);
  FightLevel(*m_Level, std::move(onResult));
}

void LevelCtrl::ShowSweep(SweepAwardBoxData data) {
  OpenWindow(data);
  RecountSweeps();  // unless the player has left meanwhile
}
