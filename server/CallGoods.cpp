// What a player owns: currencies, the bag and experience.
#include <algorithm>

#include "Excels/GemTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "PushSinglePropertyProto.pb.h"
#include "RoleVipUpProto.pb.h"
#include "server/Call.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Gear.h"
#include "server/Rules/Rewards.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int64_t MostRecords = 1000;  // cards, gems or emblems in one go

// The class of a currency is its property type in message 306 at the same time.
using namespace item_class;

// The field of tutorial::Player that holds a currency, by its property type.
int FieldOf(int properType) {
  using tutorial::Player;
  switch (properType) {
    case Energy:
      return Player::kEnergyFieldNumber;
    case SkillPoints:
      return Player::kSkillPointFieldNumber;
    case ActionPower:
      return Player::kActionPowerFieldNumber;
    case Vigour:
      return Player::kAreaPowerFieldNumber;
    case Axis:
      return Player::kActionBattlePowerFieldNumber;
    case Gold:
      return Player::kGoldFieldNumber;
    case Diamonds:
      return Player::kDiamondFieldNumber;
    case ArenaCoins:
      return Player::kArenaCoinFieldNumber;
    case ExpeditionCoins:
      return Player::kFarawayCoinFieldNumber;
    case ChallengeCoins:
      return Player::kPkCoinFieldNumber;
    default:
      return 0;
  }
}

// How a currency comes back by itself: one portion in each interval, up to the cap.
struct Regeneration {
  int64_t Cap = 0, Interval = 0, Portion = 0, Most = 0;
};
Regeneration RegenerationOf(int properType, const tutorial::Player& role) {
  const auto& constants = Constants();
  switch (properType) {
    case Energy:
      return {RowOf<LUpgradeConfig>(role.level()).MaxPower, constants.refresh_power * 60, constants.power_increment,
              constants.MaxGetPower};
    case SkillPoints:
      return {role.viplevel() < constants.MaxSkillPointVIPLimit ? constants.v0_max_skill_point
                                                                : constants.vX_max_skill_point,
              constants.flush_skill_point / 1000, constants.skill_point_increment, 0};
    case ActionPower:
      return {constants.MaxActionPoint, constants.action_point_refresh * 60, constants.action_point_increment,
              constants.MaxGetActionPoint};
    case Vigour:
      return {constants.MaxVitality, constants.vitality_refresh * 60, constants.vitality_increment,
              constants.MaxGetVitality};
    case Axis:
      return {constants.MaxBattleActionPoint, constants.battle_action_point_refresh * 60,
              constants.battle_action_point_increment, constants.MaxGetBattleActionPoint};
    default:
      return {};
  }
}

}  // namespace

tutorial::ItemChild Goods::Listed() const {
  tutorial::ItemChild entry;
  entry.set_itemid(Item);
  entry.set_itemcount(static_cast<int>(std::min<int64_t>(Count, INT32_MAX)));
  return entry;
}

// --- Currencies ---

int64_t Call::Amount(int properType) {
  Regenerate(properType);
  const auto& role = Role();
  const auto* field = role.GetDescriptor()->FindFieldByNumber(FieldOf(properType));
  return field->cpp_type() == field->CPPTYPE_INT64 ? role.GetReflection()->GetInt64(role, field)
                                                   : role.GetReflection()->GetInt32(role, field);
}

void Call::SetAmount(int properType, int64_t count) {
  auto& role = Role();
  const auto* field = role.GetDescriptor()->FindFieldByNumber(FieldOf(properType));
  if (field->cpp_type() == field->CPPTYPE_INT64)
    role.GetReflection()->SetInt64(&role, field, count);
  else
    role.GetReflection()->SetInt32(&role, field, static_cast<int32_t>(std::min<int64_t>(count, INT32_MAX)));
  m_Currencies.insert(properType);
}

int Call::Regenerate(int properType) {
  const Regeneration rule = RegenerationOf(properType, Role());
  if (rule.Interval <= 0) return 0;
  // The moment of the last portion, while the currency is below its cap.
  host::Json& since = Me.Notes()["regeneration"][std::to_string(properType)];
  auto& role = Role();
  const auto* field = role.GetDescriptor()->FindFieldByNumber(FieldOf(properType));
  const int64_t held = role.GetReflection()->GetInt32(role, field), now = Now();
  const auto fill = [&] {
    since = host::Json();
    return 0;
  };
  if (held >= rule.Cap) return fill();
  if (!since.is_number() || since.get<int64_t>() > now) since = now;
  const int64_t portions = (now - since.get<int64_t>()) / rule.Interval;
  const int64_t count = std::min(rule.Cap, held + portions * rule.Portion);
  if (count != held) {
    role.GetReflection()->SetInt32(&role, field, static_cast<int32_t>(count));
    m_Currencies.insert(properType);
  }
  if (count >= rule.Cap) return fill();
  since = since.get<int64_t>() + portions * rule.Interval;
  return static_cast<int>(since.get<int64_t>() + rule.Interval - now);
}

void Call::FillCurrency(int properType, tutorial::PushSinglePropertyResponse& push) {
  if (!FieldOf(properType)) Refuse(Unknown);
  push.set_propertype(properType);
  push.set_count(Amount(properType));
  push.set_time(Regenerate(properType));
}

// --- Costs and rewards ---

int64_t Call::Count(int item) {
  const int kind = RowOf<LItemConfig>(item).Class;
  if (FieldOf(kind)) return Amount(kind);
  const auto& items = Game().items();
  const auto found = std::ranges::find(items, item, &tutorial::Item::itemid);
  return found == items.end() ? 0 : found->itemcount();
}

void Call::Take(int item, int64_t count) {
  if (count < 0) Refuse(Unknown);
  if (count == 0) return;
  const int64_t held = Count(item);
  if (held < count) Refuse(NotEnough);
  const int kind = RowOf<LItemConfig>(item).Class;
  if (!FieldOf(kind)) return AddToBag(item, -count);
  SetAmount(kind, held - count);
  if (kind == Energy) Did(*this, Deed::EnergySpent, count);
  if (kind == Diamonds) Did(*this, Deed::DiamondsSpent, count);
}

Rewards Call::AddAll(const std::vector<Goods>& list, Overflow overflow) {
  Rewards given;
  for (const Goods& goods : list) given.MergeFrom(Add(goods, overflow));
  return given;
}

Rewards Call::Add(const Goods& goods, Overflow overflow) {
  const auto [item, count] = goods;
  if (count <= 0) return {};
  if (item == ::item::HeroExperience) return AddAll(TonicsWorthAtLeast(count), overflow);
  const auto pieces = [&] {
    if (goods.Count > MostRecords) Refuse(BagFull);
    return static_cast<int>(goods.Count);
  };
  if (LoadTable<LNuclearElementConfig>().Find(item)) return GiveGems(*this, item, pieces());

  const LItemConfig& row = RowOf<LItemConfig>(item);
  Rewards given;
  if (row.Class == HeroCard && row.UseGet) {
    for (int left = pieces(); left > 0; --left) {
      *given.Add() = (FindHero(*row.UseGet) ? ChipsForDouble(*row.UseGet) : Goods(item, 1)).Listed();
      AddHero(*row.UseGet);
    }
    return given;
  }
  if (row.UseGet && LoadTable<LTattooConfig>().Find(*row.UseGet)) {
    GiveEmblems(*this, *row.UseGet, pieces());
  } else if (row.Class == PlayerExperience) {
    GainExperience(count);
  } else {
    const bool isCurrency = FieldOf(row.Class) != 0;
    const int64_t held = Count(item), most = isCurrency ? RegenerationOf(row.Class, Role()).Most : row.Stack;
    if (overflow == Overflow::Refuse && most > 0 && count > most - held) Refuse(OverCap);
    isCurrency ? SetAmount(row.Class, held + count) : AddToBag(item, count);
  }
  *given.Add() = goods.Listed();
  return given;
}

void Call::AddToBag(int item, int64_t count) {
  auto& items = *Game().mutable_items();
  auto found = std::ranges::find(items, item, &tutorial::Item::itemid);
  if (found == items.end()) {
    auto& added = *items.Add();
    added.set_itemid(item);
    added.set_extensionvalue(0);
    added.set_creattime(Now());
    found = items.end() - 1;
  }
  found->set_itemcount(static_cast<int>(std::min<int64_t>(found->itemcount() + count, INT32_MAX)));
  m_Items.insert(item);
}

void Call::GainExperience(int64_t count) {
  constexpr int EnergyOfANewLevel = 20;  // well below what a level takes, or levels would pay for each other
  auto& role = Role();
  int64_t experience = role.exp() + count;
  const int top = Constants().max_role_level;
  while (role.level() < top && experience >= RowOf<LUpgradeConfig>(role.level()).Need) {
    experience -= RowOf<LUpgradeConfig>(role.level()).Need;
    role.set_level(role.level() + 1);
    const int64_t energy = Amount(Energy), filled = energy + EnergyOfANewLevel;
    SetAmount(Energy, std::max(energy, std::min<int64_t>(filled, Constants().MaxGetPower)));
    m_LevelsEnergy += Amount(Energy) - energy;
  }
  if (role.level() >= top) experience = 0;
  role.set_exp(static_cast<int>(experience));
  m_LevelChanged = true;
}

void Call::PushEverything() {
  for (const auto& hero : Game().herolist()) m_Heroes.insert(hero.heroid());
  for (const auto& item : Game().items()) m_Items.insert(item.itemid());
  for (int type = Energy; type <= ChallengeCoins; ++type)
    if (FieldOf(type)) m_Currencies.insert(type);
  m_LevelChanged = true;
  tutorial::RoleVipUpResponse vip;
  vip.set_level(Role().viplevel());
  vip.set_exp(Role().vipexp());
  Push(vip);
}

}  // namespace practice
