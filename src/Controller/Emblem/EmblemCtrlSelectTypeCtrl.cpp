#include "Controller/Gear/GearPopups.h"

namespace {

// The order of the emblems, for both screens that list them.
class EmblemCtrlSelectTypeCtrl : public SortPopup {
 public:
  using SortPopup::SortPopup;
  void OnPostLoad() override {
    Offer(EmblemSortNames, sound::Press, {UISessionID::Emblem, UISessionID::EmblemUpgrade});
  }
};

}  // namespace

REGISTER_SCREEN(EmblemCtrlSelectTypeCtrl, EmblemCtrlSelectType);
