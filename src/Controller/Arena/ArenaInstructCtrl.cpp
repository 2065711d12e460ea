#include <cmath>
#include <string>
#include <vector>

#include "ArenaLoadDataProto.pb.h"
#include "ArenaWantedRewardProto.pb.h"
#include "Common/TimeText.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Excels/ArenaTables.h"
#include "UIScripts/Screen.h"
#include "View/Arena/ArenaInstructPanel.h"

namespace {

// The ladder's bounty board: three slots, each with a task or with the time until its next one.
class ArenaInstructCtrl : public Screen<ArenaInstructPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    CloseOn(m_View.BGBut);
    SendArenaLoadData();
  }

 private:
  struct Cooldown {
    Node Time;
    double End;  // by the date: the machine may sleep
  };

  void SendArenaLoadData() {
    Request(tutorial::ArenaLoadDataRequest(), [this](const auto& answer) { Refresh(answer); });
  }

  void Refresh(const tutorial::ArenaLoadDataResponse& state) {
    m_Cooldowns.clear();
    for (const auto& bounty : state.wanted()) {
      if (bounty.fence() < 1 || bounty.fence() > std::ssize(m_View.Slots)) continue;
      const Node slot = m_View.Slots[bounty.fence() - 1];
      slot.Find("Task").SetActive(bounty.cd() == 0);
      slot.Find("Cooldown").SetActive(bounty.cd() != 0);
      if (bounty.cd() == 0)
        ShowTask(slot.Find("Task"), bounty);
      else
        m_Cooldowns.emplace_back(Cooldown{slot.Find("Cooldown/Time"), host::Date() + bounty.cd()})
            .Time.SetText(SecondsToClock(bounty.cd()));
    }
    m_Countdown.Endless(host::Clock::Game, 1, 1, [this] { CountDown(); });
  }

  void ShowTask(Node block, const tutorial::ArenaWantedInfo& bounty) {
    const LPVPRewardConfig& task = Game().GetLPVPRewardConfigByID(bounty.taskid());
    block.Find("Name").SetText(Tid(task.Name));
    block.Find("Progress")
        .SetText(host::Format("[ %s%s/%s ]", Tid("TID_UI_ArenaInstruct_0002"), bounty.step(), task.TargetNeed));
    block.Find("TakeBut").SetActive(bounty.step() == task.TargetNeed);
    block.Find("NotFinished").SetActive(bounty.step() != task.TargetNeed);
    ReturnWidgets(block);
    for (const ItemInfo& item : KnownItems(ItemInfos(bounty.items()))) AddItem(block.Find("Rewards"), item);
    OnTap(block.Find("TakeBut"), [this, bounty] { Take(bounty); });
  }

  void Take(const tutorial::ArenaWantedInfo& bounty) {
    PlaySound(sound::Press);
    tutorial::ArenaTakeWantedRewardRequest request;
    request.set_fenceid(bounty.fence());
    Request(request, [this, bounty] { ShowAwards(bounty.items(), Kept([this] { SendArenaLoadData(); })); });
  }

  void CountDown() {
    for (Cooldown& cooldown : m_Cooldowns) {
      const double left = std::round(cooldown.End - host::Date());
      if (left <= 0) {
        m_Countdown.Cancel();
        return SendArenaLoadData();
      }
      cooldown.Time.SetText(SecondsToClock(left));
    }
  }

  std::vector<Cooldown> m_Cooldowns;
  ScreenTimer m_Countdown{*this};
};

}  // namespace

REGISTER_SCREEN(ArenaInstructCtrl, ArenaInstruct);
