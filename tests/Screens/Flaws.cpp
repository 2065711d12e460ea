#include "Screens/Flaws.h"

#include <algorithm>

#include "EventSystem/SharedEnums.h"
#include "Host/Device.h"
#include "Host/Scene/List.h"
#include "Host/Scene/Paragraph.h"
#include "Host/Scene/Press.h"

namespace {

using namespace host::scene;

constexpr Area Screen{-360, -640, 360, 640};
constexpr double Slack = 2;  // units

bool Holds(const Area& outer, const Area& inner) {
  return inner.left >= outer.left - Slack && inner.right <= outer.right + Slack &&
         inner.bottom >= outer.bottom - Slack && inner.top <= outer.top + Slack;
}
bool IsClipped(const Shown& shown) { return shown.clip != Area{}; }  // a scroll view can bring it into sight
bool IsMovedAway(const Shown& shown) { return shown.matrix.f > 5000; }

bool HasPlaceholder(const std::string& text) {
  for (const char* mark : {"%s", "%d", "{0}", "{1}", "{2}", "{3}"})
    if (text.find(mark) != text.npos) return true;
  return false;
}
bool HasChinese(const std::string& text) {  // by the first bytes of U+4000 to U+9FFF
  return std::ranges::any_of(text, [](unsigned char byte) { return byte >= 0xE4 && byte <= 0xE9; });
}

const char* FlawOfText(const Shown& shown) {
  const TextLook& text = *shown.record->text;
  const bool typed = !text.markup;  // by a player
  const bool english = host::Language() == static_cast<int>(Enum_SystemLanguage::English);
  if (text.text.find("TID_") != text.text.npos) return "a text id";
  if (!typed && HasPlaceholder(text.text)) return "an unfilled placeholder";
  if (!typed && english && HasChinese(text.text))
    return "Chinese on an English screen, or a player's text without markup=\"false\"";
  const Paragraph& laid = Lay(text, shown.size);
  const double height = laid.extent.y - laid.lineHeight + laid.size;  // without the air above and below
  if (laid.extent.x > shown.size.x + Slack || height > shown.size.y + Slack) return "a text that leaves its box";
  const Area area = shown.Around();
  if (!IsClipped(shown) && (area.left < Screen.left - Slack || area.right > Screen.right + Slack))
    return "a text that leaves the screen";
  return nullptr;
}

// Between two lines a recycling list shows one line more than it holds at rest.
bool RunsDry(const ListPart& list, host::Vec2 view) {
  const host::ListSetup& setup = list.setup;
  if (list.live.size() >= setup.keys.size()) return false;
  const double pitch = setup.sideways ? list.cell.x + setup.gap.x : list.cell.y + setup.gap.y;
  return (setup.live / std::max(1, setup.perLine) - 1) * pitch < (setup.sideways ? view.x : view.y);
}

const char* FlawOf(const Shown& shown) {
  const Record& record = *shown.record;
  if (shown.opacity < 0.05 || IsMovedAway(shown) || shown.clip.Cut(shown.Around()).Empty()) return nullptr;
  if (record.text && !record.text->text.empty()) return FlawOfText(shown);
  const auto* list = record.Get<ListPart>();
  if (list && RunsDry(*list, shown.size)) return "a list that is partly empty while it scrolls";
  const Area area = shown.Around();
  const auto* press = record.Get<PressPart>();
  if (press && press->button && !IsClipped(shown) && !Holds(Screen, area)) return "a button outside the screen";
  if (!record.picture || record.tint.a < 0.05) return nullptr;
  if (!record.picture->sprite) return record.box || !record.children.empty() ? nullptr : "no picture";
  const bool shrunk = shown.grain < 0.1;  // as what is made for the battle scene
  return shrunk && std::max(area.right - area.left, area.top - area.bottom) < 10 ? "under ten pixels" : nullptr;
}

}  // namespace

std::vector<std::string> FlawsInSight() {
  std::vector<std::string> flaws;
  for (const Shown& shown : InSight()) {
    const char* flaw = FlawOf(shown);
    if (!flaw) continue;
    const host::Node node = shown.record->Self();
    flaws.push_back(node.Path() + ": " + flaw + (node.Text().empty() ? "" : ": " + node.Text()));
  }
  return flaws;
}
