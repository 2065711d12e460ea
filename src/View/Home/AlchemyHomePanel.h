/*
 * Start binds and captions three numbered entries in one loop and prints on each lock the level
 * that opens alchemy. That level is read once, so all three show the same.
 */
#pragma once
#include <array>
#include <string>

#include "Common/Ids.h"
#include "Data/LDataManager.h"
#include "Manager/Texts.h"
#include "Manager/UISession.h"

// The three entries of the alchemy hub.
class AlchemyHomePanel : public UIView {
 public:
  void Start() override {
    // Without a level in the config the text shows 0.
    const int level = Game().GetLUpgradeConfigUnlockLv(feature::Alchemy).value_or(0);
    for (size_t i = 0; i < Entries.size(); ++i) {
      // Nodes and text ids count from 1: i = 0 gives "Frame/Item1" and the captions ending in
      // "Item1".
      const std::string number = std::to_string(i + 1), entry = "Frame/Item" + number;
      Entries[i] = {Find(entry + "/But"), Find(entry + "/Unlock")};
      Label(entry + "/Frame/Text", "TID_UI_AlchemyHome_TitleCH_Item" + number);
      Label(entry + "/But/DesText", "TID_UI_AlchemyHome_Des_Item" + number);
      Entries[i].Unlock.Find("Unlock/Text").SetText(Tid("TID_UI_Common_0101", level));
    }
    Label("Title", "TID_UI_Home_0002");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0020");
  }

  struct Entry {
    Node But, Unlock;
  };
  std::array<Entry, 3> Entries;  // by draw type
  Node LeaveBut;
};
