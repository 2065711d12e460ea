#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "View/Event/MiniGameRdClearPanel.h"

namespace {

// A poster for the balloon game, and the way into it.
class MiniGameRdClearCtrl : public EventPage<MiniGameRdClearPanel> {
 public:
  using EventPage::EventPage;

 private:
  void Fill() override {
    After(0, [this] { ReportReady(); }, host::Clock::Real);  // when the tap that opened the page has ended its step
    const ActivityListEntry* balloon = FindActivity(ENUM_Event::ActivityBalloon);
    if (!balloon) return;
    m_View.BtnGo.OnPress([this, level = balloon->levelLimit] {
      if (Game().GetOwnLevel() < level) return Refuse(Tid("TID_Tips_ActivityByWorldBoss_0001") + std::to_string(level));
      CoverWith({UISessionID::BalloonGame, ActivityScreenData{m_Entry}});
    });
    m_View.PlayDes.SetText(Tid("TID_UI_MiniGameRdClear_0001"));
    m_View.Time.SetText(Tid("TID_UI_MiniGameRdClear_0002"));
    m_View.NeedLv.SetText(balloon->levelLimit);
    for (const int id : Game().m_DefCfg.ActivityDetailsBalloon)
      AddItemWithoutCount(m_View.ItemList, id, {.istop = true, .lenth = 80});
  }
};

}  // namespace

REGISTER_SCREEN(MiniGameRdClearCtrl, MiniGameRdClear);
