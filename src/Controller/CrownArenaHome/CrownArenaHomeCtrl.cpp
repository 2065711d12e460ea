#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "ArenaPkEnterProto.pb.h"
#include "ArenaPkRankDataProto.pb.h"
#include "ArenaPkSetDefenseTeamProto.pb.h"
#include "ArenaPkSettleProto.pb.h"
#include "Common/Records/NItemGetWayInfoData.h"
#include "Common/Records/ShopData.h"
#include "Controller/Arena/ArenaFight.h"
#include "Controller/BattleOptions/PickTeam.h"
#include "Controller/CrownArenaHome/CrownPlaces.h"
#include "Controller/CrownArenaHome/Records.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "Excels/DefaultTable.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/Ranking.h"
#include "View/CrownArenaHome/CrownArenaHomePanel.h"

namespace {

constexpr int Attack = 12, Defence = 13;  // level types
constexpr int RowsInView = 6;
constexpr double RowGap = 28, ZigZag = 22;

// The crown arena: the player's place, and the ladder of those whom he can challenge below its leaders.
class CrownArenaHomeCtrl : public TeamScreen<CrownArenaHomePanel> {
 public:
  using TeamScreen::TeamScreen;

  void OnPostLoad() override {
    Game().ClearListItems();
    SetCurrency(Wealth::None, Wealth::None, Wealth::Vigor);
    OnTap(m_View.LeaveBut, [this] {
      PlaySound(sound::Press);
      PlayMusic(music::Home);
      Close();
      TheUI().GoBack();
    });
    SendDefTroops([this] { SetPanel(); });
  }

  void HideSession(const UICommonHandler* handler) override {
    Game().ClearListItems();
    TeamScreen::HideSession(handler);
  }

 private:
  // ---- Loading ----

  // Tells the server the saved defence team, then draws the ladder that it gives.
  void SendDefTroops(std::function<void()> drawn = {}) {
    tutorial::ArenaPkSetDefenseTeamRequest request;
    for (const int64_t hero : ReadTeam(Defence).ServerIds) request.add_heroidlist(hero);
    Request(request, [this, drawn] {
      Request(tutorial::ArenaPkRankDataRequest(), [this, drawn](const auto& answer) {
        const auto eleven = ReadRecords<RankRecord>(answer.elevenranklist());
        m_Hundred = ReadRecords<RankRecord>(answer.onehundredranklist());
        m_Best = answer.mostrankvalue();
        SetOwnData(eleven);
        CreateElevenRank(eleven);
        if (drawn) drawn();
      });
    });
  }

  void SetPanel() {
    OnTap(m_View.AwardBut, [this] { OpenAbove(CrownAwardData{m_Own}); });
    OnTap(m_View.RankTopBut, [this] { OpenAbove({UISessionID::CrownTop, RankingData{m_Hundred}}); });
    OnTap(m_View.CrownLogBut, [] {
      PlaySound(sound::Press);
      ShowToast(Tid("TID_Tips_Common_0004"));
    });
    OnTap(m_View.ShopBut, [this] { LeaveFor(ShopData{shop_tab::Arena}); });
    OnTap(m_View.AtkTroopsBut,
          [this] { PickTeam(GetSessionId(), {.LevelType = Attack}, Kept([this] { SetAtkTroops(); })); });
    OnTap(m_View.DefTroopsBut,
          [this] { PickTeam(GetSessionId(), {.LevelType = Defence}, Kept([this] { SendDefTroops(); })); });
    SetAtkTroops();
    ReportReady();
    OfferLesson(Trigger::Ready);
  }

  void SetAtkTroops() {
    m_Team = ReadTeam(Attack);
    m_View.AtkPower.SetText(Tid("TID_UI_Crown_AttackPower", m_Team.Power));
  }

  void SetOwnData(const std::vector<RankRecord>& eleven) {
    const auto own = std::ranges::find(eleven, Game().GetOwnId(), &RankRecord::roleId);
    m_Own = own != eleven.end() ? *own : RankRecord{.rank = NoCrownRank, .level = Game().GetOwnLevel()};
    m_View.Rank.SetText(CrownRankText(m_Own.rank));
    m_View.Best.SetText(CrownRankText(m_Best));
    const std::vector<ItemInfo> award = DailyCrownAward(m_Own);
    ReturnWidgets(m_View.Awards);
    for (const ItemInfo& item : award) AddItem(m_View.Awards, item);
    m_View.NoAward.SetActive(m_Own.rank >= NoCrownRank);
  }

  // ---- The ladder ----

  // The leaders come first, as far as they stand well above the player.
  void CreateElevenRank(const std::vector<RankRecord>& eleven) {
    const int limit = std::min(m_Own.rank - 9, 10);
    m_Rows.assign(m_Hundred.begin(),
                  std::ranges::find_if(m_Hundred, [&](const auto& row) { return row.rank > limit; }));
    m_Leaders = static_cast<int>(m_Rows.size());
    m_Rows.insert(m_Rows.end(), eleven.begin(), eleven.end());

    host::ListSetup setup;
    for (const RankRecord& row : m_Rows) setup.keys.push_back(std::to_string(row.rank));
    setup.live = RowsInView;
    setup.gap = {0, RowGap};
    setup.fill = [this](Node cell, const std::string& key, int site) { SetRankItem(cell, key, site); };
    m_View.Ladder.SetList(std::move(setup));

    const auto own = std::ranges::find(m_Rows, Game().GetOwnId(), &RankRecord::roleId);
    if (own == m_Rows.end() || m_Rows.size() <= 3 || m_Own.rank <= 3) return;
    const double pitch = m_View.Ladder.Content().Find("Rung").Size().y + RowGap;
    const double end = std::max(0.0, m_View.Ladder.Content().Size().y - m_View.Ladder.Size().y);
    m_View.Ladder.SetScrollPos({0, std::clamp(static_cast<double>(own - m_Rows.begin() - 2) * pitch, 0.0, end)});
  }

  void SetRankItem(Node cell, const std::string& key, int site) {
    Game().AddListItem(cell, key, RowsInView);
    const RankRecord& entry = m_Rows[site - 1];
    const bool isListed = site > m_Leaders, isOwn = entry.roleId == Game().GetOwnId();
    const Node row = cell.Find("Body");
    row.SetPos({site % 2 ? -ZigZag : ZigZag, 0});
    ShowRankedPlayer(row, entry, Tid("TID_UI_Crown_DefenceOf"));
    row.Find("GridImg/Text").SetText(CrownRankText(entry.rank));
    row.Find("Power/Value").SetText(TeamPower(entry));
    row.Find("OwnBut").SetActive(isListed && isOwn);
    row.Find("ChallengeBut").SetActive(isListed && !isOwn);
    OnTap(row.Find("ChallengeBut"), [this, rival = entry.roleId, rank = entry.rank] { Challenge(rival, rank); });
  }

  // ---- The fight ----

  void Challenge(int64_t rival, int rank) {
    if (m_Team.Members.empty()) return Refuse(Tid("TID_Des_PVP_0020"));
    if (Game().GetAreaPower() < Game().m_DefCfg.PVP_BattleCost) {
      OpenWindow(NItemGetWayInfoData{item::Vigour, GetSessionId()});
      return AfterEvenIfClosed(0.1, [] { ShowToast(NotEnoughOf(item::Vigour)); });
    }
    PlaySound(sound::Press);
    tutorial::ArenaPkEnterRequest request;
    request.set_roleid(rival);
    Request(request, [this, rank](const auto& answer) {
      ArenaTeams sides = SidesOf(m_Team, answer);
      sides.OwnRank = m_Own.rank;
      sides.EnemyRank = rank;
      Game().SetArenaData(std::move(sides));
      StartFighting();
    });
  }

  void StartFighting() {
    MoveAway(UISessionID::MainPage);
    Close();
    StartArenaFight(Attack, Kept([this](const BattleResultData& result) { Settle(result); }));
  }

  void Settle(const BattleResultData& result) {
    Request(
        ReportOf<tutorial::ArenaPkSettleRequest>(m_Team, result),
        [this, result](const auto& answer) {
          OpenWindow(CrownArenaBattleStatisticsData{.isWin = result.isWin,
                                                    .data = result.damageReport,
                                                    .RobotData = result.enemyHeros.at(0),
                                                    .rsItemtList = ItemInfos(answer.rsitemtlist()),
                                                    .mostRankingItemList = ItemInfos(answer.mostrankingitemlist()),
                                                    .rankValue = answer.rankvalue(),
                                                    .upRankValue = answer.uprankvalue(),
                                                    .mostRankValue = m_Best,
                                                    .history_HighestRank = m_Own.rank});
        },
        ReturnWithoutResult);
  }

  RankRecord m_Own;
  int m_Best = NoCrownRank;
  std::vector<RankRecord> m_Hundred, m_Rows;
  int m_Leaders = 0;  // the first so many rows, which can't be challenged
};

}  // namespace

REGISTER_SCREEN(CrownArenaHomeCtrl, CrownArenaHome);
