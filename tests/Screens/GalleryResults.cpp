#include "Controller/BattleStatistics/Records.h"
#include "Screens/Gallery.h"
#include "Screens/GalleryBattles.h"

namespace gallery {
namespace {

const std::vector<Exhibit> Exhibits = {
    {Won},
    {Lost, "lost"},
    {WonMaterials},
    {[] { return BattleStatisticsHurtData{Report(), MonsterCards(Report()), true}; }},
    {[] { return BattleStatisticsHurtData{Report(1), MonsterCards(Report(1))}; }, "few"},
    {[] { return ArenaEnd(true, 11); }},
    {[] { return ArenaEnd(false, 0); }, "lost"},
    {[] { return TowerEnd(true); }},
    {[] { return TowerEnd(false); }, "lost"},
    {[] { return ExpeditionFinishData{Report(), Loot(2)}; }},
    {[] { return ExpeditionFailureData{Report(), {Rivals()}}; }},
    {[] { return HuntEnd(true); }},
    {[] { return HuntEnd(false); }, "lost"},
    {[] { return BossEnd(12); }},
    {[] { return BossEnd(0); }, "few"},
};
const Wing Results("Results", Exhibits);

}  // namespace
}  // namespace gallery
