#pragma once
#include <algorithm>
#include <cstdint>
#include <utility>
#include <vector>

#include "server/Call.h"

namespace practice {

// New gems and emblems, into the bag and to the client. Families come here through Call::Give.
Rewards GiveGems(Call& call, int kind, int count);
void GiveEmblems(Call& call, int kind, int count);

// Brings a gem up to that level, with its main attribute and the sub-attributes on the way.
void RaiseGem(tutorial::GemstoneInfo& gem, int level);
// Works out the attributes that follow from an emblem's kind, quality and level.
void WorkOutEmblem(tutorial::Tattoo& emblem);

// --- Gems and emblems alike. Each piece lies in one list: a bag, or what a hero wears ---

template <typename Piece>
using Pieces = google::protobuf::RepeatedPtrField<Piece>;

inline bool IsLocked(const tutorial::GemstoneInfo& gem) { return gem.gemstonislock(); }
inline bool IsLocked(const tutorial::Tattoo& emblem) { return emblem.tattooislock(); }

// A piece, and who wears it; nobody when it lies in the bag.
template <typename Piece>
struct Owned {
  Piece& It;
  tutorial::Hero* Wearer;
};

// Seeks it in the bag and in each hero's `worn`. Refuses one that the player does not own.
template <typename Piece>
Owned<Piece> FindPiece(Call& call, Pieces<Piece>& bag, Pieces<Piece>* (tutorial::Hero::*worn)(), int64_t id) {
  if (const auto found = std::ranges::find(bag, id, &Piece::id); found != bag.end()) return {*found, nullptr};
  for (tutorial::Hero& hero : *call.Game().mutable_herolist())
    for (Piece& piece : *(hero.*worn)())
      if (piece.id() == id) return {piece, &hero};
  Refuse(Unknown);
}

// Refuses one that is not in that list.
template <typename Piece>
Piece TakeOut(Pieces<Piece>& list, int64_t id) {
  const auto found = std::ranges::find(list, id, &Piece::id);
  if (found == list.end()) Refuse(Unknown);
  Piece piece = std::move(*found);
  list.erase(found);
  return piece;
}

// To the end of the other list. `wearer` is a hero's server id, or 0 for the bag.
template <typename Piece>
Piece& MovePiece(Pieces<Piece>& from, int64_t id, Pieces<Piece>& to, int64_t wearer) {
  Piece piece = TakeOut(from, id);
  piece.set_heroid(wearer);
  return *to.Add() = std::move(piece);
}

// Takes pieces out of the bag for good. Refuses none at all, a locked one, and one that is elsewhere or named twice.
template <typename Piece, typename Ids>
std::vector<Piece> Devour(Pieces<Piece>& bag, const Ids& ids) {
  if (ids.empty()) Refuse(NotAllowed);
  std::vector<Piece> devoured;
  for (const int64_t id : ids)
    if (IsLocked(devoured.emplace_back(TakeOut(bag, id)))) Refuse(NotAllowed);
  return devoured;
}

}  // namespace practice
