#include "Controller/Event/DungeonPoster.h"
#include "View/Event/SoulChipPanel.h"

namespace {

// A poster for the soul-crystal dungeon and what is found there.
class SoulChipCtrl : public DungeonPoster<SoulChipPanel> {
 public:
  using DungeonPoster::DungeonPoster;

 private:
  void Fill() override {
    DungeonPoster::Fill();
    constexpr size_t InSight = 6;
    const std::vector<int> awards = m_Params["AwardList"].Numbers();
    for (const int id : awards)
      host::Guard([&] { AddItemWithoutCount(m_View.AwardList, id, {.istop = true, .lenth = 80}).Obj.SetScale(0.9); });
    m_View.m_ScrollViewInfo.SetScrollOn(awards.size() > InSight, false);
  }
};

}  // namespace

REGISTER_SCREEN(SoulChipCtrl, SoulChip);
