#include "Manager/BattleView/BattleGround.h"

#include <algorithm>
#include <memory>
#include <string>

#include "Battle/BattleState.h"
#include "Common/Guide.h"
#include "Common/Ids.h"
#include "Data/LDataManager.h"
#include "Excels/TextTables.h"
#include "Framework/FWFacade.h"
#include "Manager/BattleView/BattleAssets.h"
#include "Manager/BattleView/BattleEffects.h"
#include "Manager/LResManager.h"
#include "Manager/LSoundManager.h"

using host::Clock;
using host::Node;

namespace {
constexpr int BossWarning = 10103031;
}

void BattleGround::Find(Node background, Node hud, std::function<void()> next) {
  m_Background = background;
  m_Panel = hud.Find("Panel");
  m_Clearance = hud.Find("Panel/Panel_Middle/Clearance");
  m_Clearance.SetActive(false);
  m_Clearance.OnPress([this] { ClearanceButClick(); });
  m_Mask = host::FindAny("Camera/Mask");
  m_Next = std::move(next);
}

void BattleGround::AddCJBG(int background, bool boss) {
  if (background != m_BattleBGRes) {
    if (m_BattleBGRes > 0) SetMask();
    m_BattleBGRes = background;
    m_FrequencyNum = 0;
    host::Guard([this] { ShowBackground(); });  // the fight goes on without one
  }
  if (++m_FrequencyNum <= 3) m_Background.Trigger("Round" + std::to_string(m_FrequencyNum));
  if (!boss) return;
  m_Panel.SetActive(false);
  m_Timers.Add(Clock::Game, 1, [this] { WarnOfBoss(); });
}

// One that the battle has not loaded comes a little later, unless another has taken its place by then.
void BattleGround::ShowBackground() {
  const Node picture = m_Background.Find("Picture");
  picture.SetPicture(m_Assets.Get(m_BattleBGRes).Picture);
  if (picture.Picture()) return;
  // The picture goes with the stage, and so with this object.
  GetMgr(mgr_name::ResManager)
      .GetSpriteByID(m_BattleBGRes, [this, picture, id = m_BattleBGRes](const host::Sprite& loaded) {
        if (picture && id == m_BattleBGRes) picture.SetPicture(loaded);
      });
}

// Covers the change almost black, and clears within a second.
void BattleGround::SetMask() {
  const auto tick = std::make_shared<int>(0);
  m_Fade.Repeat(Clock::Real, 0, 0.02, 50,
                [this, tick] { m_Mask.SetTint({0, 0, 0, std::max(0.0, 1 - 0.02 * ++*tick)}); });
}

void BattleGround::WarnOfBoss() {
  if (GlobleBattleState == Enum_Battlefield_Type::Over) return;
  GetMgr(mgr_name::SoundManager).PlayTemporaryMusic(sound::BossWarning);
  const Node warning = m_Assets.Create(BossWarning, m_Panel.Parent().Find("BlackPoint"));
  BattleEffects::SetWords(warning);
  const double seconds = Game().GetResConfigByID(BossWarning).LifeTime.value_or(0);
  m_Timers.Add(Clock::Game, seconds, [this, warning] {
    if (GlobleBattleState == Enum_Battlefield_Type::Over) return;
    warning.Destroy();
    m_Panel.SetActive(true);
  });
}

void BattleGround::ShowNext() {
  m_Clearance.SetActive(true);
  PressNextSoon();
}

void BattleGround::PressNextSoon() {
  if (!m_Clearance.Active()) return;
  m_Timers.Add(Clock::Game, 1, [this] {
    if (m_Automatic) ClearanceButClick();
  });
}

void BattleGround::ClearanceButClick() {
  if (GlobleBattleState == Enum_Battlefield_Type::Over || m_NextGuard.Active()) return;
  m_NextGuard.Once(Clock::Game, 1.1);
  m_Clearance.SetActive(false);
  m_Next();
  TheGuide().CompleteStep(Finish::Tap);
}
