/*
 * Shows the campaign's level lists, the information on single levels, the chapter rewards and the
 * choice of a team before a battle. The order matters, as the materials list loads what the event
 * levels after it use.
 */
#include "Controller/BattleOptions/Records.h"
#include "Controller/Level/Records.h"
#include "Data/LDataManager.h"
#include "Screens/Gallery.h"

namespace gallery {
namespace {

void AddPresets() {
  // The second hero changes with the index, 1016 to 1019, to tell the presets apart; the 0 leaves
  // the fourth place empty.
  for (int i = 0; i < 4; ++i) Game().AddOneCorpsPreset(i, "星火" + std::to_string(i), {1001, 1016 + i, 1004, 0, 1002});
}

const std::vector<Exhibit> Exhibits = {
    {NLevelData{}},
    {NLevelData{2}, "elite"},
    {NLevelData{3}, "materials"},  // loads them for the next ones
    {EventLvChooseData{401}},
    {EventLevelInformationData{401, 40101}},
    {PvELevelInformationData{10301}},
    {PvELevelInformationData{20101}, "elite"},
    {NLevelJiangLiData{101}},
    {PvEOptionsData{.LevelType = 1}},
    {PvEOptionsData{}, "few", Taps({"CorpsBut"})},
    {.Opens = PvEOptionsData{.LevelType = 1}, .Name = "presets", .Then = Taps({"CorpsBut"}), .Before = AddPresets},
};
const Wing Campaign("Campaign", Exhibits);

}  // namespace
}  // namespace gallery
