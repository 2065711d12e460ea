#include <algorithm>
#include <utility>

#include "Host/Host.h"
#include "Host/Scene/Painter.h"
#include "Host/Scene/Paragraph.h"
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

// What a field shows: its text and, in it, what is composed. Places count in characters.
struct Row {
  std::string words;
  size_t start = 0, end = 0;  // of what is composed
  size_t caret = 0;
};

Row RowOf(const InputPart& input) {
  const bool replaces = input.marked && !input.composed.empty();
  Row row{.words = replaces ? "" : input.text};
  row.start = CountCharacters(row.words) - input.behind;
  row.end = row.start + CountCharacters(input.composed);
  row.caret = std::min(row.start + input.ahead, row.end);
  row.words.insert(BytesOf(row.words, row.start), input.composed);
  if (!input.secret) return row;
  size_t dots = CountCharacters(row.words);
  for (row.words.clear(); dots > 0; --dots) row.words += "●";
  return row;
}

// Shows as much of the row as the field has room for, with the caret in sight.
void Show(Record& record) {
  auto& input = *record.Get<InputPart>();
  const Row row = RowOf(input);
  record.Self().TryFind("Placeholder").SetActive(row.words.empty());
  const Record* words = Record::Of(record.Self().TryFind("Text"));
  if (!words || !words->text) return;
  TextLook whole = *words->text;
  whole.text = row.words;
  const std::vector<double> stops = Stops(whole);
  const auto fits = [&, room = Width(*words)](size_t from, size_t to) { return stops[to] - stops[from] <= room; };
  size_t first = std::min(input.hidden, row.caret), last = CountCharacters(row.words);
  while (first < row.caret && !fits(first, row.caret)) ++first;
  while (first > 0 && fits(first - 1, last)) --first;
  while (last > row.caret && !fits(first, last)) --last;
  input.hidden = first;
  const size_t from = BytesOf(row.words, first);
  words->Self().SetText(row.words.substr(from, BytesOf(row.words, last) - from));
  Moved();
}

// Where the places of a field's row lie, in the field's own units.
struct Ruler {
  size_t first;
  double left = 0, middle = 0, size = 0;
  std::vector<double> stops{0};
  Color ink;

  explicit Ruler(const Record& field) : first(field.Get<InputPart>()->hidden) {
    const Record* words = Record::Of(field.Self().TryFind("Text"));
    if (!words || !words->text) return;
    left = PivotInParent(*words).x - words->place.pivot.x * Width(*words);
    middle = PivotInParent(*words).y;
    size = words->text->size;
    stops = Stops(*words->text);
    ink = words->tint;
  }
  double Height() const { return size * 1.1; }  // of the caret
  double At(size_t place) const { return left + stops[place < first ? 0 : std::min(place - first, stops.size() - 1)]; }
  size_t Nearest(double x) const {
    size_t place = first;
    while (place + 1 < first + stops.size() && x > (At(place) + At(place + 1)) / 2) ++place;
    return place;
  }
};

bool IsControl(char sign) { return static_cast<unsigned char>(sign) < ' '; }

// What of a text fits into the field beside so many characters.
std::string Fitting(const InputPart& input, std::string_view text, size_t beside) {
  std::string fitting(text);
  std::erase_if(fitting, IsControl);
  const size_t limit = std::max(input.limit, 0);
  if (limit > 0) fitting.resize(BytesOf(fitting, limit - std::min(beside, limit)));
  return fitting;
}

void Change(Record& record, std::string text, size_t behind) {
  auto& input = record.Need<InputPart>();
  const bool changes = text != input.text;
  input.text = std::move(text);
  input.behind = behind;
  Show(record);
  if (!changes || !input.changed) return;
  const auto changed = input.changed;
  changed(std::string(input.text));
}

void MoveCaret(Record& record, size_t behind) {
  auto& input = *record.Get<InputPart>();
  input.marked = false;
  input.behind = std::min(behind, CountCharacters(input.text));
  Show(record);
}

void MarkAll(Record& record) {
  MoveCaret(record, 0);
  auto& input = *record.Get<InputPart>();
  input.marked = !input.text.empty();
}

// One character, or all that is marked.
void Erase(Record& record, bool beforeCaret) {
  auto& input = *record.Get<InputPart>();
  if (std::exchange(input.marked, false)) return Change(record, "", 0);
  const size_t caret = CountCharacters(input.text) - input.behind;
  if ((beforeCaret ? caret : input.behind) == 0) return;
  const size_t from = BytesOf(input.text, caret - beforeCaret), to = BytesOf(input.text, caret + !beforeCaret);
  Change(record, input.text.substr(0, from) + input.text.substr(to), input.behind - !beforeCaret);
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

void Enter(Record& input) {
  const std::string button = input.Get<InputPart>()->enter;
  if (button.empty()) return FocusNext(false);
  const Node field = input.Self();
  field.Parent().Find(button).Press();
  if (field.Visible()) Focus(Record::Of(field));  // for the next line, or to mend this one
}

}  // namespace

std::unique_ptr<Part> InputPart::Copy() const {
  auto copy = std::make_unique<InputPart>();
  copy->text = text;
  copy->marked = marked;
  copy->limit = limit;
  copy->secret = secret;
  copy->enter = enter;
  return copy;
}

void InputPart::OnHidden(Record& record) { EndTyping(record); }

// The caret of the field that is typed into with a line below what is composed, or the mark on what typing replaces.
void InputPart::Paint(Painter& painter, const Shown& shown) const {
  if (g_Focus != shown.record->Self()) return;
  const Ruler ruler(*shown.record);
  const Row row = RowOf(*this);
  const auto fill = [&](double left, double right, double y, double height, Color color) {
    painter.Box({(left + right) / 2, y}, {right - left, height}, color);
  };
  if (marked && composed.empty())
    return fill(ruler.At(0) - 3, ruler.At(CountCharacters(text)) + 3, ruler.middle, ruler.Height(),
                {0.29, 0.56, 0.89, 0.6});
  const double caret = ruler.At(row.caret), foot = ruler.middle - ruler.Height() / 2;
  if (!composed.empty()) fill(ruler.At(row.start), ruler.At(row.end), foot, 2, ruler.ink);
  fill(caret - 1, caret + 1, ruler.middle, ruler.Height(), ruler.ink);
}

void Tap(Record& field, Vec2 point) {
  auto& input = *field.Get<InputPart>();
  if (Focused() == &field && !input.secret) input.marked = false;  // nobody mends what he can't see
  Focus(&field);
  Compose("", 0);
  if (input.marked) return;
  const size_t place = Ruler(field).Nearest(ToScreen(field).Inverse()(point).x);
  MoveCaret(field, CountCharacters(input.text) - place);
}
void Focus(Record* input) {
  const Node node = input ? input->Self() : Node();
  if (g_Focus == node) return;
  Compose("", 0);
  g_Focus = node;
  Moved();
}
Record* Focused() { return Record::Of(g_Focus); }
void EndTyping(const Record& record) {
  for (const Record* each = Focused(); each; each = each->parent)
    if (each == &record) return Focus(nullptr);
}

void PressKey(FieldKey key) {
  if (IsComposing()) return;
  if (key == FieldKey::Next || key == FieldKey::Previous) return FocusNext(key == FieldKey::Previous);
  Record* field = Focused();
  if (!field) return;
  auto& input = *field->Get<InputPart>();
  const size_t all = CountCharacters(input.text);
  switch (key) {
    case FieldKey::Left:
      return MoveCaret(*field, input.marked ? all : input.behind + 1);
    case FieldKey::Right:
      return MoveCaret(*field, input.behind - std::min<size_t>(input.behind, 1));
    case FieldKey::Start:
      return MoveCaret(*field, all);
    case FieldKey::End:
      return MoveCaret(*field, 0);
    case FieldKey::Back:
    case FieldKey::Delete:
      return Erase(*field, key == FieldKey::Back);
    case FieldKey::MarkAll:
      return MarkAll(*field);
    case FieldKey::Enter:
      return Enter(*field);
    default:
      return Focus(nullptr);
  }
}

void Compose(std::string_view text, size_t ahead) {
  Record* field = Focused();
  if (!field) return;
  auto& input = *field->Get<InputPart>();
  if (text.empty() && input.composed.empty()) return;
  input.composed = text;
  input.ahead = ahead;
  Show(*field);
}
bool IsComposing() {
  const Record* field = Focused();
  return field && !field->Get<InputPart>()->composed.empty();
}

Area CaretOnScreen(const Record& input) {
  const Ruler ruler(input);
  const double x = ruler.At(RowOf(*input.Get<InputPart>()).caret), half = ruler.Height() / 2;
  const Matrix matrix = ToScreen(input);
  const Vec2 foot = matrix({x, ruler.middle - half}), head = matrix({x, ruler.middle + half});
  return {foot.x, foot.y, head.x, head.y};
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
  auto& input = record->Need<InputPart>();
  std::string fitting = scene::Fitting(input, text, 0);
  input.marked = !fitting.empty();
  scene::Change(*record, std::move(fitting), 0);  // whoever hears of it may close the screen
}
void Node::MarkInput(bool marked) const {
  Record* record = Record::Of(*this);
  auto* input = record ? record->Get<InputPart>() : nullptr;
  if (!input || input->marked == marked) return;
  marked ? scene::MarkAll(*record) : scene::MoveCaret(*record, 0);
}
void Node::SetPlaceholder(std::string_view text) const { TryFind("Placeholder").SetText(text); }
void Node::SetInputLimit(int characters) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  auto& input = record->Need<InputPart>();
  input.limit = characters;
  scene::Change(*record, scene::Fitting(input, input.text, 0), 0);
}
void Node::OnInput(std::function<void(const std::string&)> action) const {
  if (Record* record = Record::Of(*this)) record->Need<InputPart>().changed = std::move(action);
}

void TypeText(const std::string& text) {
  Record* field = scene::Focused();
  if (!field || std::ranges::all_of(text, scene::IsControl)) return;  // as from an empty clipboard
  auto& input = *field->Get<scene::InputPart>();
  input.composed.clear();
  std::string whole = std::exchange(input.marked, false) ? "" : input.text;
  const size_t characters = CountCharacters(whole);
  whole.insert(scene::BytesOf(whole, characters - input.behind), scene::Fitting(input, text, characters));
  Guard([&] { scene::Change(*field, whole, input.behind); });
}

}  // namespace host
