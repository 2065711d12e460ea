#pragma once
#include "Host/Scene/Record.h"

namespace host::scene {

// All records: a node's identity is its slot and how often that slot was used.
struct Store {
  struct Slot {
    std::unique_ptr<Record> record;
    uint32_t generation = 0;
  };
  Store();
  Record& Make(Record& parent);
  void Kill(Record& record);  // with all below it

  Record top;    // holds the nodes without a parent
  Record shelf;  // holds the forms of templates: never in sight, found by no path
  std::vector<Slot> slots;
  std::vector<uint32_t> free;
  std::vector<std::unique_ptr<Record>> dead;  // until the next frame
  std::vector<Node> moving;                   // their parts hear of each frame
  size_t live = 0, shelved = 0;
  uint64_t moves = 1, sizes = 1;  // stamps: what was worked out at another one is out of date
  Work work;
};

Store& TheStore();
void MoveTweens(double game, double real);
void ForgetTweens();
bool IsPassing(const Record* record, Vec2 point);       // it or a parent is on its way, and will not stand there
void UpdateSight(Record& record);                       // after a switch or a move in the tree
Record& CopyBelow(const Record& from, Record& parent);  // not yet in sight
void CopyOver(const Record& from, Record& to);  // of one out of sight; children that still fit keep their identity

void ResetPlace(Record& record);                       // position 0, scale 1, no turn; stretched sides stay stretched
void PlaceAt(Record& record, const Matrix& onScreen);  // below its present parent

void PutPivot(Record& record, Vec2 inParent);
Matrix OwnMatrix(const Record& record);     // to the parent's units
Matrix RestOnScreen(const Record& record);  // without what motion adds to it

}  // namespace host::scene
