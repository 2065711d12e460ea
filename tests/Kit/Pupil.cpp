#include "Kit/Pupil.h"

#include <cstdlib>

#include "Common/TextTools.h"
#include "Controller/Guide/Anchors.h"
#include "Excels/GuideTables.h"
#include "Host/Device.h"
#include "Host/Pointing.h"
#include "Host/Scene/Press.h"
#include "Kit/SceneInWords.h"

using host::Rect;
using host::RectOf;

namespace {

constexpr int ReadingFrames = 30, WaitingFrames = 200;

Node Mark(std::initializer_list<std::string_view> names) {
  for (const Node child : host::FindAny("UILayer/NormalRoot").Children())
    for (const std::string_view name : names)
      if (child.Active() && child.Name().starts_with(name)) return child;
  return {};
}

Node Finger() { return Mark({"Guide_mubiao_02"}); }

Node AnchorInSight() {
  const auto& id = LGuideCtrl::Instance().CurrentStep()->AnchorButton;
  return id ? anchor::Find(*id) : Node();
}

}  // namespace

Pupil::Pupil() {
  if (std::getenv("ENGLISH")) host::TheSettings().Language = static_cast<int>(Enum_SystemLanguage::English);
}

int Pupil::Step() {
  const LGuideCtrl& engine = LGuideCtrl::Instance();
  return engine.CurrentStep() ? engine.CurrentGuide() * 100 + engine.CurrentStep()->Id : 0;
}

std::vector<int> Pupil::OwnHeroes() {
  std::vector<int> ids;
  for (const auto& [id, hero] : Game().GetSaveHeroList()) ids.push_back(id);
  return ids;
}

Node Pupil::Ring() { return Mark({"Guide_mubiao_01", "Guide_mubiao_03"}); }
Node Pupil::Bubble() { return Mark({"Guide_Bubble", "Guide_Speaker", "Guide_Explanation"}); }
bool Pupil::SeesSignpost() { return Ring() && !AnchorInSight(); }
bool Pupil::IsLocked() {
  return Mark({"GuideBlackScreen", "GuideMask"}) || host::FindAny("UILayer/PopUpRoot/GuideMask");
}

bool Pupil::TryToFollow(const std::function<bool()>& isDone, double seconds) {
  for (int frames = static_cast<int>(seconds * 60); frames > 0; --frames) {
    if (isDone()) return true;
    Act();
    NextFrame();
  }
  return false;
}

void Pupil::Follow(const std::function<bool()>& isDone, double seconds) {
  if (TryToFollow(isDone, seconds)) return;
  Shot("stuck");
  throw host::GameError("stuck at step " + std::to_string(Step()) + " in " + kit::SceneInWords());
}

void Pupil::FollowTo(int step) {
  Follow([&] { return m_Sight == std::pair(step, true) && m_Frames == ReadingFrames - 1; });
}

void Pupil::TapAt(host::Vec2 point) {
  host::PressAt(point.x + 360, point.y + 640);
  host::ReleaseAt(point.x + 360, point.y + 640);
}

void Pupil::TapRing() { TapAt(RectOf(Ring()).Middle()); }

void Pupil::TapRingAndWaitFor(int key, double seconds) {
  std::string held;
  m_Wire->OnAnswer(key, [&](const kit::Wire::Frame& frame) {
    held += kit::Wire::Write(frame);
    return std::vector<kit::Wire::Frame>();
  });
  TapRing();
  Advance(seconds);
  m_Wire->ToGame = {};
  if (held.empty()) throw host::GameError("no answer " + std::to_string(key) + " came");
  m_Wire->SendRaw(held);
}

void Pupil::Act() {
  const std::pair sight{Step(), Ring() || Bubble()};
  if (sight != std::exchange(m_Sight, sight) || Shown(UISessionID::Load)) m_Frames = 0;
  if (++m_Frames % ReadingFrames != 0) return;
  if (Shown(UISessionID::Story)) {
    const Node skip = On(UISessionID::Story, "BtnSkip");
    return (skip.Visible() ? skip : On(UISessionID::Story, "BtnNextStep")).Press();
  }
  if (sight.second) {
    SeesSignpost() ? LookAtSignpost() : LookAtMarks();
    return Ring() ? TapRing() : TapAt({-350, 0});
  }
  if (m_Frames >= WaitingFrames) DoTheObvious();
}

void Pupil::LookAtMarks() {
  if (!m_Met.insert(Step()).second) return;
  Shot("guide-" + std::to_string(100000 + Step()).substr(1));
  SCOPED_TRACE("step " + std::to_string(Step()));
  const Rect anchor = RectOf(AnchorInSight());
  const Rect ring = Rect::Around(RectOf(Ring()).Middle(), {150, 150});
  EXPECT_TRUE(host::WholeScreen.Holds(Rect::Around(anchor.Middle(), {})));
  if (Ring()) EXPECT_TRUE(anchor.Holds(Rect::Around(ring.Middle(), {})));
  if (Finger()) {
    EXPECT_TRUE(host::WholeScreen.Holds(RectOf(Finger())));
    EXPECT_TRUE(anchor.With(ring).Holds(Rect::Around(Finger().Pos(), {}))) << "its tip";
    EXPECT_FALSE(RectOf(Finger()).Holds(Rect::Around(anchor.Middle(), {}))) << "it points away";
  }
  if (!Bubble()) return;
  EXPECT_TRUE(host::WholeScreen.Holds(RectOf(Bubble())));
  if (Ring()) EXPECT_FALSE(RectOf(Bubble()).Overlaps(ring));
  if (Finger()) EXPECT_FALSE(RectOf(Bubble()).Overlaps(RectOf(Finger())));
}

void Pupil::LookAtSignpost() {
  const host::scene::Record* button = ActsFor(host::scene::Touched(RectOf(Ring()).Middle()));
  ASSERT_TRUE(button) << "nothing under the ring of step " << Step();
  m_Led.push_back(button->Self().ScreenRoot().Name() + "/" + button->Self().Name());
  Shot("signpost-" + std::to_string(Step()) + "-" + button->Self().ScreenRoot().Name());
}

void Pupil::DoTheObvious() {
  using namespace UISessionID;
  static const std::pair<std::string_view, const char*> ways[] = {
      {PromptTips, "Frame/btnDothing"},
      {NItemGetWayInfo, "BGBut"},
      {TeamsUpgrade, "Frame/Exit"},
      {AwardBox, "BGBut"},
      {MailInterface, "BGBut"},
      {HeroInfoShow, "Button_Exit"},
      {GetCard, "LeaveBut"},
      {NLevelJiangLi, "btnExit"},
      {BattleUI, "Panel/Panel_Middle/Clearance"},
      {Home, "JnstanceBut"},
  };
  for (const auto& [screen, path] : ways) {
    if (!Shown(screen)) continue;
    const Node button = On(screen, path);
    if (!button.Visible() || (screen == Home && button.Find("GuideTips").Opacity() == 0)) return;
    if (screen != BattleUI) m_Alone.push_back(GetSessionNameByID(screen));
    const Rect area = RectOf(button);
    m_Frames = 0;
    return TapAt(area.Size().x < 700 ? area.Middle() : host::Vec2{-350, 0});  // a backdrop is covered in its middle
  }
}

Progress Pupil::Saved() {
  size_t sent = 0;
  do {
    sent = m_Wire->Sent.size();
    Advance(0.6);
  } while (sent != m_Wire->Sent.size());
  Progress progress;
  BehindHisBack([&](practice::Call& call) { progress = call.Me.Get<Progress>(); });
  return progress;
}

void Pupil::EnterAsAnother(const std::string& user) {
  Game().LeaveGame();
  UntilShown(UISessionID::Logon);
  Register(user, "secret");
  UseWire();
  Advance(1);
  Press(Logon("StartGameBut"));
  Until([] { return Seen("HeroNamePanle"); });
  Advance(1);
  Logon("HeroNamePanle/CreatePanle/HeroName").SetInput(user);
  Press(Logon("HeroNamePanle/CreatePanle/CreateBut"));
  if (!Until([] { return !Shown(UISessionID::Logon); })) throw host::GameError(user + " did not get in");
}

std::vector<int> Pupil::Missed(int guide) const {
  std::vector<int> missed;
  for (const LGuideStepConfig& step : Game().GetLGuideStepsByID(Game().GetLGuideListConfigByID(guide).GuideName))
    if ((step.Aperture || step.Bubble) && !m_Met.contains(guide * 100 + step.Id))
      missed.push_back(guide * 100 + step.Id);
  return missed;
}
