#pragma once
#include <string>
#include <string_view>

// Small things that screens ask of each other: tabs to open on, red dots, the chat widget.
class ScreenFlags {
 public:
  void SetShopRefreshTypeValue(bool refreshed) { m_RefreshShop = refreshed; }
  bool ReturnShopRefreshTypeValue() const { return m_RefreshShop; }
  void SetCardUpgradeType(int tab) { m_CardUpgradeType = tab; }
  int ReturnCardUpgradeType() const { return m_CardUpgradeType; }
  void SetLiangJinType(int drawType) { m_LiangJinType = drawType; }
  int ReturnLiangJinType() const { return m_LiangJinType; }

  void UpdateTitle(int code) const;  // a notice whose button quits the game
  void OpenChatPlane() const;        // folded to its button
  void CloseChatPlane() const;

  bool GetCardLevelUpgrade(int hero) const;     // red dot: the hero can level up
  bool GetSatisfySkillUpgrade(int hero) const;  // red dot: one of its skills can be raised

 private:
  bool m_RefreshShop = false;
  int m_CardUpgradeType = 1;
  int m_LiangJinType = 1;
};
