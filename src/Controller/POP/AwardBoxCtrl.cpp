/*
 * Shows a list of rewards, with an optional special one in a part of its own, until the background
 * is tapped. The record is read once to fill the view and again at the tap, for its callback. The
 * list's height follows the number of items that KnownItems lets through.
 */
#include <algorithm>

#include "Common/Records/AwardBoxData.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Excels/TextTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/Screen.h"
#include "View/POP/AwardBoxPanel.h"

namespace {

// What the player has just got.
class AwardBoxCtrl : public Screen<AwardBoxPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    PlayTemporarySound(sound::Reward);
    GateOpening();
    OnTap(m_View.BGBut, [this] {
      // The callback runs while the box is still open; item tips opened from it are closed before
      // the box itself.
      if (Data<AwardBoxData>().theCallBack) Data<AwardBoxData>().theCallBack();
      for (const std::string_view tip : {UISessionID::NItem, UISessionID::GemConfig})
        if (TheUI().IsShownScene(tip)) CloseWindow(tip);
      Close();
    });
    SetSprite(m_View.Housekeeper, Game().GetLHousekeeperConfigByID(1).Half_Pic);

    const auto& data = Data<AwardBoxData>();
    m_View.OtherContent.SetActive(data.SpItemInfo.has_value());
    m_View.ContentTitle.SetActive(data.SpItemInfo.has_value());
    // The entries share one set of fields, so with several of them the last is what remains.
    for (const AwardBoxData::Special& special : data.SpItemInfo.value_or(std::vector<AwardBoxData::Special>())) {
      m_View.TitleText.SetText(special.TitleText);
      SetCostTypeIconByItem(m_View.OtherContent_Icon, special.ItemId);
      m_View.OtherContent_Text.SetText("x" + std::to_string(special.ItemValue));
      m_View.ContentTitle.SetText(special.OtherText);
    }
    // Height and visibility below go by this filtered list, so items left out take up no room.
    const std::vector<ItemInfo> items = KnownItems(data.ItemInfoList);
    for (const ItemInfo& item : items) AddItem(m_View.Content, item);
    FitHeight(items.size());
    m_View.List.SetActive(!items.empty());
    host::After(1, [] { TheGuide().CheckGuideForce(Trigger::Ready, UISessionID::AwardBox); });
  }

 private:
  // A few rewards need no large box; many scroll.
  void FitHeight(size_t items) {
    constexpr size_t PerRow = 5, MostRows = 4;
    constexpr double RowHeight = 120;
    // Rounds up to full rows: 6 items give (6 + 4) / 5 = 2. None still gives 1, and 23 would need
    // 5 but get 4.
    const size_t rows = std::clamp<size_t>((items + PerRow - 1) / PerRow, 1, MostRows);
    m_View.List.SetSize({m_View.List.Size().x, RowHeight * static_cast<double>(rows)});
  }
};

}  // namespace

REGISTER_SCREEN(AwardBoxCtrl, AwardBox);
