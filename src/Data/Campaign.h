#pragma once
#include <map>
#include <memory>

#include "Data/CampaignRecords.h"
#include "Excels/Rows.h"

namespace tutorial {
class EnterGameResponse;
class LoadMaterialDungeonResponse;
class MaterialDungeonSettleResponse;
class PveInfo;
}  // namespace tutorial

// The player's progress through chapters and levels, their stars, attempts, star boxes and stories.
class Campaign {
 public:
  void InitPVEChapterInfo(const tutorial::EnterGameResponse& answer);

  const DungeonInfo* GetCheckpointData(int level) const;  // nullptr while the level is locked
  int GetResetTimes(int level) const;
  int GetMaxStar(int level) const;  // 0 for a locked level and for level 0
  bool GetLevelUnlock(int level) const { return GetCheckpointData(level) != nullptr; }
  bool IsChapterUnlockByChapterId(int chapter) const;
  struct Checkpoint {
    int chapterId, dungeonId;
  };
  Checkpoint GetMaxCheckpoint(int track) const;  // 1 the main story, else the elite track
  int GetLevelIDByTwoParameter(int chapter, int position) const;
  const LChapterConfig* GetChapterByLevelID(int level) const;
  int GetDungeonOrderID(int level) const;         // its position in the chapter
  bool GetChapterStarBoxInfo(int chapter) const;  // whether a star box can be claimed now
  bool IsStarBoxTaken(int chapter, int box) const;
  int GetDungeonStoryType(int level) const;
  const PveProgress& GetPVEProgress(int track) const { return track == 1 ? m_PVENormalInfo : m_PVEEliteInfo; }

  void UnlockNewLevels(int chapter, int level, int resetTimes);
  void SetPVEChapterInfoByFlag(int chapter, int level, int stars);  // keeps the larger number
  void SetEliteCombatCount(int chapter, int level, int attemptsUsed);
  void SetPVEChapterInfoReseNumber(int chapter, int level, int resetsLeft);
  void SetChapterStarBoxInfo(int chapter, int box) { m_ChapterStarList[chapter].insert(box); }
  void SetDungeonStoryType(int level, int story) { m_StorageStory[level] = story; }

  // The material dungeons; nullptr until a screen has loaded them.
  MaterialProgress* GetHuoDongEliteInfoAll() const { return m_HuoDongEliteInfo.get(); }
  MaterialChapter* FindMaterialChapter(int id) const;  // null before the list has come
  void SetHuoDongEliteInfoAll(const tutorial::LoadMaterialDungeonResponse& answer);
  void CountMaterialDungeonsDown();
  bool SetHuoDongEliteInfo(int foughtLevel, const tutorial::MaterialDungeonSettleResponse& answer, int stars);

 private:
  PveProgress ArrangementServerData(const tutorial::PveInfo& info);
  PveProgress& ProgressOf(int chapter);
  DungeonInfo& Unlocked(int chapter, int level);

  PveProgress m_PVENormalInfo, m_PVEEliteInfo;
  std::map<int, std::set<int>> m_ChapterStarList;  // claimed star boxes by chapter
  std::map<int, int> m_StorageStory;               // by level: 1 entering, 2 leaving too, 3 all stories read
  std::shared_ptr<MaterialProgress> m_HuoDongEliteInfo;
};
