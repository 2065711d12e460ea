#include "Host/Scene/Reader.h"

#include <algorithm>
#include <array>
#include <map>

#include "Host/Errors.h"
#include "Host/Scene/Motion.h"
#include "Host/Scene/Particles.h"
#include "Host/Scene/Store.h"
#include "Host/Scene/Theme.h"

namespace host::scene {

namespace {

const std::map<std::string_view, Flow> Kinds{
    {"Panel", Flow::None},     {"Text", Flow::None},   {"Image", Flow::None},    {"Button", Flow::None},
    {"Toggle", Flow::None},    {"Slider", Flow::None}, {"Input", Flow::None},    {"Scroll", Flow::None},
    {"Use", Flow::None},       {"Row", Flow::Row},     {"Column", Flow::Column}, {"Grid", Flow::Grid},
    {"Particles", Flow::None},
};

// "top-left" and so on, as shares of a rectangle; a direction that isn't named stays as it is.
Vec2 ReadPoint(const Element& element, std::string_view name, Vec2 otherwise) {
  std::string text = element.Text(name);
  if (text.empty()) return otherwise;
  Vec2 point = otherwise;
  std::string_view rest = text;
  while (!rest.empty()) {
    const size_t end = std::min(rest.find('-'), rest.size());
    const std::string_view word = rest.substr(0, end);
    rest.remove_prefix(std::min(end + 1, rest.size()));
    if (word == "left")
      point.x = 0;
    else if (word == "right")
      point.x = 1;
    else if (word == "top")
      point.y = 1;
    else if (word == "bottom")
      point.y = 0;
    else if (word == "center")
      point = {0.5, 0.5};
    else
      element.Error("\"" + text + "\" names no point");
  }
  return point;
}

Vec2 ReadPair(const Element& element, std::string_view name, Vec2 otherwise) {
  if (!element.Has(name)) return otherwise;
  if (element.Text(name).find(' ') == std::string::npos) {
    const double both = element.Number(name, otherwise.x);
    return {both, both};
  }
  const std::vector<double> numbers = element.Numbers(name, 2);
  return numbers.empty() ? otherwise : Vec2{numbers[0], numbers[1]};
}

// One number for all sides, or left, top, right and bottom.
std::array<double, 4> ReadSides(const Element& element, std::string_view name) {
  if (!element.Has(name)) return {};
  if (element.Text(name).find(' ') == std::string::npos) {
    const double all = element.Number(name);
    return {all, all, all, all};
  }
  const std::vector<double> numbers = element.Numbers(name, 4);
  if (numbers.empty()) return {};
  return {numbers[0], numbers[1], numbers[2], numbers[3]};
}

// Stretches one direction between two margins.
void Stretch(double& lower, double& upper, double& pos, double& size, double pivot, double before, double after) {
  lower = 0;
  upper = 1;
  size = -before - after;
  pos += before + pivot * size;
}

void ReadPlace(const Element& element, Record& record) {
  Placement& place = record.place;
  if (element.Has("at")) place.lower = place.upper = place.pivot = ReadPoint(element, "at", {0.5, 0.5});
  place.pivot = ReadPair(element, "pivot", place.pivot);
  if (element.Has("x")) place.pos.x = element.Number("x");
  if (element.Has("y")) place.pos.y = element.Number("y");
  if (element.Has("w")) {
    place.size.x = element.Number("w");
    place.fitWidth = false;
  }
  if (element.Has("h")) {
    place.size.y = element.Number("h");
    place.fitHeight = false;
  }
  std::vector<double> across, upright;
  if (element.Has("stretch")) {
    const std::array<double, 4> sides = ReadSides(element, "stretch");
    across = {sides[0], sides[2]};
    upright = {sides[1], sides[3]};
  }
  if (element.Has("stretch-x")) across = element.Numbers("stretch-x", 2);
  if (element.Has("stretch-y")) upright = element.Numbers("stretch-y", 2);
  if (!across.empty()) {
    Stretch(place.lower.x, place.upper.x, place.pos.x, place.size.x, place.pivot.x, across[0], across[1]);
    place.fitWidth = false;
  }
  if (!upright.empty()) {
    Stretch(place.lower.y, place.upper.y, place.pos.y, place.size.y, place.pivot.y, upright[1], upright[0]);
    place.fitHeight = false;
  }
  place.scale = ReadPair(element, "scale", place.scale);
  place.turn = element.Number("turn", place.turn);
  place.depth = element.Number("z", place.depth);
  place.inLayout = element.Flag("layout", place.inLayout);
  if (element.Has("order")) {
    record.sorted = true;
    record.sortOrder = static_cast<int>(element.Number("order"));
  }
}

void ReadBox(const Element& element, Record& record) {
  if (!element.Has("color") && !element.Has("border") && !element.Has("shadow")) return;
  BoxLook look;
  look.top = element.Colour("color", look.top);
  look.bottom = element.Colour("color2", look.top);
  look.border = element.Number("border");
  look.borderColor = element.Colour("border-color", look.top);
  look.radius = element.Number("radius");
  look.shadow = element.Number("shadow");
  look.lip = element.Number("lip");
  look.lipColor = element.Colour("lip-color", look.borderColor);
  look.shine = element.Number("shine");
  record.box = ShareBox(look);
}

void ReadLooks(const Element& element, Record& record) {
  record.active = !element.Flag("hidden", !record.active);
  if (element.Has("opacity")) {
    record.hasOpacity = true;
    record.opacity = element.Number("opacity", 1);
  }
  record.takesPresses = element.Flag("press", record.takesPresses);
  record.clip = element.Flag("clip", record.clip);
  if (element.Has("tint")) record.tint = record.ownTint = element.Colour("tint");
  if (element.Has("material")) record.material = element.Text("material");
  if (!record.material.empty() && !FindMaterial(record.material))
    element.Error("no material \"" + record.material + "\"");
  ReadBox(element, record);
}

void ReadText(const Element& element, Record& record) {
  TextLook& text = record.text.emplace();
  text.text = element.Text("text");
  text.size = element.Number("size", text.size);
  record.tint = record.ownTint = element.Colour("text-color");
  text.bold = element.Flag("bold");
  text.outline = element.Colour("outline", text.outline);
  const Vec2 align = ReadPoint(element, "align", {0.5, 0.5});
  text.align = align.x;
  text.valign = ReadPoint(element, "valign", align).y;
  text.wrap = element.Flag("wrap");
  text.fit = element.Flag("fit");
  text.markup = element.Flag("markup", true);
  text.lineGap = element.Number("line", text.lineGap);
}

void ReadPicture(const Element& element, Record& record) {
  PictureLook& picture = record.picture.emplace();
  if (const std::string sprite = element.Text("sprite"); !sprite.empty()) {
    picture.own = LoadAssetNow(sprite).Picture;
    if (!picture.own) element.Error("no picture \"" + sprite + "\"");
  }
  picture.sprite = picture.own;
  picture.fill = std::clamp(element.Number("fill", 1), 0.0, 1.0);
  const std::string from = element.Text("fill-from", "left");
  if (from == "left")
    picture.from = FillFrom::Left;
  else if (from == "bottom")
    picture.from = FillFrom::Bottom;
  else if (from == "circle")
    picture.from = FillFrom::Circle;
  else
    element.Error("fill-from is left, bottom or circle, not \"" + from + "\"");
  picture.keep = element.Flag("keep");
  const std::string blend = element.Text("blend");
  picture.additive = blend == "add";
  if (!blend.empty() && !picture.additive) element.Error("blend is \"add\", not \"" + blend + "\"");
  picture.slice = ReadSides(element, "slice");
}

void ReadArrangement(const Element& element, Record& record, Flow flow) {
  Arrangement& rule = record.arrangement.emplace();
  rule.flow = flow;
  rule.gap = ReadPair(element, "gap", {});
  const std::array<double, 4> pad = ReadSides(element, "pad");
  rule.left = pad[0], rule.top = pad[1], rule.right = pad[2], rule.bottom = pad[3];
  const Vec2 start = flow == Flow::Row ? Vec2{0, 0.5} : Vec2{0.5, 1};
  const Vec2 align = ReadPoint(element, "align", start);
  rule.align = {align.x, 1 - align.y};
  rule.columns = static_cast<int>(element.Number("columns"));
}

}  // namespace

// The words of a button: its own text attributes in the look that its style names.
void Reader::ReadLabel(const Element& button, Record& record) {
  Element label = button;
  label.m_Kind = "Text";
  const std::string style = button.Text("label");
  std::erase_if(label.m_Attributes, [](const Element::Attribute& attribute) {
    static const std::string_view kept[] = {"text",  "size",   "text-color", "bold", "outline",
                                            "align", "valign", "wrap",       "fit",  "markup"};
    return !attribute.origin.empty() || std::ranges::find(kept, attribute.name) == std::end(kept);
  });
  for (const Element::Attribute& attribute : label.m_Attributes) button.Find(attribute.name);
  label.AddStyles(style);
  Record& words = TheStore().Make(record);
  words.name = "Text";
  // Beside the rounded ends and above the lip; longer words shrink.
  const double lip = record.box ? record.box->lip : 0;
  words.place = {.lower = {0, 0}, .upper = {1, 1}, .pos = {0, lip / 2}, .size = {-28, -lip}};
  ReadText(label, words);
  words.text->fit = label.Flag("fit", true);
  ReadPlace(label, words);
}

Record* Reader::ReadNode(const Element& element, Record& parent) {
  const auto kind = Kinds.find(element.Kind());
  if (kind == Kinds.end()) {
    element.Error("unknown element <" + std::string(element.Kind()) + ">");
    return nullptr;
  }
  const std::string name = element.Text("name");
  const bool isRoot = &parent == &TheStore().shelf;
  if (!isRoot && !name.empty() && std::ranges::count(parent.children, name, &Record::name))
    element.Error("\"" + name + "\" stands here twice");

  Record* made = nullptr;
  if (kind->first == "Use") {
    const Template form = LoadAssetNow(element.Text("template")).Form;
    if (form)
      made = &CopyBelow(*Record::Of(form.Data()->form), parent);
    else
      element.Error("no template \"" + element.Text("template") + "\"");
  }
  const bool used = made;
  Record& record = used ? *made : TheStore().Make(parent);
  if (!name.empty())
    record.name = name;
  else if (!used)
    record.name = kind->first;

  if (kind->second != Flow::None) ReadArrangement(element, record, kind->second);
  if (kind->first == "Text") ReadText(element, record);
  if (kind->first == "Image" || element.Has("sprite")) ReadPicture(element, record);
  if (!used && (record.text || record.arrangement || record.picture))
    record.place.fitWidth = record.place.fitHeight = true;
  ReadPlace(element, record);
  ReadLooks(element, record);
  if (kind->first == "Button" && element.Has("text")) ReadLabel(element, record);
  if (kind->first == "Particles") ReadParticles(record, element);
  ReadWidget(record, element);
  for (const Element& child : element.Children())
    if (child.Kind() == "Motion")
      record.Need<Animator>().motions.push_back(ReadMotion(child));
    else
      ReadNode(child, record);
  FinishWidget(record, element);
  element.ReportUnknown();
  return &record;
}

std::shared_ptr<const TemplateData> Reader::ReadTemplate(const std::string& name, const std::string& file) {
  static std::vector<std::string> reading;
  if (std::ranges::count(reading, file)) {
    WriteLog(LogType::Error, file + " uses itself");
    return nullptr;
  }
  const std::optional<Element> root = Open(file);
  if (!root) return nullptr;
  Store& store = TheStore();
  const size_t before = store.live - store.shelved;
  reading.push_back(file);
  Record* record = ReadNode(*root, store.shelf);
  reading.pop_back();
  if (!record) return nullptr;
  auto data = std::make_shared<TemplateData>();
  data->name = name;
  data->form = record->Self();
  data->nodes = store.live - store.shelved - before;
  store.shelved += data->nodes;
  return data;
}

}  // namespace host::scene

namespace host {

TemplateData::~TemplateData() {
  if (form) scene::TheStore().shelved -= nodes;
  form.Destroy();
}

std::string Template::Name() const { return m_Data ? m_Data->name : std::string(); }

namespace {
Node PartOf(const Template& form, std::string_view path) {
  if (!form) return {};
  return path.empty() ? form.Data()->form : form.Data()->form.TryFind(path);
}
}  // namespace

Sprite Template::Picture(std::string_view path) const { return PartOf(*this, path).Picture(); }
std::string Template::Material(std::string_view path) const { return PartOf(*this, path).Material(); }
Vec2 Template::Size(std::string_view path) const { return PartOf(*this, path).Size(); }

Node Template::Create() const { return m_Data ? m_Data->form.Clone() : Node(); }

Node Template::Create(Node parent) const {
  const scene::Record* form = m_Data ? scene::Record::Of(m_Data->form) : nullptr;
  scene::Record* above = scene::Record::Of(parent);
  if (!above) return parent;
  if (!form) return {};
  scene::Record& copy = scene::CopyBelow(*form, *above);
  scene::ResetPlace(copy);
  scene::UpdateSight(copy);
  return copy.Self();
}

void Template::Renew(Node instance) const {
  const scene::Record* form = m_Data ? scene::Record::Of(m_Data->form) : nullptr;
  if (scene::Record* record = scene::Record::Of(instance); form && record) scene::CopyOver(*form, *record);
}

}  // namespace host
