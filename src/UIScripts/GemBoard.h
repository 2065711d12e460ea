#pragma once
#include <array>
#include <functional>
#include <string>

#include "Host/Node.h"

struct HeroData;

std::string GemAmount(int attributeType, double value);  // "12", or "0.4%" for the types that are percentages
// Writes a set's two effects into the children "SetText_2" and "SetText_4", and lights those that so many gems give.
void ShowSetLines(host::Node parent, int set, int worn = 0);

// A hero between his six gems, one slot for each shape: the template UI2/Gem/Parts/Slots.
class GemSlots {
 public:
  static constexpr int Shapes = 6;
  static constexpr int FirstShapeSign = 60902001;  // a picture; those of the other shapes follow it

  void Start(host::Node frame);  // for each new view
  void Draw(const HeroData& hero);
  void Mark(int shape);  // that slot alone; none for 0
  void OnPress(const std::function<void(int shape)>& action);

 private:
  host::Node m_Hero;
  std::array<host::Node, Shapes> m_Slots;
};

// What a hero's gems do for him, on two pages: their sets, and their totals. The template UI2/Gem/Parts/Pages.
class GemPages {
 public:
  // For each new view. Its two buttons turn the page, with that sound or none. The first Flip shows the sets.
  void Start(host::Node frame, int flipSound = 0);
  void Draw(int heroId);  // the page that is shown stays
  void Flip();

 private:
  void CreatGemstoneSuitListPlane(int heroId);
  void CreatGemPropertyPlane(int heroId);
  void ShowPage();

  host::Node m_Frame;
  bool m_ShowsSets = false, m_HasSets = false;
};
