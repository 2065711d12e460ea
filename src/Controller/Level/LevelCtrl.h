#pragma once
#include <map>
#include <memory>

#include "Battle/BattleRecords.h"
#include "Common/Records/BattleUIData.h"
#include "CommonProto.pb.h"
#include "Controller/POP/Records.h"
#include "Excels/LevelTables.h"
#include "UIScripts/SweepCounter.h"
#include "UIScripts/TeamScreen.h"
#include "View/Level/LevelPanel.h"

// A level before the battle: what the campaign's and the material dungeons' screens have in common.
class LevelCtrl : public TeamCtrl, public SweepCounter {
 public:
  using TeamCtrl::TeamCtrl;

  // As many runs as energy, attempts and the level type allow.
  int ReturnFastNumber() override;

 protected:
  virtual LevelPanel& Panel() = 0;
  virtual int AttemptsLeft() const = 0;    // today
  virtual int RepeatedSweeps() const = 0;  // the feature that opens them

  void ShowLevel(const LLevelConfig& level, int stars);

  // Each says why not, and is false then.
  bool HasTeam();
  bool HasEnergy();
  bool HasAttempts();
  bool HasThreeStars();
  bool MaySweepRepeatedly();

  void Fight(const google::protobuf::RepeatedPtrField<tutorial::ItemChild>& drops, BattleResultCallback onResult);
  void ShowSweep(SweepAwardBoxData data);
  template <typename Message>
  Message TeamRequest(int chapter) const {
    Message request;
    request.set_chapterid(chapter);
    request.set_dungeonid(m_Level->Id);
    for (const int64_t hero : m_Team.ServerIds) request.add_heroid(hero);
    return request;
  }

  const LLevelConfig* m_Level = nullptr;
  int m_Stars = 0;

 private:
  bool HasRepeatedSweeps() const;
  int Cost() const { return m_Level->EnterCost + m_Level->WinCost; }
};
