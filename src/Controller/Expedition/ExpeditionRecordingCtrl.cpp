#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "Common/TextTools.h"
#include "Controller/Expedition/Records.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Excels/Formulas/Boards.h"
#include "Excels/ItemTables.h"
#include "Host/Json.h"
#include "UIScripts/Screen.h"
#include "View/Expedition/ExpeditionRecordingPanel.h"
#include "ZCleanerLogProto.pb.h"

namespace {

constexpr int RowsInSight = 7, LiveRows = 10;

std::string TimeAgo(int seconds) {
  constexpr int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
  constexpr std::pair<int, const char*> Units[] = {{365 * Day, "TID_UI_ZCleaner_0015"},
                                                   {30 * Day, "TID_UI_ZCleaner_0010"},
                                                   {Day, "TID_UI_ZCleaner_0011"},
                                                   {Hour, "TID_UI_ZCleaner_0012"},
                                                   {Minute, "TID_UI_ZCleaner_0013"}};
  for (const auto& [length, text] : Units)
    if (seconds >= length) return Tid(text, seconds / length);
  return Tid("TID_UI_ZCleaner_0014", seconds);
}

// Empty for a text that holds no list of rewards.
std::string RewardText(const std::string& json) {
  const host::Json rewards = host::TryReadJson(json);
  std::string text;
  if (!rewards.is_array()) return text;
  for (const host::Json& reward : rewards) {
    const int id = static_cast<int>(ToNumber(host::TextOf(reward, "id")).value_or(0));
    if (id == 0 || !IsKnownItem(id)) continue;
    if (!text.empty()) text += Tid("TID_UI_Board_Comma");
    text += Tid("TID_UI_Board_Reward", Tid(Game().GetItemConfigByID(id).ItemName), host::TextOf(reward, "num"));
  }
  return text;
}

std::string Replaced(std::string text, const std::string& mark, const std::string& value) {
  for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += value.size()) text.replace(at, mark.size(), value);
  return text;
}

void FillRow(Node row, const tutorial::ZCleanerLogInfo& entry) {
  row.Find("Time").SetText(TimeAgo(entry.timediff()));
  const std::string name = Tid(Game().GetZCleanerEventConfigByID(entry.eventid()).EventName);
  const std::string line =
      Replaced(Tid(entry.issuccess() ? "TID_UI_ZCleaner_0006" : "TID_UI_ZCleaner_0007"), "{111}", name);
  row.Find("Des").SetText(entry.issuccess() ? Replaced(line, "{112}", RewardText(entry.reward())) : line);
}

// What became of the instructions of one board, the newest first.
class ExpeditionRecordingCtrl : public Screen<ExpeditionRecordingPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    tutorial::ZCleanerLogRequest request;
    request.set_zcleanertype(Data<ExpeditionRecordingData>().zcleanerType);
    Open(request, request.zcleanertype() == board::Timed);
  }

 protected:
  void Open(const tutorial::ZCleanerLogRequest& request, bool isOfErrands) {
    CloseOn(m_View.btnExit);
    if (isOfErrands) m_View.Title.SetText(Tid("TID_UI_Board_ErrandLog"));
    Request(request, [this](const auto& answer) { Show({answer.cleanerlog().begin(), answer.cleanerlog().end()}); });
  }

 private:
  void Show(std::vector<tutorial::ZCleanerLogInfo> log) {
    std::ranges::stable_sort(log, {}, &tutorial::ZCleanerLogInfo::timediff);
    host::ListSetup list{.live = LiveRows, .start = 10};
    for (size_t place = 0; place < log.size(); ++place) list.keys.push_back(std::to_string(place));
    list.fill = [log](Node row, const std::string&, int place) { FillRow(row, log[place - 1]); };
    m_View.Scroll.SetList(std::move(list));
    m_View.Scroll.SetScrollOn(false, std::ssize(log) > RowsInSight);
    m_View.Empty.SetActive(log.empty());
  }
};

// The same for both boards at once.
class CleanRecordingCtrl : public ExpeditionRecordingCtrl {
 public:
  using ExpeditionRecordingCtrl::ExpeditionRecordingCtrl;
  void OnPostLoad() override { Open({}, true); }
};

}  // namespace

REGISTER_SCREEN(ExpeditionRecordingCtrl, ExpeditionRecording);
REGISTER_SCREEN(CleanRecordingCtrl, CleanRecording);
