#include "Manager/BattleView/ReadyGlows.h"

#include "Battle/BattleState.h"
#include "Common/Guide.h"
#include "Manager/BattleView/BattleAssets.h"
#include "Manager/BattleView/BattleBars.h"
#include "Manager/BattleView/BattleBodies.h"
#include "Manager/BattleView/BattlePoints.h"

using host::Node;

namespace {
constexpr int UltimateReady = 10102010, TriggerReady = 10102016, EnergyOwn = 10103000, EnergyEnemy = 10103010;
}

void ReadyGlows::SetButtons(int pos, Node ultimate, Node trigger) {
  m_Glows.at(pos).UltimateButton = ultimate;
  m_Glows.at(pos).TriggerButton = trigger;
}

// While the first lessons run, the button that they point at stays.
void ReadyGlows::SetStrokesBut(int pos, bool show) {
  m_Glows.at(pos).UltimateButton.SetActive(show || !TheGuide().IsGuideForceComplete());
}

void ReadyGlows::SetReady(int pos, bool ready) {
  Glow& glow = m_Glows.at(pos);
  if (!ready) {
    if (glow.Ultimate) Remove(pos);  // stolen energy: left here, it would hide the trigger skill's glow
    return glow.Energy.SetActive(false);
  }
  if (m_Bodies.Alive(pos) && GlobleBattleState != Enum_Battlefield_Type::Over) {
    const auto chest = m_Points.AttachPoints(attach_key::Chest, pos, pos, false);
    if (IsOwnPlace(pos) && !glow.Ultimate && !chest.empty())
      glow.Ultimate = m_Assets.Create(UltimateReady, chest.back());
    if (!glow.Energy && m_Bars.Has(pos))
      glow.Energy = m_Assets.Create(IsOwnPlace(pos) ? EnergyOwn : EnergyEnemy, m_Bars.Obj(pos));
  }
  if (m_Bodies.Dead(pos)) return;
  glow.Energy.SetActive(!InterludeAnimator);
  if (!glow.Ultimate) return;
  glow.Ultimate.SetActive(!InterludeAnimator);
  SetStrokesBut(pos, true);
  if (!InterludeAnimator) glow.Trigger.SetActive(false);
}

void ReadyGlows::SetTriggerReady(int pos, bool ready) {
  if (!ready) return RemoveTrigger(pos);
  Glow& glow = m_Glows.at(pos);
  const auto chest = m_Points.AttachPoints(attach_key::Chest, pos, pos, false);
  if (!glow.Trigger && m_Bodies.Alive(pos) && !chest.empty()) {
    glow.Trigger = m_Assets.Create(TriggerReady, chest.back());
    glow.Trigger.SetActive(!InterludeAnimator && !glow.Ultimate);
  }
  glow.TriggerButton.SetActive(true);
}

void ReadyGlows::Remove(int pos) {
  Glow& glow = m_Glows.at(pos);
  SetStrokesBut(pos, false);
  glow.Ultimate.Destroy();
  glow.Energy.Destroy();
}

void ReadyGlows::RemoveTrigger(int pos) {
  Glow& glow = m_Glows.at(pos);
  glow.TriggerButton.SetActive(false);
  glow.Trigger.Destroy();
}

void ReadyGlows::Hide(int pos) {
  Glow& glow = m_Glows.at(pos);
  glow.Ultimate.SetActive(false);
  glow.Trigger.SetActive(false);
}

void ReadyGlows::Show(int pos) {
  if (!m_Bodies.Alive(pos)) return;
  Glow& glow = m_Glows.at(pos);
  glow.Ultimate.SetActive(true);
  glow.Trigger.SetActive(!glow.Ultimate);
}

void ReadyGlows::ShowAll() {
  for (int pos = 1; pos <= BattlePlaces; ++pos) {
    if (!m_Bodies.Alive(pos)) continue;
    Show(pos);
    Glow& glow = m_Glows[pos];
    glow.Energy.SetActive(true);
    if (glow.Ultimate) SetStrokesBut(pos, true);
    if (glow.Trigger) glow.TriggerButton.SetActive(true);
  }
}

void ReadyGlows::Pause(bool paused) {
  for (int pos = 1; pos <= BattlePlaces; ++pos) {
    Glow& glow = m_Glows[pos];
    for (const Node effect : {glow.Ultimate, glow.Energy}) {
      effect.SetAnimationSpeed(paused ? 0 : 1);
      effect.SetParticlesPaused(paused);
    }
    if (!glow.Ultimate || !m_Bodies.Alive(pos)) continue;
    SetStrokesBut(pos, !paused);
    if (glow.Trigger) glow.TriggerButton.SetActive(!paused);
  }
}

void ReadyGlows::Forget(int pos) { m_Glows.at(pos) = {}; }
