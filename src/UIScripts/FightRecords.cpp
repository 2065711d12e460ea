#include "UIScripts/FightRecords.h"

#include "Manager/Widgets.h"

namespace {

constexpr size_t RowsInSight = 6;

void Fill(Node row, const FightRecord& record) {
  row.Find("Win").SetActive(record.IsWon);
  row.Find("Win/Text").SetText(Tid("TID_UI_ArenaRecord_Won"));
  row.Find("Fail").SetActive(!record.IsWon);
  row.Find("Fail/Text").SetText(Tid("TID_UI_ArenaRecord_Lost"));
  row.Find("FightType/Icon1").SetActive(!record.IsDefence);
  row.Find("FightType/Icon2").SetActive(record.IsDefence);
  row.Find("FightType/Text").SetText(record.Kind);
  row.Find("Enemy/Title").SetText(record.Role);
  row.Find("Enemy/Name").SetText(record.Name);
  row.Find("Des").SetText(record.Description);
  CreatIconPreFer(record.Head, row.Find("PlayerHead/Icon"));
}

}  // namespace

void FightRecordsPanel::Start() {
  btnExit = Find("btnExit");
  Title = Find("Frame/Title");
  Scroll = Find("Frame/Scroll View");
  Empty = Label("Frame/Empty", "TID_UI_ArenaRecord_None");
  Label("CloseHint", "TID_UI_Common_0003");
}

void FightRecordsCtrl::Open(const std::string& title) {
  GateOpening();
  CloseOn(m_View.btnExit);
  m_View.Title.SetText(title);
}

void FightRecordsCtrl::ShowRecords(const std::vector<FightRecord>& records, bool sounds) {
  if (!m_View.Root) return;
  for (const FightRecord& record : records) {
    const Node row = TheUI().m_AssetDic.Form("ArenaRecordItem").Create(m_View.Scroll.Content());
    Fill(row, record);
    row.Find("ReplayBut").OnPress([this, sounds] {
      if (sounds) PlaySound(sound::Press);
      if (Opened()) ShowToast(Tid("TID_Tips_Common_0004"));
    });
  }
  m_View.Empty.SetActive(records.empty());
  m_View.Scroll.SetScrollOn(false, records.size() > RowsInSight);
}
