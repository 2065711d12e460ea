#include <optional>
#include <string>
#include <utility>

#include "Controller/CardReset/Records.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Heroes.h"
#include "HeroResetConfirmProto.pb.h"
#include "HeroResetPreviewProto.pb.h"
#include "Manager/ReEntry.h"
#include "Manager/Widgets.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/HeroLooks.h"
#include "UIScripts/OwnHeroes.h"
#include "View/CardReset/CardResetPanel.h"

namespace {

// Turns a grown hero back to his beginnings, for a part of what he cost. The request names no hero: the server resets
// the one that it previewed last, so the screen sends it only while it knows that to be the one that it shows.
class CardResetCtrl : public Screen<CardResetPanel>, public HeroScreen {
 public:
  explicit CardResetCtrl(UISessionData data) : Screen(std::move(data)), m_Shown(Data<CardResetData>()) {}

  void OnPostLoad() override {
    LeaveOn(m_View.LeaveBut);
    m_View.TupoBtn.OnPress([this] { Confirm(); });
    m_View.BgBtn.OnPress([this] {
      ShowSuccess(false);
      Refresh();
    });
    ShowOwnHeroes(m_Shown.HeroId);
    ShowSuccess(false);
    Refresh();
    Listen(EVENT_REENTERED, [this] { Refresh(); });
    if (!m_IsPreviewed) GetData(m_Shown.HeroId);
  }

  void HideSession(const UICommonHandler* handler) override {
    m_IsPreviewed = false;
    CloseWindow(UISessionID::OwnDownCard);
    Screen::HideSession(handler);
  }

  int ShownHero() const override { return m_Shown.HeroId; }
  void ShowHero(int heroId) override { GetData(heroId); }

 private:
  HeroData Hero() const { return Game().GetSaveHeroByHeroID(m_Shown.HeroId); }
  std::optional<ItemCount> Price() const {
    return formula::ResetPrice(Hero().aptitude, m_Shown.ResetTimes, [](int item) { return Game().GetItemCount(item); });
  }

  void GetData(int heroId) {
    m_IsPreviewed = false;
    m_Shown.ItemList.clear();
    Refresh();
    tutorial::HeroResetPreviewRequest request;
    request.set_heroid(Game().GetSaveHeroByHeroID(heroId).id);
    Request(
        request,
        [this, heroId](const auto& answer) {
          if (!is_shown) return;
          m_Shown = {heroId, ItemInfos(answer.itemlist()), answer.resetnum()};
          m_IsPreviewed = true;
          Refresh();
        },
        [this](int result) { Refused(result); });
  }

  void Refused(int result) {
    m_IsPreviewed = false;
    if (!is_shown) return;
    OpenErrorDesPanel(result);
    ShowOwnHeroes(m_Shown.HeroId);
  }

  // ---- Drawing ----

  void Refresh() {
    const HeroData hero = Hero();
    ReturnWidgets();
    ShowCard(m_View.Prefab1, hero, hero.level, hero.fc, hero.qualityLevel);
    ShowCard(m_View.Prefab2, hero, 1, {}, 1);
    ListReturns();
    m_Price = Price();
    m_View.CostValue.SetText(m_Price ? std::to_string(m_Price->Count) : "");
    m_View.CostIcon.SetActive(m_Price.has_value());
    if (m_Price) SetCostTypeIconByItem(m_View.CostIcon, m_Price->Id);
  }

  void ShowCard(Node place, const HeroData& hero, int level, std::optional<int64_t> power, int quality) {
    GetMgr(mgr_name::PrefabManager)
        .SetSquareCard(TakeWidget("SquareCard"), place, hero.UIHead, level, power, hero.starLevel, quality);
    ShowGradedName(place.Find("Name"), hero.heroId, quality);
  }

  void ListReturns() {
    ClearRows(m_View.GetItem, m_View.GetItemList);
    for (const ItemInfo& item : m_Shown.ItemList) {
      if (!IsKnownItem(item.Id)) continue;
      const LItemConfig& kind = Game().GetItemConfigByID(item.Id);
      const Node row = AddRow(m_View.GetItem, m_View.GetItemList, std::to_string(item.Id));
      const int held = kind.IsGet == 1 ? Game().GetItemCount(item.Id) : 0;
      row.Find("NumBg/Num").SetText(item.Count);
      row.Find("NumBg/Full").SetActive(held > 0 && held + item.Count >= kind.Stack);
      AddItemWithoutCount(row.Find("Icon"), item.Id, {.istop = true, .isSourceDes = true, .lenth = 20});
    }
  }

  void ShowSuccess(bool shown) {
    for (const Node part : {m_View.TopPanle, m_View.Frame}) part.SetActive(!shown);
    m_View.Animation.SetActive(shown);
    if (const auto strip = TheUI().Shown(UISessionID::OwnDownCard)) strip->View().Root.SetActive(!shown);
    SetCurrency(Wealth::None, shown ? Wealth::None : Wealth::Gold, shown ? Wealth::None : Wealth::Gem);
  }

  // ---- The reset ----

  void Confirm() {
    const HeroData hero = Hero();
    if (hero.level < Game().m_DefCfg.HeroResetLvLimit) return Refuse(Tid("TID_Hero_ResetNeedsLevel"));
    if (!hero.gemstoneList.empty()) return Refuse(Tid("TID_Hero_ResetNeedsNoGems"));
    if (!hero.tattooObj.empty()) return Refuse(Tid("TID_Hero_ResetNeedsNoEmblem"));
    if (!m_IsPreviewed) return GetData(hero.heroId);
    if (!m_Price) return Refuse(Tid("TID_Hero_ResetHasNoPrice"));
    if (m_Price->Id != Price()->Id) return Refresh();  // the bag has changed: nothing is taken that was not shown
    if (Game().GetItemCount(m_Price->Id) < m_Price->Count && Game().GetGem() < m_Price->Count)
      return Refuse(NotEnoughOf(m_Price->Id));
    Request(
        tutorial::HeroResetConfirmRequest(),
        [this] {
          m_IsPreviewed = false;
          m_Shown.ItemList.clear();  // it was given back
          ++m_Shown.ResetTimes;      // the next one has its own price
          if (!is_shown) return;
          PlayTemporarySound(sound::HeroReset);
          ShowOwnHeroes(m_Shown.HeroId);
          ShowFigure(m_View.Body, m_Shown.HeroId);
          ShowSuccess(true);
        },
        [this](int result) {
          Refused(result);
          if (result == MessageAnswer::Lost && is_shown) GetData(m_Shown.HeroId);
        });
  }

  CardResetData m_Shown;      // the last preview
  bool m_IsPreviewed = true;  // and that is the server's last one too
  std::optional<ItemCount> m_Price;
};

}  // namespace

REGISTER_SCREEN(CardResetCtrl, CardReset);
