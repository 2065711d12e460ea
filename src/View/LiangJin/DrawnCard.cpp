/*
 * Fills and reveals the place of one drawn hero. Setting and showing are separate steps: Clear()
 * empties the place, SetHero() and SetChips() prepare it, and Show() turns on the card and halo.
 * The aptitude kept by SetHero() links them, as Show() decides by it alone.
 */
#include "View/LiangJin/DrawnCard.h"

#include <algorithm>
#include <array>

#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Host/DrawAhead.h"
#include "UIScripts/Screen.h"

DrawnCard::DrawnCard(Node slot)
    : Button(slot.Find("SquareHero2/Button")),
      Owned(slot.Find("you")),
      Badge(slot.Find("Image")),
      m_Card(slot.Find("SquareHero2")),
      m_Halo(slot.Find("Halo")) {
  Owned.Find("Plate/Text1").SetText(Tid("TID_Des_LuckyDraw_0001"));
  Owned.Find("Plate/Text2").SetText(Tid("TID_Des_LuckyDraw_0002"));
  Owned.Find("NPackItem/Content/Text").SetScale(1.5);  // ten cards are shown small
  Badge.Find("Stamp/Text").SetText(Tid("TID_UI_LiangJin_New"));
}

// Setting the aptitude to 0 matters as much as hiding the parts: without it a later Show() would
// bring back the previous hero.
void DrawnCard::Clear() {
  for (const Node part : {m_Card, m_Halo, Owned, Badge}) part.SetActive(false);
  Button.OnPress({});
  m_Aptitude = 0;
}

// Prepares the card without activating it. It uses the first Card_Pic, so the row needs at least
// one.
void DrawnCard::SetHero(const LHeroConfig& hero) {
  GetMgr(mgr_name::PrefabManager).SetSquareHero2(m_Card, {}, hero.Id, hero.Card_Pic.at(0), {}, hero.star_level, 1);
  for (const Node lights : {m_Card, m_Halo}) ShineFor(hero.aptitude, lights);
  for (const Node part : {m_Card, m_Halo, Badge}) host::DrawAhead(part);
  m_Aptitude = hero.aptitude;
}

// Fills the panel for a double only; Show() does not touch Owned, so the caller turns it on.
void DrawnCard::SetChips(const LItemConfig& item, int count) {
  GetMgr(mgr_name::PrefabManager)
      .SetNPackItem(Owned.Find("NPackItem"), Owned, 1, item.ItemIcon, item.QualityLevel, count);
  host::DrawAhead(Owned);
}

// Aptitude 0 shows nothing, 1 the card alone, 2 and above the card with its halo. Badge and Owned
// stay as they are.
void DrawnCard::Show() {
  m_Card.SetActive(m_Aptitude > 0);
  m_Halo.SetActive(m_Aptitude > 1);
}

void ShineFor(int aptitude, Node lights) {
  constexpr std::array<host::Color, 3> Colours = {{{0.36, 0.64, 1, 1}, {0.76, 0.44, 1, 1}, {1, 0.8, 0.26, 1}}};
  // The clamp keeps the index inside the table: aptitude 0 becomes 1 and takes entry 0, aptitude 5
  // becomes 3 and takes entry 2.
  for (const Node light : lights.FindAll("Rarity")) light.SetTint(Colours[std::clamp(aptitude, 1, 3) - 1]);
}
