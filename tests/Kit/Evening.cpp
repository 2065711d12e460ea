#include "Kit/Evening.h"

#include <cmath>

#include "Battle/LBattlePVE.h"
#include "EventSystem/BattleEvents.h"
#include "Host/Random.h"
#include "Host/Scene/Press.h"
#include "Host/Scene/Scroll.h"
#include "WizardInfoListGetProto.pb.h"
#include "server/Rules/Campaign.h"
#include "server/Server.h"

namespace kit {
namespace {

using host::scene::Record;

void Require(bool isSo, const std::string& otherwise) {
  if (!isSo) throw host::GameError(otherwise);
}

host::Vec2 MiddleOf(Node node) {
  const host::Vec2 size = node.Size(), pivot = node.Pivot();
  return ToScreen(*Record::Of(node))({(0.5 - pivot.x) * size.x, (0.5 - pivot.y) * size.y});
}

// What a finger on the middle of that node would press.
Node TakerAt(Node node) {
  const host::Vec2 point = MiddleOf(node);
  if (std::abs(point.x) > 360 || std::abs(point.y) > 640) return {};
  Record* touched = host::scene::Touched(point);
  const Record* acting = host::scene::ActsFor(touched);
  return acting ? acting->Self() : touched ? touched->Self() : Node();
}

bool IsInside(Node node, Node outer) {
  while (node && node != outer) node = node.Parent();
  return static_cast<bool>(node);
}

bool IsReached(Node node) {
  if (!node.Visible()) return false;
  const Node taker = TakerAt(node);
  const Record* acting = host::scene::ActsFor(Record::Of(node));
  return IsInside(taker, node) || (acting && acting->Self() == taker);
}

void ScrollTo(Node node) {
  const Record* scroll = host::scene::ScrollAbove(Record::Of(node.Parent()));
  if (!scroll || !node.Visible()) return;
  const Node view = scroll->Self();
  const host::Vec2 from = MiddleOf(node), to = MiddleOf(view), pos = view.ScrollPos();
  const auto way = [](double distance, double room) { return std::abs(distance) < room / 2 ? 0 : distance; };
  const host::Vec2 move{way(to.x - from.x, view.Size().x), way(to.y - from.y, view.Size().y)};
  if (move.x != 0 || move.y != 0) node.Parent().SetScrollPos({pos.x + move.x, pos.y + move.y});
}

}  // namespace

void PlayUpTo(practice::Call& call, int level) {
  call.Role().set_level(level);
  call.Me.Get<tutorial::WizardInfoListGetResponse>().set_rechargeuiflag(
      2);  // he has met the first-pay offer on his way
  for (int levels = 0; levels < level; ++levels) {
    for (auto* track : {call.Game().mutable_pvenormalinfo(), call.Game().mutable_pveeliteinfo()})
      for (auto& dungeon : *track->mutable_dungeons()) dungeon.set_flag(3);
    practice::OpenReachedLevels(call);
  }
}

Evening::Evening() {
  m_Begins = EVENT_BATTLE_START.Add([this](double) { m_IsFighting = true; });
  m_Ends = EVENT_BATTLE_FINISH.Add([this] { m_IsFighting = false; });
}

void Evening::EnterWith(const Change& change) {
  Enter();
  Require(!HasFatalFailure(), "the player did not get in");
  host::SeedRandom(5);
  m_Role = Game().GetOwnId();
  LogInAgain(change);
}

void Evening::EnterAs(int level, const Change& more) {
  EnterWith([&](practice::Call& call) {
    PlayUpTo(call, level);
    if (more) more(call);
  });
}

void Evening::LogInAgain(const Change& meanwhile) {
  Game().LeaveGame();
  if (meanwhile) BehindHisBack(meanwhile);
  EnterAgain();
  Require(!HasFatalFailure(), "the player did not get in again");
}

void Evening::OnServer(const Change& change) {
  BehindHisBack([&](practice::Call& call) {
    change(call);
    for (const practice::Frame& push : call.TakePushes())
      if (push.To == 0) m_Server->Push(push.Key, push.Code, push.Body);
  });
  Advance(0.1);
}

void Evening::BehindHisBack(const Change& change) {
  practice::Store store(m_Players.Path() + "/players.db");
  practice::Call call(store, m_Role ? m_Role : Game().GetOwnId());
  change(call);
  call.Save();
}

void Evening::PressOn(std::string_view screen, const std::string& path) {
  Until([&] {
    const auto shown = TheUI().Shown<ScreenBase>(screen);
    return shown && shown->Opened() && shown->View().Root.TryFind(path) && !Shown(UISessionID::Load);
  });
  Tap(On(screen, path));
}

void Evening::Tap(Node node) {
  Require(static_cast<bool>(node), "nothing to press");
  const std::string path = node.Path();
  const bool isReached = Until([&] {
    ScrollTo(node);
    return IsReached(node);
  });
  if (!isReached) {
    const Node taker = node.Visible() ? TakerAt(node) : Node();
    throw host::GameError("no press reaches " + path + (taker ? ": it goes to " + taker.Path() : ": out of sight"));
  }
  Press(node);
  UntilAnswered();
}

// A request that waited puts the spinner up again a frame later.
void Evening::UntilAnswered() {
  int quiet = 0;
  const auto isOver = [&] { return (quiet = Shown(UISessionID::Load) ? 0 : quiet + 1) > 2; };
  Require(Until(isOver), "the spinner stays");
}

void Evening::UntilFighting() {
  Require(Until([this] { return m_IsFighting; }, 60), "the battle does not begin");
}

void Evening::FightToTheEnd() {
  const auto isOver = [] {
    if (const Node next = host::FindActive("UILayer/NormalRoot/BattleUI/Panel/Panel_Middle/Clearance")) Press(next);
    return !dynamic_cast<LBattlePVE&>(CurrentBattle()).IsInProgress();
  };
  Require(Until(isOver, 400), "the battle has no end");
}

}  // namespace kit
