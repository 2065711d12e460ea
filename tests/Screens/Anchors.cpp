#include "Screens/Anchors.h"

#include <algorithm>

#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Excels/GuideTables.h"
#include "Excels/Table.h"
#include "Host/Assets.h"
#include "Kit/ScreenTest.h"

namespace {

const Table<LButtonManageConfig>& Anchors() { return LoadTable<LButtonManageConfig>(); }

// A path is "UILayer/<the layer's root>/<screen>/…".
bool IsOn(const LButtonManageConfig& anchor, std::string_view screen) {
  const std::vector<std::string> parts = StringSplit(anchor.Button, "/");
  return parts.size() > 2 && parts[2] == GetSessionNameByID(screen);
}

}  // namespace

void AnchorSearch::Add(std::string_view screen) {
  constexpr int ChatAmongPopups = 150;  // no step uses it, and the chat stands on another layer
  constexpr int FirstEntry = 1000000;   // levels, cards and the like: the tutorial's own tests meet each of them
  for (const LButtonManageConfig& anchor : Anchors())
    if (anchor.Id != ChatAmongPopups && anchor.Id < FirstEntry && IsOn(anchor, screen))
      m_Missing[anchor.Id] = anchor.Button;
}

void AnchorSearch::Look() {
  std::erase_if(m_Missing, [](const auto& anchor) { return static_cast<bool>(host::FindAny(anchor.second)); });
}

void AnchorSearch::ExpectAllFound() const {
  for (const auto& [id, path] : m_Missing) ADD_FAILURE() << "the tutorial's anchor " << id << " was not met: " << path;
}

// The gallery looks for the anchors of the screens that it shows. These are the others.
class AnchorTest : public kit::ScreenTest {};

TEST_F(AnchorTest, EachOneNamesAScreenOfTheTable) {
  for (const LButtonManageConfig& anchor : Anchors())
    EXPECT_TRUE(!anchor.Button.starts_with("UILayer/") || std::ranges::any_of(ScreenTable(), [&](const ScreenRow& row) {
      return IsOn(anchor, row.Id);
    })) << anchor.Button;
}

TEST_F(AnchorTest, TheBattleControlsHaveTheirs) {
  const Node controls = host::LoadAssetNow(std::string(UISessionID::BattleUI))
                            .Form.Create(TheUI().GetSessionRoot(EnumUISessionType::NORMAL));
  controls.SetName(GetSessionNameByID(UISessionID::BattleUI));
  AnchorSearch search;
  search.Add(UISessionID::BattleUI);
  search.Look();
  search.ExpectAllFound();
}
