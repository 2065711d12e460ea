/*
 * Shows the two boards on which heroes are sent out, the expedition's orders and the cleaning
 * errands, with their result, record and rule screens. Some are opened with ready-made records,
 * others are reached by tapping through the game as a player would. The order of the exhibits
 * counts: BeBusy leaves errand 3 under way, and "hurry" later taps the speed-up button of that
 * errand.
 */
#include "Controller/Clean/Records.h"
#include "Data/LDataManager.h"
#include "Screens/Gallery.h"
#include "UIScripts/Screen.h"
#include "server/Call.h"
#include "server/Rules/Deeds.h"

namespace gallery {
namespace {

using namespace UISessionID;

const std::vector<ItemInfo> Base = {{item::Gold, 5200}, {300006, 6}}, Extra = {{item::HeroExperience, 1600}};

void AcceptFive() {
  for (int i = 0; i < 5; ++i) Tap("AcceptBut");
  Wait(1);
}

// The name of an order's node is not fixed here, so it is read from the map; children count from
// 0, which makes this the second one.
void OpenOrder() { Tap("Map/" + TheUI().Return(ExpeditionHome)->View().Root.Find("Map").Child(1).Name()); }

void Pick(int errand, int heroes) {
  Tap(CleanHome, "List/Content/ItemPre" + std::to_string(errand) + "/StartBut");
  // Gives the errand's screen time to open before its hero list is read.
  Wait(0.5);
  const Node list = TheUI().Return(CleanEvent)->View().Root.Find("Heroes/Content");
  // Takes heroes from the top of the list, which must hold at least this many.
  for (int i = 0; i < heroes; ++i) Tap(CleanEvent, "Heroes/Content/" + list.Child(i).Name() + "/SquareCard/But");
}

void Dispatch(int errand, int heroes) {
  Pick(errand, heroes);
  Tap(CleanEvent, "DetermineBut");
}

void HurryAndClaim(int errand) {
  Tap(CleanHome, "List/Content/ItemPre" + std::to_string(errand) + "/SpeedUpBut");
  Tap(Dialog, "Frame/btnDothing");
  Tap(CleanEventResult, "Frame/OKBut");
}

void BeBusy() {
  // Errand 1 is hurried and claimed. Errand 2 starts four hours before errand 3, so the list shows
  // errands at different stages.
  Dispatch(1, 5);
  HurryAndClaim(1);
  Dispatch(2, 5);
  practice::SetNow(practice::Now() + 4 * practice::Hour);
  Dispatch(3, 2);
}

auto Report(int errand, bool isFound) {
  return [=] {
    // The errand's row is looked up when the lambda runs, not while the list of exhibits is being
    // built.
    EventResultData report{.ZCQfig = &Game().GetZCleanerEventConfigByID(errand), .HeroIdList = {1001, 1004}};
    if (isFound) report.baseItems = report.ShownBase = Base;
    return report;
  };
}

const std::vector<Exhibit> Exhibits = {
    {ExpeditionHome, "empty"},
    {ExpeditionHome, "", AcceptFive},
    {ExpeditionHome, "order", OpenOrder},
    {ExpeditionEventData{[] {
       tutorial::ZCleanerEventInfo order;
       order.set_id(2001);
       order.mutable_battleteam()->set_backgroundres(50200009);
       return order;
     }()},
     "bare"},
    {ExpeditionRecordingData{2}, "empty"},
    {ExpeditionRule},
    {ExpeditionLoadData{}},
    {CleanHome, "", BeBusy},
    {CleanHome, "dispatch", [] { Pick(4, 4); }},
    {CleanHome, "hurry", Taps({"List/Content/ItemPre3/SpeedUpBut"})},
    {CleanHome, "quests", Taps({"StageBut"})},
    {CleanEventData{[] {
       tutorial::ZCleanerEventInfo errand;
       errand.set_id(1605);
       return errand;
     }()},
     "hard"},
    {CleanEventResultData{Base, Extra}},
    {CleanEventResultData{}, "failed"},
    {ExpeditionStageRewardData{}, "empty"},
    {CleanRecording},
    {CleanRule},
    {CleanStageReward},
    {Report(1205, true)},
    {Report(1606, false), "failed"},
};
// Hurrying errands needs the speed-up tools granted here.
const Wing Boards("Boards", Exhibits, [](practice::Call& call) {
  call.Grant(item::SpeedUpTool, 20);
  practice::Did(call, practice::Deed::ErrandSucceeded, 3);
});

}  // namespace
}  // namespace gallery
