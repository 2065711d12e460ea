#include <algorithm>

#include "Host/Errors.h"
#include "Host/Scene/Paragraph.h"
#include "Host/Scene/Store.h"
#include "Host/Text.h"

// Texts that appear letter by letter, in real time.
namespace host::scene {

namespace {

class Typewriter : public Part {
 public:
  std::unique_ptr<Part> Copy() const override {
    auto copy = std::make_unique<Typewriter>();
    copy->speed = speed;
    return copy;
  }
  void OnShown(Record& record) override {
    if (running) KeepMoving(record);
  }
  void OnFrame(Record& record, double, double real) override {
    if (!running || !record.text) return;
    shown += real * speed;
    const size_t letters = CountShown(*record.text);
    running = shown < double(letters);
    record.text->letters = running ? static_cast<int>(shown) : -1;
    Moved();
    if (running) return;
    const std::function<void()> action = std::exchange(done, nullptr);
    if (action) Guard(action);
  }

  double speed = 30;
  double shown = 0;
  bool running = false;
  std::function<void()> done;

 private:
  static size_t CountShown(const TextLook& text) {
    size_t letters = 0;
    for (const Line& line : Lay(text, text.laid ? text.laid->room : Vec2()).lines)
      for (const Run& run : line.runs) letters += CountCharacters(run.text);
    return letters;
  }
};

}  // namespace
}  // namespace host::scene

namespace host {

using scene::Record;
using scene::Typewriter;

void Node::Type(std::function<void()> done) const {
  Record* const record = Record::Of(*this);
  if (!record || !record->text) return;
  Typewriter& writer = record->Need<Typewriter>();
  writer.shown = 0;
  writer.running = true;
  writer.done = std::move(done);
  record->text->letters = 0;
  scene::Moved();
  scene::KeepMoving(*record);
}

double Node::TypeSpeed() const {
  const Record* const record = Record::Of(*this);
  const Typewriter* const writer = record ? record->Get<Typewriter>() : nullptr;
  return writer ? writer->speed : record ? Typewriter().speed : 0;
}

void Node::SetTypeSpeed(double speed) const {
  if (Record* const record = Record::Of(*this)) record->Need<Typewriter>().speed = speed;
}

}  // namespace host
