#pragma once
#include <optional>

#include "Controller/CardUpgrade/HeroPage.h"

// The hero's skills: six slots, and for the chosen one what it does and what its next level costs.
class SkillPage : public HeroPage {
 public:
  using HeroPage::HeroPage;
  void Start();
  void SetSkillPanle();
  void Deselect();  // also closes the detail

 private:
  void SetSlot(size_t slot, int skillId);
  std::optional<int> GetHeroSkillTypereInforce(int skillId) const;
  void Select(size_t slot, int skillId);
  void Mark(std::optional<size_t> slot);
  void ShowDetail(bool shown);
  void SetSkillDataPlane(int skillId);
  void GreyWhileUseless();  // the button
  std::string WhatLimits(const SkillRecord& held) const;
  void Raise(int skillId);

  std::optional<size_t> m_Selected;
  bool m_SkillCanUp = true;  // false while a success is shown
  bool m_IsLimited = false;  // the hero must grow before the chosen skill can
};
