#pragma once
#include <cstdint>
#include <functional>
#include <optional>

#include "Host/Node.h"

// A filled widget: itself, its picture and its press area.
struct FilledWidget {
  host::Node Obj, Icon, Button;
};
// What happens when a widget is held and let go; both get its press area.
struct WidgetHook {
  std::function<void(host::Node button)> pressed, released;
};
// Gives a press area what happens while it is held, as a rule an item's tip.
void HookUp(host::Node button, WidgetHook hook);

// Fills the shared widgets, so that items and heroes look the same on every screen. A filler puts the widget under the
// parent, at its place 0 and scale 1, and sets all that it owns; one that is there already, as a list's cell, keeps its
// place. Without a widget or parent it does nothing. Pictures are resource ids, 0 for none. Quality 0 gives the
// template's own frame.
class LPrefabManager {
 public:
  // "Item", "ItemEquip" and "ItemCard".
  FilledWidget SetItemByItem(host::Node widget, host::Node parent, int icon, int quality, WidgetHook hook = {});
  FilledWidget SetItemByHero(host::Node widget, host::Node parent, int icon, int quality, WidgetHook hook = {});
  // "ItemWithCount". Without a count the text is empty.
  FilledWidget SetItemWithCountByItem(host::Node widget, host::Node parent, int icon, int quality,
                                      std::optional<int64_t> count, WidgetHook hook = {});
  // "NPackItem": an empty slot (kind 0), or an item with its count (1) or "x" and its count (2).
  FilledWidget SetNPackItem(host::Node widget, host::Node parent, int kind, int icon, int quality, int64_t count);
  // "SquareCard". Without a power it shows "??".
  FilledWidget SetSquareCard(host::Node widget, host::Node parent, int portrait, int level,
                             std::optional<int64_t> power, int stars, int quality, WidgetHook hook = {});
  // "SquareHero2", the large card.
  host::Node SetSquareHero2(host::Node widget, host::Node parent, int heroId, int portrait,
                            std::optional<int64_t> power, std::optional<int> stars, int quality,
                            bool keepPlace = false);

  // Frames. A quality outside the scale leaves the picture as it is.
  void SetQualityLevel_111_130ByHero(host::Node image, int quality);
  void SetQualityLevel_111_130ByItem(host::Node image, int quality);
  void SetQualityLevel_111_120ByItem(host::Node image, int quality);
  void SetQualityLevel_258_364ByHero(host::Node image, int quality);
};
