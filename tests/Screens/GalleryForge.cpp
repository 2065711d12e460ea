/*
 * Shows the saved teams and the forge, from an idle furnace to finished work. The forge exhibits
 * continue one another: "working" starts the first furnace and unlocks the second, "speed-up"
 * needs that work still running, and "finished" moves the clock on by an hour.
 */
#include "Controller/Corps/Records.h"
#include "Controller/Forge/Records.h"
#include "Screens/GalleryRoster.h"

namespace gallery {
namespace {

// Both end in a slash, so a furnace's number can be added directly.
const std::string Materials = "EquipScroll View/Viewport/Content/", Gems = "GemScroll View/Viewport/Content/";

// Leaves the order filled in but not started; "working" taps the start button itself. The last
// number says where in the hero list to begin: "gems" begins at 5, past the five heroes that
// "working" has sent.
void Fill(const std::string& furnace, const std::string& blueprint, int heroes, int first) {
  Tap(furnace + "/CreateBut");
  Tap(UISessionID::ForgeOperate, "TargetBut");
  Tap(UISessionID::ForgeOperateSelItem, "Frame/Scroll View/Content/" + blueprint);
  ChooseHeroes(UISessionID::ForgeOperate, heroes, first);
}

void SaveTeams() {
  // Zeros are empty places, so one team is incomplete and the other full.
  Game().AddOneCorpsPreset(1, "星火", {1001, 1016, 1004, 0, 0});
  Game().AddOneCorpsPreset(4, "一二三四五", {1001, 1016, 1004, 1021, 1003});
}

const std::vector<Exhibit> Exhibits = {
    {UISessionID::CorpsPreset, "", {}, {}, SaveTeams},
    {CorpsFormationData{0}, "new"},
    {[] { return CorpsFormationData{4, TeamsRecord{4, "一二三四五", {1001, 1016, 1004, 1021, 0}, 1}}; }},
    {UISessionID::Forge},
    {ForgeOperateData{1, 1}},
    {ForgeOperateSelItemData{1}},
    {UISessionID::Forge, "materials", [] { Fill(Materials + "1", "304102", 3, 0); }},
    {UISessionID::Forge, "working",
     [] {
       Fill(Materials + "1", "304101", 5, 0);
       Tap(UISessionID::ForgeOperate, "StartBut");
       Tap(Materials + "2/UnlockBut");
       Tap(UISessionID::Dialog, "Frame/btnDothing");
     }},
    {UISessionID::Forge, "speed-up", Taps({Materials + "1/AccelerateBut"})},
    {UISessionID::Forge, "gems", [] { Fill(Gems + "1", "306000", 4, 5); }},
    {UISessionID::Forge, "finished", {}, [](practice::Call&) { practice::SetNow(practice::Now() + practice::Hour); }},
};
// These are the blueprints that the calls of Fill choose.
const Wing Forge("Forge", Exhibits, [](practice::Call& call) { call.Grant({{304101, 3}, {304102, 1}, {306000, 1}}); });

}  // namespace
}  // namespace gallery
