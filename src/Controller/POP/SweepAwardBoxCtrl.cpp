/*
 * Reveals sweep results on a timer, a row for each run, and adds a row of totals after the last.
 * OnPostLoad picks the box for one run or for many and resets the counters; ShowNextRun then adds
 * a row, sums its items into m_Totals and scrolls down. The close buttons depend on m_Complete,
 * which is set along with the totals row.
 */
#include <map>

#include "Controller/POP/Records.h"
#include "Data/FromServer.h"
#include "UIScripts/Screen.h"
#include "UIScripts/SweepCounter.h"
#include "View/POP/SweepAwardBoxPanel.h"

namespace {

// The runs of a sweep appear one after the other, then what they brought together. Only then the box can be closed.
class SweepAwardBoxCtrl : public Screen<SweepAwardBoxPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& runs = Data<SweepAwardBoxData>().sweepResult;
    const bool many = runs.size() > 1;
    m_View.OnceBox.Obj.SetActive(!many);
    m_View.ManyBox.Obj.SetActive(many);
    m_Box = many ? m_View.ManyBox : m_View.OnceBox;
    m_Shown = 0;
    // With no runs there is no last one to set this later, so the box counts as complete from the
    // start and can be closed.
    m_Complete = runs.empty();
    m_Totals.clear();
    // One call for each run keeps m_Shown inside the list.
    Repeat(0.5, 0.5, static_cast<int>(runs.size()), [this] { ShowNextRun(); });
    for (const Node button : {m_View.OnceBox.PoPbutSue, m_View.ManyBox.PoPbutSue, m_View.Exit})
      button.OnPress([this] {
        if (Data<SweepAwardBoxData>().theCallBack) Data<SweepAwardBoxData>().theCallBack();
        RecountSweeps();
        if (m_Complete) Close();
      });
    CloseWindow(UISessionID::Load);
  }

 private:
  void ShowNextRun() {
    const auto& runs = Data<SweepAwardBoxData>().sweepResult;
    // m_Shown is the index here and, once raised, the run's number from 1 in the title.
    const std::vector<ItemInfo> run = KnownItems(runs[m_Shown++]);
    AddRun(Tid("TID_UI_Sweep_0001", m_Shown), run);
    for (const ItemInfo& item : run) {
      // try_emplace leaves an existing entry as it is, so its count is raised instead: 3 and then
      // 2 of an item make 5.
      const auto [total, first] = m_Totals.try_emplace(item.Id, item);
      if (!first) total->second.Count += item.Count;
    }
    if (m_Shown == runs.size()) {
      std::vector<ItemInfo> totals;
      for (const auto& [id, item] : m_Totals) totals.push_back(item);
      AddRun(Tid("TID_UI_Sweep_0003"), totals).Find("Total").SetActive(true);
      m_Complete = true;
    }
    // The newest rows come into view.
    const double beyond = m_Box.List.Size().y - m_Box.ScrollView.Size().y;
    if (beyond > 0) m_Box.ScrollView.SetScrollPos({0, beyond});
  }

  Node AddRun(const std::string& title, const std::vector<ItemInfo>& items) {
    const Node row = AddRow(m_Box.CountItem, m_Box.List);
    row.Find("Top/Title").SetText(title);
    for (const ItemInfo& item : items) {
      // Experience and gold go to fields in the row's head, not among the item icons.
      if (item.Id == item::PlayerExperience || item.Id == item::Gold) {
        const Node field = row.Find(item.Id == item::Gold ? "Top/Gains/Gold" : "Top/Gains/Exp");
        field.SetActive(true);
        field.Find("Text").SetText("+" + std::to_string(item.Count));
      } else {
        AddItem(row.Find("ItemList"), item).Obj.SetScale(0.8);
      }
    }
    return row;
  }

  SweepAwardBoxPanel::Box m_Box;
  size_t m_Shown = 0;
  bool m_Complete = false;
  std::map<int, ItemInfo> m_Totals;
};

}  // namespace

REGISTER_SCREEN(SweepAwardBoxCtrl, SweepAwardBox);
