#include <algorithm>
#include <string>

#include "Controller/Level/NLevelCtrl.h"
#include "Controller/Level/Records.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Data/ServerHour.h"
#include "Debug/Log.h"
#include "LoadMaterialDungeonProto.pb.h"
#include "Manager/Widgets.h"

// The map's third tab: the material dungeons and when they are open.

namespace {

constexpr int EventDungeon = 403;  // the map never lists it
constexpr int OpensAt = 5;         // hour
constexpr int Open = 1, OpenOnWeekdays = 2;

}  // namespace

void NLevelCtrl::SetEventViewInfo() {
  m_View.m_ScrollEventViewInfoContent.DestroyChildren();
  Request(
      tutorial::LoadMaterialDungeonRequest(),
      [this](const auto& answer) {
        Game().SetHuoDongEliteInfoAll(answer);
        CreatResourceReplicaItem();
      },
      [](int code) {
        if (code != result_code::LevelTooLow) OpenErrorDesPanel(code);
      });
}

void NLevelCtrl::CreatResourceReplicaItem() {
  m_View.m_ScrollEventViewInfoContent.DestroyChildren();
  auto& dungeons = Game().GetHuoDongEliteInfoAll()->chapterData;
  std::ranges::sort(dungeons, {}, &MaterialChapter::chapterId);
  Game().SaveResourceData(dungeons);
  const int hour = ServerHour();
  for (const MaterialChapter& dungeon : dungeons) {
    if (dungeon.chapterId == EventDungeon) continue;
    if (!Game().GetChapterConfig(dungeon.chapterId)) {
      Log::Error("no chapter", dungeon.chapterId);
      continue;
    }
    const Node row = AddRow(m_View.m_nLevelEventItemInfo, m_View.m_ScrollEventViewInfoContent);
    FillDungeon(row, dungeon, hour);
  }
  TheGuide().CheckGuideForce(Trigger::Redrawn, GetSessionId());
}

void NLevelCtrl::FillDungeon(Node row, const MaterialChapter& dungeon, int hour) {
  const LChapterConfig& chapter = *Game().GetChapterConfig(dungeon.chapterId);
  row.SetName(std::to_string(chapter.ChapterId));
  SetSprite(row.Find("Window/Image"), chapter.TitleBG);
  row.Find("Title").SetText(Tid(chapter.ChapterName));
  for (const int item : chapter.ItemList) AddItemWithoutCount(row.Find("Drops"), item);

  const auto& days = chapter.OpeningHours;
  // At night the rows tell what the morning brings, while the server's weekday may still be that of the day before.
  const int today = hour < OpensAt ? ServerWeekday() : Game().GetHuoDongEliteInfoAll()->weekday;
  const bool isClosed = dungeon.status == OpenOnWeekdays && std::ranges::find(days, today) == days.end();
  const bool isOpenToday = dungeon.status == Open || (dungeon.status == OpenOnWeekdays && !isClosed);
  row.Find("State").SetText(isClosed         ? ""
                            : !isOpenToday   ? Tid("TID_UI_LevelEvent_0002")
                            : hour < OpensAt ? Tid("TID_UI_LevelEvent_0003")
                                             : Tid("TID_UI_LevelEvent_0004"));
  row.Find("WeekLock").SetActive(isClosed);
  if (isClosed && !days.empty()) {
    int next = *std::ranges::min_element(days);  // of the coming week, unless one is left in this
    for (const int day : days)
      if (day > today && (next <= today || day < next)) next = day;
    row.Find("WeekLock").SetText(Tid("TID_UI_LevelEvent_0001", WeekdayName(next)));
  }

  const bool isTooHigh = Game().GetOwnLevel() < chapter.UnLock;
  row.Find("LevelLock").SetActive(isTooHigh);
  row.Find("LevelLock/Text").SetText(Tid("TID_UI_Common_0008", chapter.UnLock));
  row.Find("Normal").SetActive(!isTooHigh && !isClosed);
  row.Find("Closed").SetActive(!isTooHigh && isClosed);
  row.Find("Locked").SetActive(isTooHigh);
  if (isTooHigh) return;
  const std::string opens = isClosed ? row.Find("WeekLock").Text() : Tid("TID_Tips_LevelEvent_0001");
  OnTap(row, [this, hour, opens, id = dungeon.chapterId] {
    if (hour < OpensAt) return Refuse(opens);
    PlaySound(sound::Press);
    OpenWindow(EventLvChooseData{id});
  });
}
