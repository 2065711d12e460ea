#include "Host/Scene/List.h"

#include <algorithm>
#include <cmath>

#include "Host/Errors.h"
#include "Host/Scene/Press.h"
#include "Host/Scene/Reader.h"
#include "Host/Scene/Scroll.h"

// The recycling list view.
namespace host {

using scene::ListPart;
using scene::Record;

namespace scene {
namespace {

// The cells in the order of their keys stand in lines: a line is a row of an upright list, a column of a sideways one.
struct Lines {
  explicit Lines(const ListPart& list)
      : perLine(std::max(1, list.setup.perLine)),
        count((static_cast<int>(list.setup.keys.size()) + perLine - 1) / perLine),
        live(std::max(1, list.setup.live / perLine)),
        pitch((list.setup.sideways ? list.cell.x + list.setup.gap.x : list.cell.y + list.setup.gap.y)) {}
  int perLine, count, live;
  double pitch;
};

Node MakeCell(Record& content, const ListPart& list, int place) {
  const ListSetup& setup = list.setup;
  const Node node = setup.cell ? setup.cell.Create(content.Self()) : [&] {
    const auto form = std::ranges::find(content.children, false, &Record::active);
    if (form == content.children.end()) throw GameError("the list " + content.Self().Path() + " has no template");
    const Node copy = (*form)->Self().Clone();
    copy.SetParent(content.Self());
    copy.SetActive(true);
    return copy;
  }();
  Record& cell = *Record::Of(node);
  cell.name = setup.keys[place];

  const Lines lines(list);
  const int line = place / lines.perLine, across = place % lines.perLine;
  const double along = setup.start + line * lines.pitch;
  Vec2 corner;  // its upper left one, from that of the content
  if (setup.sideways) {
    const double all = lines.perLine * (list.cell.y + setup.gap.y) - setup.gap.y;
    corner = {along, -(Height(content) - all) / 2 - across * (list.cell.y + setup.gap.y)};
  } else {
    const double all = lines.perLine * (list.cell.x + setup.gap.x) - setup.gap.x;
    corner = {(Width(content) - all) / 2 + across * (list.cell.x + setup.gap.x), -along};
  }
  Placement& where = cell.place;
  where.inLayout = false;
  where.lower = where.upper = {0, 1};
  where.scale = {setup.cellScale, setup.cellScale};
  where.pos = {corner.x + where.pivot.x * list.cell.x, corner.y - (1 - where.pivot.y) * list.cell.y};
  Resized();
  return node;
}

// Fills one cell; false when the list was set up anew or has ended meanwhile.
bool Fill(Node scroll, uint64_t version, Node cell, int place) {
  const Record* record = Record::Of(scroll);
  const auto* list = record ? record->Get<ListPart>() : nullptr;
  if (!list || list->version != version) return false;
  if (list->setup.fill && cell) {
    const auto fill = list->setup.fill;
    Guard([&, key = list->setup.keys[place]] { fill(cell, key, place + 1); });
  }
  record = Record::Of(scroll);
  list = record ? record->Get<ListPart>() : nullptr;
  return list && list->version == version;
}

void DropPresses(Record& record) {
  if (auto* press = record.Get<PressPart>()) {
    press->action = nullptr;
    press->hook = {};
    press->hasHook = false;
  }
  for (Record* child : record.children) DropPresses(*child);
}

Record* ListContent(Record& record) { return record.Get<ScrollPart>() ? ContentOf(record) : &record; }

void SizeContent(Record& content, const ListPart& list) {
  const Lines lines(list);
  const double length = list.setup.keys.empty() ? 0
                                                : list.setup.start + lines.count * lines.pitch -
                                                      (list.setup.sideways ? list.setup.gap.x : list.setup.gap.y);
  Placement& place = content.place;
  (list.setup.sideways ? place.fitWidth : place.fitHeight) = false;
  const Vec2 size = SizeOf(content);
  content.Self().SetSize(list.setup.sideways ? Vec2{length, size.y} : Vec2{size.x, length});
}

}  // namespace

void ListMoved(Record& scroll) {
  auto* list = scroll.Get<ListPart>();
  Record* content = list ? ListContent(scroll) : nullptr;
  if (!content) return;
  const Lines lines(*list);
  const double gone = (list->setup.sideways ? -content->place.pos.x : content->place.pos.y) - list->setup.start;
  const int line = lines.pitch > 0 ? static_cast<int>(std::floor(gone / lines.pitch)) : 0;
  const int first = std::max(0, std::min(line, lines.count - lines.live)) * lines.perLine;
  const int end = std::min(static_cast<int>(list->setup.keys.size()), first + lines.live * lines.perLine);
  if (!list->live.empty() && list->live.front().place == first && list->live.back().place == end - 1) return;

  std::vector<ListPart::Live> kept;
  for (const ListPart::Live& live : std::exchange(list->live, {})) {
    if (live.place >= first && live.place < end && live.node)
      kept.push_back(live);
    else
      live.node.Destroy();
  }
  std::vector<ListPart::Live> fresh;
  for (int place = first; place < end; ++place) {
    const auto old = std::ranges::find(kept, place, &ListPart::Live::place);
    list->live.push_back(old != kept.end() ? *old : ListPart::Live{place, MakeCell(*content, *list, place)});
    if (old == kept.end()) fresh.push_back(list->live.back());
  }
  const Node self = scroll.Self();
  const uint64_t version = list->version;
  for (const ListPart::Live& live : fresh)
    if (!Fill(self, version, live.node, live.place)) return;
}

}  // namespace scene

void Node::SetList(ListSetup setup) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  if (Record* scroll = scene::ScrollAbove(record)) record = scroll;
  Record* content = scene::ListContent(*record);
  if (!content) throw GameError("a list without content: " + Path());
  auto& list = record->Need<ListPart>();
  for (const ListPart::Live& live : std::exchange(list.live, {})) live.node.Destroy();
  ++list.version;
  list.setup = std::move(setup);

  Vec2 size = list.setup.cellSize;
  if (size.x <= 0 || size.y <= 0) {
    const auto form = std::ranges::find(content->children, false, &Record::active);
    const Record* cell = list.setup.cell                   ? Record::Of(list.setup.cell.Data()->form)
                         : form == content->children.end() ? nullptr
                                                           : *form;
    const Vec2 own = cell ? scene::SizeOf(*cell) : Vec2();
    size = {size.x > 0 ? size.x : own.x, size.y > 0 ? size.y : own.y};
  }
  list.cell = size * list.setup.cellScale;
  scene::SizeContent(*content, list);
  if (record->Get<scene::ScrollPart>()) scene::BackInRange(*record, list.setup.sideways);
  scene::ListMoved(*record);
}

void Node::RefreshList() const {
  Record* record = Record::Of(*this);
  if (Record* scroll = scene::ScrollAbove(record)) record = scroll;
  auto* list = record ? record->Get<ListPart>() : nullptr;
  if (!list) return;
  const Node self = record->Self();
  const std::vector<ListPart::Live> live = list->live;
  const uint64_t version = list->version;
  for (const ListPart::Live& each : live) {
    Record* cell = Record::Of(each.node);
    if (!cell) continue;
    scene::DropPresses(*cell);
    if (!scene::Fill(self, version, each.node, each.place)) return;
  }
}

Node Node::Cell(int place) const {
  const Record* record = scene::ScrollAbove(Record::Of(*this));
  if (!record) record = Record::Of(*this);
  const auto* list = record ? record->Get<ListPart>() : nullptr;
  if (!list) return {};
  const auto found = std::ranges::find(list->live, place - 1, &ListPart::Live::place);
  return found == list->live.end() ? Node() : found->node;
}

}  // namespace host
