#include <string>
#include <vector>

#include "ArenaBattleRecordProto.pb.h"
#include "Data/FromServer.h"
#include "Manager/Texts.h"
#include "UIScripts/FightRecords.h"

namespace {

FightRecord Tell(const tutorial::ArenaRecordInfo& fight) {
  return {.IsWon = fight.scorediff() > 0,
          .Kind = Tid("TID_UI_ArenaRecord_Kind"),
          .Role = Tid("TID_UI_ArenaRecord_Rival"),
          .Name = ShownName(fight.opponent()),
          .Head = fight.headportrait(),
          .Description = Tid("TID_Des_PVP_0023") + std::to_string(fight.scorediff()) + " " + Tid("TID_Des_PVP_0024") +
                         std::to_string(fight.score()) + " " + Tid("TID_Des_PVP_0025") +
                         std::to_string(fight.division())};
}

// The player's last fights on the ladder.
class ArenaRecordCtrl : public FightRecordsCtrl {
 public:
  using FightRecordsCtrl::FightRecordsCtrl;

  void OnPostLoad() override {
    Open(Tid("TID_UI_ArenaRecord_0001"));
    Request(tutorial::ArenaBattleRecordRequest(), [this](const auto& answer) {
      std::vector<FightRecord> records;
      for (const auto& fight : answer.record()) records.push_back(Tell(fight));
      ShowRecords(records);
    });
  }
};

}  // namespace

REGISTER_SCREEN(ArenaRecordCtrl, ArenaRecord);
