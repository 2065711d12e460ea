#include <algorithm>
#include <charconv>
#include <climits>

#include "Host/Errors.h"
#include "Host/Scene/Store.h"

// Node's tree: names, parents, order and switches.
namespace host {

using scene::Record;
using scene::TheStore;

namespace {

// The first child of each name counts. Names may hold "/", so whole names are compared with the head of the path.
Record* Seek(const Record& from, std::string_view path, bool onlyInSight) {
  std::vector<size_t> tried;  // lengths of the names that fitted: each stands for one name
  for (Record* child : from.children) {
    const std::string& name = child->name;
    if (!path.starts_with(name) || (onlyInSight && !child->inSight)) continue;
    if (path.size() == name.size()) return child;
    if (path[name.size()] != '/' || std::ranges::count(tried, name.size())) continue;
    tried.push_back(name.size());
    if (Record* found = Seek(*child, path.substr(name.size() + 1), onlyInSight)) return found;
  }
  return nullptr;
}

void Collect(const Record& from, std::string_view name, std::vector<Node>& found) {
  for (const Record* child : from.children) {
    if (child->name == name) found.push_back(child->Self());
    Collect(*child, name, found);
  }
}

int64_t NumberIn(std::string_view name) {
  const size_t start = name.find_first_of("0123456789");
  int64_t number = -1;
  if (start != name.npos) std::from_chars(name.data() + start, name.data() + name.size(), number);
  return number;
}

Node HandleOf(const Record* record) { return record ? record->Self() : Node(); }

bool HasEnded(Node node) { return node.Id() && !node; }  // an empty handle never lived

}  // namespace

Node Node::Create(std::string_view name, Node parent) {
  if (HasEnded(parent)) return parent;
  Record* above = Record::Of(parent);
  Record& record = TheStore().Make(above ? *above : TheStore().top);
  record.name = name;
  scene::UpdateSight(record);
  return record.Self();
}

Node::operator bool() const { return Record::Of(*this) != nullptr; }

void Node::Destroy() const {
  if (Record* record = Record::Of(*this)) TheStore().Kill(*record);
}

void Node::DestroyChildren() const {
  for (const Node child : Children()) child.Destroy();
}

Node Node::Clone() const {
  const Record* record = Record::Of(*this);
  if (!record) return *this;
  Record& copy = scene::CopyBelow(*record, TheStore().top);
  scene::UpdateSight(copy);
  return copy.Self();
}

std::string Node::Name() const {
  const Record* record = Record::Of(*this);
  return record ? record->name : std::string();
}

void Node::SetName(std::string_view name) const {
  if (Record* record = Record::Of(*this)) record->name = name;
}

Node Node::Parent() const {
  const Record* record = Record::Of(*this);
  return record ? record->parent->Self() : Node();
}

void Node::SetParent(Node parent, host::Place place) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  if (HasEnded(parent)) return Destroy();
  Record* above = Record::Of(parent);
  if (!above) above = &TheStore().top;
  for (const Record* each = above; each; each = each->parent)
    if (each == record) throw GameError("a node can't go below itself: " + Path());
  const scene::Matrix before = scene::RestOnScreen(*record);
  if (record->parent != above) {
    std::erase(record->parent->children, record);
    record->parent = above;
    above->children.push_back(record);
  }
  scene::Resized();
  if (place == host::Place::Reset) scene::ResetPlace(*record);
  if (place == host::Place::World) scene::PlaceAt(*record, before);
  scene::UpdateSight(*record);
}

int Node::ChildCount() const {
  const Record* record = Record::Of(*this);
  return record ? static_cast<int>(record->children.size()) : 0;
}

Node Node::Child(int index) const {
  const Record* record = Record::Of(*this);
  if (!record) return *this;
  return index >= 0 && index < ChildCount() ? record->children[index]->Self() : Node();
}

std::vector<Node> Node::Children() const {
  std::vector<Node> children;
  if (const Record* record = Record::Of(*this))
    for (const Record* child : record->children) children.push_back(child->Self());
  return children;
}

Node Node::Find(std::string_view path) const {
  if (Node found = TryFind(path); found || !*this) return found;
  throw GameError("no \"" + std::string(path) + "\" below \"" + Path() + "\"");
}

Node Node::TryFind(std::string_view path) const {
  const Record* record = Record::Of(*this);
  return record ? HandleOf(Seek(*record, path, false)) : *this;
}

std::vector<Node> Node::FindAll(std::string_view name) const {
  std::vector<Node> found;
  if (const Record* record = Record::Of(*this)) Collect(*record, name, found);
  return found;
}

Node Node::ScreenRoot() const {
  const Record* record = Record::Of(*this);
  while (record && !record->screenRoot) record = record->parent;
  return HandleOf(record);
}

void Node::SetScreenRoot(bool root) const {
  if (Record* record = Record::Of(*this)) record->screenRoot = root;
}

int Node::Order() const {
  const Record* record = Record::Of(*this);
  if (!record) return 0;
  const auto& siblings = record->parent->children;
  return static_cast<int>(std::ranges::find(siblings, record) - siblings.begin());
}

void Node::SetOrder(int index) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  auto& siblings = record->parent->children;
  std::erase(siblings, record);
  siblings.insert(siblings.begin() + std::clamp<int>(index, 0, static_cast<int>(siblings.size())), record);
  scene::Resized();
}

void Node::MoveFirst() const { SetOrder(0); }
void Node::MoveLast() const { SetOrder(INT_MAX); }

void Node::SortChildrenByNumber() const {
  Record* record = Record::Of(*this);
  if (!record) return;
  std::ranges::stable_sort(record->children, {}, [](const Record* child) { return NumberIn(child->name); });
  scene::Resized();
}

void Node::SetActive(bool active) const {
  Record* record = Record::Of(*this);
  if (!record || record->active == active) return;
  record->active = active;
  scene::Resized();
  scene::UpdateSight(*record);
}

bool Node::Active() const {
  const Record* record = Record::Of(*this);
  return record && record->active;
}

bool Node::Visible() const {
  const Record* record = Record::Of(*this);
  return record && record->inSight;
}

std::string Node::Path() const {
  const Record* record = Record::Of(*this);
  if (!record) return {};
  std::string path = record->name;
  for (const Record* above = record->parent; above->parent; above = above->parent) path = above->name + "/" + path;
  return path;
}

Node FindActive(std::string_view path) { return HandleOf(Seek(TheStore().top, path, true)); }
Node FindAny(std::string_view path) { return HandleOf(Seek(TheStore().top, path, false)); }

}  // namespace host
