#pragma once
#include <algorithm>
#include <vector>

#include "Excels/ItemTables.h"
#include "server/Call.h"
#include "server/Rules/Growth.h"
#include "server/Tables.h"

// Heroes as far as a test needs them, made on the server.
namespace grown {

struct Stage {
  int Level = 1, Star = 1, Quality = 1, SkillLevel = 1;
  int PieceQuality = 1, PieceLevel = 1;  // a level beyond the quality's cap stands for the cap
};

inline tutorial::Hero& Make(practice::Call& call, int id, const Stage& stage) {
  tutorial::Hero& hero = call.FindHero(id) ? *call.FindHero(id) : call.AddHero(id);
  hero = practice::NewHero(id, hero.id());
  hero.set_level(stage.Level);
  hero.set_starlevel(stage.Star);
  hero.set_qualitylevel(stage.Quality);
  practice::TeachSkills(hero);
  for (auto& skill : *hero.mutable_skilllist()) skill.set_level(stage.SkillLevel);
  for (auto& piece : *hero.mutable_equiplist()) {
    const double cap = practice::RowOf<LEquipQualityConfig>(piece.equipid() * 100 + stage.PieceQuality).LevelUp;
    piece.set_qualitylevel(stage.PieceQuality);
    piece.set_level(std::clamp(static_cast<int>(cap), 1, stage.PieceLevel));
  }
  call.Changed(hero);
  return hero;
}

// Exactly that many, of an item or a currency.
inline void Stock(practice::Call& call, int item, int64_t count) {
  if (const int64_t held = call.Count(item)) call.Take(item, held);
  if (count) call.Grant(item, count);
}

// New gems of these kinds, and a new emblem of that item, go from the bags onto the hero.
inline tutorial::Hero& Wear(practice::Call& call, int id, const std::vector<int>& gems, int emblem = 0) {
  tutorial::Hero& hero = *call.FindHero(id);
  for (const int kind : gems) {
    call.Give(kind, 1);
    hero.mutable_gemstonelist()->AddAllocated(call.Game().mutable_gemstonelist()->ReleaseLast());
  }
  if (emblem) {
    call.Give(emblem, 1);
    hero.mutable_tattooobj()->AddAllocated(call.Game().mutable_tattoolist()->ReleaseLast());
  }
  call.Changed(hero);
  return hero;
}

}  // namespace grown
