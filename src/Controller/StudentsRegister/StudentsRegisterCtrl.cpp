#include <algorithm>
#include <string>
#include <tuple>
#include <utility>
#include <vector>

#include "Common/Records/CardUpgradeData.h"
#include "Controller/CardUpgrade/Records.h"
#include "Controller/POP/Records.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Excels/StepKey.h"
#include "Excels/Table.h"
#include "HeroComposeProto.pb.h"
#include "Manager/Widgets.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/HeroLooks.h"
#include "View/StudentsRegister/StudentsRegisterPanel.h"

namespace {

constexpr int PerRow = 3, LiveCards = 12;
constexpr int AllCategories = 0;

const LStarConfig& FirstStar(const LHeroConfig& hero) {
  return Game().GetStarConfigByID(StepKey(hero.Id, hero.star_level));
}

bool CanSummon(const LHeroConfig& hero) {
  return !Game().HasTheCard(hero.Id) && Game().GetChipCount(hero) >= FirstStar(hero).ComposeCount;
}

bool IsListed(const LHeroConfig& hero) {
  return hero.Display == hero_display::Always ||
         (hero.Display == hero_display::OnceMet && (Game().HasTheCard(hero.Id) || Game().GetChipCount(hero) > 0));
}

// Who can be summoned comes first, then the player's own by strength, then the others by their chips.
auto PlaceOf(int id) {
  if (const HeroDataPtr own = Game().GetSaveHeroData(id))
    return std::tuple(1, -own->fc, -own->level, -own->qualityLevel, id);
  const LHeroConfig& hero = Game().GetHeroConfigByID(id);
  return std::tuple(CanSummon(hero) ? 0 : 2, -Game().GetChipCount(hero), 0, 0, id);
}

// All heroes that the player has or may get. From here he goes to grow one, or summons one from its chips.
class StudentsRegisterCtrl : public Screen<StudentsRegisterPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening([] { Game().CardPanelFinshed = true; });
    LeaveOn(m_View.m_BtnBack);
    for (int category = 0; category < std::ssize(m_View.m_Filters); ++category)
      OnTap(m_View.m_Filters[category], [this, category] {
        if (category == m_Type) return;
        PlaySound(sound::Tab);
        SetPage(category);
      });
    SetCurrency(Wealth::None, Wealth::Gold, Wealth::Gem);
    Game().StudentVer2 = {};
    m_View.m_ScrollView.SetScrollOn(false, true);
    SetPage(AllCategories);
    After(1, [this] { ReportReady(); });
  }

  void HideSession(const UICommonHandler* handler) override {
    Game().ClearListItems();
    Screen::HideSession(handler);
  }

 private:
  void SetPage(int category) {
    m_Type = category;
    for (int i = 0; i < std::ssize(m_View.m_Filters); ++i) SetBut1(m_View.m_Filters[i], i == category);
    std::vector<int> heroes;
    for (const LHeroConfig& hero : Game().GetHeroTable())
      if (IsListed(hero) && (category == AllCategories || hero.category == category)) heroes.push_back(hero.Id);
    std::ranges::sort(heroes, {}, PlaceOf);
    CreatAllCard(heroes);
  }

  void CreatAllCard(const std::vector<int>& heroes) {
    Game().CardTable = heroes;
    host::ListSetup setup;
    for (const int id : heroes) setup.keys.push_back(std::to_string(id));
    setup.cell = TheUI().m_AssetDic.Form("StudentsRegisterItem");
    setup.perLine = PerRow;
    setup.live = LiveCards;
    setup.fill = [this, heroes](Node card, const std::string& key, int place) {
      Game().AddListItem(card, key, LiveCards);
      CreatCrad(card, heroes[place - 1]);
    };
    m_View.m_ScrollView.SetScrollPos({});
    m_View.m_ScrollView.SetList(std::move(setup));
    m_View.m_ScrollView.SetScrollPos(std::exchange(Game().StudentVer2, {}));
  }

  void CreatCrad(Node card, int id) {
    if (const HeroDataPtr own = Game().GetSaveHeroData(id)) {
      SetStudentsRegisterItem(card, id, own->level, own->starLevel, own->qualityLevel);
      card.Find("textLV").SetText(Tid("TID_UI_Card_0011") + " " + std::to_string(own->fc));
      card.Find("textAdd").SetActive(own->starLevel > 1);
      card.Find("imgHint").SetActive(CanGrow(id));
      return card.Find("Button").OnPress([this, id] { Grow(id); });
    }
    const LHeroConfig& hero = Game().GetHeroConfigByID(id);
    SetWantedStudent(card, id, Game().GetChipCount(hero), FirstStar(hero).ComposeCount);
    if (!CanSummon(hero)) return;
    const Node summon = card.Find("DianJiChaXun");
    for (const Node part : {summon, card.Find("imgHint")}) part.SetActive(true);
    summon.Find("DianJiZhaoHuan/Text").SetText(Tid("TID_UI_Card_0050"));
    summon.OnPress([this, &hero] { Summon(hero); });
  }

  void Grow(int id) {
    if (!Game().CardPanelFinshed) return;
    TheGuide().CompleteStep(Finish::Tap);
    Game().SetCardUpgradeType(static_cast<int>(NewType::Attribute));
    LeaveFor(CardUpgradeData{id});
  }

  void Summon(const LHeroConfig& hero) {
    if (!Game().CardPanelFinshed) return;
    PlaySound(sound::Press);
    if (Game().HasTheCard(hero.Id)) return Welcome(hero.Id);  // an earlier press brought him, and its answer was lost
    tutorial::HeroComposeRequest request;
    request.set_herochipid(FirstStar(hero).ChipItem);
    Request(request, [this, id = hero.Id] {
      if (is_shown) Welcome(id);
    });
  }

  void Welcome(int id) {
    TheGuide().CompleteStep(Finish::Tap);
    OpenWindow(GetCardData{id, true});
    Close();
  }

  int m_Type = AllCategories;
};

}  // namespace

REGISTER_SCREEN(StudentsRegisterCtrl, StudentsRegister);
