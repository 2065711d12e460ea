#pragma once
#include <cstdint>
#include <functional>
#include <string_view>

#include "Controller/Gem/Records.h"
#include "UIScripts/Screen.h"

// In the bag or on that hero, as the game knows it now; null when it is in neither.
const GemstoneRecord* FindGem(int heroId, int64_t id);
const GemstoneRecord* WornGem(int heroId, int shape);  // null for an empty slot

void CloseGemInfo();                         // both detail pop-ups
void OpenGemInfo(const Destination& popup);  // in place of the one that is shown

// What the screens and pop-ups that change gems do alike.
class GemScreen : public ScreenBase {
 public:
  using ScreenBase::ScreenBase;
  virtual void GemIsLock(int64_t /*id*/, bool /*locked*/) {}  // a pop-up above it has had a lock changed

 protected:
  static void Decline(std::string_view textId);  // their refusal
  // Refuses when the bag is full. `done` finds the gem in the bag, and the hero screen drawn anew.
  void TakeOff(int heroId, const GemstoneRecord& gem, std::function<void()> done);

  // A full screen takes the place of the hero screen and its strip, and gives it back when it hides.
  static void CoverHeroScreen();
  static void UncoverHeroScreen();
  static void ReturnToHeroScreen(int markedShape);  // the player leaves for it
  static void RefreshHeroScreen();
};
