#include <functional>
#include <string>
#include <utility>

#include "ArenaLoadDataProto.pb.h"
#include "ArenaMatchProto.pb.h"
#include "ArenaSettleProto.pb.h"
#include "ArenaStartBattleProto.pb.h"
#include "Common/Records/ShopData.h"
#include "Controller/Arena/ArenaFight.h"
#include "Controller/BattleOptions/PickTeam.h"
#include "Controller/BattleStatistics/Records.h"
#include "Controller/Level_Event_Word_Boss/Records.h"
#include "Data/NewAttempts.h"
#include "Data/OpenErrorDesPanel.h"
#include "Data/ServerHour.h"
#include "Excels/ArenaTables.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Arena.h"
#include "Excels/HeroTables.h"
#include "Excels/Table.h"
#include "Host/Random.h"
#include "Manager/LSoundManager.h"
#include "Manager/Widgets.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/RankingLoader.h"
#include "View/Arena/ArenaHomePanel.h"

namespace {

constexpr int Ladder = static_cast<int>(LevelType::Arena);

std::string MatchGetName() {
  const auto& rows = LoadTable<LRandomNameConfig>();
  std::string name;
  for (const auto part : {&LRandomNameConfig::Name1, &LRandomNameConfig::Name2, &LRandomNameConfig::Name3})
    name += Tid(rows.Find(static_cast<int>(host::Random(1, std::ssize(rows))))->*part);
  return name;
}

// The ladder arena: the player's standing and team, and the search for a rival.
class ArenaHomeCtrl : public RankingLoader<TeamScreen<ArenaHomePanel>> {
 public:
  using RankingLoader::RankingLoader;

  void OnPostLoad() override {
    GateOpening();
    SetCurrency(Wealth::None, Wealth::None, Wealth::Vigor);
    LeaveOn(m_View.LeaveBut, [] { PlayMusic(music::Home); });
    m_View.Cost.SetText(Game().m_DefCfg.PVP_BattleCost);
    Listen(EVENT_NEW_DATE, [this] { Load(); });  // a new season may have begun
    Load([this] { SetArenaPanel(); });
  }

 private:
  // ---- The standing ----

  void Load(std::function<void()> loaded = {}) {
    Request(tutorial::ArenaLoadDataRequest(), [this, loaded = std::move(loaded)](const auto& answer) {
      if (answer.division() > Game().m_DefCfg.PVP_LevelLimit) throw host::GameError("段位错误");
      m_ArenaData = answer;
      SetHeroArenaDataPanle();
      if (loaded) loaded();
    });
  }

  void SetHeroArenaDataPanle() {
    const int division = m_ArenaData.division(), score = m_ArenaData.score();
    const LPVPStageConfig& stage = Game().GetLPVPStageConfigByID(division);
    SetSprite(m_View.DivisionMark, stage.StageIcon);
    m_View.DivisionName.SetText(Tid(stage.StageName, division));
    m_View.DivisionTitle.SetText(Tid(stage.StageTitle));
    m_View.Next.SetActive(division < Game().m_DefCfg.PVP_LevelLimit);
    if (m_View.Next.Active()) {
      const int next = Game().GetLPVPStageConfigByID(division + 1).Score;
      m_View.Next.Find("Value").SetText(next - score);
      m_View.Next.Find("Bar/Fill").SetFill(ShareOf(score, next));
    }
    m_View.Score.SetText(score);
    m_View.Rank.SetActive(m_ArenaData.rank() >= 1);
    m_View.Rank.Find("Value").SetText(m_ArenaData.rank());
    if (!m_ArenaData.nextseasontime().empty())
      m_View.Season.SetText(Tid("TID_UI_ArenaHome_NextSeason") + " " + m_ArenaData.nextseasontime());
    else if (!m_ArenaData.seasonendtime().empty())
      m_View.Season.SetText(Tid("TID_UI_PVP_0002") + " " + m_ArenaData.seasonendtime());
  }

  void SetArenaPanel() {
    ShowWhetherOpen();
    Every(1, 1, [this] { ShowWhetherOpen(); });
    SetCorp();

    OnTap(m_View.MatchBut, [this] { Match(); });
    m_View.CancelBut.OnPress([this] { CancelMatch(); });
    OnTap(m_View.AdjustmentBut,
          [this] { PickTeam(GetSessionId(), {.LevelType = Ladder}, Kept([this] { SetCorp(); })); });
    OnTap(m_View.RecordBut, [this] { OpenAbove(UISessionID::ArenaRecord); });
    OnTap(m_View.RuleBut,
          [this] { OpenAbove(WorldBossRuleData{.PlaneType = WorldBossRuleData::Ladder, .ArenaData = m_ArenaData}); });
    OnTap(m_View.ShopBut, [this] { LeaveFor(ShopData{shop_tab::Arena}); });
    OnTap(m_View.LevelTopBut, [this] { OpenRanking(ArenaTopData::Level); });
    OnTap(m_View.PeakTopBut, [this] { OpenRanking(ArenaTopData::Peak); });
    OfferLesson(Trigger::Lesson);
  }

  void ShowWhetherOpen() {
    const bool isOpen = formula::IsLadderOpen(ServerHour()), isSeason = m_ArenaData.nextseasontime().empty();
    m_View.Subtitle.SetText(Tid(isOpen ? "TID_UI_PVP_0100" : "TID_Des_PVP_0022"));
    m_View.MatchBut.SetMaterial(isOpen && isSeason ? "" : "UIGray");
  }

  void SetCorp() { ShowModeTeam(m_View.Team, Ladder); }

  void OpenRanking(int type) {
    PlaySound(sound::Press);
    LoadSeasons(type, [](const ArenaTopData& seasons) { OpenWindow(seasons); });
  }

  // ---- Matching ----

  void Match() {
    if (m_Team.Members.empty()) return Refuse(Tid("TID_Des_PVP_0020"));
    if (Game().GetAreaPower() < Game().m_DefCfg.PVP_BattleCost) return Refuse(NotEnoughOf(item::Vigour));
    PlaySound(sound::Press);
    tutorial::ArenaMatchRequest request;
    for (const int64_t hero : m_Team.ServerIds) request.add_heroid(hero);
    Request(
        request,
        [this](const auto& answer) {
          Game().SetArenaData(SidesOf(m_Team, answer));
          SetMatch();
        },
        [](int code) {
          code == result_code::ArenaClosed ? ShowToast(Tid("TID_Des_PVP_0022")) : OpenErrorDesPanel(code);
        });
  }

  // The rival is known already; names flicker by until he is revealed.
  void SetMatch() {
    constexpr int BarSteps = 25;
    SetCurrency(Wealth::None, Wealth::None, Wealth::None);
    PlayTemporarySound(sound::Matching);
    m_View.Matching.SetActive(true);
    ShowMatch("TID_UI_ArenaMatching_Search", "", 0);
    m_Names.Repeat(host::Clock::Game, 0.5, 0.04, 100, [this, step = 0]() mutable {
      m_View.RunningBar.SetFill(1.0 * step / BarSteps);
      step = step % BarSteps + 1;
      m_View.MatchName.SetText(MatchGetName());
    });
    m_Reveal.Once(host::Clock::Game, 4.5, [this] {
      m_Names.Cancel();
      ShowMatch("TID_UI_ArenaMatching_0001", Game().GetArenaData().enemyName, 1);
    });
    m_Start.Once(host::Clock::Game, 5,
                 [this] { Request(tutorial::ArenaStartBattleRequest(), [this] { StartFighting(); }); });
  }

  void ShowMatch(std::string_view state, const std::string& name, double finished) {
    m_View.MatchState.SetText(Tid(state));
    m_View.MatchName.SetText(name);
    m_View.RunningBar.SetFill(0);
    m_View.FinishedBar.SetFill(finished);
  }

  void CancelMatch() {
    PlaySound(sound::Back);
    for (ScreenTimer* timer : {&m_Names, &m_Reveal, &m_Start}) timer->Cancel();
    AfterEvenIfClosed(0.3, [] { GetMgr(mgr_name::SoundManager).SetAllAudioSourceNil(); });
    SetCurrency(Wealth::None, Wealth::None, Wealth::Vigor);
    m_View.Matching.SetActive(false);
  }

  // ---- The fight ----

  void StartFighting() {
    Close();
    StartArenaFight(Ladder, Kept([this](const BattleResultData& result) { Settle(result); }));
  }

  void Settle(const BattleResultData& result) {
    Request(
        ReportOf<tutorial::ArenaSettleRequest>(m_Team, result),
        [this, result](const auto& answer) {
          OpenWindow(ArenaBattleStatisticsData{.isWin = result.isWin,
                                               .data = result.damageReport,
                                               .RobotData = result.enemyHeros.at(0),
                                               .itemlist = ItemInfos(answer.item()),
                                               .Before = {m_ArenaData.score(), m_ArenaData.division()},
                                               .After = {answer.score(), answer.division()},
                                               .winStreak = answer.winstreak()});
        },
        ReturnWithoutResult);
  }

  tutorial::ArenaLoadDataResponse m_ArenaData;
  ScreenTimer m_Names{*this}, m_Reveal{*this}, m_Start{*this};
};

}  // namespace

REGISTER_SCREEN(ArenaHomeCtrl, ArenaHome);
