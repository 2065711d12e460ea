/*
 * Moves one fighter's head along the action bar. Spell events set the points gathered, the points
 * the stage needs and the two values that map them onto the bar; between events Update runs with
 * the frames, adds points for the time passed and draws. Other events hang buff marks beside the
 * head or flash a short effect. The handlers hear the events of all fighters and drop those for
 * another place. Over ends it: the listeners go, a last effect plays, and the callback given at
 * construction runs.
 */
#include "Controller/Battle/SliderUICtrl.h"

#include <algorithm>
#include <cmath>

#include "Battle/BattleState.h"
#include "Battle/LBattleBase.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/SkillTables.h"
#include "Manager/UISession.h"
#include "UIScripts/Screen.h"

namespace {
constexpr double CastingFrom = 0.76;
constexpr int KnockBack = 60102000, Vanish = 60102002;
}  // namespace

SliderUICtrl::SliderUICtrl(host::Node slider, int pos, std::function<void()> gone)
    : m_Slider(slider),
      m_IconParent(slider.Find("Handle/IconPoint")),
      m_Head(slider.Find("Handle/IconForActionBar/Head")),
      m_Pos(pos),
      m_Gone(std::move(gone)) {
  m_Slider.SetValue(0);
  m_Slider.OnFrame([this](double) { Update(); });
  const auto listen = [this](const auto& event, auto action) { m_Listeners.push_back(event.Add(std::move(action))); };
  // Places the head without touching m_Start, so a head that no refresh has reached yet stands
  // still where it is put.
  listen(EVENT_SET_SPELL_DATA, [this](int at, double points, double stage, double base, double ratio) {
    if (at != m_Pos) return;
    m_CardAP = points;
    m_StageAP = stage;
    m_BaseValueToTal = base;
    m_RatioToTal = ratio;
    Draw();
  });
  listen(EVENT_REFRESH_SPELL_DATA, [this](int at, const SpellData& data) {
    if (at == m_Pos) Refresh(data);
  });
  const auto isSheep = [](int buff) {
    return Game().GetBuffConfigByID(buff).Effect == static_cast<int>(Enum_Buff_Effect_Type::ChangeSheep);
  };
  listen(EVENT_BUFF_CREATE, [this, isSheep](int at, const BuffEffectInfo& info) {
    // Marks are keyed by icon, so a second buff with the same icon adds none, and a buff without
    // an icon leaves the head as it is.
    if (at != m_Pos || info.iconOnSlider == 0 || m_BuffIcons.contains(info.iconOnSlider)) return;
    if (isSheep(info.buffID)) m_Head.SetActive(false);
    CreateIcon(info.iconOnSlider);
  });
  listen(EVENT_BUFF_CLOSE, [this, isSheep](int at, int buff, int icon) {
    if (at != m_Pos || GlobleBattleState != Enum_Battlefield_Type::Start) return;
    DestroyIcon(icon);
    if (isSheep(buff)) m_Head.SetActive(true);
  });
  listen(EVENT_BUFF_PROPERTY_CREATE, [this](const PropertyBuffInfo& info) {
    if (info.heroPos == m_Pos) info.isCreate ? CreateIcon(info.iconOnSlider) : DestroyIcon(info.iconOnSlider);
  });
  listen(EVENT_SLIDERICON_CREATE, [this](int at, int icon, bool create) {
    if (at == m_Pos) create ? CreateIcon(icon) : DestroyIcon(icon);
  });
  // A knock-back does not touch a skill that is being cast already.
  listen(EVENT_SLIDERICON_ONSKILLBREAK, [this](int at, int flash) {
    if (at == m_Pos && (flash != KnockBack || m_Slider.Value() <= CastingFrom))
      Flash(flash, m_IconParent, 0.3, host::Clock::Real);
  });
}

SliderUICtrl::~SliderUICtrl() { m_Slider.Destroy(); }

void SliderUICtrl::Refresh(const SpellData& data) {
  // Missing values fall into two groups: these three keep what they had, while base, ratio and
  // kill skill fall back to zero or false.
  m_StageAP = data.StageAP.value_or(m_StageAP);
  m_BuffAccelerate = data.BuffAccelerate.value_or(m_BuffAccelerate);
  m_CardAP = data.CardActForce.value_or(m_CardAP);
  m_BaseValueToTal = data.BaseValueToTal.value_or(0);
  m_RatioToTal = data.RatioToTal.value_or(0);
  m_IsKillSkill = data.IsKillSkill.value_or(false);
  m_Start = true;
  // Now() picks its clock by m_IsKillSkill, so the time is taken after that flag is set; otherwise
  // Update would subtract a time of one clock from a time of the other.
  m_LastTime = Now();
  Update();
}

void SliderUICtrl::Update() {
  if (!m_Start || m_StageAP == 0) return;
  const double now = Now();
  if (!CurrentBattle().GlobleBattlePause)
    m_CardAP += Game().m_DefCfg.BattleUIBaseGetAP * (1 + m_BuffAccelerate) * (now - m_LastTime);
  // Moves on during a pause too, so the paused time is not paid out as points afterwards.
  m_LastTime = now;
  Draw();
}

void SliderUICtrl::Draw() {
  // With 50 of 100 points, a ratio of 0.76 and a base of 0 the head stands at 0.38. A stage of 0
  // points counts as share 0, which avoids the division, and the end of the bar caps the result.
  const double share = m_StageAP == 0 ? 0 : m_CardAP / m_StageAP;
  m_Slider.SetValue(std::min(share * m_RatioToTal + m_BaseValueToTal, 1.0));
}

void SliderUICtrl::ShiftHead(double target) {
  const double now = m_Head.Parent().Pos().x;
  if (now == target) return;
  // Goes a third of the remaining way: from 0 to 9 it moves to 3, then to 5. Below a distance of 1
  // it jumps to the target, since thirds alone would never arrive. The marks move by the same
  // amount and keep their distance from the head.
  const double shift = std::abs(target - now) < 1 ? target : now + (target - now) / 3;
  for (const host::Node part : {m_Head.Parent(), m_IconParent}) part.SetPos({part.Pos().x + shift - now, part.Pos().y});
}

void SliderUICtrl::CreateIcon(int id) {
  if (id == 0 || !m_IsWorking || m_BuffIcons.contains(id)) return;
  AssetDictionary& assets = TheUI().m_AssetDic;
  host::Node icon;
  if (const host::Template form = assets.Form(id)) {
    icon = form.Create(m_IconParent);
  } else if (const host::Sprite picture = assets.Picture(id)) {
    icon = AddRow(m_IconParent.Find("Mark"), m_IconParent);
    icon.SetPicture(picture);
  }
  m_BuffIcons[id] = icon;
}

void SliderUICtrl::DestroyIcon(int id) {
  const auto found = m_BuffIcons.find(id);
  if (found == m_BuffIcons.end()) return;
  found->second.Destroy();
  m_BuffIcons.erase(found);
}

void SliderUICtrl::Flash(int id, host::Node parent, double seconds, host::Clock clock) {
  if (!m_IsWorking) return;
  const host::Node flash = TheUI().m_AssetDic.Form(id).Create(parent);
  m_Flashes.Add(clock, seconds, [flash] { flash.Destroy(); });
}

void SliderUICtrl::Over() {
  if (!m_IsWorking) return;
  m_Listeners.clear();
  // Flash refuses once m_IsWorking is false, so the last effect starts before the flag falls. The
  // flag also makes a second call do nothing.
  Flash(Vanish, m_Head.Parent(), 0.4, host::Clock::Game);
  m_IsWorking = false;
  // Waits longer than the 0.4 seconds of the effect, on the same clock, so the effect has ended
  // when the owner hears of it.
  m_End.Once(host::Clock::Game, 0.6, [gone = m_Gone] { gone(); });
}
