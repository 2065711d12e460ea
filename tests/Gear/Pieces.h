#pragma once
#include <cstdint>

#include "server/Call.h"
#include "server/Rules/Gear.h"

// Gems and emblems as a test needs them, made on the server.
namespace pieces {

struct Gem {
  int Set = 1, Shape = 1, Level = 1, Star = 1;
  bool Locked = false;
  int Wearer = 0;  // config id; 0 for the bag
};
struct Emblem {
  int Quality = 1, Level = 1, Star = 1;
  bool Locked = false;
  int Wearer = 0;
  int Kind = 0;  // of the five of its quality
};

template <typename Piece>
int64_t Wear(practice::Call& call, int wearer, practice::Pieces<Piece>& bag,
             practice::Pieces<Piece>* (tutorial::Hero::*worn)()) {
  const int64_t id = bag.rbegin()->id();
  if (tutorial::Hero* hero = call.FindHero(wearer)) {
    practice::MovePiece(bag, id, *(hero->*worn)(), hero->id());
    call.Changed(*hero);
  }
  return id;
}

// Its main attribute is attack: 30 at level 1 with one star, and 15 more with each level.
inline int64_t Add(practice::Call& call, const Gem& wanted) {
  call.Give(600000 + (wanted.Set - 1) * 6 + wanted.Shape, 1);
  auto& bag = *call.Game().mutable_gemstonelist();
  tutorial::GemstoneInfo& gem = *bag.rbegin();
  gem.set_starlevel(wanted.Star);
  gem.set_gemstonislock(wanted.Locked);
  gem.set_gemstoneattriid(101);
  gem.set_attritype(1);
  gem.set_randvalue(1);
  practice::RaiseGem(gem, wanted.Level);
  return Wear(call, wanted.Wearer, bag, &tutorial::Hero::mutable_gemstonelist);
}

inline int64_t Add(practice::Call& call, const Emblem& wanted) {
  call.Give(820001 + (wanted.Quality - 1) * 5 + wanted.Kind, 1);
  auto& bag = *call.Game().mutable_tattoolist();
  tutorial::Tattoo& emblem = *bag.rbegin();
  emblem.set_tattoolevel(wanted.Level);
  emblem.set_tattoostar(wanted.Star);
  emblem.set_tattooislock(wanted.Locked);
  practice::WorkOutEmblem(emblem);
  return Wear(call, wanted.Wearer, bag, &tutorial::Hero::mutable_tattooobj);
}

// Both bags to the brim, with all kinds.
inline void FillBags(practice::Call& call) {
  for (int i = call.Game().gemstonelist_size(); i < 300; ++i)
    Add(call, Gem{1 + i * 7 % 15, 1 + i / 3 % 6, 1 + i * 5 % 17, 1 + i % 3, i % 7 == 3});
  for (int i = call.Game().tattoolist_size(); i < 200; ++i)
    Add(call, Emblem{1 + i % 4, 1 + i * 7 % 20, 1 + i / 4 % 5, i % 9 == 4, 0, i % 5});
}

}  // namespace pieces
