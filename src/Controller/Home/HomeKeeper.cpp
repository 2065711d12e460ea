#include "Common/Guide.h"
#include "Controller/Home/HomeCtrl.h"
#include "Data/LDataManager.h"
#include "Excels/GuideTables.h"
#include "Excels/TextTables.h"
#include "Host/Random.h"
#include "Manager/Widgets.h"

namespace {
constexpr double TalkSeconds = 10;
constexpr int Offer = 2;  // a line that offers a weak guide
}  // namespace

void HomeCtrl::StartTalking() {
  LDataManager& data = Game();
  m_TalkIsDue = true;
  m_View.Talk.SetActive(false);
  if (!TheGuide().IsGuideForceComplete()) return;
  newObjectSetParent(data.GetLHousekeeperConfigByID(1).UI_Ani, m_View.Housekeeper.Find("Figure"));
  if (!TheGuide().iSReturnLockScrrrn()) Every(TalkSeconds, TalkSeconds, [this] { TalkOrPause(); });
}

void HomeCtrl::TalkOrPause() {
  if (m_TalkIsDue || TheGuide().isLGuide()) return Say();
  m_View.Talk.SetActive(false);
  m_TalkIsDue = true;
}

void HomeCtrl::Say() {
  LDataManager& data = Game();
  const std::vector<HousekeeperTalkEntry> lines = data.GetLHousekeeperConfigTalkList();
  if (lines.empty()) return;
  const HousekeeperTalkEntry& line = lines[host::Random(0, static_cast<int64_t>(lines.size()) - 1)];
  m_View.TalkText.SetText(Tid(line.text));
  m_View.TalkStart.SetActive(line.typevalue == Offer);
  if (line.typevalue == Offer) {
    const Node slot = m_View.TalkStart.Find("Icon");
    slot.DestroyChildren();
    if (const int icon = line.data->OpenSystemIcon.value_or(0)) TheUI().m_AssetDic.Create(icon, slot);
    OnTap(m_View.TalkStart, [guide = line.Id, this] {
      m_View.GuideTips.SetOpacity(0);
      TheGuide().CheckGuideForce(Trigger::Lesson, GetSessionId(), guide);
      ReportReady();  // what begins those lessons that start by themselves, too
    });
  }
  m_View.Talk.SetActive(true);
  m_View.Talk.Trigger("Talk");
  m_TalkIsDue = false;
}
