// What moves the player through the tower: fights, chests, portals, resets and sweeps.
#include <cmath>
#include <utility>

#include "Battle/LBattlePVPDuobao.h"
#include "Controller/Babel/BabelHomeCtrl.h"
#include "Controller/BattleStatistics/Records.h"
#include "DarkSpacePortalProto.pb.h"
#include "DarkSpaceResetProto.pb.h"
#include "DarkSpaceSettleProto.pb.h"
#include "DarkSpaceSweepAwardProto.pb.h"
#include "DarkSpaceSweepProto.pb.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Tower.h"
#include "UIScripts/IfLost.h"

namespace {

constexpr double PortalSeconds = 0.5, ChestSeconds = 1.1;
enum Pace { InItsTime = 0, AtOnce = 1 };

// Rounded up, so that a living hero never reads 0.
tutorial::DarkSpaceHeroStatus StatusOf(int64_t id, const HeroHPEnergy& left) {
  tutorial::DarkSpaceHeroStatus status;
  status.set_heroid(id);
  status.set_hp(static_cast<int>(std::ceil(left.currentHp)));
  status.set_energy(static_cast<int>(std::ceil(left.currentEnergy)));
  status.set_isalive(left.currentHp > 0);
  return status;
}

}  // namespace

// A step whose answer was lost may have been made.
void BabelHomeCtrl::OnFailedStep(int code) {
  m_IsStepping = false;
  ShowFailure(code, [this] {
    CloseWindow(UISessionID::BabelExplore);
    SendNetWarkNewData();
  });
}

// ---- Fights ----

void BabelHomeCtrl::Start() {
  const bool maySweep = m_State->currentfloor() == 1 && m_State->maxfloor() > Game().m_DefCfg.DarkSpace_AutoParam_Need;
  maySweep ? OfferSweep() : Fight();
}

void BabelHomeCtrl::Fight() {
  if (m_Team.Members.empty()) return Refuse(Tid("TID_Des_PVP_0020"));
  std::vector<HeroRecordPtr> guards;
  for (const tutorial::Hero& guard : m_State->enermy())
    if (guard.currenthp() != 0) guards.push_back(std::make_shared<const HeroRecord>(ToHeroRecord(guard)));
  MoveAway(UISessionID::MainPage);
  Close();
  LBattlePVPDuobao::Instance().InitData(
      Game().GetLevelTypeConfig(TowerBattle), m_Team.Members, std::move(guards),
      Kept([this](const BattleResultData& result) { SendNetWorkFightingAndReceiving(result); }), m_Carried);
}

void BabelHomeCtrl::SendNetWorkFightingAndReceiving(const BattleResultData& result) {
  if (result.isWin == Enum_Result_Type::Reneging) return TheUI().ReturnAfterBattle();
  tutorial::DarkSpaceSettleRequest request;
  request.set_floor(m_State->currentfloor());
  request.set_timecost(result.durationTime);
  request.set_issuccess(result.isWin == Enum_Result_Type::Victory);
  for (const HeroHPEnergy& left : result.hpEnergyInfo.OwnInfo)
    *request.add_herostatus() = StatusOf(Game().GetSaveHeroData(left.heroId)->id, left);
  for (const HeroHPEnergy& left : result.hpEnergyInfo.EnemyInfo)
    *request.add_enermystatus() = StatusOf(left.heroId, left);
  AskServer(request, [result](const auto& reply) {
    if (tutorial::DarkSpaceSettleResponse answer; reply.Decode(answer))
      return OpenWindow(BabelBattleStatisticsData{result, result.enemyHeros.at(0), ItemInfos(answer.item())});
    OpenErrorDesPanel(reply.Result);
    TheUI().ReturnAfterBattle();
  });
}

// ---- Chest and portal ----

void BabelHomeCtrl::OpenChest() {
  if (std::exchange(m_IsStepping, true)) return;
  tutorial::DarkSpaceSettleRequest request;
  request.set_floor(m_State->currentfloor());
  AskServer(request, Kept([this](const auto& reply) {
              if (!reply) return OnFailedStep(reply.Result);
              m_View.Floor.Trigger("BoxOpen");
              const auto pay = [this, items = ItemInfos(reply.Read().item())] {
                ShowAwards(items);
                SendNetWarkNewData();
              };
              After(ChestSeconds, pay, host::Clock::Real);
            }));
}

void BabelHomeCtrl::TakePortal() {
  if (m_IsStepping) return;
  const auto arrive = [this] {
    m_View.Next.SetActive(false);
    SendNetWarkNewData();
  };
  Request(
      tutorial::DarkSpacePortalRequest(),
      [this, arrive] {
        m_IsStepping = true;  // so far the spinner kept further presses off
        m_View.Floor.Trigger("DoorEnter");
        After(PortalSeconds, arrive, host::Clock::Real);
      },
      [this](int code) { OnFailedStep(code); });
}

// ---- Reset and sweep ----

void BabelHomeCtrl::OpenDialog(BabelExploreData::Mode mode, std::function<void()> left, std::function<void()> right) {
  OpenWindow(BabelExploreData{m_State, mode, Kept(std::move(left)), Kept(std::move(right))});
}

void BabelHomeCtrl::OfferReset() {
  if (m_State->resetcount() <= 0) return ShowToast(Tid("TID_Tips_Babel_ResetsUsed"));
  OpenDialog(BabelExploreData::OfferReset, [] { CloseWindow(UISessionID::BabelExplore); }, [this] { Reset(); });
}

void BabelHomeCtrl::Reset() {
  Request(
      tutorial::DarkSpaceResetRequest(),
      [this] {
        CloseWindow(UISessionID::BabelExplore);
        SendNetWarkNewData();
      },
      [this](int code) {
        code == result_code::NoResetsLeft ? ShowToast(Tid("TID_Tips_Babel_NoResets")) : OnFailedStep(code);
      });
}

template <typename Message>
void BabelHomeCtrl::Sweep(int type, bool showsAward) {
  const formula::TowerSweep sweep = formula::BabelHomeCen(m_State->maxfloor());
  const bool isOver = m_State->status() == 1 && m_State->sweepcountdown() == 0;  // which costs nothing any more
  if (type == AtOnce && !isOver && Game().GetItemCount(Game().m_DefCfg.SpeedUpItemID) < sweep.speedUpItems)
    return ShowToast(Tid("TID_Tips_Babel_NoSpeedUps"));
  Message request;
  request.set_type(type);
  Request(
      request,
      [this, sweep, showsAward](const auto& answer) {
        CloseWindow(UISessionID::BabelExplore);
        if (!showsAward) return SendNetWarkNewData();
        const auto leave = [this] {
          CloseWindow(UISessionID::BabelExploreFinish);
          SendNetWarkNewData();
        };
        OpenWindow(BabelExploreFinishData{sweep.shownFloor, ItemInfos(answer.item()), Kept(leave)});
      },
      [this](int code) {
        CloseWindow(UISessionID::BabelExplore);
        OnFailedStep(code);
      });
}

void BabelHomeCtrl::OfferSweep() {
  using Begin = tutorial::DarkSpaceSweepRequest;
  OpenDialog(
      BabelExploreData::OfferSweep, [this] { Sweep<Begin>(InItsTime, false); }, [this] { Sweep<Begin>(AtOnce, true); });
}

void BabelHomeCtrl::ShowSweep() {
  const bool isOver = m_State->sweepcountdown() == 0;
  const auto leave = [this] {
    PlayMusic(music::Home);
    CloseWindow(UISessionID::BabelExplore);
    Close();
    TheUI().GoBack();
  };
  OpenDialog(isOver ? BabelExploreData::Swept : BabelExploreData::Sweeping, leave,
             [this, isOver] { Sweep<tutorial::DarkSpaceSweepAwardRequest>(isOver ? InItsTime : AtOnce, isOver); });
}
