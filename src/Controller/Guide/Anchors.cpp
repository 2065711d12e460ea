/*
 * Turns the tutorial's anchor ids into widgets on screen and judges their state. Each question
 * about an id starts again from its configured path and nothing is kept, so an answer holds only
 * for the moment it was asked.
 */
#include "Controller/Guide/Anchors.h"

#include <algorithm>
#include <cctype>
#include <ranges>

#include "Common/TextTools.h"
#include "Data/LDataManager.h"
#include "Excels/GuideTables.h"

namespace anchor {

const std::string& PathOf(int id) { return Game().GetLButtonManageConfigByID(id).Button; }

std::string KeyOf(int id) { return StringSplit(PathOf(id), "/").back(); }

host::Node Find(int id) {
  if (const host::Node found = host::FindActive(PathOf(id))) return found;
  const std::string key = KeyOf(id);
  // Searched from the end, so of several visible entries with the same key the last one wins.
  for (const auto& item : Game().ListItems() | std::views::reverse)
    if (item.id == key && item.obj.Visible()) return item.obj;
  return {};
}

bool ReportsItsTap(int id) {
  return PathOf(id).starts_with("UILayer/NormalRoot/StudentsRegister/Content/ScrollView/") ||
         (Game().isGuidOwnDown && PathOf(id).starts_with("UILayer/FixedRoot/OwnDownCard/"));
}

// A path is "UILayer/<the layer's root>/<screen>/…", and the entries of lists are named by numbers.
bool IsMislaid(int id) {
  const std::vector<std::string> parts = StringSplit(PathOf(id), "/");
  if (parts.size() < 3) return true;
  const auto isEntry = [](const std::string& name) { return std::isdigit(static_cast<unsigned char>(name[0])) != 0; };
  // A path with a part like "1003" is never mislaid while it has three parts, since that entry may
  // simply be absent.
  return host::FindAny(parts[0] + "/" + parts[1] + "/" + parts[2]) && std::ranges::none_of(parts, isEntry) &&
         !host::FindAny(PathOf(id));
}

bool IsCovered(host::Node widget) {
  const std::vector<host::Node> popups = host::FindAny("UILayer/PopUpRoot").Children();
  // The last child that qualifies decides alone; a widget inside it is uncovered, whatever the
  // chat does.
  for (const host::Node popup : popups | std::views::reverse)
    if (popup.Visible() && popup.TakesPresses() && popup.ScreenRoot() == popup) return popup != widget.ScreenRoot();
  return host::FindAny("UILayer/FixedRoot/Chat/Content").TakesPresses();  // the open chat
}

}  // namespace anchor
