#include "Host/Scene/Element.h"
#include "Host/Scene/Press.h"
#include "Host/Scene/Scroll.h"
#include "Host/Scene/Store.h"
#include "Host/Scene/Theme.h"

// What templates say about buttons, toggles, sliders, input fields and scroll views.
namespace host::scene {
namespace {

// The words of an input field and its hint.
void MakeInputText(Record& field, const Element& element, const char* name, const char* attribute, double alpha) {
  Record& words = TheStore().Make(field);
  words.name = name;
  words.place = {.lower = {0, 0}, .upper = {1, 1}, .size = {-40, 0}};
  words.takesPresses = false;
  TextLook& look = words.text.emplace();
  look.text = element.Text(attribute);
  look.size = element.Number("size", look.size);
  look.align = 0;
  look.markup = false;
  words.tint = element.Colour("text-color");
  words.tint.a *= alpha;
  words.ownTint = words.tint;
}

void ReadInput(Record& record, const Element& element) {
  auto& input = record.Need<InputPart>();
  input.limit = static_cast<int>(element.Number("limit"));
  input.secret = element.Flag("secret");
  input.enter = element.Text("enter");
  record.clip = true;
  MakeInputText(record, element, "Placeholder", "placeholder", 0.45);
  MakeInputText(record, element, "Text", "text", 1);
  input.text = element.Text("text");
}

void ReadScroll(Record& record, const Element& element) {
  auto& scroll = record.Need<ScrollPart>();
  const std::string drag = element.Text("drag", "y");
  scroll.sideways = drag == "x" || drag == "xy";
  scroll.upright = drag == "y" || drag == "xy";
  if (!scroll.sideways && !scroll.upright && drag != "none")
    element.Error("drag is x, y, xy or none, not \"" + drag + "\"");
  record.clip = true;
}

// The content hangs on the side where it begins, and is as broad as the view unless it says otherwise.
void PlaceContent(Record& scroll, const Element& element) {
  const auto& part = *scroll.Get<ScrollPart>();
  Record* content = ContentOf(scroll);
  if (!content) return element.Error("a <Scroll> needs a content");
  Placement& place = content->place;
  if (part.sideways && !part.upright) {
    place.lower.x = place.upper.x = place.pivot.x = place.pos.x = 0;
    if (place.fitHeight || place.size.y == 0) {
      place.lower.y = place.size.y = place.pos.y = 0;
      place.upper.y = 1;
    }
    place.fitHeight = false;
    return;
  }
  place.lower.y = place.upper.y = place.pivot.y = 1;
  place.pos.y = 0;
  if (part.sideways) {
    place.lower.x = place.upper.x = place.pivot.x = place.pos.x = 0;
    return;
  }
  if (place.fitWidth || place.size.x == 0) {
    place.lower.x = place.size.x = place.pos.x = 0;
    place.upper.x = 1;
  }
  place.fitWidth = false;
  if (!element.Flag("bar", true)) return;
  Record& bar = TheStore().Make(scroll);
  bar.name = "Bar";
  bar.active = bar.takesPresses = false;
  bar.place = {.lower = {1, 0}, .upper = {1, 1}, .pivot = {1, 0.5}, .size = {6, 0}};
  bar.box = ShareBox({.top = {1, 1, 1, 0.3}, .bottom = {1, 1, 1, 0.3}, .radius = 3});
}

}  // namespace

void ReadWidget(Record& record, const Element& element) {
  const std::string_view kind = element.Kind();
  if (kind == "Button" || kind == "Toggle") record.Need<PressPart>().button = true;
  if (kind == "Toggle") record.Need<TogglePart>().on = element.Flag("on");
  if (kind == "Slider") record.Need<SliderPart>().value = element.Number("value");
  if (kind == "Input") ReadInput(record, element);
  if (kind == "Scroll") ReadScroll(record, element);
}

void FinishWidget(Record& record, const Element& element) {
  if (element.Kind() == "Toggle") record.Self().SetOn(record.Get<TogglePart>()->on);
  if (element.Kind() == "Slider") SetSlider(record, record.Get<SliderPart>()->value, false);
  if (element.Kind() == "Scroll") PlaceContent(record, element);
}

}  // namespace host::scene
