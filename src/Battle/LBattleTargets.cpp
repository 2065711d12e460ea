#include <algorithm>
#include <numeric>

#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Excels/SkillTables.h"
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

PosList PlacesFrom(int first, int last) {
  PosList places(last - first + 1);
  std::iota(places.begin(), places.end(), first);
  return places;
}
PosList SideOf(bool own) { return own ? PlacesFrom(1, SidePlaces) : PlacesFrom(FirstEnemyPlace, BattlePlaces); }

template <typename Keep>
PosList Filter(const PosList& places, const Keep& keep) {
  PosList kept;
  std::ranges::copy_if(places, std::back_inserter(kept), keep);
  return kept;
}

PosList Living(const LBattleBase& battle, const PosList& places) {
  return Filter(places, [&battle](int pos) {
    const LHeroBattleBase* hero = battle.GetHeroBaseByPosID(pos);
    return hero && !hero->m_Die;
  });
}

// The heroes of a column, and with them the middle of the back row.
PosList GetPosList(const PosList& places, Column column) {
  PosList found = Filter(places, [column](int pos) { return IsIn(column, pos); });
  const auto middle = std::ranges::find_if(places, IsMiddle);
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

// Of equals the last is the highest and the first the lowest.
PosList ByAttribute(const LBattleBase& battle, const PosList& places, Enum_AttributeType type, bool highest) {
  int best = places.front();
  double bestValue = battle.GetHeroBaseByPosID(best)->GetAttribute(type);
  for (const int pos : places) {
    const double value = battle.GetHeroBaseByPosID(pos)->GetAttribute(type);
    if (highest ? value < bestValue : value >= bestValue) continue;
    best = pos;
    bestValue = value;
  }
  return {best};
}

// The formulas that choose among the living of one side.
PosList ChooseLiving(const LBattleBase& battle, const SkillTargetArgs& args) {
  using namespace target_formula;
  const int formula = args.shotType, count = args.shotParam;
  const auto attribute = static_cast<Enum_AttributeType>(args.shotParam);
  const bool forOwn = formula == AllOwn || formula == SomeOwn || formula == HighestOwn || formula == LowestOwn;
  const PosList targets = Living(battle, SideOf(forOwn == IsOwnPlace(args.pos)));
  if (targets.empty()) return {};
  switch (formula) {
    case EnemiesRepeated:
      return RandomRepeat(targets, count);
    case AllOwn:
    case AllEnemies:
      return targets;
    case RandomEnemies:
      return RandomNotRepeat(targets, count);
    case SomeOwn:
    case SomeEnemies:
      return RandomUpTo(targets, count);
    case EnemiesFromFront:
      return Chain(targets, count, 1, 2);
    case EnemiesFromBack:
      return Chain({targets.rbegin(), targets.rend()}, count, -1, 3);
    case HighestOwn:
    case HighestEnemy:
      return ByAttribute(battle, targets, attribute, true);
    case LowestOwn:
    case LowestEnemy:
      return ByAttribute(battle, targets, attribute, false);
    case SomeOfFrontRow: {
      const PosList front = Filter(targets, IsFront);
      return RandomUpTo(front.empty() ? targets : front, count);
    }
    case Foremost:
      return FrontInOrder(targets);
    case RandomColumn:
      return ColumnOr(targets, host::Random(1, 2) == 1 ? Left : Right);
    case FacingColumn:
      return ColumnOr(targets, IsIn(Right, args.pos) ? Right : Left);
    default:
      return {};
  }
}

}  // namespace

std::vector<int> LBattleBase::GetSkillTargetByAttacker(const SkillTargetArgs& args) const {
  const auto isFallen = [this](int pos) {
    const LHeroBattleBase* hero = GetHeroBaseByPosID(pos);
    return hero && hero->IsDeadBody();
  };
  switch (args.shotType) {
    case target_formula::Self:
      return {args.pos};
    case target_formula::LastAttacker:
      return {args.lastPos};
    case target_formula::Anyone:
      return RandomNotRepeat(Living(*this, PlacesFrom(1, BattlePlaces)), args.shotParam);
    case target_formula::FallenOwn:
      return RandomNotRepeat(Filter(SideOf(IsOwnPlace(args.pos)), isFallen), args.shotParam);
    default:
      return ChooseLiving(*this, args);
  }
}

bool LBattleBase::IsNoTargetToAttack(int attackerPos, int /*hurtType*/) const {
  const bool isOwn = IsOwnPlace(attackerPos);
  const bool none = std::ranges::all_of(Living(*this, SideOf(!isOwn)),
                                        [this](int pos) { return GetHeroBaseByPosID(pos)->m_NotTargetButSelf != 0; });
  if (isOwn) EVENT_KILLSKILL_BANALL(none);
  return none;
}

bool LBattleBase::IsMirrorByTargets(const std::vector<int>& targets) {
  return std::ranges::any_of(targets, [](int pos) { return IsIn(Right, pos); });
}

int LBattleBase::GetDoubleTargetAttackPointByTargetPos(int targetPos) {
  if (IsFront(targetPos)) return attach_key::DoubleHit1;
  return PlaceOnSide(targetPos) == 3 ? attach_key::DoubleHit2 : attach_key::DoubleHit3;
}

int LBattleBase::GetDoubleTargetAttackPoints(int attackerPos, int /*hurtType*/) const {
  const PosList targets = Living(*this, SideOf(!IsOwnPlace(attackerPos)));
  const int place = targets.empty() ? 0 : PlaceOnSide(targets.front());
  return place == 3 || place == 4 ? attach_key::DoubleHit2 : attach_key::DoubleHit1;
}
