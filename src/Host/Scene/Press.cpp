#include "Host/Scene/Press.h"

#include <algorithm>

// Node's presses, toggles and sliders.
namespace host {

using scene::PressPart;
using scene::Record;
using scene::SliderPart;
using scene::TogglePart;

namespace scene {

// Copies are bare: what the original did on a press belongs to its own screen.
std::unique_ptr<Part> PressPart::Copy() const {
  if (!button) return nullptr;
  auto copy = std::make_unique<PressPart>();
  copy->button = true;
  return copy;
}
std::unique_ptr<Part> TogglePart::Copy() const {
  auto copy = std::make_unique<TogglePart>();
  copy->on = on;
  return copy;
}
std::unique_ptr<Part> SliderPart::Copy() const {
  auto copy = std::make_unique<SliderPart>();
  copy->value = value;
  return copy;
}

namespace {

Record* ChildNamed(const Record& record, std::string_view name) {
  const auto found = std::ranges::find(record.children, name, &Record::name);
  return found == record.children.end() ? nullptr : *found;
}

// One without a width has yet to be stretched.
bool IsUpright(const Record& record) { return Width(record) > 0 && Height(record) > Width(record); }

}  // namespace

void SetSlider(Record& record, double value, bool reports) {
  auto& slider = record.Need<SliderPart>();
  value = value >= 0 ? std::min(value, 1.0) : 0;
  const bool changes = slider.value != value;
  slider.value = value;
  const bool upright = IsUpright(record);
  if (Record* handle = ChildNamed(record, "Handle")) {
    Placement& place = handle->place;
    (upright ? place.lower.y : place.lower.x) = (upright ? place.upper.y : place.upper.x) = value;
    (upright ? place.pos.y : place.pos.x) = 0;
    Resized();
  }
  if (Record* fill = ChildNamed(record, "Fill")) {
    if (fill->picture) {
      fill->Self().SetFill(value);
    } else {
      (upright ? fill->place.upper.y : fill->place.upper.x) = value;
      Resized();
    }
  }
  if (changes && reports && slider.changed) {
    const auto changed = slider.changed;
    changed(value);
  }
}

void SlideTo(Record& record, Vec2 point) {
  const Vec2 at = ToScreen(record).Inverse()(point), pivot = record.place.pivot;
  SetSlider(record, IsUpright(record) ? at.y / Height(record) + pivot.y : at.x / Width(record) + pivot.x, true);
}

}  // namespace scene

void Node::OnPress(std::function<void()> action) const {
  if (Record* record = Record::Of(*this)) record->Need<PressPart>().action = std::move(action);
}
void Node::SetCareful(bool careful) const {
  if (Record* record = Record::Of(*this)) record->Need<PressPart>().careful = careful;
}
bool Node::HasPress() const {
  const Record* record = Record::Of(*this);
  const auto* press = record ? record->Get<PressPart>() : nullptr;
  return press && press->action;
}
void Node::SetHook(PressHook hook) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  auto& press = record->Need<PressPart>();
  press.hook = std::move(hook);
  press.hasHook = press.hookOn = true;
}
void Node::ClearHook() const {
  Record* record = Record::Of(*this);
  auto* press = record ? record->Get<PressPart>() : nullptr;
  if (!press) return;
  press->hook = {};
  press->hasHook = false;
}
void Node::SetHookOn(bool on) const {
  Record* record = Record::Of(*this);
  if (auto* press = record ? record->Get<PressPart>() : nullptr) press->hookOn = on;
}
void Node::SetEnabled(bool enabled) const {
  Record* record = Record::Of(*this);
  if (!record || record->dimmed == !enabled) return;
  record->dimmed = !enabled;
  if (!enabled) scene::EndTyping(*record);
  scene::Moved();
}
bool Node::Enabled() const {
  const Record* record = Record::Of(*this);
  return record && !record->dimmed;
}
void Node::SetTakesPresses(bool takes) const {
  Record* record = Record::Of(*this);
  if (!record || record->takesPresses == takes) return;
  record->takesPresses = takes;
  if (!takes) scene::EndTyping(*record);
  scene::Moved();
}
bool Node::TakesPresses() const {
  const Record* record = Record::Of(*this);
  return record && record->takesPresses;
}

bool Node::On() const {
  const Record* record = Record::Of(*this);
  const auto* toggle = record ? record->Get<TogglePart>() : nullptr;
  return toggle && toggle->on;
}
void Node::SetOn(bool on) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  auto& toggle = record->Need<TogglePart>();
  const bool changes = toggle.on != on;
  toggle.on = on;
  if (Record* shown = scene::ChildNamed(*record, "On")) shown->Self().SetActive(on);
  if (Record* shown = scene::ChildNamed(*record, "Off")) shown->Self().SetActive(!on);
  if (!changes || !toggle.changed) return;
  const auto changed = toggle.changed;
  changed(on);
}
void Node::OnToggle(std::function<void(bool)> action) const {
  if (Record* record = Record::Of(*this)) record->Need<TogglePart>().changed = std::move(action);
}

double Node::Value() const {
  const Record* record = Record::Of(*this);
  const auto* slider = record ? record->Get<SliderPart>() : nullptr;
  return slider ? slider->value : 0;
}
void Node::SetValue(double value) const {
  if (Record* record = Record::Of(*this)) scene::SetSlider(*record, value, true);
}
void Node::OnValue(std::function<void(double)> action) const {
  if (Record* record = Record::Of(*this)) record->Need<SliderPart>().changed = std::move(action);
}

}  // namespace host
