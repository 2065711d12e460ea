/*
 * Shows one of two faces, picked by the UIType it was opened with. The hunt side asks the server
 * for the current hunt and shows that there is none, that it is running or that it has finished; a
 * claim leads on to the result screen. The snatch side fills a slot for each drawing in the config
 * and leads on to the teams that carry it. Both logs are fetched by one template when their button
 * is tapped.
 */
#include <algorithm>
#include <string>
#include <vector>

#include "Common/Records/ShopData.h"
#include "Common/TimeText.h"
#include "Controller/Hunting/Records.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "RaiderGetLogsProto.pb.h"
#include "TreasureHuntGetInfoProto.pb.h"
#include "TreasureHuntGetLogsProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/IfLost.h"
#include "UIScripts/Screen.h"
#include "View/Hunting/HuntingHomePanel.h"

namespace {

constexpr int LongestStage = 4;  // every hunt takes that long

// Stage ids count from 1 and the table from 0, so stage 4 is entry 3. An id outside the table
// makes at throw.
const SearchStage& StageOf(int id) { return Game().m_DefCfg.Treasure_SearchStage.at(id - 1); }

// The entrance of the treasure hunt or of the snatch, whichever the opener chose.
class HuntingHomeCtrl : public Screen<HuntingHomePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening([this] {
      ReportReady();
      OfferLesson(Trigger::Ready);
    });
    SetCurrency(Wealth::None, Wealth::None, Wealth::Vigor);
    LeaveOn(m_View.LeaveBut, [] { PlayMusic(music::Home); });
    OnTap(m_View.RuleBut, [this] { OpenAbove(UISessionID::HuntingRule); });
    OfferLog<tutorial::TreasureHuntGetLogsRequest>(m_View.FindRecordBut, UISessionID::FindRecording);
    OfferLog<tutorial::RaiderGetLogsRequest>(m_View.SnatchRecordBut, UISessionID::SnatchRecording);
    m_View.ShopBut.OnPress([this] { LeaveFor(ShopData{shop_tab::Arena}); });

    const int mode = Data<HuntingHomeData>().UIType;
    if (mode == HuntingHomeData::Hunt) ShowHunt();
    if (mode == HuntingHomeData::Snatch) ShowSnatch();
  }

 private:
  template <typename Message>
  void OfferLog(Node button, std::string_view log) {
    // The message type decides which log is asked for. The server's time goes along with the
    // raids, because the log measures their age against it.
    OnTap(button, [this, log] {
      PlaySound(sound::Press);
      Request(Message(), [log](const auto& answer) {
        OpenWindow(log, RaidLogData{{answer.logs().begin(), answer.logs().end()}, answer.createtimemills()});
      });
    });
  }

  // ---- The hunt ----

  void ShowHunt() {
    m_View.Hunt.SetActive(true);
    m_View.FindRecordBut.SetActive(true);
    // Claim comes back here when its answer is lost, so the finished state and its icons are
    // cleared before the server tells the present one.
    m_View.Finished.SetActive(false);
    ReturnWidgets();
    Request(tutorial::TreasureHuntGetInfoRequest(), [this](const auto& answer) {
      if (answer.trehuntinfolist().empty()) return ShowNone();
      // Only the last hunt of the list is shown. It may be read because an empty list has returned
      // above.
      const tutorial::TreasureHuntInfo& hunt = *answer.trehuntinfolist().rbegin();
      hunt.raidertimeremaining() == 0 ? ShowFinished(hunt) : ShowRunning(hunt);
    });
  }

  void ShowNone() {
    m_View.None.SetActive(true);
    m_View.StartBut.SetActive(true);
    OnTap(m_View.StartBut, [this] { OpenAbove(HuntingFindData{1, StageOf(LongestStage)}); });
  }

  // Time and bar stand still; only the story goes on.
  void ShowRunning(const tutorial::TreasureHuntInfo& hunt) {
    // The table holds minutes, the server sends seconds. A stage of 240 with 3600 left has a total
    // of 14400, which puts the bar at 0.75 and starts the story at 10800.
    const int stage = hunt.raiderstageid(), total = StageOf(stage).Time * 60, left = hunt.raidertimeremaining();
    const Duration time = DayToClock(left);
    m_View.Running.SetActive(true);
    m_View.Time.SetText(Tid("TID_UI_HuntingHome_0100", time.hours, time.minutes));
    m_View.Bar.SetFill(1 - static_cast<double>(left) / total);
    // The count lives in the lambda's own copy and grows by one with each call. Both ends of a
    // band belong to it, and where two bands overlap the later one in the table wins, as the loop
    // runs on. A negative count shows no text.
    const auto tell = [this, stage, elapsed = total - left]() mutable {
      if (elapsed < 0) return;
      for (const SearchText& band : Game().m_DefCfg.Treasure_SearchDes)
        if (band.StageID == stage && band.SearchTimeLower <= elapsed && elapsed <= band.SearchTimeUpper)
          m_View.Progress.SetText(Tid(band.Des));
      ++elapsed;
    };
    Every(0.04, 1, tell, host::Clock::Real);
  }

  void ShowFinished(const tutorial::TreasureHuntInfo& hunt) {
    constexpr size_t MostRewards = 3;
    m_View.Finished.SetActive(true);
    OnTap(m_View.ClaimBut, [this] { Claim(); });
    const std::vector<ItemInfo> rewards = KnownItems(ItemInfos(hunt.item()));
    for (size_t i = 0; i < std::min(rewards.size(), MostRewards); ++i)
      AddItem(m_View.Rewards, rewards[i], {.istop = true, .lenth = 10});
  }

  // The answer's raids and items travel in the result screen's data. If the answer is lost,
  // ShowHunt asks again, since the server alone knows whether the claim went through.
  void Claim() {
    PlaySound(sound::Confirm);
    Request(
        tutorial::TreasureHuntSettleRequest(),
        [this](const auto& answer) {
          Close();
          OpenWindow(FindFinishData{{answer.logs().begin(), answer.logs().end()}, ItemInfos(answer.items())});
        },
        IfLost([this] { ShowHunt(); }));
  }

  // ---- The snatch ----

  void ShowSnatch() {
    m_View.Snatch.SetActive(true);
    m_View.SnatchRecordBut.SetActive(true);
    for (const RobTarget& kind : Game().m_DefCfg.Treasure_RobUnLock) {
      // Slots are found by item id, so each drawing in the table needs a node of that name in the
      // view.
      const Node slot = m_View.Snatch.Find(std::to_string(kind.ItemID));
      AddItemWithoutCount(slot.Find("Icon"), kind.ItemID);
      slot.Find("Name").SetText(Tid(Game().GetItemConfigByID(kind.ItemID).ItemName));
      slot.Find("Have").SetText(Tid("TID_UI_HuntingHome_Have"));
      slot.Find("Count").SetText(Game().GetItemCount(kind.ItemID));
      slot.Find("Lock").SetActive(Game().GetOwnLevel() < kind.UnLock);
      slot.Find("Lock/Text").SetText(Tid("TID_UI_Common_0008", kind.UnLock));
      // Locked slots can be tapped too; ChooseDrawing compares the level again and gives the
      // reason for the refusal.
      OnTap(slot, [this, &kind] { ChooseDrawing(kind); });
    }
  }

  void ChooseDrawing(const RobTarget& kind) {
    if (Game().GetOwnLevel() < kind.UnLock) return Refuse(Tid("TID_Tips_HuntingHome_0001"));
    // The hub is moved away and not closed, because the cancel button of the next screen moves it
    // back.
    MoveAway(GetSessionId());
    OpenAbove(HuntingSnatchData{kind});
  }
};

}  // namespace

REGISTER_SCREEN(HuntingHomeCtrl, HuntingHome);
