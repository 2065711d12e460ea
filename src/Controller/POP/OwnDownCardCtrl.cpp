/*
 * Builds a sideways list of hero cards and keeps one of them marked. Loading and outside calls
 * both go through Refresh, which rebuilds the sorted hero list, finds the marked hero's place and
 * leaves the rest to CreatAllCard. The list then asks for its cells through a callback, and
 * CreatCardItem fills each from m_Heroes and m_Selected. A tap goes to Choose, which moves the
 * mark and tells the hero screens that are open.
 */
#include <algorithm>

#include "Common/Records/OwnDownCardData.h"
#include "Common/ShowPart.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Manager/ComponentManager.h"
#include "UIScripts/OwnHeroes.h"
#include "View/POP/OwnDownCardPanel.h"

namespace {

constexpr size_t InSight = 5;         // cards that the strip shows at once
constexpr int LiveCells = 7;          // with those half in sight
constexpr double CardDistance = 120;  // from one card to the next

// The strip of the player's heroes along the bottom of the hero screens, the strongest first. A tap on one switches
// those screens to it.
class OwnDownCardCtrl : public Screen<OwnDownCardPanel>, public OwnHeroStrip {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_ScrollIndex = 0;
    Refresh(Data<OwnDownCardData>().HeroId);
  }

  // If heroId isn't in the filtered list, no card gets the mark and m_ScrollIndex keeps its former
  // value.
  void Refresh(int heroId) override {
    m_Heroes = RetrueTableSort(Game().GetSaveHeroList());
    std::erase_if(m_Heroes, [](const HeroDataPtr& hero) {
      return !hero->heroId || Game().GetHeroConfigByID(hero->heroId).Display == hero_display::Never;
    });
    m_Selected = heroId;
    const auto selected = std::ranges::find(m_Heroes, heroId, &HeroData::heroId);
    if (selected != m_Heroes.end()) m_ScrollIndex = static_cast<size_t>(selected - m_Heroes.begin());
    CreatAllCard();
  }

  void HideSession(const UICommonHandler* handler) override {
    Screen::HideSession(handler);
    Game().ClearListItems();
  }

 private:
  void CreatAllCard() {
    Game().ClearListItems();
    host::ListSetup setup;
    for (const HeroDataPtr& hero : m_Heroes) setup.keys.push_back(std::to_string(hero->heroId));
    setup.cell = TheUI().m_AssetDic.Form("SquareCard");
    setup.sideways = true;
    setup.live = LiveCells;
    setup.gap = {20, 0};
    setup.start = 15;
    setup.fill = [this](Node cell, const std::string& key, int place) {
      // Places count from 1, the vector from 0.
      CreatCardItem(cell, key, *m_Heroes[place - 1]);
    };
    m_View.Own.SetList(std::move(setup));
    m_View.Own.SetScrollOn(TheGuide().GuideCanAction() && m_Heroes.size() > InSight, false);
    // The marked hero stands at the right end.
    const double beyond = static_cast<double>(m_ScrollIndex) - (InSight - 1);
    // Up to index 4 nothing has to scroll. Index 7 gives beyond = 3 and a position of 35 - 360 =
    // -325. The index becomes a double before the subtraction, as an unsigned one would wrap
    // around below 4.
    m_View.Own.SetScrollPos({beyond > 0 ? 35 - CardDistance * beyond : 0, 0});
  }

  void CreatCardItem(Node cell, const std::string& key, const HeroData& hero) {
    Game().AddListItem(cell, key, LiveCells);
    GetMgr(mgr_name::PrefabManager)
        .SetSquareCard(cell, cell.Parent(), hero.UIHead, hero.level, hero.fc, hero.starLevel, hero.qualityLevel);
    ComponentManager& parts = GetMgr(mgr_name::ComMag);
    Reveal(parts.RewriteFindChild(cell, "Choice"), hero.heroId == m_Selected);
    parts.RewriteFindChild(cell, "But").OnPress([this, id = hero.heroId] { Choose(id); });
  }

  // While the guide locks the screen, a tap counts only if isGuidOwnDown is set. m_Selected
  // changes before the list is refreshed, because the cells take their mark from it. Screens that
  // already show the hero are left alone.
  void Choose(int heroId) {
    if (TheGuide().iSReturnLockScrrrn() && !Game().isGuidOwnDown) return;
    TheGuide().CompleteStep(Finish::Tap);
    m_Selected = heroId;
    m_View.Own.RefreshList();
    for (const std::string_view id : {UISessionID::CardUpgrade, UISessionID::Gem, UISessionID::CardReset})
      if (const auto screen = TheUI().Shown<HeroScreen>(id); screen && screen->ShownHero() != heroId)
        screen->ShowHero(heroId);
  }

  std::vector<HeroDataPtr> m_Heroes;
  int m_Selected = 0;
  size_t m_ScrollIndex = 0;  // place of the hero that was marked last
};

}  // namespace

REGISTER_SCREEN(OwnDownCardCtrl, OwnDownCard);
