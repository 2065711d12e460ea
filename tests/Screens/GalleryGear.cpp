/*
 * Shows the gem and emblem screens for two heroes, one wearing a full set and one wearing nothing.
 * Adorn dresses the first hero through the practice server, Picks chooses pieces from a screen's
 * list, and the Worn functions read back what the hero wears. Since those pieces exist only once
 * Adorn has run, the exhibits that need them pass functions rather than finished records.
 */
#include <string>
#include <vector>

#include "Common/Records/GemConfigData.h"
#include "Common/Records/GemSetInfoData.h"
#include "Controller/Emblem/Records.h"
#include "Controller/Gem/Records.h"
#include "Data/LDataManager.h"
#include "Gear/Pieces.h"
#include "Screens/Gallery.h"
#include "UIScripts/Screen.h"

namespace gallery {
namespace {

constexpr int Adorned = 1001, Bare = 1002;

void Adorn(practice::Call& call) {
  // One gem for each shape. The first four share kind 14, while shapes 5 and 6 use their own
  // number as the kind. The third figure falls by three with each shape, from 18 for shape 1 to 3
  // for shape 6.
  for (int shape = 1; shape <= 6; ++shape)
    pieces::Add(call, pieces::Gem{shape <= 4 ? 14 : shape, shape, 21 - 3 * shape, 3, false, Adorned});
  pieces::Add(call, pieces::Emblem{2, 12, 2, false, Adorned});
}

// Taps these paths; "3" stands for the third cell of the screen's list.
std::function<void()> Picks(std::string_view screen, std::vector<std::string> paths) {
  // The paths are moved into the function, but the screen's name is only a view, so its text must
  // live as long as the function does.
  return [screen, paths = std::move(paths)] {
    for (const std::string& path : paths) {
      // Looked up again for each path, because a tap may have changed the list.
      const Node list = TheUI().Shown(screen)->View().Root.Find("List/Scroll");
      // The length decides: a single character is read as a cell number and must be a digit, and
      // anything longer is tapped as a path. Cell 10 can't be given this way, as "10" would count
      // as a path.
      Tap(path.size() > 1 ? path : "List/Scroll/Content/" + list.Cell(std::stoi(path)).Name() + "/Button");
    }
  };
}

ChosenGem Worn(int shape, GemMode mode) {
  // Shapes count from 1 and the list from 0. Without a gem at that index, at() throws.
  return {Game().GetSaveHeroData(Adorned)->gemstoneList.at(shape - 1), Adorned, mode};
}
TattooRecord WornEmblem() { return Game().GetSaveHeroData(Adorned)->tattooObj.at(0); }

GemUpFinishData GemResult() {
  // Both sides start as the same gem, and the old one is then set back: a lower level, 120 less in
  // value and one attribute fewer. The gem must have at least one attribute to lose.
  GemUpFinishData result{Worn(2, GemMode::Worn), Worn(2, GemMode::Worn).GemData};
  result.OldGemData.level = 11;
  result.OldGemData.attriValue -= 120;
  result.OldGemData.gemstoneAttList.pop_back();
  return result;
}

EmblemUpgradeFinishData EmblemResult() {
  EmblemUpgradeFinishData result{WornEmblem(), WornEmblem(), Adorned};
  // Here the new record is the one changed, and the old one stays as the hero wears it.
  result.newData.tattooLevel = 21;
  return result;
}

using namespace UISessionID;
// The "empty" exhibits have to come first: the first "full" one fills the bags, and the picks
// after it rely on there being pieces to choose.
const Wing Gear("Gear",
                {{GemData{GemData::ByShape, Bare}, "empty"},
                 {[] { return GemUpgradeData{Worn(1, GemMode::Worn)}; }, "empty"},
                 {EmblemData{Bare}, "empty"},
                 {EmblemUpgradeData{Adorned}, "empty"},
                 {EmblemCompose, "empty"},
                 {GemData{GemData::ByShape, Adorned, 2}, "full", {}, pieces::FillBags},
                 {GemData{GemData::ByShape, Adorned, 2}, "compared", Picks(Gem, {"3"})},
                 {GemData{GemData::BySet, Adorned}, "sets"},
                 {GemData{GemData::BySet, Adorned}, "set", Taps({"SetList/Scroll/Content/8", "ProFrame/RightBtn"})},
                 {GemCtrlSelectTypeData{Adorned}},
                 {[] { return GemInfoData{Worn(6, GemMode::TakeOff)}; }},
                 {[] { return GemInfoTwoData{Worn(1, GemMode::Worn)}; }},
                 {[] { return GemConfigData{Game().GetGemstoneList().at(3).id}; }},
                 {[] { return GemUpgradeData{Worn(5, GemMode::Worn)}; }, "full", Picks(GemUpgrade, {"2", "3"})},
                 {GemUpSelectType},
                 {GemResult},
                 {GemPokedex},
                 {GemPokedexInfoData{15}, "", Taps({"Frame/Branches/Type4"})},
                 {GemSetInfoData{6, 3}},
                 {EmblemData{Adorned}, "full", Picks(Emblem, {"3"})},
                 {EmblemCtrlSelectType},
                 {EmblemUpgradeData{Adorned}, "full", Picks(EmblemUpgrade, {"1", "2", "3"})},
                 {EmblemUpgradeData{Adorned}, "star", Picks(EmblemUpgrade, {"UpStarBtn", "2"})},
                 {EmblemUpgradeData{Adorned}, "level", Picks(EmblemUpgrade, {"UpgradeBtn"})},
                 {EmblemResult},
                 {[] { return EmblemUpStarFinishData{WornEmblem(), Adorned}; }},
                 {EmblemCompose, "full", Picks(EmblemCompose, {"1", "2", "7"})}},
                Adorn);

}  // namespace
}  // namespace gallery
