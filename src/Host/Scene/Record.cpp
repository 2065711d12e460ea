#include "Host/Scene/Record.h"

#include <algorithm>

#include "Host/Errors.h"
#include "Host/Scene/Painter.h"
#include "Host/Scene/Store.h"
#include "Host/Scene/Theme.h"

namespace host::scene {

// Never freed: handles held by static objects may ask it at the very end.
Store& TheStore() {
  static Store& store = *new Store;
  return store;
}

Store::Store() {
  for (Record* root : {&top, &shelf}) {
    root->place.size = {720, 1280};
    root->laid.size = root->place.size;
  }
  top.inSight = true;
  shelf.active = false;
}

Record& Store::Make(Record& parent) {
  if (free.empty()) {
    free.push_back(static_cast<uint32_t>(slots.size()));
    slots.emplace_back();
  }
  const uint32_t slot = free.back();
  free.pop_back();
  auto record = std::make_unique<Record>();
  record->id = uint64_t{++slots[slot].generation} << 32 | slot;
  record->parent = &parent;
  parent.children.push_back(record.get());
  slots[slot].record = std::move(record);
  ++live;
  Resized();
  return *slots[slot].record;
}

void Store::Kill(Record& record) {
  std::erase(record.parent->children, &record);
  record.active = false;
  const uint64_t id = record.id;
  UpdateSight(record);
  if (slots[static_cast<uint32_t>(id)].record.get() != &record) return;  // ended by what its hiding ran
  std::vector<Record*> ending{&record};
  for (size_t i = 0; i < ending.size(); ++i)
    ending.insert(ending.end(), ending[i]->children.begin(), ending[i]->children.end());
  for (Record* each : ending) {
    const auto slot = static_cast<uint32_t>(each->id);
    dead.push_back(std::move(slots[slot].record));
    if (slots[slot].generation != UINT32_MAX) free.push_back(slot);
    --live;
  }
  Resized();
}

// Parts may add parts, and children may come and go, while they hear of it: so by index, looking again each time.
void UpdateSight(Record& record) {
  const bool inSight = record.active && record.parent->inSight;
  if (record.inSight == inSight) return;
  record.inSight = inSight;
  for (size_t i = 0; i < record.parts.size(); ++i) {
    Part* part = record.parts[i].second.get();
    Guard([&] { inSight ? part->OnShown(record) : part->OnHidden(record); });
  }
  for (size_t i = 0; i < record.children.size(); ++i) UpdateSight(*record.children[i]);
}

namespace {
void CopyOwn(const Record& from, Record& to) {
  static_cast<State&>(to) = from;
  to.pose = Pose();  // motion begins anew
  for (const auto& [kind, part] : from.parts)
    if (auto copy = part->Copy()) to.parts.emplace_back(kind, std::move(copy));
}
}  // namespace

void CopyOver(const Record& from, Record& to) {
  Store& store = TheStore();
  to.Self().StopTweens();
  // One of its parts may be what is running now.
  if (!to.parts.empty()) store.dead.emplace_back(std::make_unique<Record>())->parts.swap(to.parts);
  CopyOwn(from, to);
  size_t fit = 0;
  for (; fit < std::min(from.children.size(), to.children.size()); ++fit) {
    if (from.children[fit]->name != to.children[fit]->name) break;
    CopyOver(*from.children[fit], *to.children[fit]);
  }
  while (to.children.size() > fit) store.Kill(*to.children.back());
  for (; fit < from.children.size(); ++fit) CopyBelow(*from.children[fit], to);
  Resized();
}

Record& CopyBelow(const Record& from, Record& parent) {
  Record& to = TheStore().Make(parent);
  CopyOwn(from, to);
  // A copy may go below its own original: only the children of this moment count.
  const std::vector<Record*> children = from.children;
  for (const Record* child : children) CopyBelow(*child, to);
  return to;
}

Node Record::Self() const { return Node(id); }

Record* Record::Of(Node node) {
  const Store& store = TheStore();
  const auto slot = static_cast<uint32_t>(node.m_Id);
  if (node.m_Id == 0 || slot >= store.slots.size()) return nullptr;
  Record* record = store.slots[slot].record.get();
  return record && record->id == node.m_Id ? record : nullptr;
}

void Moved() { ++TheStore().moves; }

void Resized() {
  ++TheStore().moves;
  ++TheStore().sizes;
}

const Work& WorkDone() { return TheStore().work; }

// Below "BattleCanvas" lengths count in world units. The camera's mask is a black cover over the whole battle, clear at
// first; screens lie above it by their drawing order.
void Start() {
  for (const char* name : {"UILayer", "GameManager"}) Node::Create(name).InitPos();
  const Node battle = Node::Create("BattleCanvas");
  battle.SetSize({7.2, 12.8});
  battle.SetScale(100);
  const Node camera = Node::Create("Camera"), mask = Node::Create("Mask", camera);
  camera.InitPos();
  mask.InitPos();
  mask.SetDepth(-1000);
  mask.SetTint({0, 0, 0, 0});
  Record& cover = *Record::Of(mask);
  cover.box = ShareBox({.top = {}, .bottom = {}});
  cover.takesPresses = false;
}

void Stop() {
  Store& store = TheStore();
  while (!store.top.children.empty()) store.Kill(*store.top.children.back());
  ClearDead();
  ForgetTweens();
  ForgetRasters();
  Canvas::Instance().Close();
}

// What a record held may end other nodes when it goes.
void ClearDead() {
  while (!TheStore().dead.empty()) {
    const auto ending = std::move(TheStore().dead);
    TheStore().dead.clear();
  }
}

}  // namespace host::scene

namespace host {
size_t NodeCount() { return scene::TheStore().live - scene::TheStore().shelved; }
}  // namespace host
