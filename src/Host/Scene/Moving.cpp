#include "Host/Errors.h"
#include "Host/Scene/Store.h"

// Who hears of each frame, and the frame hooks of the game.
namespace host::scene {

namespace {

class HookPart : public Part {
 public:
  void OnShown(Record& record) override {
    if (action) KeepMoving(record);
  }
  // It may take itself back or end its node.
  void OnFrame(Record&, double game, double) override {
    const auto running = action;
    if (running) Guard([&] { (*running)(game); });
  }
  std::shared_ptr<const std::function<void(double)>> action;
};

}  // namespace

void KeepMoving(Record& record) {
  if (record.moving || !record.inSight) return;
  record.moving = true;
  TheStore().moving.push_back(record.Self());
}

// Nodes that come along meanwhile move from the next frame on.
void MoveAll(double game, double real) {
  std::vector<Node>& moving = TheStore().moving;
  const size_t count = moving.size();
  for (size_t i = 0; i < count; ++i) {
    const Node node = moving[i];
    Record* const record = Record::Of(node);
    for (size_t part = 0; record && part < record->parts.size() && Record::Of(node) && record->inSight; ++part)
      record->parts[part].second->OnFrame(*record, game, real);
  }
  MoveTweens(game, real);
  std::erase_if(moving, [](Node node) {
    Record* const record = Record::Of(node);
    if (record && record->inSight) return false;
    if (record) record->moving = false;
    return true;
  });
}

}  // namespace host::scene

namespace host {

void Node::OnFrame(std::function<void(double)> action) const {
  scene::Record* const record = scene::Record::Of(*this);
  if (!record) return;
  auto& hook = record->Need<scene::HookPart>();
  hook.action = action ? std::make_shared<const std::function<void(double)>>(std::move(action)) : nullptr;
  scene::KeepMoving(*record);
}

}  // namespace host
