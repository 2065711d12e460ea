#include "Controller/CardUpgrade/CardUpgradeCtrl.h"

#include <algorithm>
#include <array>
#include <vector>

#include "Common/Records/CardUpgradeData.h"
#include "Common/ShowPart.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Manager/Widgets.h"
#include "UIScripts/CurrencyBar.h"

namespace {

// The screens that open above this one and go with it.
constexpr std::array GearScreens = {UISessionID::Gem, UISessionID::GemUpgrade, UISessionID::GemInfoTwo,
                                    UISessionID::Emblem, UISessionID::EmblemUpgrade};

// A gear screen above keeps its own amounts on the bar.
void ShowAmounts(Wealth second, Wealth third) {
  const auto isShown = [](std::string_view id) { return TheUI().IsShownScene(id); };
  if (std::ranges::none_of(GearScreens, isShown) && !isShown(UISessionID::EmblemCompose))
    SetCurrency(Wealth::None, second, third);
}

bool Locked(int feature) { return Game().GetLUpgradeConfigUnlockBool(feature); }

void SetDot(Node button, int feature, bool due) { Reveal(button.Find("Prompt"), due && !Locked(feature)); }

NewType StoredTab() {
  const auto tab = static_cast<NewType>(Game().ReturnCardUpgradeType());
  return tab >= NewType::Attribute && tab <= NewType::Emblem ? tab : NewType::Attribute;
}

}  // namespace

HeroPage::HeroPage(CardUpgradeCtrl& screen) : m_Screen(screen), m_View(screen.m_View) {}
const HeroData& HeroPage::Hero() const { return *m_Screen.HeroCfg; }

// The record is read once: shown again, the screen keeps the hero that it showed last.
CardUpgradeCtrl::CardUpgradeCtrl(UISessionData data)
    : Screen(std::move(data)), HeroId(Data<CardUpgradeData>().HeroId) {}

void CardUpgradeCtrl::OnPostLoad() {
  m_Type.reset();
  BindButtons();
  m_Summary.Start();
  m_Level.Start();
  m_Skills.Start();
  m_Equipment.Start();
  m_Stars.Start();
  m_Gems.Start();
  m_Emblem.Start();
  if (!Game().HasTheCard(HeroId) && !Game().GetSaveHeroList().empty())
    HeroId = RetrueTableSort(Game().GetSaveHeroList()).front()->heroId;

  OfferLesson(Trigger::Lesson);
  ShowOwnHeroes(HeroId);
  Refresh(HeroId, StoredTab());
  if (CurrentState == NewType::Gem) m_Gems.ChangeShuXingPlane();
  m_View.Root.OnFrame([this](double) { CatchUp(); });
}

void CardUpgradeCtrl::HideSession(const UICommonHandler* handler) {
  for (const std::string_view above : GearScreens) CloseWindow(above);
  CloseWindow(UISessionID::OwnDownCard);
  Screen::HideSession(handler);
}

// ---- Tabs ----

void CardUpgradeCtrl::BindButtons() {
  LeaveOn(m_View.LeaveBut);
  m_View.AttributeBut.OnPress([this] {
    if (WasPressed(NewType::Attribute)) return;
    m_Type = NewType::Attribute;
    PlaySound(sound::Tab);
    SetTpye(NewType::Attribute);
  });
  BindTab(m_View.UpgradeBut, NewType::Upgrade, feature::HeroLevel);
  BindTab(m_View.SkillBut, NewType::Skill, feature::Skills);
  BindTab(m_View.EquipmentBut, NewType::Equipment, feature::Equipment);
  BindTab(m_View.UpStarBut, NewType::UpStar, feature::HeroStars);
  BindTab(m_View.GemBut, NewType::Gem, feature::Gems);
  m_View.InfoBut.OnPress([this] {
    PlaySound(sound::Tab);
    SetTpye(NewType::Index);
  });
  for (const Node button : {m_View.ResetBut, m_View.SpEQBut})
    button.OnPress([this] { Refuse(Tid("TID_Tips_Common_0004")); });
  Reveal(m_View.SpEQBut.Find("UnLock"), true);
  for (const Node close : {m_View.CloseIndex_But, m_View.CloseRoleExp_But, m_View.CloseSkill_But})
    close.OnPress([this] {
      PlaySound(sound::Press);
      m_Type = NewType::Attribute;
      SetTpye(NewType::Attribute);
      if (!TheUI().IsShownScene(UISessionID::OwnDownCard)) ShowOwnHeroes(HeroId);
    });
}

void CardUpgradeCtrl::BindTab(Node button, NewType tab, int feature) {
  Reveal(button.TryFind("UnLock"), Locked(feature));
  button.OnPress([this, tab, feature] {
    if (WasPressed(tab)) return;
    PlaySound(sound::Tab);
    Game().GetLUpgradeConfigUnlock(feature, [this, tab] {
      m_Type = tab;
      SetTpye(tab);
      if (tab == NewType::Equipment) OfferLesson(Trigger::Redrawn);
    });
    if (tab == NewType::Gem) m_Gems.ChangeShuXingPlane();
  });
}

void CardUpgradeCtrl::SetTpye(NewType tab) {
  using enum NewType;
  const std::vector<std::pair<Node, std::vector<NewType>>> panels = {{m_View.Attribute, {Attribute}},
                                                                     {m_View.Role, {Attribute, Upgrade, Skill}},
                                                                     {m_View.RoleExp, {Upgrade}},
                                                                     {m_View.EXPProps, {Upgrade}},
                                                                     {m_View.Skill, {Skill}},
                                                                     {m_View.Index, {Index}},
                                                                     {m_View.Equipment1, {Equipment}},
                                                                     {m_View.EquipmentDataPlane, {Equipment}},
                                                                     {m_View.Star, {UpStar}},
                                                                     {m_View.Consume, {UpStar}},
                                                                     {m_View.Gem, {Gem}},
                                                                     {m_View.Emblem, {Emblem}}};
  CurrentState = tab;
  for (const auto& [panel, tabs] : panels) ShowPart(panel, std::ranges::count(tabs, tab) > 0);
  Reveal(m_View.Attribute2, m_View.Role.Opacity() > 0);
  m_Skills.Deselect();

  if (tab == Index) {
    ShowAmounts(Wealth::None, Wealth::None);
    m_Summary.SetIndex();
  } else {
    ShowAmounts(Wealth::Gold, tab == Skill ? Wealth::Perks : Wealth::Gem);
    SetButImg(tab);
  }
  if (tab == Equipment) m_Equipment.Select(slot::Weapon);
  if (tab == Gem) m_Gems.SetGem();
  if (tab == Emblem) m_Emblem.CreateTattooInfo();
  SetPrompt();
  m_Equipment.SetEquipment1();
  m_Stars.SetStar();
  TheGuide().CheckGuideForce(Trigger::Redrawn, GetSessionId());
}

void CardUpgradeCtrl::SetButImg(NewType tab) {
  SetBut1(m_View.AttributeBut, tab == NewType::Attribute);
  SetBut1(m_View.EquipmentBut, tab == NewType::Equipment);
  SetBut1(m_View.UpStarBut, tab == NewType::UpStar);
  SetBut1(m_View.GemBut, tab == NewType::Gem);
  SetBut1(m_View.SpEQBut, tab == NewType::Emblem);
}

void CardUpgradeCtrl::SetPrompt() {
  SetDot(m_View.EquipmentBut, feature::Equipment, !Game().GetitemByEquipmentByHeroId(HeroId).empty());
  SetDot(m_View.UpStarBut, feature::HeroStars, Game().GetStrItemByHeroID(HeroId));
  SetDot(m_View.UpgradeBut, feature::HeroLevel, Game().GetCardLevelUpgrade(HeroId));
  SetDot(m_View.SkillBut, feature::Skills, Game().GetSatisfySkillUpgrade(HeroId));
}

// ---- Drawing anew ----

// Takes his present record, and draws what stands beside several tabs.
void CardUpgradeCtrl::ReadHero() {
  HeroCfg = Game().GetSaveHeroData(HeroId);
  if (!HeroCfg) throw host::GameError("hero " + std::to_string(HeroId) + " is not owned");
  m_Summary.SetRole();
  m_Summary.SetAttribute();
}

void CardUpgradeCtrl::Refresh(int heroId, std::optional<NewType> tab) {
  HeroId = heroId;
  ReadHero();
  m_Level.SetRoleExp();
  m_Level.SetEXPProps();
  m_Skills.SetSkillPanle();
  SetTpye(tab.value_or(CurrentState));
}

void CardUpgradeCtrl::RefreshEqu() {
  m_Equipment.SetEquipmentDataPlane();
  m_Equipment.SetEquipment1();
}

void CardUpgradeCtrl::RefreshGem() {
  ReadHero();
  m_Gems.SetGem();
}

void CardUpgradeCtrl::CreateTattooInfo() {
  ReadHero();
  m_Emblem.CreateTattooInfo();
}

// When an answer was lost, what became of its request arrives later, with the new connection.
void CardUpgradeCtrl::CatchUp() {
  const HeroDataPtr present = Game().GetSaveHeroData(HeroId);
  const bool covered = m_View.Root.Pos().y != 0 || TheUI().IsShownScene(UISessionID::Load);
  if (!present || present == HeroCfg || covered) return;
  const int piece = m_Equipment.Selected();
  Refresh(HeroId);
  if (CurrentState == NewType::Equipment) m_Equipment.Select(piece);
  ShowOwnHeroes(HeroId);
}

// ---- For the pages ----

void CardUpgradeCtrl::Granted(const std::function<void()>& done) {
  if (!is_shown) return;
  ReadHero();
  SetPrompt();
  ShowOwnHeroes(HeroId);
  done();
}

void CardUpgradeCtrl::Refused(int result, const std::function<void()>& refused) {
  if (!is_shown) return;
  OpenErrorDesPanel(result);
  if (refused) refused();
}

void CardUpgradeCtrl::Lacks(int itemId) { Shortage(itemId, static_cast<int>(CurrentState)); }

REGISTER_SCREEN(CardUpgradeCtrl, CardUpgrade);
