#include "Common/TimeText.h"
#include "Controller/BattleStatistics/ModeResults.h"
#include "Data/LDataManager.h"
#include "UIScripts/Ranking.h"
#include "View/BattleStatistics/WorldBossFinishPanel.h"

namespace {

constexpr int SoundPress = 5000, SoundConfirm = 5003, SoundWin = 4021;
constexpr int MusicAtHome = 1051;

// The end of a fight against the world boss: every one of them counts.
class WorldBossFinishCtrl : public Screen<WorldBossFinishPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& end = Data<WorldBossFinishData>();
    const auto& standing = end.WorldBossData;
    const int place = standing.ranknum();
    PlayTemporarySound(SoundWin);
    m_View.HurtNum.SetText(IntToText(end.hurtNum));
    m_View.Rise.SetText(standing.hurtnum() > 0 ? "(↑" + IntToText(standing.hurtnum()) + ")" : "");
    m_View.MaxHurtNum.SetText(IntToText(standing.maxhurtnum()));
    m_View.WeekHurtSum.SetText(IntToText(standing.weekhurtsum()));
    m_View.Rank.SetText(place > 0 ? std::to_string(place) : Tid("TID_UI_WorldBoss_0011"));
    ShowOwnRank(m_View.MyDesign, {place, LDataManager::Instance().GetVipLevel(), IntToText(standing.maxhurtnum())});
    m_View.MyDesign.Find("GridImg2").SetText(Tid("TID_UI_WorldBoss_0012"));

    m_View.ReportBut.OnPress([this] {
      const BattleResultData& result = Data<WorldBossFinishData>().ResultData;
      PlaySound(SoundPress);
      OpenWindow(UISessionID::BattleStatisticsHurt,
                 BattleStatisticsHurtData{result.damageReport, MonsterCards(result.damageReport),
                                          result.isWin == Enum_Result_Type::Victory});
    });
    m_View.DetermineBut.OnPress([this] {
      PlaySound(SoundConfirm);
      Close();
      TheUI().ReturnAfterBattle(MusicAtHome, {UISessionID::ActivityByWorldBoss, UISessionID::EventHome});
    });
  }

  void HideSession(const UICommonHandler* handler) override {
    MoveBack(UISessionID::MainPage);
    Screen::HideSession(handler);
  }
};

}  // namespace

void RegisterWorldBossFinish(UIManager& ui) { ui.Register<WorldBossFinishCtrl>(UISessionID::WorldBossFinish); }
