#include <algorithm>
#include <numeric>

#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Host/Random.h"

// Who is hit. Lists keep the order of the places unless a formula says otherwise.

namespace {

using PosList = std::vector<int>;

// Each side has two front places and three behind; its columns share the middle of the back row.
enum Column { Left, Right };
int PlaceOnSide(int pos) { return IsOwnPlace(pos) ? pos : pos - SidePlaces; }
bool IsFront(int pos) { return PlaceOnSide(pos) <= 2; }
bool IsMiddle(int pos) { return PlaceOnSide(pos) == 4; }
bool IsIn(Column column, int pos) {
  const int place = PlaceOnSide(pos);
  return column == Left ? place == 1 || place == 3 : place == 2 || place == 5;
}

PosList SideOf(bool own) {
  PosList places(SidePlaces);
  std::iota(places.begin(), places.end(), own ? 1 : FirstEnemyPlace);
  return places;
}

template <typename Keep>
PosList Filter(const PosList& places, const Keep& keep) {
  PosList kept;
  std::copy_if(places.begin(), places.end(), std::back_inserter(kept), keep);
  return kept;
}

// The heroes of a column, and with them the middle of the back row.
PosList GetPosList(const PosList& places, Column column) {
  PosList found = Filter(places, [column](int pos) { return IsIn(column, pos); });
  const auto middle = std::find_if(places.begin(), places.end(), IsMiddle);
  if (!found.empty() && middle != places.end()) found.push_back(*middle);
  return found;
}

// The column, else the other one, else the middle alone.
PosList ColumnOr(const PosList& places, Column column) {
  for (const Column choice : {column, column == Left ? Right : Left})
    if (PosList found = GetPosList(places, choice); !found.empty()) return found;
  return Filter(places, IsMiddle);
}

int CountOrTen(int count) { return count == 0 ? 10 : count; }

PosList RandomNotRepeat(PosList places, int count) {
  host::Shuffle(places);
  if (const size_t wanted = std::max(CountOrTen(count), 0); places.size() > wanted) places.resize(wanted);
  return places;
}

PosList RandomRepeat(const PosList& places, int count) {
  PosList drawn;
  for (int left = CountOrTen(count); left > 0; --left)
    drawn.push_back(places[host::Random(0, static_cast<int64_t>(places.size()) - 1)]);
  return drawn;
}

// One to `count` of them.
PosList RandomUpTo(const PosList& places, int count) {
  return RandomNotRepeat(places, static_cast<int>(host::Random(1, std::max(count, 1))));
}

// The unbroken chain from the first place on, upwards or downwards; it does not go round the corner of a row.
PosList Chain(const PosList& places, int count, int step, int corner) {
  PosList chain{places.front()};
  if (PlaceOnSide(places.front()) == corner) return chain;
  for (size_t i = 1; i < places.size() && static_cast<int>(chain.size()) < count; ++i) {
    if (places[i] != chain.back() + step) break;
    chain.push_back(places[i]);
  }
  return chain;
}

PosList FrontInOrder(const PosList& places) {
  if (const PosList front = Filter(places, IsFront); !front.empty()) return {front.front()};
  if (places.size() > 1 && places[1] == places[0] + 1) return {places[0], places[1]};
  return {places.front()};
}

}  // namespace

std::vector<int> LBattleBase::GetSkillTargetByAttacker(const SkillTargetArgs& args) const {
  const auto isLiving = [this](int pos) {
    const LHeroBattleBase* hero = GetHeroBaseByPosID(pos);
    return hero && !hero->m_Die;
  };
  const auto attribute = [&](const PosList& places, bool highest) -> PosList {
    const auto type = static_cast<Enum_AttributeType>(args.shotParam);
    int best = places.front();
    double bestValue = GetHeroBaseByPosID(best)->GetAttribute(type);
    for (const int pos : places) {
      const double value = GetHeroBaseByPosID(pos)->GetAttribute(type);
      // Of equals the last is the highest and the first the lowest.
      if (highest ? value < bestValue : value >= bestValue) continue;
      best = pos;
      bestValue = value;
    }
    return {best};
  };

  const bool isOwn = IsOwnPlace(args.pos);
  const int count = args.shotParam;
  switch (args.shotType) {
    case 1:
      return {args.pos};
    case 3: {
      PosList all = SideOf(true);
      const PosList enemies = SideOf(false);
      all.insert(all.end(), enemies.begin(), enemies.end());
      return RandomNotRepeat(Filter(all, isLiving), count);
    }
    case 19:
      return {args.lastPos};
    case 20:
      return RandomNotRepeat(Filter(SideOf(isOwn),
                                    [this](int pos) {
                                      const LHeroBattleBase* hero = GetHeroBaseByPosID(pos);
                                      return hero && hero->IsDeadBody();
                                    }),
                             count);
    default:
      break;
  }

  const bool forOwn = args.shotType == 4 || args.shotType == 6 || args.shotType == 11 || args.shotType == 13;
  const PosList targets = Filter(SideOf(forOwn == isOwn), isLiving);
  if (targets.empty()) return {};
  switch (args.shotType) {
    case 2:
      return RandomRepeat(targets, count);
    case 4:
    case 8:
      return targets;
    case 5:
      return RandomNotRepeat(targets, count);
    case 6:
    case 7:
      return RandomUpTo(targets, count);
    case 9:
      return Chain(targets, count, 1, 2);
    case 10:
      return Chain({targets.rbegin(), targets.rend()}, count, -1, 3);
    case 11:
    case 12:
      return attribute(targets, true);
    case 13:
    case 14:
      return attribute(targets, false);
    case 15: {
      const PosList front = Filter(targets, IsFront);
      return RandomUpTo(front.empty() ? targets : front, count);
    }
    case 16:
      return FrontInOrder(targets);
    case 17:
      return ColumnOr(targets, host::Random(1, 2) == 1 ? Left : Right);
    case 18:
      return ColumnOr(targets, IsIn(Right, args.pos) ? Right : Left);
    default:
      return {};
  }
}

bool LBattleBase::IsNoTargetToAttack(int attackerPos, int /*hurtType*/) const {
  const bool isOwn = IsOwnPlace(attackerPos);
  bool none = true;
  for (const int pos : SideOf(!isOwn)) {
    const LHeroBattleBase* hero = GetHeroBaseByPosID(pos);
    if (hero && !hero->m_Die && hero->m_NotTargetButSelf == 0) none = false;
  }
  if (isOwn) EVENT_KILLSKILL_BANALL(none);
  return none;
}

bool LBattleBase::IsMirrorByTargets(const std::vector<int>& targets) {
  return std::any_of(targets.begin(), targets.end(), [](int pos) { return IsIn(Right, pos); });
}

int LBattleBase::GetDoubleTargetAttackPointByTargetPos(int targetPos) {
  if (IsFront(targetPos)) return 22;
  return PlaceOnSide(targetPos) == 3 ? 23 : 24;
}

int LBattleBase::GetDoubleTargetAttackPoints(int attackerPos, int /*hurtType*/) const {
  for (const int pos : SideOf(!IsOwnPlace(attackerPos))) {
    const LHeroBattleBase* hero = GetHeroBaseByPosID(pos);
    if (hero && !hero->m_Die) return PlaceOnSide(pos) == 3 || PlaceOnSide(pos) == 4 ? 23 : 22;
  }
  return 22;
}
