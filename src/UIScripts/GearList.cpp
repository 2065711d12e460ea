#include "UIScripts/GearList.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/GemTables.h"
#include "Excels/Table.h"
#include "UIScripts/Screen.h"

namespace {
constexpr double CellSize = 112, Gap = 5;
}

GearLook LookOf(const GemstoneRecord& gem) {
  const LNuclearElementConfig* kind = Game().GetLNuclearElementConfig().Find(gem.gemstoneId);
  return {gem.id, kind ? kind->ElementIcon : 0, 0, gem.starLevel, gem.level, gem.gemstonIsLock};
}

GearLook LookOf(const TattooRecord& emblem) {
  const LTattooConfig* kind = Game().GetLTattooConfig().Find(emblem.tattooId);
  return {emblem.id,         kind ? kind->TattooIcon : 0, emblem.tattooQuality + 1,
          emblem.tattooStar, emblem.tattooLevel,          emblem.tattooIsLock};
}

void ShowFirst(Node row, int count) {
  for (int i = 0; i < row.ChildCount(); ++i) row.Child(i).SetActive(i < count);
}

void DrawGear(Node cell, const GearLook& look) {
  GetMgr(mgr_name::PrefabManager).SetItemWithCountByItem(cell, cell.Parent(), look.Icon, look.Quality, {});
  cell.Find("Text").SetText("lv " + std::to_string(look.Level));
  ShowFirst(cell.Find("star"), look.Stars);
  cell.Find("LockIcon").SetActive(look.Locked);
}

void ShowNewValue(Node line, const std::string& text) {
  line.Find("ToImage").SetActive(!text.empty());
  line.Find("NewValue").SetText(text);
}

void ShowGearExp(Node bar, int64_t held, std::optional<int64_t> added, int64_t need) {
  const auto share = [need](int64_t exp) {
    return need > 0 ? static_cast<double>(exp) / static_cast<double>(need) : 1;
  };
  bar.Find("Held").SetFill(share(held));
  bar.Find("Added").SetFill(share(held + added.value_or(0)));
  bar.Find("Value").SetText(std::to_string(held) + (added ? "+" + std::to_string(*added) : "") + "/" +
                            std::to_string(need));
}

// ---- The list ----

void GearList::Start(Node frame, const std::string& notice, std::function<void(int64_t id)> tapped, int perRow,
                     double scale) {
  m_Scroll = frame.Find("Scroll");
  m_Notice = frame.Find("Empty");
  m_Notice.SetText(notice);
  m_Tapped = std::move(tapped);
  m_PerRow = perRow;
  m_Scale = scale;
  m_Picked.clear();
}

void GearList::Show(const std::vector<GearLook>& pieces) {
  m_Pieces.clear();
  m_Highlighted = 0;
  host::ListSetup setup;
  for (const GearLook& piece : pieces) {
    if (piece.Icon) {
      m_Pieces.push_back(piece);
      setup.keys.push_back(std::to_string(piece.Id));
    } else if (m_Logged.insert(piece.Id).second) {
      Log::Error("gear of an unknown kind is not listed:", piece.Id);
    }
  }
  setup.cell = TheUI().m_AssetDic.Form("GearCell");
  setup.perLine = m_PerRow;
  setup.live = m_PerRow * (static_cast<int>(std::ceil(m_Scroll.Size().y / (CellSize * m_Scale + Gap))) + 1);
  setup.gap = {Gap, Gap};
  setup.cellScale = m_Scale;
  setup.fill = [this](Node cell, const std::string&, int place) { Fill(cell, m_Pieces.at(place - 1)); };
  m_Scroll.SetList(std::move(setup));
  m_Scroll.SetScrollPos({0, 0});
  m_Notice.SetActive(m_Pieces.empty());
}

void GearList::Fill(Node cell, const GearLook& look) {
  DrawGear(cell, look);
  cell.Find("SelectImage").SetActive(IsPicked(look.Id));
  cell.Find("PitchImage").SetActive(look.Id == m_Highlighted);
  cell.Find("Button").OnPress([this, id = look.Id] { m_Tapped(id); });
}

bool GearList::IsPicked(int64_t id) const { return std::ranges::count(m_Picked, id) > 0; }

void GearList::Flip(int64_t id) {
  if (!std::erase(m_Picked, id)) m_Picked.push_back(id);
  m_Scroll.RefreshList();
}

void GearList::FlipAlone(int64_t id) {
  std::erase_if(m_Picked, [id](int64_t other) { return other != id; });
  Flip(id);
}

void GearList::SetPicked(std::vector<int64_t> ids) {
  if (ids == m_Picked) return;
  m_Picked = std::move(ids);
  m_Scroll.RefreshList();
}

void GearList::Unpick(int64_t id) {
  if (IsPicked(id)) Flip(id);
}

void GearList::Highlight(int64_t id) {
  m_Highlighted = id;
  m_Scroll.RefreshList();
}

void GearList::ShowLock(int64_t id, bool locked) {
  for (GearLook& piece : m_Pieces)
    if (piece.Id == id) piece.Locked = locked;
  m_Scroll.RefreshList();
}
