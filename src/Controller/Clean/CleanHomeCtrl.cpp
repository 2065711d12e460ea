#include <functional>
#include <list>
#include <optional>
#include <string>
#include <vector>

#include "CheckZCEventProto.pb.h"
#include "Common/Records/ShopData.h"
#include "Common/TimeText.h"
#include "Controller/Clean/Records.h"
#include "Controller/POP/Records.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Data/OpenErrorDesPanel.h"
#include "Excels/Formulas/Boards.h"
#include "GetZCleanerEventInfoProto.pb.h"
#include "Manager/Widgets.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/Screen.h"
#include "UseToolZCleanerEventProto.pb.h"
#include "View/Clean/CleanHomePanel.h"

namespace {

using Instruction = tutorial::ZCleanerEventInfo;
constexpr int Qualities = 5;

void ShowLook(Node entry, const LZCleanerEventConfig& row) {
  for (int quality = 1; quality <= Qualities; ++quality) {
    const Node frame = entry.Find("Quality" + std::to_string(quality));
    frame.Find("Title").SetText(Tid(row.EventName));
    if (row.EventLevel >= 1 && row.EventLevel <= Qualities) frame.SetActive(quality == row.EventLevel);
  }
  newObjectSetParent(row.EventBG, entry.Find("Window/BG"), true);
  newObjectSetParent(row.EventIcon, entry.Find("Icon"), true);
}

// What follows a check or a speed-up of that instruction.
auto ShowsResultOf(const Instruction& instruction) {
  return [claim = RequestAbout<tutorial::GetRewardZCleanerEventRequest>(instruction)](const auto& outcome) {
    PlaySound(sound::Press);
    OpenWindow(CleanEventResultData{ItemInfos(outcome.baseitems()), ItemInfos(outcome.extraitems()), claim});
  };
}

// The board of the timed instructions: heroes are sent on them, hurried and welcomed back.
class CleanHomeCtrl : public Screen<CleanHomePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening([this] { ReportReady(); });
    SetCurrency(Wealth::None, Wealth::AdvanceItem, Wealth::XinDongli);
    LeaveOn(m_View.LeaveBut, [] { PlayMusic(music::Home); });
    OnTap(m_View.RuleBut, [this] { OpenAbove(UISessionID::ExpeditionRule); });
    OnTap(m_View.LogBut, [this] { OpenAbove(ExpeditionRecordingData{board::Timed}); });
    OnTap(m_View.ShopBut, [this] { LeaveFor(ShopData{shop_tab::Expedition}); });
    OnTap(m_View.StageBut, [this] { m_QuestList ? OpenQuests() : GetStageReward([this] { OpenQuests(); }); });
    Listen(EVENT_NEW_ATTEMPTS, [this] { m_QuestList.reset(); });
    OfferLesson(Trigger::Lesson);
    ResetPlane();
  }

 private:
  // ---- The list ----

  void ResetPlane() {
    m_Countdowns.clear();
    tutorial::GetZCleanerEventInfoRequest request;
    request.set_zcleanertype(board::Timed);
    Request(request, [this](const auto& answer) {
      m_View.List.DestroyChildren();
      m_Instructions.assign(answer.zcleanerevent().begin(), answer.zcleanerevent().end());
      int place = 0, working = 0;
      for (const Instruction& instruction : m_Instructions) {
        host::Guard([&] { SetCleanEventItemPre(instruction, ++place); });
        working += instruction.heroidlist_size();
      }
      m_View.Working.SetText(working);
      m_View.Standby.SetText(std::ssize(Game().GetSaveHeroList()) - working);
      GetStageReward();
    });
  }

  void SetCleanEventItemPre(const Instruction& instruction, int place) {
    const LZCleanerEventConfig& row = Game().GetZCleanerEventConfigByID(instruction.id());
    const Node entry = AddRow(m_View.ItemPre, m_View.List, "ItemPre" + std::to_string(place));
    UpdateCleanEventItemPre(entry, instruction);
    ShowLook(entry, row);
  }

  void UpdateCleanEventItemPre(Node entry, const Instruction& instruction) {
    const int state = instruction.eventstate();
    const bool isIdle = state == event_state::Idle || state == event_state::Over;
    const auto offer = [&](const char* button, bool isShown, std::function<void()> action) {
      entry.Find(button).SetActive(isShown);
      OnTap(entry.Find(button), std::move(action));
    };
    offer("StartBut", isIdle, [this, instruction] { LeaveFor(CleanEventData{instruction, m_Instructions}); });
    offer("SpeedUpBut", state == event_state::UnderWay, [this, instruction] { AskToSpeedUp(instruction); });
    offer("FinishBut", state == event_state::Finished, [this, instruction] {
      Request(RequestAbout<tutorial::CheckZCEventRequest>(instruction), ShowsResultOf(instruction));
    });
    entry.Find("Mark").SetActive(isIdle);
    entry.Find("Time").SetActive(state != event_state::Finished);
    entry.Find("Time/Value").SetText(SecondsToClock(instruction.eventdowntime()));
    if (state == event_state::UnderWay) AutomaticRefeshTime(entry.Find("Time"), instruction.eventdowntime());
  }

  // At zero the entry stays as it is until the board is loaded again.
  void AutomaticRefeshTime(Node time, int seconds) {
    time.Find("Label").SetText(Tid("TID_UI_Board_TimeLeft"));
    const double end = host::Date() + seconds;
    const auto tick = [this, value = time.Find("Value"), end, seconds]() mutable {
      if (host::Date() + seconds > end + 60) return ResetPlane();  // the machine has slept
      value.SetText(SecondsToClock(--seconds));
    };
    m_Countdowns.emplace_back(*this).Repeat(host::Clock::Game, 0.04, 1, seconds, tick);
  }

  // ---- Hurrying ----

  // The question stays open below the result, which closes it.
  void AskToSpeedUp(const Instruction& instruction) {
    const int count = SpeedUpCost(instruction.eventdowntime());
    OpenAbove(CostDialog(Tid("TID_UI_Board_AskSpeedUp", count), item::SpeedUpTool, count,
                         Kept([this, instruction] { SpeedUp(instruction); })));
  }

  // A lost answer is no shortage. The question is still there, and what was served is not paid twice.
  void SpeedUp(const Instruction& instruction) {
    Request(RequestAbout<tutorial::UseToolZCleanerEventRequest>(instruction), ShowsResultOf(instruction),
            [this](int code) {
              code == MessageAnswer::Lost ? OpenErrorDesPanel(code) : Refuse(Tid("TID_Tips_Board_NoSpeedUp"));
            });
  }

  // ---- The stage quests ----

  void GetStageReward(std::function<void()> loaded = {}) {
    Request(tutorial::ZCleanerLoadQuestRequest(), [this, loaded = std::move(loaded)](const auto& answer) {
      m_QuestList = answer;
      if (loaded) loaded();
    });
  }

  void OpenQuests() {
    OpenAbove(ExpeditionStageRewardData{*m_QuestList, Kept([this] { GetStageReward(); })});
  }

  std::vector<Instruction> m_Instructions;
  std::list<ScreenTimer> m_Countdowns;
  std::optional<tutorial::ZCleanerLoadQuestResponse> m_QuestList;
};

}  // namespace

REGISTER_SCREEN(CleanHomeCtrl, CleanHome);
