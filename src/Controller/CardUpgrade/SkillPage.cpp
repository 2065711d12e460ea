#include <algorithm>
#include <array>
#include <cmath>

#include "Common/ShowPart.h"
#include "Common/TimeText.h"
#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Controller/POP/Records.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Heroes.h"
#include "Excels/SkillTables.h"
#include "HeroSkillUpProto.pb.h"
#include "Manager/Widgets.h"
#include "UIScripts/HeroLooks.h"

namespace {

constexpr double SuccessLasts = 0.8;
const host::Color NotHeldColor = host::Color::Bytes(0, 213, 255), HeldColor = host::Color::Bytes(255, 255, 255);

std::string TypeName(const LSkillUpgradeConfig& skill) {
  return Tid(Game().m_DefCfg.SkillTypeName.at(skill.SkillTypeName - 1).Name);
}

// "Magic (Ember)".
std::string DamageKind(const LSkillUpgradeConfig& skill) {
  constexpr int FirstElementText = 119, LastElement = 6;
  const int kind = skill.SkillHurtType.value_or(0), element = skill.SkillElementType;
  if (kind != 1 && kind != 2) return {};
  const std::string name = Tid(kind == 1 ? "TID_UI_Card_0117" : "TID_UI_Card_0118");
  if (element < 0 || element > LastElement) return name;
  return Tid("TID_UI_Common_Remark", name, Tid("TID_UI_Card_0" + std::to_string(FirstElementText + element)));
}

std::string CoolDown(const LSkillUpgradeConfig& skill) {
  constexpr std::array Cast = {1, 2, 3, 5, 10, 11};
  if (!std::ranges::count(Cast, skill.SkillTypeName)) return Tid("TID_UI_SkillUpgrade_0003");
  const double seconds = Game().GetSkillConfigByID(skill.Id).SpellAP / 1000.0, tenths = GetPreciseDecimal(seconds, 1);
  if (seconds == 0) return Tid("TID_UI_SkillUpgrade_0002");
  return Tid("TID_UI_SkillUpgrade_0001", host::ShowNumber(tenths == std::trunc(tenths) ? seconds : tenths));
}

}  // namespace

void SkillPage::Start() {
  m_SkillCanUp = true;
  m_View.SD_But.OnPress([this] {
    PlaySound(sound::Press);
    ShowDetail(false);
  });
}

// ---- The slots ----

void SkillPage::SetSkillPanle() {
  const LStarConfig* top = Game().GetMaxSkillList(Hero().heroId);
  for (size_t i = 0; i < m_View.Skills.size(); ++i)
    SetSlot(i, top && i < top->SkillList.size() ? top->SkillList[i] : 0);
}

// Skill 0 is none. Nothing stays of what the slot showed or did before.
void SkillPage::SetSlot(size_t slot, int skillId) {
  const Node widget = m_View.Skills[slot];
  const SkillRecord* held = Hero().FindSkill(skillId);
  const Node button = widget.Find("Button"), icon = widget.Find("Icon/Image"), level = widget.Find("Lv");
  button.OnPress({});
  button.ClearHook();
  icon.SetPicture({});
  icon.SetMaterial(held ? "" : "UIGray");
  Reveal(widget.Find("IsUnlock"), skillId && !held);
  level.SetTint(held ? HeldColor : NotHeldColor);
  if (!skillId) {
    for (const Node text : {widget.Find("Name"), level}) text.SetText(Tid("TID_UI_Card_0028"));
    return widget.Find("Type").SetText("");
  }

  const LSkillUpgradeConfig& skill = Game().GetSkillUpgradeConfigByID(skillId);
  widget.Find("Name").SetText(Tid(skill.SkillName));
  widget.Find("Type").SetText(TypeName(skill));
  SetSprite(icon, skill.SkillIcon);
  if (!held) {
    level.SetText(Tid("TID_Des_Card_0112", slot + 1));
    return CardUpgradeCtrl::HoldForTip(button, [skillId, widget] { return SkillIntroduceData{skillId, 1, widget}; });
  }
  const std::optional<int> bonus = GetHeroSkillTypereInforce(skillId);
  level.SetText("Lv " + std::to_string(held->level) +
                (bonus ? "<color=#33D1FF>+" + std::to_string(*bonus) + "</color>" : ""));
  button.OnPress([this, slot, skillId] { Select(slot, skillId); });
}

// The level that a strengthening skill lends to this one.
std::optional<int> SkillPage::GetHeroSkillTypereInforce(int skillId) const {
  for (const SkillRecord& held : Hero().skillList) {
    const LSkillUpgradeConfig& skill = Game().GetSkillUpgradeConfigByID(held.skillId);
    if (formula::Reinforces(skill) && std::ranges::count(skill.SkillParam, skillId)) return held.level;
  }
  return {};
}

void SkillPage::Select(size_t slot, int skillId) {
  const bool isShown = m_Selected == slot && m_View.SkillDataPlane.Opacity() > 0;
  if (isShown || !m_SkillCanUp) return;
  TheGuide().CompleteStep(Finish::Tap);
  PlaySound(sound::Tab);
  Mark(slot);
  m_View.Root.Trigger("SkillPop");
  SetSkillDataPlane(skillId);
}

void SkillPage::Deselect() {
  Mark({});
  ShowDetail(false);
}

void SkillPage::Mark(std::optional<size_t> slot) {
  m_Selected = slot;
  for (size_t i = 0; i < m_View.Skills.size(); ++i)
    m_View.Skills[i].Find("Icon").SetPicture(
        TheUI().m_AssetDic.Picture(slot == i ? "frame_jineng_02" : "frame_jineng_01"));
}

// ---- The chosen skill ----

void SkillPage::ShowDetail(bool shown) {
  ShowPart(m_View.SkillDataPlane, shown);
  m_View.SD_But.SetActive(shown);
}

void SkillPage::SetSkillDataPlane(int skillId) {
  const SkillRecord* held = Hero().FindSkill(skillId);
  ShowDetail(held != nullptr);
  if (!held) return;
  const LSkillUpgradeConfig& skill = Game().GetSkillUpgradeConfigByID(skillId);
  const LCostConfig& cost = Game().GetLCostConfig(held->level);
  m_View.SD_Name.SetText(Tid(skill.SkillName));
  m_View.SD_Properties.SetText(DamageKind(skill));
  m_View.SD_CD.SetText(CoolDown(skill));
  m_View.SD_Lv.SetText("Lv " + OutOf(held->level, std::max(1, Hero().level - skill.LevelLimitAdjustment)));
  m_View.SD_Introduce.SetText(SkillText(skill.SkillDes, held->level));
  SetSprite(m_View.SD_Icon, skill.SkillIcon);
  m_View.SD_Gold.SetText(cost.SkillUpgrade1);
  m_View.SD_Skill.SetText(cost.SkillUpgrade2);
  m_IsLimited = !WhatLimits(*held).empty();
  GreyWhileUseless();
  m_View.SD_Button.OnPress([this, skillId] { Raise(skillId); });
}

void SkillPage::GreyWhileUseless() { m_View.SD_Button.SetMaterial(m_SkillCanUp && !m_IsLimited ? "" : "UIGray"); }

// What the hero must reach before the skill can go on; empty when only its price is asked.
std::string SkillPage::WhatLimits(const SkillRecord& held) const {
  const LSkillUpgradeConfig& skill = Game().GetSkillUpgradeConfigByID(held.skillId);
  if (Hero().starLevel < skill.NeedHeroStar) return Tid("TID_Des_SkillUpgrade_003", skill.NeedHeroStar);
  if (Hero().level < skill.NeedHeroLevel) return Tid("TID_Des_SkillUpgrade_004", skill.NeedHeroLevel);
  return held.level >= Hero().level - skill.LevelLimitAdjustment ? Tid("TID_Tips_SkillUpgrade_003") : "";
}

void SkillPage::Raise(int skillId) {
  const HeroData& hero = Hero();
  const SkillRecord* held = hero.FindSkill(skillId);
  if (!m_SkillCanUp || !held) return;
  const LCostConfig& cost = Game().GetLCostConfig(held->level);
  if (const std::string limit = WhatLimits(*held); !limit.empty()) return m_Screen.Refuse(limit);
  if (Game().GetSkillPoint() < cost.SkillUpgrade2) return m_Screen.Lacks(item::SkillPoints);
  if (Game().GetGold() < cost.SkillUpgrade1) return m_Screen.Lacks(item::Gold);

  PlaySound(sound::Press);
  tutorial::HeroSkillUpRequest request;
  request.set_heroid(hero.id);
  request.set_skillid(skillId);
  m_Screen.Ask(request, [this, skillId] {
    PlayTemporarySound(sound::SkillUp);
    SetSkillPanle();
    m_SkillCanUp = false;
    SetSkillDataPlane(skillId);
    m_View.Root.Trigger("SkillUp");
    m_Screen.After(SuccessLasts, [this] {
      m_SkillCanUp = true;
      GreyWhileUseless();
    });
  });
}
