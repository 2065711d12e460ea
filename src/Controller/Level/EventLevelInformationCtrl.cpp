#include <algorithm>

#include "Common/TimeText.h"
#include "Controller/BattleOptions/PickTeam.h"
#include "Controller/Level/LevelCtrl.h"
#include "Controller/Level/Records.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Data/OpenErrorDesPanel.h"
#include "EnterMaterialDungeonProto.pb.h"
#include "Excels/HeroTables.h"
#include "LoadMaterialDungeonProto.pb.h"
#include "MaterialDungeonSettleProto.pb.h"
#include "MaterialSweepProto.pb.h"
#include "UIScripts/BattleResults.h"
#include "UIScripts/HeroCard.h"
#include "View/Level/EventLevelInformationPanel.h"

namespace {

// One difficulty of a material dungeon before the battle. What was done to the enemies pays too, so a battle that ran
// out of time is settled like a victory; a lost one costs no attempt.
class EventLevelInformationCtrl : public LevelCtrl {
 public:
  using LevelCtrl::LevelCtrl;
  UIView& View() override { return m_View; }

  void OnPostLoad() override {
    GateOpening([this] { ReportReady(); });
    const LLevelConfig& level = Game().GetLevelConfigByID(Data<EventLevelInformationData>().DungeonId);
    const MaterialChapter* chapter = Chapter();
    if (!chapter) throw host::GameError("the material dungeons are not loaded");
    const auto dungeon = std::ranges::find(chapter->dungeonData, level.Id, &MaterialDungeon::dungeonId);
    ShowLevel(level, dungeon == chapter->dungeonData.end() ? 0 : dungeon->star);
    m_View.PlaneTitleText.SetText(Tid(level.Name));
    m_View.SceneInfo.SetActive(!level.LevelBuff.empty());
    for (const LevelBuffText& buff : level.LevelBuff) {
      m_View.SceneName.SetText(Tid(buff.Name));
      m_View.SceneTips.SetText(Tid(buff.Dec));
    }
    for (const int hero : level.RecommendHeroList) AddRecommendedHero(m_View.ScrollViewContent, hero);
    ShowTeam(m_View.Team, m_Level->Type);
    ShowAttempts();
    Listen(EVENT_NEW_ATTEMPTS, [this] { ShowAttempts(); });
    m_View.SweepFunction.SetActive(m_Stars > 0);

    OnTap(m_View.btnExit, [this] {
      PlaySound(sound::Press);
      Close();
      OpenDifficulties();
    });
    OnTap(m_View.AdjustmentBut, [this] {
      PickTeam(GetSessionId(), {.LevelType = m_Level->Type}, Kept([this] { ShowTeam(m_View.Team, m_Level->Type); }));
    });
    OnTap(m_View.ChallengeBut, [this] {
      if (HasEnergy() && HasAttempts() && HasTeam()) Enter();
    });
    OnTap(m_View.FastBut, [this] {
      if (HasThreeStars() && HasEnergy() && HasAttempts()) Sweep(1);
    });
    m_View.NFastBut.OnPress([this] {
      if (!MaySweepRepeatedly() || !HasThreeStars() || !HasEnergy() || !HasAttempts()) return;
      Sweep(ReturnFastNumber());
    });
  }

 private:
  LevelPanel& Panel() override { return m_View; }
  int RepeatedSweeps() const override { return feature::MaterialMultiSweep; }

  // The stored progress: what changes here, the list of difficulties shows.
  MaterialChapter* Chapter() const { return Game().FindMaterialChapter(Data<EventLevelInformationData>().ChapterId); }
  int AttemptsLeft() const override {
    const MaterialChapter* chapter = Chapter();
    return chapter ? chapter->count : 0;
  }
  void ShowAttempts() {
    if (const MaterialChapter* chapter = Chapter())
      m_View.PromptTxt.SetText(Tid("TID_UI_LevelEvent_0006", chapter->count, chapter->maxCount));
    ReturnFastNumber();
  }

  void OpenDifficulties() const { OpenWindow(EventLvChooseData{Data<EventLevelInformationData>().ChapterId}); }

  void Sweep(int runs) {
    tutorial::MaterialSweepRequest request;
    request.set_chapterid(Data<EventLevelInformationData>().ChapterId);
    request.set_dungeonid(m_Level->Id);
    request.set_sweepnum(runs);
    Request(
        request,
        [this, runs](const auto& answer) {
          if (MaterialChapter* chapter = Chapter()) chapter->count = std::max(chapter->count - runs, 0);
          ShowAttempts();
          ShowSweep(SweepResult(answer));
        },
        [this](int code) {
          OpenErrorDesPanel(code);
          CatchUp([this] { ShowAttempts(); });
        });
  }

  // A request whose answer was lost may have been served all the same, and no re-entry brings this progress.
  void CatchUp(std::function<void()> then) {
    Request(
        tutorial::LoadMaterialDungeonRequest(),
        [then](const auto& answer) {
          Game().SetHuoDongEliteInfoAll(answer);
          then();
        },
        [then](int) { then(); });
  }

  // ---- The battle ----

  void Enter() {
    PlaySound(sound::Confirm);
    Request(TeamRequest<tutorial::EnterMaterialDungeonRequest>(Data<EventLevelInformationData>().ChapterId),
            [this](const auto& answer) {
              MoveAway(UISessionID::NLevel);
              CloseWindow(UISessionID::EventLvChoose);
              Fight(answer.item(), Kept([this](const BattleResultData& result) { Settle(result); }));
            });
  }

  void Settle(const BattleResultData& result) {
    if (result.isWin == Enum_Result_Type::Failure) return Return();
    double health = 0;
    const double damage = OwnDamage(result.damageReport);
    for (const int monster : m_Level->Enemys1ID)
      if (monster != 0) health += Game().GetLMonsterConfigByID(monster).HealthMax;

    EventBattleEndData end;
    end.data = result.damageReport;
    end.WinOrLose = result.isWin;
    end.percent = static_cast<int>(std::min(getIntPart(ShareOf(damage, health) * 100), 1e6));
    end.star = std::min(result.star + (end.percent > 50 ? 1 : 0), 3);
    end.Oldstar = result.oldStar;
    end.hurtNum = damage;
    end.chapterId = Data<EventLevelInformationData>().ChapterId;

    tutorial::MaterialDungeonSettleRequest request;
    request.set_chapterid(end.chapterId);
    request.set_dungeonid(m_Level->Id);
    request.set_star(end.star);
    request.set_percent(end.percent);
    RequestSettlement(
        request,
        [this, end](const auto& answer) {
          Game().SetHuoDongEliteInfo(m_Level->Id, answer, end.star);
          EventBattleEndData paid = end;
          paid.GetitemData = ItemInfos(answer.item());
          OpenWindow(paid);
        },
        [this](int code) {
          OpenErrorDesPanel(code);
          CatchUp([this] { Return(); });
        });
  }

  void Return() const {
    TheUI().ReturnAfterBattle({UISessionID::NLevel});
    OpenDifficulties();
  }

  EventLevelInformationPanel m_View;
};

}  // namespace

REGISTER_SCREEN(EventLevelInformationCtrl, EventLevelInformation);
