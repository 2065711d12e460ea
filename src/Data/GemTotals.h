#pragma once
#include <array>
#include <map>
#include <string>

#include "Data/HeroRecord.h"

struct GemProperty {
  int Id;  // attribute type
  std::string text;
  double value = 0;
};
struct GemSuit {
  int Id;
  int value;         // gems of that set on the hero
  std::string name;  // text id
  int NuclearSetIcon;
};

// What a hero's gems add up to, as the screens show it. Battles take the server's numbers.
class GemTotals {
 public:
  std::array<GemProperty, 11> GetGemPropertyTable(int hero) const;
  std::map<int, GemSuit> ReturnGemstoneSuitList(int hero) const;             // by set
  static std::string GetGemPropertyType(int attributeType);                  // its name
  double GetGemUpPropertyValue(const GemstoneRecord& gem, int level) const;  // the main attribute at that level
};
