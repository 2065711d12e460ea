#pragma once
#include <string>
#include <vector>

#include "UIScripts/Screen.h"

// One past fight against another player, as a row "ArenaRecordItem" tells it.
struct FightRecord {
  bool IsWon = false;
  bool IsDefence = false;  // chooses the sign of its kind
  std::string Kind;
  std::string Role, Name;  // what the other one was to the player, and who
  int Head = 0;
  std::string Description;  // with markup
};

class FightRecordsPanel : public UIView {
 public:
  void Start() override;
  Node btnExit, Title, Scroll, Empty;
};

// A pop-up that lists past fights. Its template is the common one, under its own name: see Arena/ArenaRecord.xml.
class FightRecordsCtrl : public Screen<FightRecordsPanel> {
 public:
  using Screen::Screen;

 protected:
  void Open(const std::string& title);  // first: the pop-up can be closed from now on
  // `sounds`: every press on a replay button is heard, also one that comes too early.
  void ShowRecords(const std::vector<FightRecord>& records, bool sounds = false);
};
