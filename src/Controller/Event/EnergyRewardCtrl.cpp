#include <algorithm>
#include <utility>

#include "OperationsActivityGetRewardProto.pb.h"
#include "View/Event/EnergyRewardPanel.h"

namespace {

// Tasks that give points, and chests that open at certain sums of them.
class EnergyRewardCtrl : public EventPage<EnergyRewardPanel> {
 public:
  using EventPage::EventPage;

 private:
  void Fill() override {
    ShowPeriod();
    Refresh(true);
  }

  void Draw() override {
    m_View.TaskContent.DestroyChildren();
    ClearRows(m_View.AwardItem, m_View.AwardContent);

    const std::vector<int> chestIds = m_Params["RewardList"].Numbers();
    std::vector<ActivityMission> chests, tasks;
    for (const ActivityMission& mission : Missions())
      (std::ranges::count(chestIds, mission.missionId) > 0 ? chests : tasks).push_back(mission);
    std::ranges::stable_sort(tasks, {}, &ActivityMission::status);
    std::ranges::sort(chests, {}, &ActivityMission::missionId);

    for (const ActivityMission& task : tasks) host::Guard([&] { AddTask(task); });
    int before = 0;
    for (const ActivityMission& chest : chests) AddChest(chest, std::exchange(before, chest.targetNeed));
    if (!chests.empty()) ShowPoints(chests);
  }

  void AddTask(const ActivityMission& task) {
    const bool isMet = task.status == mission_status::Claimable;
    std::string title = Tid(task.title, task.targetNeed);
    if (!isMet) title += host::Format(" (%d/%d)", task.step, task.targetNeed);
    const std::vector<ServerJson> awards = ServerJson(task.awardStr).List();
    const Node row = TheUI().m_AssetDic.Form(isMet ? "RewardItemFinish" : "RewardItem").Create(m_View.TaskContent);
    row.SetName(std::to_string(task.missionId));
    row.Find("Title/Name").SetText(title);
    if (!awards.empty()) row.Find("Get").SetText(Tid("TID_UI_EnergyReward_Gives", awards.back().At(2).Number()));
  }

  // `before` is what the chest before this one needs.
  void AddChest(const ActivityMission& mission, int before) {
    const Node chest = AddRow(m_View.AwardItem, m_View.AwardContent, std::to_string(mission.missionId));
    const bool isReached = mission.step >= mission.targetNeed;
    chest.Find("Need/Value").SetText(mission.targetNeed);
    chest.Find("BGItemGet").SetActive(mission.status == mission_status::Claimable);
    chest.Find("Finish").SetActive(mission.status == mission_status::Claimed);
    chest.Find("ItemGetPoint").SetActive(isReached);
    const double way = std::max(1.0, static_cast<double>(mission.targetNeed) - before);
    chest.Find("Percentage").SetFill(isReached ? 1 : (static_cast<double>(mission.step) - before) / way);
    for (const ItemInfo& item : RewardsOf(mission)) {
      const Node button = AddItem(chest.Find("ItemPoint"), item).Button;
      if (mission.status != mission_status::Claimable) continue;
      button.ClearHook();
      button.OnPress([this, chest, id = mission.missionId] { OpenChest(chest, id); });
    }
  }

  void ShowPoints(const std::vector<ActivityMission>& chests) {
    const int points = chests.back().step;
    const auto next = std::ranges::find_if(chests, [&](const auto& chest) { return chest.targetNeed > points; });
    m_View.Value1.SetText(points);
    m_View.Value2.SetText(next == chests.end() ? 0 : int64_t{next->targetNeed} - points);
    m_View.StartMark.SetActive(points > 0);
    m_View.EndMark.SetActive(next == chests.end());
  }

  void OpenChest(Node chest, int missionId) {
    if (chest.Find("Finish").Active()) return;
    PlaySound(sound::Press);
    tutorial::OperationsActivityGetRewardRequest request;
    request.set_actmissionid(missionId);
    Ask(request, [this, chest](const auto& answer) {
      chest.Find("BGItemGet").SetActive(false);
      chest.Find("Finish").SetActive(true);
      Reward(ItemInfos(answer.item()));
    });
  }
};

}  // namespace

REGISTER_SCREEN(EnergyRewardCtrl, EnergyReward);
