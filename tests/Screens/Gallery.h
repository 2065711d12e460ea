#pragma once
#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "Common/Destination.h"
#include "Common/Ids.h"
#include "Common/UISessionID.h"

namespace practice {
class Call;  // server/Call.h
}

// Opens every screen that exists, as a player of some weeks meets it, with the practice server behind it. Each feature
// has a file Gallery<Feature>.cpp with one wing, which is the tests Gallery.<Feature> and
// GalleryInEnglish.<Feature>. They fail on an error line and on the flaws of Flaws.h. BrokenLine.<Feature> opens the
// same screens while the connection breaks.
//   const Wing Mail("Mail", {{UISessionID::Mail}, {MailInterfaceData{100}, "gifts", Taps({"MailButton"})}});
// SHOTS=folder saves a picture of each exhibit (Mail.png, Mail.en.png). SCREENS=Mail,Home-more,NLevelJiangLi opens only
// those, by the names of pictures or identifiers. TIMES=1 tells how long each one takes from the call to its first
// picture. With ROUNDS=3 the test Memory.StaysSmallAndFlat walks all wings in one game, so many times.
namespace gallery {

// What opens an exhibit: a screen's identifier, its record, or a function that makes the record once the player is in.
struct Opener {
  Opener(std::string_view screen) : Id(screen), Make([screen] { return screen; }) {}
  template <ScreenRecord Record>
  Opener(Record record) : Id(Record::Id), Make([record] { return record; }) {}
  template <std::invocable Maker>
  Opener(Maker make) : Id(std::invoke_result_t<Maker>::Id), Make(make) {}
  // For a record of several screens.
  template <std::invocable Maker>
  Opener(std::string_view screen, Maker make) : Id(screen), Make([=] { return Destination(screen, make()); }) {}

  std::string_view Id;
  std::function<Destination()> Make;
};

// One picture of a screen.
struct Exhibit {
  Opener Opens;
  std::string Name = {};            // when a screen has several: "empty" is saved as Mail-empty.png
  std::function<void()> Then = {};  // brings the open screen into the state of its picture
  // Changes the player on the server first, for the rest of the wing; he logs in again.
  std::function<void(practice::Call&)> Prepare = {};
  std::function<void()> Before = {};  // runs just before the screen opens
};

// The exhibits of one feature, shown in their order to one player. `prepare` adds to what he has at the start.
struct Wing {
  Wing(const char* name, std::vector<Exhibit> exhibits, std::function<void(practice::Call&)> prepare = {});
};

// For an exhibit's `Then`.
void Wait(double seconds);
void Tap(const std::string& path);  // below the exhibit's root; fails when no press reaches it
void Tap(std::string_view screen, const std::string& path);
std::function<void()> Taps(std::vector<std::string> paths);

}  // namespace gallery
