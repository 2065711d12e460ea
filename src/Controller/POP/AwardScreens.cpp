/*
 * Three windows about gains: a plain list of rewards, the result of a sweep, and a new VIP level.
 * Each fills itself from the record it was opened with, and a press closes it. The sweep is the
 * one that works over time: a timer calls ShowNextRun once for each run, which adds a row and sums
 * up the items, and the last call adds the totals and allows closing. RegisterAwardScreens ties
 * the classes to their window ids.
 */
#include <algorithm>
#include <map>

#include "Data/LDataManager.h"
#include "Excels/ShopTables.h"
#include "Excels/TextTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/SweepCounter.h"
#include "View/POP/AwardViews.h"

namespace {

constexpr int GoldItem = 200001, ExperienceItem = 201000;  // have fields of their own in a sweep's rows

// What the player has just got.
class AwardBoxCtrl : public Screen<AwardBoxPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    PlayTemporarySound(5011);
    GateOpening();
    OnTap(m_View.BGBut, [this] {
      // Runs before anything is closed, so the callback still finds the box on the screen.
      if (Data<AwardBoxData>().theCallBack) Data<AwardBoxData>().theCallBack();
      for (const std::string_view tip : {UISessionID::NItem, UISessionID::GemConfig})
        if (TheUI().IsShownScene(tip)) CloseWindow(tip);
      Close();
    });
    SetSprite(m_View.Housekeeper, LDataManager::Instance().GetLHousekeeperConfigByID(1).Half_Pic);

    const auto& data = Data<AwardBoxData>();
    m_View.OtherContent.SetActive(data.SpItemInfo.has_value());
    m_View.ContentTitle.SetActive(data.SpItemInfo.has_value());
    // Without a special reward the loop runs over an empty list. Several entries would write to
    // the same fields, and the last one would stay.
    for (const AwardBoxData::Special& special : data.SpItemInfo.value_or(std::vector<AwardBoxData::Special>())) {
      m_View.TitleText.SetText(special.TitleText);
      SetCostTypeIconByItem(m_View.OtherContent_Icon, special.ItemId);
      m_View.OtherContent_Text.SetText("x" + std::to_string(special.ItemValue));
      m_View.ContentTitle.SetText(special.OtherText);
    }
    for (const ItemInfo& item : data.ItemInfoList) AddItem(m_View.Content, item);
    FitHeight(data.ItemInfoList.size());
    m_View.List.SetActive(!data.ItemInfoList.empty());
    host::After(1, [] { TheGuide().CheckGuideForce(6, UISessionID::AwardBox); });
  }

 private:
  // A few rewards need no large box; many scroll.
  void FitHeight(size_t items) {
    constexpr size_t PerRow = 5, MostRows = 4;
    constexpr double RowHeight = 120;
    // Rounding up gives 11 items (11 + 4) / 5 = 3 rows; the clamp keeps an empty list at 1 and a
    // long one at 4.
    const size_t rows = std::clamp<size_t>((items + PerRow - 1) / PerRow, 1, MostRows);
    m_View.List.SetSize({m_View.List.Size().x, RowHeight * static_cast<double>(rows)});
  }
};

// The runs of a sweep appear one after the other, then what they brought together. Only then the box can be closed.
class SweepAwardBoxCtrl : public Screen<SweepAwardBoxPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& runs = Data<SweepAwardBoxData>().sweepResult;
    const bool many = runs.size() > 1;
    m_View.OnceBox.Obj.SetActive(!many);
    m_View.ManyBox.Obj.SetActive(many);
    // A single run has a layout of its own; from here on the rows go to whichever box was chosen.
    m_Box = many ? m_View.ManyBox : m_View.OnceBox;
    m_Shown = 0;
    // Without runs ShowNextRun has nothing to finish, so closing is allowed from the start.
    m_Complete = runs.empty();
    m_Totals.clear();
    // The number of repeats equals the number of runs, which keeps the index in ShowNextRun within
    // range.
    NewTimer().Repeat(host::Clock::Game, 0.5, 0.5, static_cast<int>(runs.size()), [this] { ShowNextRun(); });
    for (Node button : {m_View.OnceBox.PoPbutSue, m_View.ManyBox.PoPbutSue, m_View.Exit})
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
    // The index is used before it is raised, so the title below counts from 1: the first run is
    // runs[0] with number 1.
    const std::vector<ItemInfo>& run = runs[m_Shown++];
    AddRow(Tid("TID_UI_Sweep_0001", m_Shown), run);
    for (const ItemInfo& item : run) {
      // The first item of an id is copied with its count, later ones just add theirs: 3 in one run
      // and 4 in the next make 7.
      const auto [total, first] = m_Totals.try_emplace(item.Id, item);
      if (!first) total->second.Count += item.Count;
    }
    // This was the last run. The map is sorted by id, so the totals are listed in that order,
    // whatever order the runs had.
    if (m_Shown == runs.size()) {
      std::vector<ItemInfo> totals;
      for (const auto& [id, item] : m_Totals) totals.push_back(item);
      AddRow(Tid("TID_UI_Sweep_0003"), totals).Find("Total").SetActive(true);
      m_Complete = true;
    }
    // The newest rows come into view.
    const double beyond = m_Box.List.Size().y - m_Box.ScrollView.Size().y;
    // Scrolls by what does not fit: a list 900 high in a view of 600 moves by 300. A list that
    // fits stays where it is.
    if (beyond > 0) m_Box.ScrollView.SetScrollPos({0, beyond});
  }

  // Serves both the single runs and the totals. The row is returned so that the caller can mark it
  // as the total.
  Node AddRow(const std::string& title, const std::vector<ItemInfo>& items) {
    Node row = m_Box.CountItem.Clone();
    row.SetParent(m_Box.List);
    row.SetActive(true);
    row.Find("Top/Title").SetText(title);
    for (const ItemInfo& item : items) {
      // Gold and experience become numbers in the row's head and do not appear among the items.
      if (item.Id == ExperienceItem || item.Id == GoldItem) {
        Node field = row.Find(item.Id == GoldItem ? "Top/Gains/Gold" : "Top/Gains/Exp");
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
  // The sum for each item id over the runs shown so far; OnPostLoad empties it.
  std::map<int, ItemInfo> m_Totals;
};

// A new VIP level, and the pack that it puts on sale.
class VipUpgradeCtrl : public Screen<VipUpgradePlane> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    // The new level comes from the player's data and not from the record, which holds just the old
    // one. The data therefore has to be up to date before this window opens.
    const int level = LDataManager::Instance().GetVipLevel();
    m_View.Title.SetText("VIP" + std::to_string(level));
    m_View.OldLevel.SetText("V" + std::to_string(Data<VipUpgradeData>().oldLevel));
    m_View.NewLevel.SetText("V" + std::to_string(level));
    for (const ItemCount& item : LDataManager::Instance().GetLLVIPConfigById(level).VIPGift.Item)
      AddItem(m_View.Gifts, {item.Id, item.Count});
    m_View.Exit.OnPress([this] {
      // Listeners hear of the new level only when the player leaves, while this window is still
      // open.
      EVENT_VIP_CHANGES();
      Close();
    });
  }
};

}  // namespace

void RegisterAwardScreens(UIManager& ui) {
  ui.Register<AwardBoxCtrl>(UISessionID::AwardBox);
  ui.Register<SweepAwardBoxCtrl>(UISessionID::SweepAwardBox);
  ui.Register<VipUpgradeCtrl>(UISessionID::VipUpgrade);
}
