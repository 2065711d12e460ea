#pragma once
#include <vector>

#include "Data/CampaignRecords.h"
#include "Excels/LevelTables.h"
#include "UIScripts/Screen.h"
#include "View/Level/NLevelPanel.h"

// The campaign map. Three tabs: the levels of the main story, those of the elite track, and the material dungeons. It
// comes back by itself after each battle, on the chapter and level that the player left.
class NLevelCtrl : public Screen<NLevelPanel> {
 public:
  explicit NLevelCtrl(UISessionData data);
  void OnPostLoad() override;
  void HideSession(const UICommonHandler* handler) override;

  void NewStarData();  // star boxes were taken: the red dots are worked out anew

 private:
  enum Tab { Main = 1, Elite = 2, Materials = 3 };

  // Tabs
  void ShowLocks();
  void ShowTab();
  void BindButtons();
  void OpenTab(Tab tab);
  static std::string StillToDoForElite();  // empty once the tab can open
  void OpenStarRanking();

  // Chapters
  std::vector<const LChapterConfig*> Chapters() const;  // of the tab, in their order
  void AddLevelChapter();
  void FillChapter(Node row, const LChapterConfig& chapter);
  void PressChapter(const LChapterConfig& chapter);
  void RefuseChapter(const LChapterConfig& chapter);
  void Choose(const LChapterConfig& chapter);

  // Levels
  void AddLevelInfo(const LChapterConfig& chapter);
  void FillLevel(Node row, const LChapterConfig& chapter, int place);
  void ScrollLevels(const LChapterConfig& chapter);
  void PressLevel(const LLevelConfig& level);
  void EnterAfterStory(int level);
  void EnterLevel(int level);
  void ShowHalo(Node row);
  void RemoveHalo();

  // Material dungeons
  void SetEventViewInfo();
  void CreatResourceReplicaItem();
  void FillDungeon(Node row, const MaterialChapter& dungeon, int hour);

  Tab m_Type;
  int m_Chapter, m_Level;  // remembered ones, 0 none
  bool m_Open = true;      // a level named by the opener still gets its halo
  int chapterTypeId = 0;   // the chapter whose levels are listed
  Node m_Halo;             // on the level that an item source names, else on the newest one
  host::Timer m_HaloTimer;
};
