#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <utility>

#include "Controller/CardUpgrade/EmblemPage.h"
#include "Controller/CardUpgrade/EquipmentPage.h"
#include "Controller/CardUpgrade/GemPage.h"
#include "Controller/CardUpgrade/LevelPage.h"
#include "Controller/CardUpgrade/Records.h"
#include "Controller/CardUpgrade/SkillPage.h"
#include "Controller/CardUpgrade/StarPage.h"
#include "Controller/CardUpgrade/SummaryPage.h"
#include "UIScripts/OwnHeroes.h"

// The screen on which one hero grows. This is its frame: the hero, the tabs, and what all pages ask of it.
class CardUpgradeCtrl : public Screen<CardUpgradePanel>, public HeroScreen {
 public:
  explicit CardUpgradeCtrl(UISessionData data);
  void OnPostLoad() override;
  void HideSession(const UICommonHandler* handler) override;
  int ShownHero() const override { return HeroId; }
  void ShowHero(int heroId) override { Refresh(heroId); }

  // --- For the screens that open above it ---
  void Refresh(int heroId, std::optional<NewType> tab = {});  // draws all anew; without a tab the present one stays
  void RefreshGem();
  void ChangeBaoShiButtonBG(int shape) { m_Gems.ChangeBaoShiButtonBG(shape); }
  void CreateTattooInfo();
  void SetMaterials(const MaterialList& chosen) { m_Equipment.SetMaterials(chosen); }

  // --- For its pages ---
  // A request that changes the hero. When it is granted, what all tabs show of him is drawn anew and `done` runs; after
  // a refusal has been shown, `refused`. An answer that finds the screen closed does nothing.
  template <typename Message>
  void Ask(const Message& request, std::function<void()> done, std::function<void()> refused = {}) {
    Request(
        request, [this, done = std::move(done)] { Granted(done); },
        [this, refused = std::move(refused)](int result) { Refused(result, refused); });
  }
  void SetPrompt();   // the red dots
  void RefreshEqu();  // the pieces, after one of them has changed
  void SetSkillPanle() { m_Skills.SetSkillPanle(); }
  void Lacks(int itemId);  // a refusal that names it, and tells where to get it
  bool WasPressed(NewType tab) const { return m_Type == tab; }
  template <typename Make>
  static void HoldForTip(Node widget, Make record) {
    Screen::HoldForTip(widget, std::move(record));
  }
  using Screen::After;
  using Screen::Kept;
  using Screen::OpenAbove;
  using Screen::Refuse;
  using Screen::ReportReady;

  int HeroId;
  HeroDataPtr HeroCfg;

 private:
  void BindButtons();
  void BindTab(Node button, NewType tab, int feature);
  void SetTpye(NewType tab);
  void SetButImg(NewType tab);
  void ReadHero();
  void Granted(const std::function<void()>& done);
  void Refused(int result, const std::function<void()>& refused);
  void CatchUp();

  NewType CurrentState = NewType::Attribute;
  std::optional<NewType> m_Type;  // the tab that the player pressed last; it need not be the one that is shown
  SummaryPage m_Summary{*this};
  LevelPage m_Level{*this};
  SkillPage m_Skills{*this};
  EquipmentPage m_Equipment{*this};
  StarPage m_Stars{*this};
  GemPage m_Gems{*this};
  EmblemPage m_Emblem{*this};
};

// The hero screen, if it is shown.
inline std::shared_ptr<CardUpgradeCtrl> TheHeroScreen() {
  return TheUI().Shown<CardUpgradeCtrl>(UISessionID::CardUpgrade);
}
