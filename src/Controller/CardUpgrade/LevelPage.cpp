#include <algorithm>
#include <cmath>

#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Controller/CardUpgrade/ItemStock.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "HeroLevelUpProto.pb.h"
#include "Manager/Widgets.h"
#include "UIScripts/HeroLooks.h"

namespace {

constexpr double FirstRepeat = 0.5, NextRepeat = 0.1;  // seconds of a hold
constexpr double BarSpeed = 8, CloseEnough = 0.03;
constexpr int StepsAtRest = 6;  // of the bar in one frame; under the finger it takes one

const LItemConfig& Tonic(size_t slot) { return Game().GetItemConfigByID(Game().m_DefCfg.HeroUpgradeItemList.at(slot)); }

}  // namespace

void LevelPage::Start() {
  m_Pressed = false;
  for (size_t i = 0; i < m_View.EXPProp.size(); ++i) {
    const Node slot = m_View.EXPProp[i];
    m_View.EXPPropImg[i].SetText(Tonic(i).UseGet.value_or(0));
    SetSprite(slot.Find("eq/Item"), Tonic(i).ItemIcon);
    GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_130ByItem(slot.Find("imgBack"), Tonic(i).QualityLevel);
    slot.Find("Button").SetHook({[this, i] { Press(i); },
                                 [this](bool) {
                                   m_Pressed = false;
                                   if (m_Run) End();
                                 },
                                 {}});
  }
  m_View.RoleExp.OnFrame([this](double seconds) { OnFrame(seconds); });
}

void LevelPage::SetRoleExp() {
  const int need = Game().GetHeroUpgradeConfigByID(Hero().level).Need;
  m_View.RoleExp_HeroLV.SetText(Hero().level);
  m_View.RoleExp_EXPtxt.SetText(OutOf(Hero().currentExp, need));
  m_View.RoleExp_EXPImg.SetFill(FillOf(Hero().currentExp, need));
}

void LevelPage::SetEXPProps() {
  m_Run.reset();
  m_Tars.clear();
  m_MedicineInterval = 2 * NextRepeat;
  for (size_t i = 0; i < m_View.EXPProp.size(); ++i) ShowCount(i, Game().GetItemCount(Tonic(i).Id));
}

void LevelPage::ShowCount(size_t slot, int count) {
  const Node widget = m_View.EXPProp[slot];
  ShowStock(widget.Find("imgBack"), widget.Find("eq/Item"), widget.Find("Text"), count);
}

void LevelPage::Redraw() {
  SetRoleExp();
  SetEXPProps();
}

// ---- A run ----

void LevelPage::Press(size_t slot) {
  const int held = Game().GetItemCount(Tonic(slot).Id);
  const HeroGrowth hero = Game().GetSaveHeroByHeroID(Hero().heroId);
  if (held <= 0) {
    PlaySound(sound::Back);
    return ShowSources(Tonic(slot).Id, NewType::Upgrade);
  }
  if (hero.level >= Game().GetOwnLevel()) return m_Screen.Refuse(Tid("TID_Tips_CardUpgrade_003"));
  PlaySound(sound::Confirm);
  m_Pressed = true;
  m_Run = Run{slot, held, 0, hero.sumExp, hero.level, host::Now(host::Clock::Real)};
  AddExp();
}

void LevelPage::AddExp() {
  Run& run = *m_Run;
  const int cap = Game().GetOwnLevel();
  run.SumExp += Tonic(run.Slot).UseGet.value_or(0);
  HeroRoster::Level reached = Game().CalculateCradLV(run.SumExp);
  const bool cut = reached.level > cap;
  if (cut) reached = {cap, run.SumExp - Game().UpCardNeedExp(cap), Game().GetHeroUpgradeConfigByID(cap).Need};

  while (run.Level < reached.level) m_Tars.push_back({1, ++run.Level, {}});
  m_Tars.push_back({FillOf(reached.exp, reached.need), {}, OutOf(reached.exp, reached.need)});
  ShowCount(run.Slot, run.Held - ++run.Fed);
  if (run.Level < cap && run.Fed < run.Held) return;
  End();
  if (cut) m_View.Root.Trigger("AttChange");
}

void LevelPage::End() {
  const Run run = *std::exchange(m_Run, {});
  if (TheUI().IsShownScene(UISessionID::Load)) return Redraw();  // that spinner would drop the request
  tutorial::HeroLevelUpRequest request;
  request.set_itemid(Tonic(run.Slot).Id);
  request.set_itemcount(run.Fed);
  request.set_heroid(Hero().id);
  m_Screen.Ask(
      request,
      [this, oldLevel = Hero().level] {
        if (Hero().level == oldLevel) return;
        PlayTemporarySound(sound::HeroLevelUp);
        m_View.Root.Trigger("AttChange");
      },
      [this] { Redraw(); });
}

// ---- Each frame ----

void LevelPage::OnFrame(double seconds) {
  for (int steps = m_Pressed ? 1 : StepsAtRest; steps > 0 && !m_Tars.empty(); --steps) StepBar(seconds);
  if (!m_Run || host::Now(host::Clock::Real) - m_Run->PointerDownTime <= FirstRepeat) return;
  if (m_MedicineInterval < NextRepeat) {
    m_MedicineInterval += seconds;
    return;
  }
  m_MedicineInterval = 0;
  AddExp();
}

// The more targets wait, the faster it runs.
void LevelPage::StepBar(double seconds) {
  const Target& target = m_Tars.front();
  const double share = std::min(1.0, seconds * BarSpeed * static_cast<double>(m_Tars.size()));
  const double fill = std::lerp(m_View.RoleExp_EXPImg.Fill(), target.Fill, share);
  const bool there = std::abs(fill - target.Fill) < CloseEnough;
  m_View.RoleExp_EXPImg.SetFill(there ? target.Fill : fill);
  if (!there) return;
  if (target.Level)
    m_View.RoleExp_HeroLV.SetText(*target.Level);
  else
    m_View.RoleExp_EXPtxt.SetText(target.Text);
  m_Tars.pop_front();
}
