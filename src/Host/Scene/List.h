#pragma once
#include "Host/Scene/Record.h"

namespace host::scene {

// Shows a window of its keys: so many live cells, whatever the number of keys. A cell that gets another key is made
// anew, so it keeps nothing of its last one, and who holds the old cell holds a dead handle.
struct ListPart : Part {
  ListSetup setup;
  Vec2 cell;             // size of one, scaled
  uint64_t version = 0;  // a fill may set the list up anew
  struct Live {
    int place;  // from 0
    Node node;
  };
  std::vector<Live> live;
};

void ListMoved(Record& scroll);  // fills what has come into the window

}  // namespace host::scene
