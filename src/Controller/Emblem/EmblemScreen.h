#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "Controller/Emblem/EmblemBag.h"
#include "Controller/Gear/GearPopups.h"
#include "UIScripts/GearList.h"
#include "View/Emblem/EmblemPlane.h"

struct HeroData;

// What the emblem screen and the upgrade screen do alike: they stand above the hero screen in place of its strip, list
// the bag in one of four orders, and lock its emblems.
class EmblemScreen : public ScreenBase, public SortedList {
 public:
  using ScreenBase::ScreenBase;
  EmblemPagePlane& View() override = 0;
  void SetType(int mode) override;

 protected:
  void Begin(int heroId);  // at the end of OnPostLoad; it sorts and draws
  std::shared_ptr<HeroData> Hero() const;
  void Changed();  // the hero or the bag: the hero screen draws anew, and this one sorts and draws
  static void RefreshHeroScreen();
  void ShowLock(bool locked);
  void ListEmblems(const std::function<bool(const TattooRecord&)>& isListed);  // with nothing picked

  virtual int& SortType() = 0;  // it outlives the screen until the player leaves
  virtual void Redraw() = 0;
  virtual void Tap(const TattooRecord& emblem) = 0;
  virtual int64_t LockTarget() const = 0;
  virtual void LockChanged(int64_t /*id*/, bool /*locked*/) {}
  virtual void Leave();

  int m_HeroId = 0;
  GearList m_List;

 private:
  void LuckBtnOnclick();

  EmblemOrder m_Order;
};
