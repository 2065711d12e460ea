#include <algorithm>

#include "Host/Errors.h"
#include "Host/Pointing.h"
#include "Host/Scene/Press.h"

// The tutorial's mask and catcher.
namespace host {

using scene::CatcherPart;
using scene::MaskPart;
using scene::Record;

namespace scene {
namespace {

std::vector<Node> g_Masks, g_Catchers;  // those that have ended go with the next press

template <typename T>
std::vector<Record*> InSightOf(std::vector<Node>& nodes) {
  std::erase_if(nodes, [](Node node) { return !node; });
  std::vector<Record*> shown;
  for (const Node node : nodes)
    if (Record* record = Record::Of(node); record->inSight && record->Get<T>()) shown.push_back(record);
  return shown;
}

void Note(std::vector<Node>& nodes, Node node) {
  if (!std::ranges::count(nodes, node)) nodes.push_back(node);
}

// Empty without a target that can be seen: such a mask blocks nothing.
const Record* TargetOf(const Record& mask) {
  const Record* target = Record::Of(mask.Get<MaskPart>()->target);
  return target && target->inSight ? target : nullptr;
}

bool InRectangle(const Record& record, Vec2 point) {
  const Vec2 at = ToScreen(record).Inverse()(point), size = SizeOf(record), pivot = record.place.pivot;
  const Area own{-pivot.x * size.x, -pivot.y * size.y, (1 - pivot.x) * size.x, (1 - pivot.y) * size.y};
  return own.Holds(at);
}

int SortOrderOf(const Record& record) {
  const Record* each = &record;
  while (each && !each->sorted) each = each->parent;
  return each ? each->sortOrder : 0;
}

bool IsBelow(const Record* record, const Record& above) {
  while (record && record != &above) record = record->parent;
  return record;
}

// Whether a press that touches that node goes to the target or to what acts for it. A neighbour may reach into the
// hole. But the hole of a backdrop is the whole screen, with all that stands there.
bool Reaches(const Record& touched, Vec2 point, const Record& target) {
  return InRectangle(target, point) &&
         (IsBelow(&touched, target) || IsBelow(&target, touched) || RectOf(target.Self()).Holds(WholeScreen));
}

// Whether it belongs to something that stands in front of the mask on its layer, such as a later pop-up.
bool IsInFront(const Record& record, const Record& mask) {
  const Record* top = &record;
  while (top && top->parent != mask.parent) top = top->parent;
  return top && top->Self().Order() > mask.Self().Order();
}

Node MakeOnLayer(std::string_view name, Node layer) {
  const Node node = Node::Create(name, layer);
  node.InitPos();
  return node;
}

}  // namespace

void MaskPart::OnShown(Record& record) { Note(g_Masks, record.Self()); }
void CatcherPart::OnShown(Record& record) { Note(g_Catchers, record.Self()); }

bool MasksAllow(Vec2 point, const Shown& shown) {
  return std::ranges::all_of(InSightOf<MaskPart>(g_Masks), [&](const Record* mask) {
    const Record* target = TargetOf(*mask);
    return !target || Reaches(*shown.record, point, *target) || shown.sortOrder > SortOrderOf(*mask->parent) ||
           IsInFront(*shown.record, *mask);
  });
}

void TellMasks(Vec2 point) {
  std::vector<std::function<void()>> calls;
  for (const Record* mask : InSightOf<MaskPart>(g_Masks)) {
    const Record* target = TargetOf(*mask);
    if (!target || !mask->Get<MaskPart>()->pressed) continue;
    const Record* touched = Touched(point);
    const bool reached = touched && Reaches(*touched, point, *target);
    calls.push_back([pressed = mask->Get<MaskPart>()->pressed, reached] { pressed(reached); });
  }
  for (const Record* catcher : InSightOf<CatcherPart>(g_Catchers))
    calls.push_back(catcher->Get<CatcherPart>()->pressed);
  for (const auto& call : calls)
    if (call) Guard(call);
}

}  // namespace scene

Node CreateMask(Node layer, Node target, std::function<void(bool)> pressed) {
  const Node mask = scene::MakeOnLayer("GuideMask", layer);
  Record& record = *Record::Of(mask);
  auto& part = record.Need<MaskPart>();
  part.target = target;
  part.pressed = std::move(pressed);
  part.OnShown(record);
  return mask;
}

Node CreateCatcher(Node layer, std::function<void()> pressed) {
  const Node catcher = scene::MakeOnLayer("PressCatcher", layer);
  Record& record = *Record::Of(catcher);
  auto& part = record.Need<CatcherPart>();
  part.pressed = std::move(pressed);
  part.OnShown(record);
  return catcher;
}

}  // namespace host
