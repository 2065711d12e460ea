#include "server/Call.h"

#include <algorithm>
#include <chrono>
#include <ctime>

#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "PushSinglePropertyProto.pb.h"
#include "RefreshHeroProto.pb.h"
#include "RefreshItemProto.pb.h"
#include "RoleLevelUpProto.pb.h"
#include "server/Growth.h"
#include "server/Tables.h"

namespace practice {
namespace {

// Classes of LItemConfig. Those of currencies are their property types in message 306 at the same time.
enum ItemClass {
  Energy = 1,
  PlayerExperience = 2,
  SkillPoints = 3,
  ActionPower = 7,
  Vigour = 8,
  Axis = 9,
  Gold = 10,
  HeroCard = 30
};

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
    case 11:
      return Player::kDiamondFieldNumber;
    case 12:
      return Player::kArenaCoinFieldNumber;
    case 13:
      return Player::kFarawayCoinFieldNumber;
    case 14:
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

int64_t Now() {
  using namespace std::chrono;
  return duration_cast<seconds>(system_clock::now().time_since_epoch()).count();
}

GameDay Today() {
  const std::time_t moment = Now() - Constants().instance_reset * 3600;
  std::tm day{};
  localtime_r(&moment, &day);
  return {(1900 + day.tm_year) * 1000 + day.tm_yday, day.tm_wday == 0 ? 7 : day.tm_wday};
}

bool Call::FirstToday(const std::string& what) {
  host::Json& day = Me.Notes()["days"][what];
  const int today = Today().Number;
  if (day == today) return false;
  day = today;
  return true;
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
  // The moment of the last portion counts only while the currency is below its cap.
  host::Json& since = Me.Notes()["regeneration"][std::to_string(properType)];
  auto& role = Role();
  const auto* field = role.GetDescriptor()->FindFieldByNumber(FieldOf(properType));
  const int64_t held = role.GetReflection()->GetInt32(role, field), now = Now();
  if (held >= rule.Cap || !since.is_number() || since.get<int64_t>() > now) {
    since = now;
    return held >= rule.Cap ? 0 : static_cast<int>(rule.Interval);
  }
  const int64_t portions = (now - since.get<int64_t>()) / rule.Interval;
  const int64_t count = std::min(rule.Cap, held + portions * rule.Portion);
  if (count != held) role.GetReflection()->SetInt32(&role, field, static_cast<int32_t>(count));
  since = count >= rule.Cap ? now : since.get<int64_t>() + portions * rule.Interval;
  return count >= rule.Cap ? 0 : static_cast<int>(since.get<int64_t>() + rule.Interval - now);
}

void Call::FillCurrency(int properType, tutorial::PushSinglePropertyResponse& push) {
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
  if (FieldOf(kind)) return SetAmount(kind, held - count);
  auto& items = *Game().mutable_items();
  std::ranges::find(items, item, &tutorial::Item::itemid)->set_itemcount(static_cast<int>(held - count));
  m_Items.insert(item);
}

void Call::Give(int item, int64_t count) {
  if (count <= 0) return;
  const LItemConfig& row = RowOf<LItemConfig>(item);
  if (row.Class == PlayerExperience) return GainExperience(count);
  if (row.Class == HeroCard && row.UseGet) {
    for (int64_t i = 0; i < count; ++i) AddHero(*row.UseGet);
    return;
  }
  const int64_t held = Count(item);
  if (FieldOf(row.Class)) {
    const int64_t most = RegenerationOf(row.Class, Role()).Most;
    return SetAmount(row.Class, most > 0 ? std::max(held, std::min(held + count, most)) : held + count);
  }
  auto& items = *Game().mutable_items();
  auto found = std::ranges::find(items, item, &tutorial::Item::itemid);
  if (found == items.end()) {
    auto& added = *items.Add();
    added.set_itemid(item);
    added.set_extensionvalue(0);
    added.set_creattime(Now());
    found = items.end() - 1;
  }
  const int64_t most = row.Stack > 0 ? row.Stack : INT32_MAX;
  found->set_itemcount(static_cast<int>(std::max(held, std::min(held + count, most))));
  m_Items.insert(item);
}

void Call::GainExperience(int64_t count) {
  auto& role = Role();
  int64_t experience = role.exp() + count;
  const int top = Constants().max_role_level;
  while (role.level() < top && experience >= RowOf<LUpgradeConfig>(role.level()).Need) {
    experience -= RowOf<LUpgradeConfig>(role.level()).Need;
    role.set_level(role.level() + 1);
    // A new level fills the energy up by its own measure.
    SetAmount(Energy, std::min<int64_t>(Amount(Energy) + RowOf<LUpgradeConfig>(role.level()).MaxPower,
                                        Constants().MaxGetPower));
  }
  if (role.level() >= top) experience = 0;
  role.set_exp(static_cast<int>(experience));
  m_LevelChanged = true;
}

// --- Heroes ---

tutorial::Hero* Call::FindHero(int configId) {
  auto& heroes = *Game().mutable_herolist();
  const auto found = std::ranges::find(heroes, configId, &tutorial::Hero::heroid);
  return found == heroes.end() ? nullptr : &*found;
}

tutorial::Hero& Call::Hero(int64_t serverId) {
  auto& heroes = *Game().mutable_herolist();
  const auto found = std::ranges::find(heroes, serverId, &tutorial::Hero::id);
  if (found == heroes.end()) Refuse(Unknown);
  return *found;
}

tutorial::Hero& Call::AddHero(int configId) {
  const LHeroConfig& row = RowOf<LHeroConfig>(configId);
  const LStarConfig& star = RowOf<LStarConfig>(configId * 100 + row.star_level);
  if (tutorial::Hero* owned = FindHero(configId)) {
    Give(star.ChipItem, star.ComposeCount);
    return *owned;
  }
  auto& hero = *Game().add_herolist();
  hero.set_id(NextId());
  hero.set_heroid(configId);
  hero.set_level(1);
  hero.set_starlevel(row.star_level);
  hero.set_qualitylevel(1);
  hero.set_currentexp(0);
  for (const int id : row.equip_list) {
    auto& piece = *hero.add_equiplist();
    piece.set_id(NextId());
    piece.set_equipid(id);
    piece.set_level(1);
    piece.set_exp(0);
    piece.set_qualitylevel(1);
    piece.set_heroid(hero.id());
    piece.set_starlevel(0);
  }
  TeachSkills(hero);
  Changed(hero);
  return hero;
}

void Call::Changed(tutorial::Hero& hero) {
  WorkOutHero(hero);
  m_Heroes.insert(hero.heroid());
}

void Call::Teach(tutorial::Hero& hero, int64_t experience) {
  const int top = std::min(Role().level(), Constants().max_card_level);
  const auto need = [&] { return RowOf<LHeroUpgradeConfig>(hero.level()).Need; };
  experience += hero.currentexp();
  while (hero.level() < top && experience >= need()) {
    experience -= need();
    hero.set_level(hero.level() + 1);
  }
  hero.set_currentexp(static_cast<int>(std::min<int64_t>(experience, need())));
  Changed(hero);
}

// --- Pushes ---

void Call::PushEverything() {
  for (const auto& hero : Game().herolist()) m_Heroes.insert(hero.heroid());
  for (const auto& item : Game().items()) m_Items.insert(item.itemid());
  for (int type = Energy; type <= 14; ++type)
    if (FieldOf(type)) m_Currencies.insert(type);
  m_LevelChanged = true;
}

std::vector<Frame> Call::TakePushes() {
  std::vector<Frame> pushes;
  const auto add = [&](int key, const google::protobuf::Message& message) {
    pushes.push_back({key, Done, message.SerializeAsString()});
  };
  for (const int id : m_Heroes) {
    tutorial::RefreshHeroNotify notify;
    *notify.mutable_hero() = *FindHero(id);
    add(300, notify);
  }
  if (!m_Items.empty()) {
    tutorial::RefreshItemNotify notify;
    for (const auto& item : Game().items())
      if (m_Items.contains(item.itemid())) *notify.add_itemarray() = item;
    add(200, notify);
    auto& items = *Game().mutable_items();
    items.erase(std::remove_if(items.begin(), items.end(), [](const auto& item) { return item.itemcount() == 0; }),
                items.end());
  }
  for (const int type : m_Currencies) {
    tutorial::PushSinglePropertyResponse push;
    FillCurrency(type, push);
    add(306, push);
  }
  if (m_LevelChanged) {
    tutorial::RoleLevelUpResponse push;
    push.set_level(Role().level());
    push.set_exp(Role().exp());
    for (const int feature : RowOf<LUpgradeConfig>(Role().level()).Unlock) push.add_openlock(feature);
    add(103, push);
  }
  std::ranges::move(m_Pushes, std::back_inserter(pushes));
  return pushes;
}

}  // namespace practice
