#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Data/CampaignRecords.h"
#include "Excels/Rows.h"
#include "Host/Node.h"

struct BattleAutoChoice {
  int Type;  // of the level type row
  bool Bool;
};

// What outlives the screen that made it, for this run of the game: how the player likes to fight, and what one screen
// leaves for another.
class HandOver {
 public:
  double GetBattleSpeed() const { return m_BattleSpeed; }
  void SetBattleSpeed(double speed) { m_BattleSpeed = speed; }
  const std::vector<BattleAutoChoice>& GetBattleAuto() const { return m_BattleAuto; }  // the latest choice last
  void SetBattleAuto(int type, bool automatic);
  bool GetAutoOpenEventUI() const { return m_AutoOpenEventUI; }
  void SetAutoOpenEventUI() { m_AutoOpenEventUI = true; }

  // The material dungeons as the campaign screen last listed them, for the guide; none before that.
  const std::optional<std::vector<MaterialChapter>>& GetResourceData() const { return m_ResourceData; }
  void SaveResourceData(std::vector<MaterialChapter> chapters) { m_ResourceData = std::move(chapters); }

  // The cells that list screens drew last, in which the guide finds its anchors.
  struct ListItem {
    host::Node obj;
    std::string id;
  };
  const std::vector<ListItem>& ListItems() const { return m_ItemTable; }
  void AddListItem(host::Node cell, const std::string& id, size_t most);
  void ClearListItems() { m_ItemTable.clear(); }

  // Hero roster and event hub, for the guide that scrolls them: what they list, in order, and where they start.
  std::vector<int> CardTable, ActivityList;
  host::Vec2 StudentVer2, EventVer2;
  std::string_view OpenUISessionID;  // the page that the event hub opened last
  bool isGuidOwnDown = false;        // the guide points at the strip of own heroes
  bool CardPanelFinshed = false;     // the roster's cards take taps once any opening of it has ended

  // The gear screens open as they were left: their orders, and the tabs of the emblem's upgrade and of the mix.
  enum class EmblemTab { Level = 1, Star };
  int SelectType = 1, EmblemSortType = 1, EmbSelectType = 1;  // gem upgrade, emblems, emblem upgrade
  EmblemTab UpState = EmblemTab::Level;
  int TattooQualityTypeValue = 1;

 private:
  double m_BattleSpeed = 1;
  std::vector<BattleAutoChoice> m_BattleAuto;
  bool m_AutoOpenEventUI = false;
  std::optional<std::vector<MaterialChapter>> m_ResourceData;
  std::vector<ListItem> m_ItemTable;
};
