#include <algorithm>
#include <climits>

#include "Controller/BattleOptions/Records.h"
#include "Controller/Level/ChapterStars.h"
#include "Controller/Level/LevelCtrl.h"
#include "Controller/Level/Records.h"
#include "Controller/POP/Records.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Data/OpenErrorDesPanel.h"
#include "Data/TeamStore.h"
#include "DungeonResetPKTimesProto.pb.h"
#include "DungeonSettleProto.pb.h"
#include "DungeonSweepProto.pb.h"
#include "EnterDungeonProto.pb.h"
#include "Manager/ReEntry.h"
#include "Manager/Widgets.h"
#include "UIScripts/BattleResults.h"
#include "UIScripts/CurrencyBar.h"
#include "View/Level/LevelInformationPanel.h"

namespace {

// A main or elite level before the battle. It starts the battle, settles it, sweeps, and buys back attempts.
class PvELevelInformationCtrl : public LevelCtrl {
 public:
  using LevelCtrl::LevelCtrl;
  UIView& View() override { return m_View; }

  void OnPostLoad() override {
    GateOpening([this] { ReportReady(); });
    const LLevelConfig& level = Game().GetLevelConfigByID(Data<PvELevelInformationData>().DungeonId);
    const LChapterConfig& chapter = *Game().GetChapterByLevelID(level.Id);
    m_Chapter = chapter.Id;
    ShowLevel(level, Game().GetMaxStar(level.Id));
    SetCurrency(Wealth::None, Wealth::LevelStar, Wealth::Vit);
    ShowStarsOf(chapter);  // the battle before may have brought some
    m_View.Name.SetText(Tid(level.Name));
    m_View.Introduce.SetText(Tid(level.Dec));
    SetSprite(m_View.Image, level.LevelTitleBG);
    ShowTeam(m_View.Team, m_Level->Type);
    ShowAttempts();
    Listen(EVENT_REENTERED, [this] { ShowAttempts(); });
    Listen(EVENT_NEW_ATTEMPTS, [this] { ShowAttempts(); });

    LeaveOn(m_View.LeaveBut);
    OnTap(m_View.AdjustmentBut, [this] { PickTeam(); });
    OnTap(m_View.ChallengeBut, [this] {
      if (HasTeam() && HasEnergy() && HasAttempts()) Enter();
    });
    OnTap(m_View.FastBut, [this] {
      if (HasThreeStars() && HasEnergy() && HasAttempts()) Sweep(1);
    });
    OnTap(m_View.NFastBut, [this] { SweepRepeatedly(); });
    if (level.Reset > 0)
      OnTap(m_View.ResetBut, [this] { AskForReset(); });
    else
      m_View.ResetBut.SetPicture(TheUI().m_AssetDic.Picture("Button_xuanze03"));
  }

 private:
  LevelPanel& Panel() override { return m_View; }
  int RepeatedSweeps() const override { return feature::CampaignMultiSweep; }

  // ---- Attempts ----

  bool IsLimited() const { return m_Level->BattleTimes != 0; }
  int AttemptsUsed() const {
    const DungeonInfo* progress = Game().GetCheckpointData(m_Level->Id);
    return progress ? progress->times : 0;
  }
  int AttemptsLeft() const override {
    return IsLimited() ? std::max(m_Level->BattleTimes - AttemptsUsed(), 0) : INT_MAX;
  }

  void ShowAttempts() {
    const bool isUsedUp = AttemptsLeft() == 0;
    m_View.SweepFunction.SetActive(m_Stars > 0);
    m_View.FastBut.SetActive(!isUsedUp);
    m_View.NFastBut.SetActive(!isUsedUp);
    m_View.ResetBut.SetActive(isUsedUp);
    m_View.PromptTxt.SetText(IsLimited() ? Tid("TID_UI_Level_0003") + " " + std::to_string(AttemptsLeft()) + "/" +
                                               std::to_string(m_Level->BattleTimes)
                                         : "");
    ReturnFastNumber();
  }

  void AskForReset() {
    if (AttemptsLeft() > 0) return Refuse(Tid("TID_Tips_LevelInformation_0003"));
    const int left = Game().GetResetTimes(m_Level->Id);
    if (left <= 0) return Refuse(Tid("TID_Tips_LevelInformation_0001"));
    const int number = m_Level->Reset + 1 - left;  // of today
    const auto& costs = m_Level->ResetCost;
    const auto band = std::ranges::find_if(
        costs, [&](const LevelResetCost& cost) { return cost.First <= number && number <= cost.Last; });
    const LevelResetCost cost = band == costs.end() ? costs.at(0) : *band;
    DialogData question =
        CostDialog(Tid("TID_Des_LevelInformation_0001"), cost.Item, cost.Cost, Kept([this, cost] { Reset(cost); }));
    question.tit2 = Tid("TID_Des_LevelInformation_0002", left);
    OpenWindow(question);
  }

  void Reset(const LevelResetCost& cost) {
    if (cost.Cost > Game().GetGem()) return Shortage(item::Diamonds);
    PlaySound(sound::Press);
    tutorial::DungeonResetPKTimesRequest request;
    request.set_chapterid(m_Chapter);
    request.set_dungeonid(m_Level->Id);
    Request(
        request,
        [this](const auto& answer) {
          CloseWindow(UISessionID::Dialog);
          PlayTemporarySound(sound::Renewed);
          Game().SetPVEChapterInfoReseNumber(m_Chapter, m_Level->Id, Game().GetResetTimes(m_Level->Id) - 1);
          Game().SetEliteCombatCount(m_Chapter, m_Level->Id, answer.times());
          ShowToast(Tid("TID_Tips_LevelInformation_0002"));
          if (is_shown) ShowAttempts();  // the player may have left meanwhile
        },
        [](int code) {
          OpenErrorDesPanel(code);
          CloseWindow(UISessionID::Dialog);
        });
  }

  // ---- Sweeps ----

  void SweepRepeatedly() {
    if (!MaySweepRepeatedly() || !HasThreeStars() || !HasAttempts()) return;
    const int runs = ReturnFastNumber();
    if (runs == 0) return Shortage(item::Energy, Tid("TID_Tips_LevelInformation_0006"));
    Sweep(runs);
  }

  void Sweep(int runs) {
    tutorial::DungeonSweepRequest request;
    request.set_chapterid(m_Chapter);
    request.set_dungeonid(m_Level->Id);
    request.set_sweepnum(runs);
    Request(request, [this, runs](const auto& answer) {
      if (IsLimited())
        Game().SetEliteCombatCount(m_Chapter, m_Level->Id, std::min(AttemptsUsed() + runs, m_Level->BattleTimes));
      ShowAttempts();
      ShowSweep(SweepResult(answer, [] { Game().TellNewGoods(); }));
    });
  }

  // ---- The battle ----

  void PickTeam() {
    const int level = m_Level->Id;
    const auto comeBack = [level] { OpenWindow(PvELevelInformationData{level}); };
    PvEOptionsData options;
    options.LevelId = level;
    options.LevelType = m_Level->Type;
    options.theCallBackCancel = comeBack;
    options.theCallBackDetermine = [comeBack, type = m_Level->Type](const std::array<int, 5>& heroes) {
      SetCorpData(Game().GetLevelTypeConfig(type), heroes);
      comeBack();
    };
    LeaveFor(options);
  }

  void Enter() {
    PlaySound(sound::Press);
    Request(TeamRequest<tutorial::EnterDungeonRequest>(m_Chapter), [this](const auto& answer) {
      Fight(answer.item(), Kept([this](const BattleResultData& result) { Settle(result); }));
    });
  }

  // Every outcome is settled; whoever did not win has no stars.
  void Settle(const BattleResultData& result) {
    auto request = TeamRequest<tutorial::DungeonSettleRequest>(m_Chapter);
    request.set_star(result.star);
    SettlementData end;
    end.data = result.damageReport;
    end.WinOrLose = result.isWin;
    end.star = result.star;
    end.Oldstar = result.oldStar;
    end.DungeonId = m_Level->Id;
    RequestSettlement(
        request,
        [this, end](const auto& answer) {
          Game().SetPVEChapterInfoByFlag(m_Chapter, m_Level->Id, end.star);
          Game().SetEliteCombatCount(m_Chapter, m_Level->Id, answer.times());
          SettlementData paid = end;
          paid.GetitemData = ItemInfos(answer.item());
          OpenWindow(paid);
        },
        [end](int code) {
          OpenWindow(end);
          OpenErrorDesPanel(code);
        });
  }

  LevelInformationPanel m_View;
  int m_Chapter = 0;
};

}  // namespace

REGISTER_SCREEN(PvELevelInformationCtrl, PvELevelInformation);
