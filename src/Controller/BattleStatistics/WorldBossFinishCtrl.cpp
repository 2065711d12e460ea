#include "Common/TimeText.h"
#include "Controller/BattleStatistics/Records.h"
#include "Data/LDataManager.h"
#include "UIScripts/Ranking.h"
#include "View/BattleStatistics/WorldBossFinishPanel.h"

namespace {

// The end of a fight against the world boss: every one of them counts.
class WorldBossFinishCtrl : public Screen<WorldBossFinishPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& end = Data<WorldBossFinishData>();
    const auto& standing = end.WorldBossData;
    const int place = standing.ranknum();
    PlayTemporarySound(sound::ResultWon);
    m_View.HurtNum.SetText(IntToText(end.hurtNum));
    m_View.Rise.SetText(standing.hurtnum() > 0 ? "(↑" + IntToText(standing.hurtnum()) + ")" : "");
    m_View.MaxHurtNum.SetText(IntToText(standing.maxhurtnum()));
    m_View.WeekHurtSum.SetText(IntToText(standing.weekhurtsum()));
    m_View.Rank.SetText(place > 0 ? std::to_string(place) : Tid("TID_UI_WorldBoss_0011"));
    ShowOwnRank(m_View.MyDesign, {place, Game().GetVipLevel(), IntToText(standing.maxhurtnum())});
    m_View.MyDesign.Find("GridImg2").SetText(Tid("TID_UI_WorldBoss_0012"));

    m_View.ReportBut.OnPress([this] {
      const BattleResultData& result = Data<WorldBossFinishData>().ResultData;
      PlaySound(sound::Press);
      OpenWindow(BattleStatisticsHurtData{result.damageReport, MonsterCards(result.damageReport),
                                          result.isWin == Enum_Result_Type::Victory});
    });
    m_View.DetermineBut.OnPress([this] {
      PlaySound(sound::Confirm);
      Close();
      TheUI().ReturnAfterBattle({UISessionID::ActivityByWorldBoss, UISessionID::EventHome});
    });
  }

  void HideSession(const UICommonHandler* handler) override {
    MoveBack(UISessionID::MainPage);
    Screen::HideSession(handler);
  }
};

}  // namespace

REGISTER_SCREEN(WorldBossFinishCtrl, WorldBossFinish);
