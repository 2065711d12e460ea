#include <algorithm>
#include <string>

#include "Controller/Expedition/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ArenaTables.h"
#include "UIScripts/Awards.h"
#include "UIScripts/ClaimButton.h"
#include "UIScripts/IfLost.h"
#include "UIScripts/Screen.h"
#include "View/Expedition/ExpeditionStageRewardPanel.h"
#include "ZCleanerTakeQuestProto.pb.h"

namespace {

// The day's stage quests of the boards, as the opener has loaded them.
class ExpeditionStageRewardCtrl : public Screen<ExpeditionStageRewardPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<ExpeditionStageRewardData>();
    GateOpening();
    CloseOn(m_View.btnExit, data.closeCallBack);
    for (const auto& quest : data.QuestList.quest()) host::Guard([&] { AddQuest(quest, data.QuestList.rolelevel()); });
  }

 private:
  void AddQuest(const tutorial::ZCleanerQuestInfo& quest, int level) {
    const LZCleanerQuestConfig& cfg = Game().GetZCleanerQuestConfigByID(quest.questid());
    const Node row = TheUI().m_AssetDic.Form("ExpeditionStageRewardItem").Create(m_View.Content);
    row.SetName(std::to_string(cfg.Id));
    row.Find("textTit1").SetText(Tid(cfg.QuestName));
    row.Find("textTit2").SetText(Tid("TID_UI_ZCleaner_0003", std::min(quest.step(), cfg.Condition), cfg.Condition));
    for (const ItemInfo& award : AwardItems(cfg.AwardBox, level)) AddItem(row.Find("Items"), award);
    const Node button = row.Find("Button");
    const bool isReached = quest.step() >= cfg.Condition;
    ShowClaim(button, quest.istake(), isReached);
    if (isReached && !quest.istake()) button.OnPress([this, button, id = cfg.Id] { Take(button, id); });
  }

  void Take(Node button, int quest) {
    PlaySound(sound::Press);
    tutorial::ZCleanerTakeQuestRequest request;
    request.set_questid(quest);
    Request(
        request,
        [button](const auto& answer) {
          ShowClaim(button, true, true);
          button.OnPress({});
          ShowAwards(answer.item());
        },
        IfLost([this] {
          Close();
          if (const auto& loadAgain = Data<ExpeditionStageRewardData>().closeCallBack) loadAgain();
        }));
  }
};

}  // namespace

REGISTER_SCREEN(ExpeditionStageRewardCtrl, ExpeditionStageReward);
