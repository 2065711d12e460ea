#include <algorithm>
#include <string>
#include <utility>

#include "BalloonActivitySettleProto.pb.h"
#include "Common/TimeText.h"
#include "Controller/BalloonGame/BalloonGameCtrl.h"
#include "Controller/BalloonGame/Records.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Excels/Formulas/Balloons.h"
#include "Excels/RowOf.h"
#include "Host/Random.h"

namespace {

using tables::Constants;

constexpr double CountdownTime = 4, PoppedTime = 0.65;
constexpr int LastSeconds = 20;  // in which the clock throbs

struct Look {
  const char* Body;
  int Pop;
};
constexpr std::array<Look, 5> Looks = {{{"BalloonPrefab1Green", sound::Balloon1And2},
                                        {"BalloonPrefab2Blue", sound::Balloon1And2},
                                        {"BalloonPrefab3Purple", sound::Balloon3},
                                        {"BalloonPrefab4Orange", sound::Balloon4},
                                        {"BalloonPrefab5Red", sound::Balloon5}}};

const LActivityBalloonPropertyConfig& KindOf(int kind) { return tables::RowOf<LActivityBalloonPropertyConfig>(kind); }
int Roll(int lowest, size_t highest) { return static_cast<int>(host::Random(lowest, static_cast<int64_t>(highest))); }

}  // namespace

void BalloonGameCtrl::PrepareField() {
  const auto load = [](const std::string& path) {
    return host::LoadAssetNow("Assets/Res_CN/Prefabs/UI2/" + path).Form;
  };
  m_Carrier = load("Balloon/BalloonPrefab");
  m_Burst = load("Balloon/balldead");
  m_Countdown = load("Balloon/countdown");
  m_Points = load("BattleUI/ColorTest");
  for (size_t i = 0; i < Looks.size(); ++i) m_Bodies[i] = load(std::string("Balloon/") + Looks[i].Body);
  for (const auto& lane : m_View.Lanes)
    host::CreateRemovalZone(lane.RemoveObjects, lane.StartingPoint, [this](Node) { Miss(); });
  m_Round = {};
  m_LastLane = -1;
}

void BalloonGameCtrl::CountDown() {
  m_Round = {.IsRunning = true, .Life = Constants().ActivityBalloon_Fault};
  ShowLobby(false);
  m_View.Time.SetText(SecondsToClockMins(Constants().ActivityBalloon_Time));
  m_View.Time_Animator.SetAnimationBool("GameBegins", false);
  m_View.Score.SetText(m_Round.Score);
  m_View.Life.SetText(m_Round.Life);
  const Node countdown = m_Countdown.Create(m_View.Root);
  countdown.Find("Go").SetText(Tid("TID_UI_BalloonGame_Go"));
  PlayTemporarySound(sound::BalloonStart);
  After(CountdownTime, [this, countdown] {
    countdown.Destroy();
    GameBegins();
  });
}

void BalloonGameCtrl::GameBegins() {
  const int seconds = Constants().ActivityBalloon_Time;
  m_Clock.Repeat(host::Clock::Game, 1, 1, seconds, [this] { Tick(); });
  m_Spawner.Repeat(host::Clock::Game, formula::FirstBalloons, formula::BalloonPeriod, formula::BalloonSpawnsIn(seconds),
                   [this] {
                     for (int count = formula::BalloonBand(m_Round.Seconds).AppearNumber; count > 0; --count)
                       Establish();
                   });
}

void BalloonGameCtrl::Tick() {
  const int left = Constants().ActivityBalloon_Time - ++m_Round.Seconds;
  m_View.Time.SetText(SecondsToClockMins(left));
  m_View.Time_Animator.SetAnimationBool("GameBegins", left > 1 && left <= LastSeconds);
  if (left == 0) GameOver();
}

// One balloon, never in the lane of the one before.
void BalloonGameCtrl::Establish() {
  const int before = m_LastLane;
  while (m_LastLane == before) m_LastLane = Roll(0, m_View.Lanes.size() - 1);
  const auto& band = formula::BalloonBand(m_Round.Seconds);
  const int kind = Roll(1, std::min(band.BalloonKind.size(), Looks.size()));

  const Node carrier = m_Carrier.Create(m_View.Lanes[m_LastLane].StartingPoint);
  const Node body = m_Bodies[kind - 1].Create(carrier);
  body.SetScale(KindOf(kind).Size);
  body.SetTurn(Roll(1, 180));
  body.Find("ball").SetTurn(-body.Turn());  // its string hangs down
  body.SetHook({[this, carrier, kind] { Pop(carrier, kind); }, {}, {}});
  carrier.OnFrame([carrier, speed = KindOf(kind).BalloonSpeed * band.Speed](double) {
    carrier.SetPos({0, carrier.Pos().y + speed});
  });
}

void BalloonGameCtrl::Pop(Node carrier, int kind) {
  const LActivityBalloonPropertyConfig& row = KindOf(kind);
  carrier.OnFrame({});
  carrier.Child(0).SetActive(false);  // the body, which so takes no second touch
  m_Round.Score += row.BalloonGrade;
  ++m_Round.Hits[kind - 1];
  m_View.Score.SetText(m_Round.Score);

  m_Burst.Create(carrier).SetScale(row.Size);
  const Node points = m_Points.Create(carrier);
  points.SetScale(0.65);
  const Node number = points.Find("wenben/Kill");
  number.SetText("+" + std::to_string(row.BalloonGrade));
  number.SetOpacity(1);
  number.SetScale(3);  // made for the battle, where words are small
  PlayTemporarySound(Looks[kind - 1].Pop);
  After(PoppedTime, [carrier] { carrier.Destroy(); });
}

void BalloonGameCtrl::Miss() {
  if (m_Round.Life > 0) {
    m_View.Life.SetText(--m_Round.Life);
    m_View.Life.Parent().Trigger("Lost");
    PlayTemporarySound(sound::BalloonMiss);
  }
  if (m_Round.Life == 0) GameOver();
}

void BalloonGameCtrl::GameOver() {
  if (!std::exchange(m_Round.IsRunning, false)) return;
  m_Clock.Cancel();
  m_Spawner.Cancel();
  for (auto& lane : m_View.Lanes) lane.StartingPoint.DestroyChildren();

  tutorial::BalloonActivitySettleRequest request;
  request.set_score(m_Round.Score);
  AskServer(request, Kept([this](const auto& reply) {
              if (!is_shown) return;
              ShowLobby(true);
              reply ? ShowResult(reply.Read()) : OpenErrorDesPanel(reply.Result);
              if (reply || reply.Result == MessageAnswer::Lost) Fetch();  // the game may count though no answer came
            }));
}

void BalloonGameCtrl::ShowResult(const tutorial::BalloonActivitySettleResponse& settled) {
  Game().SetBalloonActivity(settled.ranknum(), settled.maxscore());
  m_View.Root.SetActive(false);
  OpenWindow(BalloonFinishData{m_Round.Hits, settled.ranknum(), settled.rankupnum(), settled.maxscore(),
                               settled.maxupscore(), [view = m_View.Root] { view.SetActive(true); }});
}
