#include "Battle/BattleState.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Common/Guide.h"
#include "Common/TimeText.h"
#include "Common/UISessionID.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"
#include "Framework/FWFacade.h"
#include "Manager/BattleView/BattleStage.h"
#include "Manager/LSoundManager.h"
#include "Manager/UIManager.h"

// What the stage does when the battle speaks.

using host::Clock;
using host::Node;

namespace {

bool Over() { return GlobleBattleState == Enum_Battlefield_Type::Over; }
double Share(double value, double most) { return most > 0 ? value / most : 0; }
std::string Signed(double number) {
  const auto whole = static_cast<int64_t>(number);
  return (whole > 0 ? "+" : "") + std::to_string(whole);
}

}  // namespace

void BattleStage::BindFlow() {
  Listen(EVENT_BATTLE_CREATEHERO, [this](const CreateHeroInfo& info) { OnCreateHeroes(info); });
  Listen(EVENT_UI_REFRESH_BATTLE_COUNT, [this](int wave, int waves, bool boss, int background, int music) {
    m_CurrentWave = wave;
    m_Ground.AddCJBG(background, boss);
    if (music != 0) GetMgr(mgr_name::SoundManager).KeepMusic(music);  // else that of the wave before plays on
    m_Hud.Find("Panel/Panel_TopPvE/Checkpoint/Text").SetText(std::to_string(wave) + "/" + std::to_string(waves));
  });
  Listen(EVENT_BATTLE_START, [this](double) {
    if (m_Mode == ENUM_BattleMode::PVP) m_Ground.AddCJBG(g_PvPBgResId, false);
    m_Bodies.SetClocks(0, Clock::Game);  // enemies entered on real time
    m_Glows.InterludeAnimator = false;
    m_Bars.Show(true);
    m_Glows.ShowAll();
  });
  Listen(EVENT_BATTLE_PAUSE, [this](bool paused) {
    m_Glows.Pause(paused);
    m_Bodies.Pause(paused);
    m_Effects.Pause(paused);
  });
  Listen(EVENT_BATTLE_STOP_DONE, [this] {
    for (int pos = FirstEnemyPlace; pos <= BattlePlaces; ++pos)
      if (m_Bodies.Dead(pos)) m_Bars.Forget(pos);
    m_Bodies.RemoveDeadEnemies();
    m_Glows.InterludeAnimator = true;
    m_Bars.Show(false);
  });
  Listen(EVENT_CREATE_NEXT_BATTLE, [this] {
    m_Ground.ShowNext();
    TheGuide().CheckGuideForce(Trigger::NextWaveButton);
  });
  Listen(EVENT_BATTLE_AUTOMATIC, [this](bool on) {
    m_Ground.m_Automatic = on;
    m_Ground.PressNextSoon();
  });
  Listen(EVENT_KILLSKILL_BANALL, [this](bool banned) { m_TapsBanned = banned; });

  Listen(EVENT_HERO_PLAYANIMATION, [this](const std::vector<int>& positions, const std::string& trigger) {
    m_Bodies.Animate(positions, trigger);
  });
  Listen(EVENT_HERO_DIE, [this](int pos, double) { OnDie(pos); });
  Listen(EVENT_HERO_DEAD, [this](int pos) { m_Bodies.Corpse(pos); });
  Listen(EVENT_HERO_Destroy, [this](int pos) {
    m_Bars.Forget(pos);
    m_Glows.Forget(pos);
    m_Bodies.Remove(pos);
  });
  Listen(EVENT_HERO_REVIVE, [this](int pos, double share) {
    if (!m_Bodies.Revive(pos)) return;
    m_Bars.Obj(pos).SetActive(true);
    m_Bars.SetLife(pos, share);
  });
}

void BattleStage::OnDie(int pos) {
  if (!m_Bodies.Get(pos)) return;
  m_Bodies.Die(pos);
  m_Glows.Hide(pos);
  m_Glows.SetReady(pos, false);
  m_Glows.RemoveTrigger(pos);
  m_Buffs.RemoveOf(pos);
  m_Bars.SetLife(pos, 0);  // minions die with their boss without a blow
  m_Bars.SetSP(pos, 0);
}

void BattleStage::BindNumbers() {
  Listen(EVENT_HERO_HEALTH, [this](const HeroHealthInfo& info) {
    if (Over()) return;
    m_Bars.SetLife(info.posID, Share(info.newValue, info.maxValue));
    if (info.points < 0 && !IsOwnPlace(info.posID)) CountDamage(-info.points);
  });
  Listen(EVENT_HERO_HEALTH_TEXT, [this](const HeroHealthInfo& info) { OnHealthText(info); });
  Listen(EVENT_HERO_ENERGY,
         [this](int pos, double, double now, double most) { m_Bars.SetEnergy(pos, Share(now, most)); });
  Listen(EVENT_HERO_ENERGY_TEXT, [this](int pos, int change) {
    if (!Over() && m_Bodies.Alive(pos)) m_Texts.Show(pos, Enum_Battle_Hint_Type::Energy, Signed(change));
  });
  Listen(EVENT_HERO_SPENERGY, [this](int pos, double points, double) {
    if (!Over() && m_Bodies.Alive(pos)) m_Bars.SetSP(pos, points);
  });
  Listen(EVENT_BUFFSHIELD_HPBAR_CREATE, [this](int pos, bool create) {
    if (Over()) return;
    if (!create) return m_Bars.RemoveShield(pos);
    const Node place = m_Bodies.Get(pos).TryFind(IsOwnPlace(pos) ? "body/Buff_Blood" : "Canvas/Buff_Blood");
    if (!place) return;
    const Node bar = m_Forms["Buff_Blood"].Create(place);
    bar.SetScale(0.01);
    m_Bars.AddShield(pos, bar);
  });
  Listen(EVENT_BUFFSHIELD_HPBAR_UPDATE,
         [this](int pos, double left, double most) { m_Bars.SetShield(pos, Share(left, most)); });
  Listen(EVENT_CREATE_BATTLE_HINT, [this](int pos, Enum_Battle_Hint_Type kind) {
    if (Over() || !m_Bodies.Get(pos)) return;
    m_Texts.Show(pos, kind);
    if (kind == Enum_Battle_Hint_Type::Dodge && m_Bodies.Alive(pos)) m_Bodies.Animate({pos}, "Dodge");
  });
  Listen(EVENT_UI_Kill_REWARD, [this](int pos) {
    if (!Over() && m_Bodies.Get(pos)) m_Texts.Show(pos, Enum_Battle_Hint_Type::Kill);
  });
}

// The total of a fight whose result tells it, too. The numbers above the struck come later, and not all of them.
void BattleStage::CountDamage(double points) {
  if (m_Mode != ENUM_BattleMode::PVEBoss && !(m_Level && m_Level->Type == static_cast<int>(LevelType::Gold))) return;
  m_BossDamage += points;
  m_BossDamageText.SetText(IntToText(static_cast<int64_t>(m_BossDamage)));
  m_BossDamageText.Trigger("changed");
}

void BattleStage::OnHealthText(const HeroHealthInfo& info) {
  if (Over() || !m_Bodies.Alive(info.posID)) return;
  if (info.points < 0) {
    EVENT_HERO_PLAYANIMATION({info.posID}, Enum_AnimTrigger::Hurt);
    m_Texts.Show(info.posID, info.isCrit ? Enum_Battle_Hint_Type::Crit : Enum_Battle_Hint_Type::Hurt,
                 Signed(info.points));
  } else if (info.points > 0 || info.isAdd) {
    m_Texts.Show(info.posID, Enum_Battle_Hint_Type::Heal, Signed(info.points));
  } else {
    m_Texts.Show(info.posID, Enum_Battle_Hint_Type::Immune);
  }
}

void BattleStage::BindSkills() {
  const auto controls = [] { return TheUI().IsShownScene(UISessionID::BattleUI); };
  Listen(EVENT_UNIQUESKILL_READY, [this, controls](int pos, bool ready) {
    if (!controls()) return;
    m_Glows.SetReady(pos, ready);
    if (ready && IsOwnPlace(pos)) TheGuide().CompleteStep(Finish::HeroGlows);
  });
  Listen(EVENT_USE_THE_SKILL_READY, [this, controls](int pos, bool ready) {
    if (controls() && IsOwnPlace(pos)) m_Glows.SetTriggerReady(pos, ready);
  });
  Listen(EVENT_HERO_ENERGY_REMOVE, [this](int pos) { m_Glows.Remove(pos); });
  Listen(EVENT_BATTLE_AUTOMATIC_FREED, [this](int pos) { OnAutomaticFreed(pos); });

  Listen(EVENT_EFFECTS_CREATE, [this](const EffectInfo& info) {
    m_Effects.Create(info);
    if (info.resID != g_Effect_Won) return;
    for (int pos = 1; IsOwnPlace(pos); ++pos)
      if (m_Bodies.Alive(pos)) m_Bodies.Animate({pos}, "Win");
  });
  Listen(EVENT_EFFECTS_DESTROY, [this](int pos, int resource) { m_Effects.Destroy(pos, resource); });
  Listen(EVENT_SKILL_FREEZE_START, [this](int pos, bool ultimate, double, bool blackScreen) {
    if (Over() || !m_Bodies.Get(pos)) return;
    if (blackScreen) SetCasterInFront(pos, true);
    if (!ultimate) return;
    m_Bodies.SetClock(pos, Clock::Real);
    m_Effects.SetClockOfCaster(pos, Clock::Real);
  });
  Listen(EVENT_SKILL_FREEZE_COMPLETE, [this](int pos, bool, bool blackScreen) {
    if (Over()) return;
    if (blackScreen)
      m_Timers.Add(Clock::Real, BattleEffects::FadeSeconds, [this, pos] { SetCasterInFront(pos, false); });
    // Whose attack is broken by an ultimate reacts while that still holds the battle.
    if (!blackScreen && host::TimeScale() == 0) return;
    m_Bodies.SetClock(pos, Clock::Game);
    m_Effects.SetClockOfCaster(pos, Clock::Game);
  });
  Listen(EVENT_FREEZE_GLOBLE, [this](int pos, bool freeze) {
    m_Bodies.SetClocks(freeze ? pos : 0, Clock::Game);
    m_Effects.SetClocks(freeze ? pos : 0);
  });
  // The struck react while an ultimate still holds the battle.
  Listen(EVENT_ANIMATION_FREEZE, [this](int pos, bool freeze) {
    if (freeze)
      m_Bodies.SetClock(pos, Clock::Game);
    else
      m_Bodies.SetClocks(0, Clock::Real);
  });
}

// An enemy whose ultimate darkens the screen stands before the darkness; own heroes do so anyway.
void BattleStage::SetCasterInFront(int pos, bool front) {
  if (!IsOwnPlace(pos)) m_Points.HeroParent(pos).SetDepth(front ? -13.0 : pos <= 7 ? -1.18 : -0.35);
}

void BattleStage::Tap(int pos, bool ultimate) {
  if (m_Glows.InterludeAnimator || m_TapsBanned) return;
  const auto& event = ultimate ? EVENT_UNIQUESKILL_START : EVENT_USE_THE_SKILL_START;
  event(pos, [this, pos, ultimate](bool accepted) {
    if (!accepted) return;
    if (ultimate)
      m_Glows.HideUltimateButton(pos);
    else
      m_Glows.RemoveTrigger(pos);
  });
}

// The hero answers at once; the flag keeps it from asking again meanwhile.
void BattleStage::OnAutomaticFreed(int pos) {
  if (GlobleBattleState != Enum_Battlefield_Type::Start || !IsOwnPlace(pos)) return;
  LBattleBase& battle = CurrentBattle();
  battle.m_AutoFreeing = true;
  EVENT_UNIQUESKILL_START(pos, [this, pos](bool accepted) {
    if (accepted) m_Glows.Remove(pos);
  });
  EVENT_USE_THE_SKILL_START(pos, [this, pos](bool accepted) {
    if (accepted) m_Glows.RemoveTrigger(pos);
  });
  battle.m_AutoFreeing = false;
}

void BattleStage::BindStatuses() {
  Listen(EVENT_BUFF_PROPERTY_CREATE, [this](const PropertyBuffInfo& info) {
    if (!Over()) m_Buffs.ChangeArrow(info);
  });
  Listen(EVENT_BUFF_CREATE, [this](int pos, const BuffEffectInfo& info) {
    if (!Over()) m_Buffs.Create(pos, info);
  });
  Listen(EVENT_BUFF_CLOSE, [this](int pos, int buff, int) { m_Buffs.Close(pos, buff); });
  Listen(EVENT_SHOW_TEXT, [this](int pos, const std::string& text, int colour) {
    if (!Over() && !text.empty() && m_Bodies.Get(pos)) m_Texts.ShowBuff(pos, text, colour);
  });
  Listen(EVENT_BUFF_BANSKILL_START, [this](int pos) { m_Glows.Hide(pos); });
  Listen(EVENT_BUFF_BANSKILL_END, [this](int pos) { m_Glows.Show(pos); });

  const auto look = [this](const Event<int>& begin, const Event<int>& end, BodyLook look) {
    Listen(begin, [this, look](int pos) { m_Bodies.SetLook(pos, look); });
    Listen(end, [this, look](int pos) { m_Bodies.EndLook(pos, look); });
  };
  look(EVENT_BUFF_STONE_STATUS_START, EVENT_BUFF_STONE_STATUS_END, BodyLook::Petrified);
  look(EVENT_BUFF_EXILE_START, EVENT_BUFF_EXILE_END, BodyLook::Exiled);
  look(EVENT_BUFF_EBTIRELYBANISHED_START, EVENT_BUFF_EBTIRELYBANISHED_END, BodyLook::PhysicallyExiled);

  const auto shape = [this](const Event<int, const LBuffConfig&>& begin, const Event<int>& end, BodyLook look) {
    Listen(begin, [this, look](int pos, const LBuffConfig& buff) {
      if (Over() || !buff.EffectParam3) return;
      const int form = IsOwnPlace(pos) ? buff.EffectParam3->OwnResource : buff.EffectParam3->EnemyResource;
      m_Bodies.Transform(pos, look, m_Assets.Get(form).Form);
    });
    Listen(end, [this, look](int pos) { m_Bodies.EndTransform(pos, look); });
  };
  shape(EVENT_BUFF_SHEEP_START, EVENT_BUFF_SHEEP_END, BodyLook::Sheep);
  shape(EVENT_BUFF_SHAPESHITING_START, EVENT_BUFF_SHAPESHITING_END, BodyLook::ZeroHealth);

  // Who sleeps and who is stone look alike, and stay so when the other of the two ends, or a stronger look.
  for (const Event<int>* end :
       {&EVENT_BUFF_STONE_STATUS_END, &EVENT_BUFF_EXILE_END, &EVENT_BUFF_EBTIRELYBANISHED_END, &EVENT_BUFF_SHEEP_END})
    Listen(*end, [this](int pos) {
      const LHeroBattle* hero = CurrentBattle().GetHeroByPosID(pos);
      if (hero && (hero->IsChangeStone() || hero->IsChangeSleep())) m_Bodies.SetLook(pos, BodyLook::Petrified);
    });
}
