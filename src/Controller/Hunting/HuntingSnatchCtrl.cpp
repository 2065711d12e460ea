/*
 * Lists the teams that carry one drawing and runs the fight against the one tapped. A batch from
 * the server is stored by drawing in the game data and drawn from there, and a countdown holds
 * back the request for another. Attack announces the fight to the server, Fight closes the screens
 * and starts the battle, and Settle reports the result, opens the statistics and refills the
 * batch. The screen may be closed by then, so a new batch goes to the data first and to a screen
 * only if a fitting one is shown.
 */
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Battle/LBattlePVPDuobao.h"
#include "Common/TextTools.h"
#include "Controller/BattleOptions/PickTeam.h"
#include "Controller/BattleStatistics/Records.h"
#include "Controller/Hunting/Records.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Debug/Log.h"
#include "Excels/ItemTables.h"
#include "Host/Json.h"
#include "Manager/Widgets.h"
#include "RaiderEnterFtProto.pb.h"
#include "RaiderSettleProto.pb.h"
#include "RaiderTeamsInfoProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/IfLost.h"
#include "UIScripts/Ranking.h"
#include "UIScripts/TeamScreen.h"
#include "View/Hunting/HuntingSnatchPanel.h"

namespace {

using Batch = tutorial::RaiderTeamsInfoResponse;

constexpr int SnatchBattle = static_cast<int>(LevelType::IndianaBattle);

// The owner of a hunting team.
struct Owner {
  int64_t Id = 0, Power = 0;
  std::string Name;
  int Level = 0, Head = 0;
};

// Reads the owner from a team's JSON text. Without a number in id there is no owner; a missing or
// unreadable fc, ll or hp becomes 0.
std::optional<Owner> ReadOwner(const std::string& text) {
  const host::Json json = host::TryReadJson(text);
  const auto number = [&](const char* member) { return ToNumber(host::TextOf(json, member)); };
  if (!number("id")) return {};
  return Owner{*number("id"), number("fc").value_or(0), ShownName(host::TextOf(json, "nn")),
               static_cast<int>(number("ll").value_or(0)), static_cast<int>(number("hp").value_or(0))};
}

// The second element of a tier's list.
std::string MostExtras(const std::string& tier) {
  const host::Json list = host::TryReadJson(tier);
  // Text that isn't a list of at least two elements gives an empty string, so the tier's text
  // stays without an amount.
  if (!list.is_array() || list.size() < 2) return {};
  // A string is taken as it is, because writing it as JSON would put quotes around it. The lists
  // [1,"3"] and [1,3] both give 3.
  return list[1].is_string() ? list[1].get<std::string>() : host::WriteJson(list[1]);
}

// The rows hold ever stronger teams, which carry ever more.
std::string TierText(const HuntingBatch& batch, int row) {
  // Where the second element is 3, row 2 ends in 3 and row 3 in 1-3. Rows past the third have no
  // text.
  if (row == 1) return Tid("TID_UI_HuntingSnatch_NoExtra");
  if (row == 2) return Tid("TID_UI_HuntingSnatch_Extra") + MostExtras(batch.HuntingtheCount2);
  if (row == 3) return Tid("TID_UI_HuntingSnatch_Extra") + "1-" + MostExtras(batch.HuntingtheCount3);
  return {};
}

// The teams that carry one drawing, and the fight against one of them. Their batch outlasts the screen, in the data.
class HuntingSnatchCtrl : public TeamScreen<HuntingSnatchPanel> {
 public:
  using TeamScreen::TeamScreen;

  void OnPostLoad() override {
    SetCurrency(Wealth::None, Wealth::None, Wealth::Vigor);
    LeaveOn(m_View.CancelBut, [] { MoveBack(UISessionID::HuntingHome); });
    OnTap(m_View.RefreshBut, [this] { AskForNewBatch(); });
    OnTap(m_View.AdjustmentBut,
          [this] { PickTeam(GetSessionId(), {.LevelType = SnatchBattle}, Kept([this] { SetCorp(); })); });
    AddItemWithoutCount(m_View.Drawing, Drawing());
    m_View.Title.SetText(Tid(Game().GetItemConfigByID(Drawing()).ItemName));
    SetCorp();

    m_WaitTime = 0;
    const int shared = Game().GetShareHuntingTime();
    // A batch already stored for this drawing is shown without a request, with the shared wait.
    if (Game().GetHuntingData(Drawing())) return ShowBatch(shared);
    // Taken by value, because the shared wait may replace the batch's own before it is stored.
    Request(BatchRequest(false), [this, shared](Batch batch) {
      if (shared > 0) batch.set_sceonds(shared);
      // An empty batch isn't stored, so the next visit asks the server again.
      if (!batch.teamlist().empty()) Game().SetHuntingData(Drawing(), batch);
      ShowBatch(batch.sceonds());
      ReportReady();
    });
  }

 private:
  int Drawing() const { return Data<HuntingSnatchData>().data.ItemID; }

  void SetCorp() { ShowModeTeam(m_View.Team, SnatchBattle); }

  // ---- The batch ----

  tutorial::RaiderTeamsInfoRequest BatchRequest(bool isNew) const {
    tutorial::RaiderTeamsInfoRequest request;
    request.set_picitemid(Drawing());
    request.set_flag(isNew);
    return request;
  }

  void AskForNewBatch() {
    // Taps during the countdown are ignored, whatever state the button is in.
    if (m_WaitTime > 0) return;
    PlaySound(sound::Press);
    Request(
        BatchRequest(true), [drawing = Drawing()](const Batch& batch) { TakeBatch(drawing, batch); },
        IfLost([this] { Refill(); }));
  }

  // The server may have dismissed the targets. By its answer the player may be back here, or with another drawing.
  void Refill() {
    // The drawing is copied into the callback, so that the answer is filed under the one it was
    // asked for even if the screen has changed by then.
    AskServer(BatchRequest(false), [drawing = Drawing()](const auto& reply) {
      reply ? TakeBatch(drawing, reply.Read()) : OpenErrorDesPanel(reply.Result);
    });
  }

  // Static, so that an answer can be stored without the screen that asked. The list is redrawn
  // only if the shown screen has the same drawing: a batch for drawing 5 leaves a screen with
  // drawing 6 alone. An empty batch changes nothing, and the stored one stays.
  static void TakeBatch(int drawing, const Batch& batch) {
    if (batch.teamlist().empty()) return;
    Game().SetHuntingData(drawing, batch);
    const auto shown = TheUI().Shown<HuntingSnatchCtrl>(UISessionID::HuntingSnatch);
    if (shown && shown->Drawing() == drawing) shown->ShowBatch(batch.sceonds());
  }

  void ShowBatch(int waitTime) {
    // This also runs on a screen that already has a list, so the old rows go first.
    m_View.List.DestroyChildren();
    if (const HuntingBatch* batch = Game().GetHuntingData(Drawing()))
      for (int row = 1; row <= std::ssize(batch->HuntingData); ++row) SetTargetPre(*batch, row);
    m_WaitTime = waitTime;
    SetBut();
    // The timer repeats once for each second to wait. From 3 the text goes (3s), (2s), (1s), and
    // the third tick clears it and enables the button.
    m_Countdown.Repeat(host::Clock::Game, 1, 1, m_WaitTime, [this] {
      --m_WaitTime;
      SetBut();
    });
  }

  void SetBut() {
    m_View.RefreshBut.SetEnabled(m_WaitTime < 1);
    m_View.Countdown.SetText(m_WaitTime < 1 ? "" : "(" + std::to_string(m_WaitTime) + "s)");
  }

  void SetTargetPre(const HuntingBatch& batch, int number) {
    // Rows count from 1 and targets from 0. The number also picks the tier text, so the order of
    // the batch matters.
    const HuntingTarget& target = batch.HuntingData[number - 1];
    const std::optional<Owner> owner = ReadOwner(target.teams);
    // A team that can't be read is logged and left out; the others keep their numbers and with
    // them their tiers.
    if (!owner) return Log::Error("a hunting team that can't be read:", target.teams);
    const Node row = AddRow(m_View.TargetPre, m_View.List, "TargetPre" + std::to_string(number));
    row.Find("Name").SetText(owner->Name);
    row.Find("Lv").SetText("Lv" + std::to_string(owner->Level));
    row.Find("FC").SetText(owner->Power);
    row.Find("Extra").SetText(TierText(batch, number));
    CreatIconPreFer(owner->Head, row.Find("Head/Icon"));
    const NPlayTeamInfoData team{.data = target.heros,
                                 .obj = row,
                                 .fc = Tid("TID_UI_HuntingSnatch_Power", owner->Power),
                                 .name = Tid("TID_UI_HuntingSnatch_Team", owner->Name)};
    HoldForTip(row.Find("InfoBut"), [team] { return team; });
    // The owner is copied into the tap action, as the one read here ends with this method.
    OnTap(row.Find("FightBut"), [this, owner = *owner] { Attack(owner); });
  }

  // ---- The fight ----

  void Attack(const Owner& owner) {
    // Energy and team are checked first, so that no fight is announced that can't start.
    if (Game().GetAreaPower() < Game().m_DefCfg.Treasure_RobCost) return Refuse(NotEnoughOf(item::Vigour));
    if (m_Team.Members.empty()) return Refuse(Tid("TID_Des_PVP_0020"));
    PlaySound(sound::Press);
    tutorial::RaiderEnterFtRequest request;
    request.set_playerid(owner.Id);
    Request(request, [this, owner](const auto& answer) { Fight(owner, answer); });
  }

  void Fight(const Owner& owner, const tutorial::RaiderEnterFtResponse& answer) {
    std::vector<HeroRecordPtr> enemies;
    for (const auto& hero : answer.herolist()) enemies.push_back(std::make_shared<HeroRecord>(ToHeroRecord(hero)));
    // The main page is only moved away, as the player returns to it, while the hub and this screen
    // are closed.
    MoveAway(UISessionID::MainPage);
    CloseWindow(UISessionID::HuntingHome);
    Close();
    Game().SetArenaData({m_Team.Members, enemies, owner.Name, owner.Level, owner.Head});
    // The battle ends after this screen was closed, so the way back to Settle goes through Kept.
    LBattlePVPDuobao::Instance().InitData(Game().GetLevelTypeConfig(SnatchBattle), m_Team.Members, enemies,
                                          Kept([this](const BattleResultData& result) { Settle(result); }),
                                          HPEnergyInfo());
  }

  void Settle(const BattleResultData& result) {
    tutorial::RaiderSettleRequest request;
    // Victory is sent as 0, every other outcome as -1.
    request.set_result(result.isWin == Enum_Result_Type::Victory ? 0 : -1);
    request.set_ftreport("");
    // Put together before the request, so that the statistics can open even if the settlement
    // fails; they then have no items.
    HuntingBattleStatisticsData end{result.isWin, result.damageReport, {}, {}};
    // The first enemy stands for the whole team. Without enemies RobotData stays as it was set up.
    if (!result.enemyHeros.empty()) end.RobotData = result.enemyHeros.front();
    RequestSettlement(
        request,
        [this, end](const auto& answer) {
          Refill();
          OpenWindow(HuntingBattleStatisticsData{end.isWin, end.data, end.RobotData, ItemInfos(answer.itemlist())});
        },
        [this, end](int result) {
          // Here result is the failure's code and hides the battle result of the same name. The
          // statistics open first, and the refill is left to the callback of the failure message.
          OpenWindow(end);
          ShowFailure(result, [this] { Refill(); });
        });
  }

  int m_WaitTime = 0;  // seconds until a new batch may be asked for
  ScreenTimer m_Countdown{*this};
};

}  // namespace

REGISTER_SCREEN(HuntingSnatchCtrl, HuntingSnatch);
