#include <algorithm>
#include <array>
#include <string>
#include <vector>

#include "Controller/Emblem/EmblemBag.h"
#include "Data/LDataManager.h"
#include "Excels/Formulas/Gear.h"
#include "Excels/ItemTables.h"
#include "Excels/Table.h"
#include "Manager/ReEntry.h"
#include "TattooMixProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/GearList.h"
#include "View/Emblem/EmblemComposePlane.h"

namespace {

using formula::EmblemQualities;
using formula::EmblemsInMix;

int QualityOf(int64_t id) {
  const TattooRecord* emblem = FindEmblem(id);
  return emblem ? emblem->tattooQuality : 1;
}

void ShowNewEmblem(int kind) {
  for (const LItemConfig& item : Game().GetItemTable())
    if (item.UseGet == kind) return ShowAwards({ItemInfo{item.Id, 1}});
}

// Five emblems of one quality become a random one of the next. The bag is listed one quality at a time.
class EmblemComposeCtrl : public Screen<EmblemComposePlane> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.LeaveBut.OnPress([this] { Leave(); });
    m_View.OneChooseBtn.OnPress([this] { FillSlots(); });
    m_View.ComposeBtn.OnPress([this] { Mix(); });
    for (int quality = 1; quality <= EmblemQualities; ++quality) {
      Tab(quality).Find("Text").SetText(Tid("TID_Gear_Quality" + std::to_string(quality)));
      Tab(quality).OnPress([this, quality] {
        PlaySound(sound::Tab);
        List(Game().TattooQualityTypeValue = quality);
      });
    }
    for (size_t slot = 0; slot < EmblemsInMix; ++slot) Cell(slot).OnPress([this, slot] { TapSlot(m_Slots[slot]); });
    const auto tapped = [this](int64_t id) { Tap(id); };
    m_List.Start(m_View.List, Tid("TID_Gear_NoEmblems"), tapped, 5, 1.1);
    Listen(EVENT_REENTERED, [this] { StartAfresh(); });
    StartAfresh();
  }

 private:
  Node Tab(int quality) const { return m_View.Tabs.Child(quality - 1); }
  Node Cell(size_t slot) const { return m_View.Slots.Child(static_cast<int>(slot)).Child(0); }
  bool IsFull() const { return m_List.Picked().size() == EmblemsInMix; }

  void Leave() {
    PlaySound(sound::Press);
    Game().TattooQualityTypeValue = 1;
    Close();
    SetCurrency(Wealth::None, Wealth::Gold, Wealth::Gem);
    TheUI().GoBack();
  }

  void StartAfresh() {
    SetCurrency(Wealth::None, Wealth::None, Wealth::Tattoo);
    m_Order.Sort(EmblemOrder::CheapestFirst);
    for (int quality = 1; quality <= EmblemQualities; ++quality)
      Tab(quality).Find("Count").SetText(
          std::ranges::count(Game().GetTattooList(), quality, &TattooRecord::tattooQuality));
    Choose({});
    List(Game().TattooQualityTypeValue);
  }

  std::vector<GearLook> EmblemsOf(int quality) const {
    std::vector<GearLook> emblems;
    for (const TattooRecord* emblem : m_Order.Listed())
      if (emblem->tattooQuality == quality) emblems.push_back(LookOf(*emblem));
    return emblems;
  }

  void List(int quality) {
    for (int each = 1; each <= EmblemQualities; ++each) Tab(each).Find("Dim").SetActive(each != quality);
    m_List.Show(EmblemsOf(quality));
  }

  // ---- The five slots ----

  void Choose(const std::vector<int64_t>& ids) {
    m_List.SetPicked(ids);
    m_Slots = {};
    std::ranges::copy(ids, m_Slots.begin());
    ShowSlots();
  }

  // It leaves its slot, or takes the first empty one.
  void Flip(int64_t id) {
    const bool leaves = m_List.IsPicked(id);
    *std::ranges::find(m_Slots, leaves ? id : 0) = leaves ? 0 : id;
    m_List.Flip(id);
    ShowSlots();
  }

  void ShowSlots() {
    for (size_t slot = 0; slot < EmblemsInMix; ++slot) {
      const TattooRecord* emblem = FindEmblem(m_Slots[slot]);
      Cell(slot).SetActive(emblem != nullptr);
      if (emblem) DrawGear(Cell(slot), LookOf(*emblem));
    }
  }

  void Tap(int64_t id) {
    const TattooRecord* emblem = FindEmblem(id);
    if (!emblem) return;
    if (emblem->tattooIsLock) return Refuse(Tid("TID_Gear_MixLocked"));
    if (IsFull() && !m_List.IsPicked(id)) return Refuse(Tid("TID_Gear_SlotsFull"));
    PlaySound(sound::Tab);
    Flip(id);
  }

  void TapSlot(int64_t id) {
    PlaySound(sound::Tab);
    Flip(id);
    List(QualityOf(id));
  }

  // With the cheapest five of the lowest quality that has as many.
  void FillSlots() {
    if (IsFull()) return Refuse(Tid("TID_Gear_SlotsFull"));
    for (int quality = 1; quality <= EmblemQualities; ++quality) {
      std::vector<int64_t> free;
      for (const GearLook& emblem : EmblemsOf(quality))
        if (!emblem.Locked && emblem.Icon && free.size() < EmblemsInMix) free.push_back(emblem.Id);
      if (free.size() < EmblemsInMix) continue;
      PlaySound(sound::Tab);
      Choose(free);
      return List(quality);
    }
    Refuse(Tid("TID_Gear_NothingToMix"));
    if (!m_List.Picked().empty()) List(QualityOf(m_List.Picked().front()));
  }

  void Mix() {
    if (!IsFull()) return Refuse(Tid("TID_Gear_ChooseFive"));
    const auto isOther = [this](int64_t id) { return QualityOf(id) != QualityOf(m_Slots[0]); };
    if (std::ranges::any_of(m_Slots, isOther)) return Refuse(Tid("TID_Gear_OneQuality"));
    PlaySound(sound::Tab);
    tutorial::TattooMixRequest request;
    for (const int64_t id : m_List.Picked()) request.add_tattooidlist(id);
    Request(request, [this, request](const auto& answer) {
      for (const int64_t id : request.tattooidlist()) Game().RemoveTattooItem(id);
      ShowNewEmblem(answer.tattooid());
      if (is_shown) StartAfresh();
    });
  }

  EmblemOrder m_Order;
  GearList m_List;
  std::array<int64_t, EmblemsInMix> m_Slots{};  // ids; 0 for an empty one
};

}  // namespace

REGISTER_SCREEN(EmblemComposeCtrl, EmblemCompose);
