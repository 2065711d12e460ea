#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "Data/HeroRecord.h"
#include "Host/Node.h"

// What a cell shows of a gem or an emblem.
struct GearLook {
  int64_t Id = 0;
  int Icon = 0;     // 0: the tables lack its kind
  int Quality = 0;  // of the frame, as items count it; 0 for the plain one
  int Stars = 0, Level = 0;
  bool Locked = false;
};
GearLook LookOf(const GemstoneRecord& gem);
GearLook LookOf(const TattooRecord& emblem);

void ShowFirst(host::Node row, int count);             // children of a row, stars for example, and no others
void DrawGear(host::Node cell, const GearLook& look);  // on the template UI2/ItemPre/GearCell
// The arrow and the second value of the template UI2/Gear/Line; an empty text hides both.
void ShowNewValue(host::Node line, const std::string& text);
// The template UI2/Gear/Exp: "120/500", or with what is added "120+300/500". A need of 0 is a full bar.
void ShowGearExp(host::Node bar, int64_t held, std::optional<int64_t> added, int64_t need);

// Pieces of a bag, and which of them the player has picked: the template UI2/Gear/List.
class GearList {
 public:
  // For each new view. The notice stands there while the list is empty.
  void Start(host::Node frame, const std::string& notice, std::function<void(int64_t id)> tapped, int perRow = 2,
             double scale = 0.9);
  // Lists anew from the top; what is picked stays so. A piece that can't be drawn is left out, and logged once.
  void Show(const std::vector<GearLook>& pieces);
  bool IsEmpty() const { return m_Pieces.empty(); }

  const std::vector<int64_t>& Picked() const { return m_Picked; }  // in the order of picking
  bool IsPicked(int64_t id) const;
  void Flip(int64_t id);       // picks it, or lets it go
  void FlipAlone(int64_t id);  // the same, and no other stays picked
  void SetPicked(std::vector<int64_t> ids);
  void Unpick(int64_t id);
  void Highlight(int64_t id);  // that one alone, until the next Show
  void ShowLock(int64_t id, bool locked);

 private:
  void Fill(host::Node cell, const GearLook& look);

  host::Node m_Scroll, m_Notice;
  std::function<void(int64_t)> m_Tapped;
  int m_PerRow = 2;
  double m_Scale = 1;
  std::vector<GearLook> m_Pieces;
  std::vector<int64_t> m_Picked;
  int64_t m_Highlighted = 0;
  std::set<int64_t> m_Logged;
};
