/*
 * Turns the raids of a server log into records for the shared fight list. The derived screens
 * supply the wording and the side they look from; the outcome, the age and the list of items are
 * worked out here.
 */
#include "Controller/Hunting/RaidLog.h"

#include <string>
#include <vector>

#include "Controller/Hunting/Records.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Manager/Texts.h"

namespace {

std::string ItemsText(const tutorial::RobLogInfo& raid) {
  std::string text;
  for (const ItemInfo& item : KnownItems(ItemInfos(raid.robitemlist()))) {
    if (!text.empty()) text += Tid("TID_UI_RaidLog_Comma");
    text += Tid("TID_UI_RaidLog_Item", Tid(Game().GetItemConfigByID(item.Id).ItemName), item.Count);
  }
  return text;
}

}  // namespace

void RaidLog::ShowLog(const Wording& wording) {
  Open(Tid(wording.Title));
  const auto& log = Data<RaidLogData>();
  std::vector<FightRecord> records;
  for (const tutorial::RobLogInfo& raid : log.Data) {
    const bool isTaken = !raid.robitemlist().empty();
    // Both times are in milliseconds and the age in seconds, so 90000 apart gives 90.
    const double age = (static_cast<double>(log.SysTime) - static_cast<double>(raid.createtimemills())) / 1000;
    // A raid that took items is a win for the raider. On defence true != true gives lost, and in
    // the player's own raids true != false gives won.
    records.push_back({.IsWon = isTaken != wording.IsDefence,
                       .IsDefence = wording.IsDefence,
                       .Kind = Tid(wording.Kind),
                       .Role = Tid(wording.Role),
                       .Name = Tid("TID_UI_Common_Remark", ShownName(raid.nickname()), InOwnLanguage(raid.areaname())),
                       .Head = static_cast<int>(raid.icon()),
                       .Description = IntTimeToText(age) +
                                      (isTaken ? Tid(wording.Taken) + ItemsText(raid) : Tid(wording.BeatenOff))});
  }
  ShowRecords(records, wording.IsDefence);
}
