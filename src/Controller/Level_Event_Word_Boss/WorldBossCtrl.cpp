#include <algorithm>
#include <functional>
#include <string>
#include <utility>

#include "Common/TimeText.h"
#include "Controller/BattleOptions/PickTeam.h"
#include "Controller/BattleStatistics/Records.h"
#include "Controller/Level_Event_Word_Boss/Records.h"
#include "Controller/POP/Records.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/BattleResults.h"
#include "UIScripts/IfLost.h"
#include "UIScripts/RankingLoader.h"
#include "UIScripts/TeamScreen.h"
#include "View/Level_Event_Word_Boss/WorldBossPanel.h"
#include "WorldBossContributionRankProto.pb.h"
#include "WorldBossGetRankInfoProto.pb.h"
#include "WorldBossHurtRankProto.pb.h"
#include "WorldBossLoadProto.pb.h"
#include "WorldBossPKProto.pb.h"

namespace {

constexpr int BossBattle = static_cast<int>(LevelType::WorldBoss);

// The server may have counted a try or a result whose answer was lost.
void FetchNumbers(std::function<void()> fetched = {}) {
  AskServer(tutorial::WorldBossLoadRequest(), [fetched = std::move(fetched)](const auto& reply) {
    if (!reply) return;
    Game().SetWordBoss(ReadRecord<WorldBossRecord>(reply.Read()));
    if (fetched) fetched();
  });
}

void Settle(const BattleResultData& result, const std::vector<int64_t>& heroes) {
  tutorial::WorldBossPKSettleRequest request;
  request.set_hurtnum(static_cast<int64_t>(OwnDamage(result.damageReport)));
  request.mutable_heroidlist()->Add(heroes.begin(), heroes.end());
  AskServer(request, [end = WorldBossFinishData{request.hurtnum(), {}, result}](const auto& reply) mutable {
    if (!reply.Decode(end.WorldBossData)) {
      ShowFailure(reply.Result, [] { FetchNumbers(); });
      return TheUI().ReturnAfterBattle({UISessionID::ActivityByWorldBoss, UISessionID::EventHome});
    }
    Game().SetWordBossChange(end.WorldBossData.maxhurtnum(), end.WorldBossData.weekhurtsum());
    OpenWindow(end);
  });
}

// Today's world boss, and what the player has done to it. The event page and its hub wait out of sight meanwhile.
class WorldBossCtrl : public TeamScreen<WorldBossPanel> {
 public:
  using TeamScreen::TeamScreen;

  void OnPostLoad() override {
    GateOpening([this] { ReportReady(); });
    BindButtons();
    SetCorp();
    Listen(EVENT_DATA_UPDATE, [this] { ShowToday(); });  // the next day has another boss
    if (!ShowToday()) {
      ShowEventPage();
      return Close();
    }
    OfferLesson(Trigger::Lesson);
  }

 private:
  static void ShowEventPage() {
    MoveBack(UISessionID::ActivityByWorldBoss);
    MoveBack(UISessionID::EventHome);
  }

  void BindButtons() {
    CloseOn(m_View.BGBut, ShowEventPage);
    OnTap(m_View.RuleBut, [this] {
      PlaySound(sound::Press);
      Request(tutorial::WorldBossGetRankInfoRequest(),
              [](const auto& places) { OpenWindow(WorldBossRuleData{WorldBossRuleData::Boss, places}); });
    });
    BindRanking<tutorial::WorldBossHurtRankRequest>(m_View.DpTopBut, UISessionID::WorldBossDayTop);
    BindRanking<tutorial::WorldBossContributionRankRequest>(m_View.ContributeTopBut, UISessionID::WorldBossWeekTop);
    OnTap(m_View.AdjustmentBut,
          [this] { PickTeam(GetSessionId(), {.LevelType = BossBattle}, Kept([this] { SetCorp(); })); });
    OnTap(m_View.FightBut, [this] { AskForFight(); });
  }

  template <typename Message>
  void BindRanking(Node button, std::string_view popup) {
    OnTap(button, [this, popup] {
      PlaySound(sound::Press);
      Request(Message(), [popup](const auto& answer) { OpenWindow(popup, ReadWithOwnFirst(answer.ranklist())); });
    });
  }

  bool ShowToday() {  // false: there is no boss
    const WorldBossRecord week = Game().GetWordBoss() ? *Game().GetWordBoss() : WorldBossRecord{};
    const auto today = std::ranges::find(week.worldBossInfoList, week.weekDay, &WorldBossInfo::openTime);
    if (today == week.worldBossInfoList.end()) return false;
    m_Level = today->dungenoId;
    ShowNumbers();
    SetBossInfo(Game().GetLMonsterConfigByID(today->bossInfo));
    return true;
  }

  void ShowNumbers() {
    const WorldBossRecord& week = *Game().GetWordBoss();
    m_Tries = week.pkTimes;
    m_View.DayMaxDp.SetText(IntToText(week.maxHurtNum));
    m_View.WeekTotalDp.SetText(IntToText(week.weekHurtSum));
    m_View.Num.SetText(std::to_string(m_Tries) + "/5");
  }

  void SetBossInfo(const LMonsterConfig& boss) {
    m_View.Name.SetText(Tid(boss.Name));
    m_View.Des.SetText(Tid(boss.Description2));
    SetSprite(m_View.Head, boss.BossIcon);
    for (const Node slot : m_View.Skills.Children()) slot.SetActive(false);
    int shown = 0;
    for (const int skill : boss.SkillListEnemy) {
      const int icon = Game().GetSkillUpgradeConfigByID(skill).SkillIcon;
      if (!icon) continue;
      const Node slot = m_View.Skills.Child(shown++);  // dead beyond the last one
      slot.SetActive(true);
      SetSprite(slot, icon);
      HoldForTip(slot, [skill, slot] { return SkillIntroduceData{skill, 1, slot}; });
    }
  }

  void SetCorp() { ShowModeTeam(m_View.Team, BossBattle); }

  void AskForFight() {
    if (m_Team.Members.empty()) return Refuse(Tid("TID_Des_PVP_0020"));
    if (m_Tries <= 0) return Refuse(Tid("TID_Tips_WorldBoss_NoTries"));
    PlaySound(sound::Confirm);
    Request(
        tutorial::WorldBossPKRequest(),
        [this] {
          MoveAway(UISessionID::ActivityByWorldBoss);
          MoveAway(UISessionID::EventHome);
          Game().SetDungeonDropItemList();
          FightLevel(Game().GetLevelConfigByID(m_Level),
                     [heroes = m_Team.ServerIds](const BattleResultData& result) { Settle(result, heroes); });
        },
        IfLost([this] { FetchNumbers(Kept([this] { ShowNumbers(); })); }));
  }

  int m_Level = 0, m_Tries = 0;
};

}  // namespace

REGISTER_SCREEN(WorldBossCtrl, WorldBoss);
