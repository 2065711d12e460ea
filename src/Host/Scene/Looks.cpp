#include <algorithm>

#include "Host/Errors.h"
#include "Host/Scene/Paragraph.h"
#include "Host/Scene/Store.h"
#include "Host/Scene/Theme.h"

// Node's looks: text, picture, colours, opacity.
namespace host {

using scene::Record;

namespace {

// A button's words are its child "Text": who speaks of the button's text means that one.
Record* TextOf(Node node) {
  Record* record = Record::Of(node);
  if (!record || record->text) return record;
  for (Record* child : record->children)
    if (child->text && child->name == "Text") return child;
  return record;
}

scene::TextLook* Words(Node node) {
  Record* record = TextOf(node);
  return record && record->text ? &*record->text : nullptr;
}

void Change(Color& color, Color to) {
  if (color == to) return;
  color = to;
  scene::Moved();
}

void Change(double& number, double to) {
  if (number == to) return;
  number = to;
  scene::Moved();
}

}  // namespace

std::string Node::Text() const {
  const scene::TextLook* text = Words(*this);
  return text ? text->text : std::string();
}

void Node::SetText(std::string_view text) const {
  Record* record = TextOf(*this);
  if (!record) return;
  if (!record->text) record->text.emplace();
  if (record->text->text == text) return;
  record->text->text = text;
  record->text->laid.reset();
  scene::Resized();
}

void Node::SetMarkup(bool on) const {
  scene::TextLook* text = Words(*this);
  if (!text || text->markup == on) return;
  text->markup = on;
  text->laid.reset();
  scene::Resized();
}

double Node::TextWidth() const {
  const Record* record = TextOf(*this);
  if (!record || !record->text) return 0;
  return scene::TextExtent(*record->text, record->text->wrap ? scene::Width(*record) : 0).x;
}

void Node::SetFontSize(double size) const {
  scene::TextLook* text = Words(*this);
  if (!text || text->size == size) return;
  text->size = size;
  text->laid.reset();
  scene::Resized();
}

Sprite Node::Picture() const {
  const Record* record = Record::Of(*this);
  return record && record->picture ? record->picture->sprite : Sprite();
}

void Node::SetPicture(const Sprite& sprite) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  if (!record->picture) record->picture.emplace();
  if (record->picture->sprite == sprite) return;
  record->picture->sprite = sprite;
  scene::Resized();
}

void Node::ResetPicture() const {
  const Record* record = Record::Of(*this);
  if (record && record->picture) SetPicture(Sprite(record->picture->own));
}

Color Node::Tint() const {
  const Record* record = Record::Of(*this);
  return record ? record->tint : Color();
}

void Node::SetTint(Color color) const {
  if (Record* record = Record::Of(*this)) Change(record->tint, color);
}

void Node::ResetTint() const {
  if (Record* record = Record::Of(*this)) Change(record->tint, record->ownTint);
}

void Node::SetAlpha(double alpha) const {
  if (Record* record = Record::Of(*this)) Change(record->tint.a, alpha);
}

double Node::Fill() const {
  const Record* record = Record::Of(*this);
  return record && record->picture ? record->picture->fill : record ? 1 : 0;
}

void Node::SetFill(double share) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  if (!record->picture) record->picture.emplace();
  Change(record->picture->fill, share >= 0 ? std::min(share, 1.0) : 0);
}

void Node::SetMaterial(std::string_view name) const {
  Record* record = Record::Of(*this);
  if (!record || record->material == name) return;
  if (!name.empty() && !scene::FindMaterial(name))
    WriteLog(LogType::Error, "no material \"" + std::string(name) + "\"");
  record->material = name;
  scene::Moved();
}

std::string Node::Material() const {
  const Record* record = Record::Of(*this);
  return record ? record->material : std::string();
}

bool Node::HasOpacity() const {
  const Record* record = Record::Of(*this);
  return record && record->hasOpacity;
}

double Node::Opacity() const {
  const Record* record = Record::Of(*this);
  return record ? record->opacity : 1;
}

void Node::SetOpacity(double opacity) const {
  if (Record* record = Record::Of(*this)) Change(record->opacity, opacity);
}

void Node::SetBrightness(double brightness) const {
  if (Record* record = Record::Of(*this)) Change(record->brightness, brightness);
}

}  // namespace host
