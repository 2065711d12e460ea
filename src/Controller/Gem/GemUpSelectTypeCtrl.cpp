#include "Controller/Gear/GearPopups.h"

namespace {

// The order of the gems that can be devoured.
class GemUpSelectTypeCtrl : public SortPopup {
 public:
  using SortPopup::SortPopup;
  void OnPostLoad() override { Offer(GemSortNames, sound::Tab, {UISessionID::GemUpgrade}); }
};

}  // namespace

REGISTER_SCREEN(GemUpSelectTypeCtrl, GemUpSelectType);
