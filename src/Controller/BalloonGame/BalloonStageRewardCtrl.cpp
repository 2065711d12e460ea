#include <algorithm>
#include <string>

#include "BalloonActivityGetRewardProto.pb.h"
#include "BalloonActivityGetTimesDataProto.pb.h"
#include "Controller/BalloonGame/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ActivityTables.h"
#include "Excels/ItemTables.h"
#include "Excels/RowOf.h"
#include "UIScripts/Activity.h"
#include "UIScripts/IfLost.h"
#include "UIScripts/Screen.h"
#include "View/BalloonGame/BalloonStageRewardPanel.h"

namespace {

// The rewards for playing the balloon game so many times.
class BalloonStageRewardCtrl : public Screen<BalloonStageRewardPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    CloseOn(m_View.btnExit);
    for (const auto& task : Data<BalloonStageRewardData>().taskList) host::Guard([&] { SetRewardItem(task); });
  }

 private:
  void SetRewardItem(const BalloonStageRewardData::Task& task) {
    const auto& quest = tables::RowOf<LActivityBalloonQuestConfig>(task.questId);
    const Node row = AddRow(m_View.RewardItem1, m_View.RewardItem_Content, std::to_string(task.questId));
    row.Find("textTit1").SetText(Tid("TID_UI_BalloonStageReward_0010", quest.Condition));
    row.Find("textTit2").SetText(host::Format("[ %d/%d ]", std::min(task.step, quest.Condition), quest.Condition));
    if (const AwardLevelBand* band = Game().GetAwardLevelConfig(quest.AwardBox, Game().GetOwnLevel()))
      for (const ItemCount& reward : band->AwardList) AddItem(row.Find("Items"), {reward.Id, reward.Count});
    ShowOnly(row, task.isTake ? "GotBtn" : task.step >= quest.Condition ? "CanGetBtn" : "CantGetBtn");
    OnTap(row.Find("CanGetBtn"), [this, row, id = task.questId] { Claim(row, id); });
  }

  static void ShowOnly(Node row, std::string_view state) {
    for (const char* each : {"GotBtn", "CanGetBtn", "CantGetBtn"}) row.Find(each).SetActive(each == state);
  }

  void Claim(Node row, int questId) {
    PlaySound(sound::Press);
    tutorial::BalloonActivityGetRewardRequest request;
    request.set_id(questId);
    const auto claimed = [this, row](const auto& answer) {
      ShowTaken(row);
      ShowAwards(answer.itemlist());
    };
    Request(request, claimed, IfLost([this, row, questId] { AskWhetherTaken(row, questId); }));
  }

  void AskWhetherTaken(Node row, int questId) {
    Request(tutorial::BalloonActivityGetTimesDataRequest(), [this, row, questId](const auto& answer) {
      for (const auto& task : answer.tasklist())
        if (task.questid() == questId && task.istake()) ShowTaken(row);
    });
  }

  // The lobby's red dot follows.
  void ShowTaken(Node row) {
    if (row) ShowOnly(row, "GotBtn");
    const ActivityListEntry& entry = Data<BalloonStageRewardData>().Data;
    Game().SendActivityTotalInfoByEnum(TypeOf(entry), entry.activityId, [] { EVENT_DATA_UPDATE(); });
  }
};

}  // namespace

REGISTER_SCREEN(BalloonStageRewardCtrl, BalloonStageReward);
