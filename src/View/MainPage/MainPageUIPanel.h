#pragma once
#include <array>
#include <string>

#include "EventSystem/SharedEnums.h"
#include "Manager/UISession.h"

// The currency bar: one slot for each kind, of which up to three stand on the places. A slot is hidden by its opacity
// group and takes no presses then.
class MainPageUIPanel : public UIView {
 public:
  struct Slot {
    Wealth Kind;
    const char* Name;
    Node Obj, Text;
    Node Add, View;  // the shop's shortcut and the press area; empty for most kinds
  };

  void Start() override {
    WealthObj = Find("Wealth");
    Places = {WealthObj.Find("First"), WealthObj.Find("Second"), WealthObj.Find("Three")};
    for (Slot& slot : Slots) {
      slot.Obj = WealthObj.Find(slot.Name);
      slot.Text = slot.Obj.Find("Text");
      slot.Add = slot.Obj.TryFind(std::string(slot.Name) + "Add");
      slot.View = slot.Obj.TryFind("View");
    }
  }
  Slot& Of(Wealth kind) { return Slots.at(static_cast<int>(kind) - 1); }

  Node WealthObj;
  std::array<Node, 3> Places;
  std::array<Slot, 20> Slots = {{
#define KIND(name)                      \
  {                                     \
    Wealth::name, #name, {}, {}, {}, {} \
  }
      KIND(Gold),        KIND(Gem),         KIND(Vit),       KIND(Vigor),  KIND(JingJiBi),      KIND(YuanZhengBi),
      KIND(XinDongli),   KIND(AdvanceItem), KIND(LevelStar), KIND(Perks),  KIND(EQDrawing),     KIND(StoneDrawing),
      KIND(MatrixItem),  KIND(SMatrixItem), KIND(Axis),      KIND(Linghe), KIND(ChallengeCoin), KIND(Tattoo),
      KIND(LianJinGem1), KIND(LianJinGem2)
#undef KIND
  }};
};
