#include "Controller/Level/Records.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Excels/LevelTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/Screen.h"
#include "View/Level/EventLvChoosePanel.h"

namespace {

// The difficulties of a material dungeon, over the map.
class EventLvChooseCtrl : public Screen<EventLvChoosePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.btnExit.OnPress([this] {
      PlaySound(sound::Press);
      Close();
    });
    m_View.PlaneTitleText.SetText(Tid("TID_UI_Level_0017"));
    const MaterialChapter* chapter = Chapter();
    if (!chapter) return;
    ShowAttempts();
    Listen(EVENT_NEW_ATTEMPTS, [this] { ShowAttempts(); });
    int number = 0;
    for (const MaterialDungeon& dungeon : chapter->dungeonData) {
      AddDifficulty(dungeon, ++number);
      if (number == 1) ReportReady();
    }
  }

 private:
  const MaterialChapter* Chapter() const { return Game().FindMaterialChapter(Data<EventLvChooseData>().ChapterId); }
  void ShowAttempts() {
    if (const MaterialChapter* chapter = Chapter())
      m_View.CombatResidueNumber.SetText(std::to_string(chapter->count) + "/" + std::to_string(chapter->maxCount));
  }
  static std::string WhatOpens(int level) {  // the one before it
    return Tid("TID_UI_LevelEvent_0005", Tid(Game().GetLevelConfigByID(level - 1).Name));
  }

  void AddDifficulty(const MaterialDungeon& dungeon, int number) {
    const LLevelConfig& level = Game().GetLevelConfigByID(dungeon.dungeonId);
    if (number == 1) m_View.CombatConsumeNumber.SetText(level.EnterCost + level.WinCost);
    const Node row = AddRow(m_View.LvItemPre, m_View.ScrollViewContent, "LvItemPre" + std::to_string(number));
    SetSprite(row.Find("Window/Image"), level.LevelTitleBG);
    row.Find("Title").SetText(Tid(level.Name));

    const bool isTooHigh = Game().GetOwnLevel() < level.Lv, isLocked = dungeon.status == 0;
    row.Find("Stars").SetActive(!isLocked && !isTooHigh);
    for (int star = 1; star <= 3; ++star)
      row.Find("Stars/Star" + std::to_string(star) + "/Lit").SetActive(dungeon.star >= star);
    row.Find("Locked").SetActive(isLocked && !isTooHigh);
    row.Find("Level").SetActive(isTooHigh);
    row.Find("Level/Text").SetText(Tid("TID_UI_Common_0008", level.Lv));
    if (isTooHigh) return;
    if (isLocked && number > 1) row.Find("Locked/Text").SetText(WhatOpens(level.Id));
    row.OnPress([this, isLocked, id = level.Id] {
      if (isLocked) return Refuse(WhatOpens(id));
      LeaveFor(EventLevelInformationData{Data<EventLvChooseData>().ChapterId, id});
    });
  }
};

}  // namespace

REGISTER_SCREEN(EventLvChooseCtrl, EventLvChoose);
