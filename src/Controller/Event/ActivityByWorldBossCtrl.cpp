#include <algorithm>

#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Data/ReadRecord.h"
#include "Excels/DefaultTable.h"
#include "Manager/Widgets.h"
#include "View/Event/ActivityByWorldBossPanel.h"
#include "WorldBossLoadProto.pb.h"

namespace {

// The week's world bosses, a tile each. Today's leads to the fight.
class ActivityByWorldBossCtrl : public EventPage<ActivityByWorldBossPanel> {
 public:
  using EventPage::EventPage;

 private:
  void Fill() override {
    Listen(EVENT_NEW_DATE, [this] { Load(); });  // which has another boss
    Load();
  }

  void Load() {
    Request(tutorial::WorldBossLoadRequest(), [this](const auto& answer) {
      Game().SetWordBoss(ReadRecord<WorldBossRecord>(answer));
      if (is_shown) SetEventViewInfo();
    });
  }

  void SetEventViewInfo() {
    const WorldBossRecord record = *Game().GetWordBoss();
    for (size_t i = 0; i < std::min(record.worldBossInfoList.size(), m_View.Days.size()); ++i) {
      SetLevelEventItemInfo(m_View.Days[i], record.worldBossInfoList[i], record.weekDay);
      ReportReady();
    }
  }

  // The level lock only tells; the fight itself is the server's to refuse.
  void SetLevelEventItemInfo(Node tile, const WorldBossInfo& boss, int weekDay) {
    const bool isToday = boss.openTime == weekDay, isTooLow = isToday && Game().GetOwnLevel() < boss.needLevel;
    const auto show = [&](const char* part, const char* icon, bool shown, const std::string& text) {
      tile.Find(part).SetActive(shown);
      tile.Find(part).Find("Text").SetText(text);
      tile.Find("StateIcon").Find(icon).SetActive(shown);
    };
    const LDefaultConfig& constants = Game().m_DefCfg;
    show("Time", "Normal", isToday && !isTooLow,
         constants.WorldBoss_LevelStart + ":00 -- " + constants.WorldBoss_LevelEnd + ":00");
    show("LvLock", "LvLock", isTooLow, Tid("TID_UI_Common_0008", boss.needLevel));
    show("TimeLock", "TimeLock", !isToday, Tid("TID_UI_LevelEvent_0001", WeekdayName(boss.openTime)));
    if (isToday) tile.Find("Button").OnPress([this] { CoverWith(UISessionID::WorldBoss); });
    host::Guard([&] { SetSprite(tile.Find("LevelIcon"), boss.bossCoverId); });
  }
};

}  // namespace

REGISTER_SCREEN(ActivityByWorldBossCtrl, ActivityByWorldBoss);
