/*
 * Builds the marks of one tutorial step and keeps them at their anchor. Show sets up the lock or
 * the holed mask, makes ring, finger and bubble, and places them through Follow, which then runs
 * each frame. ClearRes must come before the next Show, which would otherwise overwrite the handles
 * of marks still standing. It spares the lock, which goes by Unlock or by a Show that needs none.
 * The step is held by pointer, so its row must outlive the marks.
 */
#include "Controller/Guide/GuideMarks.h"

#include <cmath>
#include <utility>

#include "Common/TextTools.h"
#include "Controller/Guide/Anchors.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/GuideTables.h"
#include "Host/Pointing.h"
#include "UIScripts/Screen.h"

using host::Clock;
using host::Rect;
using host::Vec2;

namespace {

// Counting on from 26, the raised anchor gets 27, the ring 28, the finger 29 and the bubble 30, so
// the anchor clears the lock and the marks clear both.
enum SortOrder { LockOrder = 26, AnchorOrder, RingOrder, FingerOrder, BubbleOrder };  // above the pop-ups
enum BubbleType { WithSpeaker = 1, Explanation = 2 };
constexpr int FlashRing = 70700012;  // a resource
constexpr double WorldUnit = 100;
constexpr double RingSize = 170;
constexpr double Air = 22;             // between the bubble and what it leaves in sight
constexpr double TallestSpared = 480;  // the bubble has no room beside a taller anchor

Node Layer() { return TheUI().GetSessionRoot(EnumUISessionType::NORMAL); }

// Marks go on while the battle is paused. One that can't be made is left out.
Node MakeMark(int resource, int order) {
  Node mark;
  host::Guard([&] { mark = TheUI().m_AssetDic.Form(resource).Create(Layer()); });
  mark.SetSortOrder(order, false);
  mark.SetAnimationClock(Clock::Real);
  return mark;
}

void FillBubble(Node bubble, const GuideBubble& words) {
  const auto write = [&](const char* path, const std::string& text) { bubble.Find(path).SetText(Tid(text)); };
  if (words.Type == WithSpeaker) {
    write("NameFrame/Text", words.Name);
    write("TextFrame/Text", words.Text);
    // A Sound that is not a number leaves the bubble silent.
    if (const auto voice = ToNumber(words.Sound)) PlayTemporarySound(static_cast<int>(*voice));
  } else if (words.Type == Explanation) {
    write("duihua/kuang/Text", words.Title);
    write("duihua/Introduce/Tips1/Text", words.Tips1);
    write("duihua/Introduce/Tips2/Text", words.Tips2);
  } else {
    write("duihua/kuang/Text", words.Text);
  }
}

}  // namespace

void GuideMarks::Show(const LGuideStepConfig& step, Node anchor, std::function<void()> tapped) {
  m_Step = &step;
  m_BtnObj = anchor;
  if (step.LockScreen == guide_lock::None || step.LockScreen == guide_lock::Hole)
    Unlock();
  else
    ProcessBlackBg(std::move(tapped));
  // Without a bubble a tap on the lock counts at once; ProcessBubble takes this back until its
  // animation ends.
  BubbleAniFinish = true;
  if (!anchor) return;
  if (step.LockScreen == guide_lock::Hole) ProcessMask();
  if (step.Aperture) m_Ring = MakeMark(step.Aperture->ResID, RingOrder);
  if (step.Arrow) m_Finger = MakeMark(step.Arrow->ResID, FingerOrder);
  if (step.Bubble) ProcessBubble(*step.Bubble);
  Follow();
}

void GuideMarks::ClearRes() {
  for (const Node made : {m_Mask, m_Catcher, m_Ring, m_Finger, m_Bubble, m_Flash}) made.Destroy();
  // The raised widget belongs to a game screen and outlives the step, so it gets its order back
  // instead of being destroyed.
  std::exchange(m_Raised, {}).ClearSortOrder();
  OnEVENT_UNIQUESKILL_START.Remove();
  // A pending flash would otherwise read the step and anchor of the next performance.
  m_FlashTimer.Cancel();
  m_BtnObj = {};
}

// ---- Locks ----

void GuideMarks::Lock() {
  if (m_BlackBg) return;
  host::Guard([this] { m_BlackBg = TheUI().m_AssetDic.Form("GuideBlackScreen").Create(Layer()); });
  m_BlackBg.SetSortOrder(LockOrder, true);
}

void GuideMarks::ProcessBlackBg(std::function<void()> tapped) {
  Lock();
  m_BlackBg.TryFind("Image").OnPress([this, tapped = std::move(tapped)] {
    if (BubbleAniFinish) tapped();
  });
  // Here the anchor stays beneath the lock, and only the tap on the lock is heard.
  if (m_Step->LockScreen == guide_lock::All) return;
  m_Raised = m_BtnObj;
  m_Raised.SetSortOrder(AnchorOrder, true);
}

// A press beside the hole makes the ring flash.
void GuideMarks::ProcessMask() {
  const Node layer = m_BtnObj.ScreenRoot().Parent();
  OnEVENT_UNIQUESKILL_START = EVENT_UNIQUESKILL_START.Add([this](int, const auto&) { m_IsHit = true; });
  m_Mask = host::CreateMask(layer, m_BtnObj, [this](bool reached) { m_IsHit = reached; });
  if (layer.Name() == "PopUpRoot") m_Mask.SetOrder(m_BtnObj.ScreenRoot().Order() + 1);  // behind those that cover it
  m_Catcher = host::CreateCatcher(layer, [this] {
    // Flash reads m_IsHit 0.15 seconds after the press, which leaves time for the mask or the
    // ultimate's event to set it.
    if (!m_Flash && !anchor::IsCovered(m_BtnObj)) m_FlashTimer.Once(Clock::Real, 0.15, [this] { Flash(); });
  });
}

void GuideMarks::Flash() {
  if (m_IsHit || !m_Step->Aperture) return;
  m_Flash = MakeMark(FlashRing, RingOrder);
  PlaceRing(m_Flash);
  // The timer that started the flash also ends it. A new press can't restart it meanwhile, as the
  // catcher ignores presses while m_Flash stands.
  m_FlashTimer.Once(Clock::Real, 0.5, [this] { m_Flash.Destroy(); });
}

// ---- Ring, finger and bubble ----

void GuideMarks::ProcessBubble(const GuideBubble& words) {
  m_Bubble = MakeMark(words.ResID, BubbleOrder);
  if (!m_Bubble) return;
  host::Guard([&] { FillBubble(m_Bubble, words); });
  for (const Node hint : m_Bubble.FindAll("More"))
    hint.SetActive(m_Step->Finish.ID == static_cast<int>(Finish::BackgroundTap));
  BubbleAniFinish = false;
  m_Bubble.OnAnimationEnd([this] { BubbleAniFinish = true; });
}

// The marks step back for a pop-up that the player has to answer first.
void GuideMarks::Follow() {
  if (!m_BtnObj) return;
  // Under the lock a covering pop-up is disregarded, since lock and marks are sorted above the
  // pop-ups.
  const bool isInSight = m_BtnObj.Visible() && (IsLocked() || !anchor::IsCovered(m_BtnObj));
  for (const Node mark : {m_Ring, m_Finger, m_Bubble}) mark.SetActive(isInSight);
  if (m_Ring) PlaceRing(m_Ring);
  if (m_Finger) PlaceFinger();
  // Comes last, because the bubble keeps clear of where ring and finger have just been put.
  if (m_Bubble) PlaceBubble();
}

// A ring gets the anchor's size, for the kind that is a frame.
void GuideMarks::PlaceRing(Node ring) const {
  // Callers make sure that the step has an Aperture: m_Ring is only made with one, and Flash
  // returns without it.
  const GuideAperture& wanted = *m_Step->Aperture;
  const Rect anchor = host::RectOf(m_BtnObj);
  ring.SetScale(wanted.Scale);
  ring.SetSize(anchor.Size());
  // Offsets are in units of 100: {0.5, -0.2} moves the ring by 50 and -20 from the anchor's
  // middle.
  ring.SetPos(anchor.Middle() + Vec2{wanted.PosX, wanted.PosY} * WorldUnit);
}

// Where the screen ends, it comes from the other side.
void GuideMarks::PlaceFinger() {
  const Vec2 middle = host::RectOf(m_BtnObj).Middle(), way = Vec2{m_Step->Arrow->PosX, m_Step->Arrow->PosY} * WorldUnit;
  // The finger is turned and moved before it is measured, so each side is tried in earnest. If
  // neither fits the screen, the last call returns it to the first side.
  const auto put = [&](bool opposite) {
    m_Finger.SetTurn(opposite ? 180 : 0);
    m_Finger.SetPos(opposite ? middle - way : middle + way);
    return host::WholeScreen.Holds(host::RectOf(m_Finger));
  };
  if (!put(false) && !put(true)) put(false);
}

// At its own place, unless it would hide what it is about: then just above or below that.
void GuideMarks::PlaceBubble() {
  const Rect anchor = host::RectOf(m_BtnObj);
  Vec2 place{m_Step->Bubble->PosX, m_Step->Bubble->PosY};
  const bool isSpared = anchor.Size().y <= TallestSpared;
  if (isSpared || m_Ring || m_Finger) {
    // Of an anchor taller than 480 only the middle point is spared, so the bubble may lie over the
    // rest of it but not over ring or finger.
    Rect kept = isSpared ? anchor : Rect::Around(anchor.Middle(), {});
    if (m_Ring) kept = kept.With(Rect::Around(m_Ring.Pos(), {RingSize, RingSize}));
    if (m_Finger) kept = kept.With(host::RectOf(m_Finger));
    const Vec2 room = m_Bubble.Size() + Vec2{0, 2 * Air};
    const double above = kept.top + room.y / 2, below = kept.bottom - room.y / 2;
    const auto fits = [&](double y) { return std::abs(y) + room.y / 2 <= host::WholeScreen.top; };
    // Take a bubble 200 high, so its room is 244, and a kept area from 0 to 100. Then above is 222
    // and below is -122. From a place at 30 the ways are 192 and 152, so it goes below if both
    // fit. A tie goes above, and when neither fits it goes below. Only y changes.
    if (Rect::Around(place, room).Overlaps(kept))
      place.y = fits(above) && (!fits(below) || above - place.y <= place.y - below) ? above : below;
  }
  m_Bubble.SetPos(place);
}
