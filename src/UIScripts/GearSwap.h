#pragma once
#include <cstdint>
#include <memory>

#include "EventSystem/Event.h"

struct HeroData;

// One change of what a hero wears, from its request to its answer. The server pushes the hero but no bag, so the game
// moves the pieces there itself; by then that push has replaced the record which knows what came off.
class GearSwap {
 public:
  explicit GearSwap(int heroId);  // before the request is sent
  GearSwap(const GearSwap&) = delete;

  // Once it is granted: the piece of that id (0 for none) leaves the bag, and the one that he wore comes back.
  void GemChanged(int shape, int64_t putOn) const;
  void EmblemChanged(int64_t putOn) const;

 private:
  std::shared_ptr<HeroData> m_Before;
  Listener m_ReEntry;
};
