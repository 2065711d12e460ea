#include <algorithm>
#include <utility>

#include "Host/Clock.h"
#include "Host/Host.h"
#include "Host/Scene/Painter.h"
#include "Host/Scene/Press.h"
#include "Host/Text.h"

// Input fields. What was typed stands in the child "Text", the hint in the child "Placeholder".
namespace host {

using scene::InputPart;
using scene::Record;

namespace scene {
namespace {

Node g_Focus;

// The length in bytes of so many characters at the start of a text.
size_t BytesOf(std::string_view text, size_t characters) {
  size_t at = 0;
  for (; at < text.size(); ++at)
    if ((text[at] & 0xC0) != 0x80 && characters-- == 0) break;
  return at;
}

void Show(Record& record) {
  const auto& input = *record.Get<InputPart>();
  std::string shown = input.text;
  if (input.secret) {
    shown.clear();
    for (size_t i = CountCharacters(input.text); i > 0; --i) shown += "●";
  }
  record.Self().TryFind("Placeholder").SetActive(input.text.empty());
  const Node text = record.Self().TryFind("Text");
  text.SetText(shown);
  // A text that is too long shows its end.
  const double room = text.Size().x;
  for (size_t gone = 0; gone < shown.size() && text.TextWidth() > room; text.SetText(shown.substr(gone)))
    gone += BytesOf(shown.substr(gone), 1);
}

bool IsControl(char sign) { return static_cast<unsigned char>(sign) < ' '; }

void Change(Record& record, std::string text) {
  auto& input = record.Need<InputPart>();
  std::erase_if(text, IsControl);
  if (input.limit > 0) text.resize(BytesOf(text, input.limit));
  if (text == input.text) return;
  input.text = std::move(text);
  Show(record);
  if (!input.changed) return;
  const auto changed = input.changed;
  changed(std::string(input.text));
}

// From now on the text is the player's own. Whether it was not.
bool TakeSuggestion(Record& record) {
  if (!std::exchange(record.Need<InputPart>().suggested, false)) return false;
  Moved();
  return true;
}

}  // namespace

std::unique_ptr<Part> InputPart::Copy() const {
  auto copy = std::make_unique<InputPart>();
  copy->text = text;
  copy->suggested = suggested;
  copy->limit = limit;
  copy->secret = secret;
  copy->enter = enter;
  return copy;
}

void InputPart::OnHidden(Record& record) {
  if (g_Focus == record.Self()) g_Focus = {};
}

// The caret of the field that is typed into, or the mark on a suggestion that typing replaces.
void InputPart::Paint(Painter& painter, const Shown& shown) const {
  const Record& record = *shown.record;
  if (g_Focus != record.Self()) return;
  const Record* words = Record::Of(record.Self().TryFind("Text"));
  if (!words || !words->text) return;
  const double room = Width(*words), width = std::min(words->Self().TextWidth(), room);
  const Vec2 middle = PivotInParent(*words);
  const double left = middle.x - words->place.pivot.x * room, height = words->text->size * 1.1;
  if (suggested) {
    constexpr Color Mark{0.29, 0.56, 0.89, 0.6};
    return painter.Box({left + width / 2, middle.y}, {width + 6, height}, Mark);
  }
  painter.Box({left + width + 3, middle.y}, {3, height}, words->tint);
}

void Tap(Record& input) {
  if (Focused() == &input && !input.Get<InputPart>()->secret) TakeSuggestion(input);  // nobody mends what he can't see
  Focus(&input);
}
void Focus(Record* input) {
  const Node node = input ? input->Self() : Node();
  if (g_Focus == node) return;
  g_Focus = node;
  Moved();
}
void FocusNext(bool backwards) {
  std::vector<Record*> fields;
  for (const Shown& shown : InSight()) {
    if (!shown.record->Get<InputPart>()) continue;
    const Area area = shown.Around();
    Record* reached = ActsFor(Touched({(area.left + area.right) / 2, (area.bottom + area.top) / 2}));
    if (reached == shown.record) fields.push_back(reached);
  }
  if (fields.empty()) return;
  if (backwards) std::ranges::reverse(fields);
  const auto next = std::ranges::find(fields, Focused());
  Focus(fields.end() - next > 1 ? next[1] : fields.front());
}
Record* Focused() { return Record::Of(g_Focus); }
void TypeInto(Record& input, std::string_view text) {
  if (std::ranges::all_of(text, IsControl)) return;  // as from an empty clipboard
  const std::string kept = TakeSuggestion(input) ? "" : input.Get<InputPart>()->text;
  Change(input, kept + std::string(text));
}
void EraseLast(Record& input) {
  if (TakeSuggestion(input)) return Change(input, "");
  const std::string& text = input.Get<InputPart>()->text;
  const size_t characters = CountCharacters(text);
  if (characters > 0) Change(input, text.substr(0, BytesOf(text, characters - 1)));
}
void Enter(Record& input) {
  const std::string button = input.Get<InputPart>()->enter;
  if (button.empty()) return FocusNext(false);
  const Node field = input.Self();
  field.Parent().Find(button).Press();
  if (field.Visible()) Focus(Record::Of(field));  // for the next line, or to mend this one
}

}  // namespace scene

std::string Node::Input() const {
  const Record* record = Record::Of(*this);
  const auto* input = record ? record->Get<InputPart>() : nullptr;
  return input ? input->text : std::string();
}
void Node::SetInput(std::string_view text) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  scene::Change(*record, std::string(text));
  record->Need<InputPart>().suggested = !text.empty();
}
void Node::SetPlaceholder(std::string_view text) const { TryFind("Placeholder").SetText(text); }
void Node::SetInputLimit(int characters) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  record->Need<InputPart>().limit = characters;
  scene::Change(*record, Input());
}
void Node::OnInput(std::function<void(const std::string&)> action) const {
  if (Record* record = Record::Of(*this)) record->Need<InputPart>().changed = std::move(action);
}

void TypeText(const std::string& text) {
  if (Record* input = scene::Focused()) Guard([&] { scene::TypeInto(*input, text); });
}

}  // namespace host
