/*
 * Keeps the player's currencies in the player record of the user data and runs the countdowns of
 * the four that grow. The currency setters go through Store, which writes the field and then
 * raises a wealth event; the getters read the same record, so no copy is held here. The time
 * setters go through SetTime, which compares the stored count with the cap, so a new count has to
 * be stored before its time. When a countdown has run out, its named tick asks the server for the
 * currency, but not while a battle is shown.
 */
#include "Data/Currencies.h"

#include <algorithm>

#include "Common/Message.h"
#include "Common/ShownScreens.h"
#include "Common/UISessionID.h"
#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Excels/DefaultTable.h"
#include "Excels/HeroTables.h"
#include "PushSinglePropertyProto.pb.h"

namespace {

PlayerRecord& Player() { return Game().GetUserData().player; }

// Count is deduced from the field and from the argument, so both must have the same type, int or
// int64_t. The event goes out after the write, so a listener that reads the getter at once sees
// the new amount.
template <typename Count>
void Store(Count PlayerRecord::* field, Count count, Wealth kind) {
  Player().*field = count;
  EVENT_WEALTH_CHANGES(kind, {});
}

// A currency that grows by itself.
struct Growing {
  int PlayerRecord::* Count;
  int PlayerRecord::* Time;  // seconds to the next point
  int properType;
  const char* Countdown;  // its entry in the one-second loop
  // A function and not a number, because the energy cap follows the player's level and the other
  // caps are read from the constants at the time of use.
  int (*Most)();
  int LDefaultConfig::* Minutes;  // for one point
};
constexpr Growing Energy{&PlayerRecord::energy,
                         &PlayerRecord::energyTime,
                         1,
                         "VitTimer",
                         [] { return Game().GetLUpgradeConfig(Game().GetOwnLevel()).MaxPower; },
                         &LDefaultConfig::refresh_power};
constexpr Growing ActionPower{&PlayerRecord::actionPower,
                              &PlayerRecord::actionPowerTime,
                              7,
                              "ActionPowerTimer",
                              [] { return Game().m_DefCfg.MaxActionPoint; },
                              &LDefaultConfig::action_point_refresh};
constexpr Growing Vigour{&PlayerRecord::areaPower,
                         &PlayerRecord::areaPowerTime,
                         8,
                         "AreaPowerTimer",
                         [] { return Game().m_DefCfg.MaxVitality; },
                         &LDefaultConfig::vitality_refresh};
constexpr Growing Axis{&PlayerRecord::actionBattlePower,
                       &PlayerRecord::axisTime,
                       9,
                       "axisTimer",
                       [] { return Game().m_DefCfg.MaxBattleActionPoint; },
                       &LDefaultConfig::battle_action_point_refresh};

void SetTime(const Growing& currency, int seconds) {
  // A currency at or above its cap does not grow: its time becomes 0 and a countdown that still
  // runs is dropped.
  if (Player().*currency.Count >= currency.Most()) {
    Player().*currency.Time = 0;
    Game().RemoveNamedTick(currency.Countdown);
    return;
  }
  Player().*currency.Time = seconds;
  // By the date: a paused fight and a sleeping machine have no ticks, and a fast fight has too many.
  Game().SetNamedTick(currency.Countdown, [&currency, due = host::Date() + seconds] {
    // A reference into the record, so each tick also updates what TimeToFull reads.
    int& left = Player().*currency.Time;
    // With left at 100 and 98.6 seconds ahead, left becomes 98. A jump past the due time gives 0,
    // and the next tick goes on to the request. If the clock was put back an hour, about 3700
    // seconds are ahead, which is not below 102, so the countdown ends at once. The clamp keeps
    // left from rising, and testing left > 0 first keeps its range valid.
    if (const double ahead = due - host::Date(); left > 0 && ahead < left + 2) {  // else the clock was put back
      left = static_cast<int>(std::clamp<double>(ahead, 0, left));
      return;
    }
    if (IsShownScene(UISessionID::BattleUI)) return;  // it is asked for when the fight is over
    // Dropped before asking, so one countdown sends one request; the next SetTime starts a new
    // one.
    Game().RemoveNamedTick(currency.Countdown);
    Game().SendGetNewTime(currency.properType);
  });
}

int64_t TimeToFull(const Growing& currency) {
  const int missing = currency.Most() - Player().*currency.Count;
  if (missing <= 0) return 0;
  // The running time already covers the first missing point, hence minus one. With 97 of 100, 120
  // seconds left and 5 minutes a point: 120 + 2 * 5 * 60 = 720. The 64-bit 1 makes the whole
  // product 64-bit.
  return Player().*currency.Time + (missing - int64_t{1}) * (Game().m_DefCfg.*currency.Minutes) * 60;
}

}  // namespace

int Currencies::GetVit() const { return Player().energy; }
int64_t Currencies::GetGold() const { return Player().gold; }
int64_t Currencies::GetGem() const { return Player().diamond; }
int Currencies::GetSkillPoint() const { return Player().skillPoint; }
int Currencies::GetActionPower() const { return Player().actionPower; }
int Currencies::GetAreaPower() const { return Player().areaPower; }
int Currencies::GetAxis() const { return Player().actionBattlePower; }
int64_t Currencies::GetArenaCoin() const { return Player().arenaCoin; }
int64_t Currencies::GetFarawayCoin() const { return Player().farawayCoin; }
int64_t Currencies::GetPkCoin() const { return Player().pkCoin; }
int Currencies::GetVipLevel() const { return Player().vipLevel; }
int Currencies::GetVipExp() const { return Player().vipExp; }

void Currencies::SetVit(int count) { Store(&PlayerRecord::energy, count, Wealth::Vit); }
void Currencies::SetGold(int64_t count) { Store(&PlayerRecord::gold, count, Wealth::Gold); }
void Currencies::SetGem(int64_t count) { Store(&PlayerRecord::diamond, count, Wealth::Gem); }
void Currencies::SetSkillPoint(int count) { Store(&PlayerRecord::skillPoint, count, Wealth::Perks); }
void Currencies::SetActionPower(int count) { Store(&PlayerRecord::actionPower, count, Wealth::XinDongli); }
void Currencies::SetAreaPower(int count) { Store(&PlayerRecord::areaPower, count, Wealth::Vigor); }
void Currencies::SetAxis(int count) { Store(&PlayerRecord::actionBattlePower, count, Wealth::Axis); }
void Currencies::SetArenaCoin(int64_t count) { Store(&PlayerRecord::arenaCoin, count, Wealth::JingJiBi); }
void Currencies::SetFarawayCoin(int64_t count) { Store(&PlayerRecord::farawayCoin, count, Wealth::YuanZhengBi); }
void Currencies::SetPkCoin(int64_t count) { Store(&PlayerRecord::pkCoin, count, Wealth::ChallengeCoin); }
// The VIP level and experience are stored without a wealth event.
void Currencies::SetVipLevel(int level) { Player().vipLevel = level; }
void Currencies::SetVipExp(int exp) { Player().vipExp = exp; }

void Currencies::SetVitTime(int seconds) { SetTime(Energy, seconds); }
void Currencies::SetActionPowerTime(int seconds) { SetTime(ActionPower, seconds); }
void Currencies::SetAreaPowerTime(int seconds) { SetTime(Vigour, seconds); }
void Currencies::SetAxisTime(int seconds) { SetTime(::Axis, seconds); }
int64_t Currencies::GetVitTime() const { return TimeToFull(Energy); }
int64_t Currencies::GetActionPowerTime() const { return TimeToFull(ActionPower); }
int64_t Currencies::GetAreaPowerTime() const { return TimeToFull(Vigour); }
int64_t Currencies::GetAxisTime() const { return TimeToFull(::Axis); }

int Currencies::GetMaxSkillPoint() const {
  const LDefaultConfig& constants = Game().m_DefCfg;
  // A VIP level equal to the limit already gets the vX value.
  return GetVipLevel() < constants.MaxSkillPointVIPLimit ? constants.v0_max_skill_point : constants.vX_max_skill_point;
}

void Currencies::SendGetNewTime(int properType) {
  // A request made during a battle is dropped, not kept for later. The tick therefore tests for
  // the battle itself before it gives up its entry.
  if (IsShownScene(UISessionID::BattleUI)) return;
  tutorial::PushSinglePropertyRequest request;
  request.set_propertype(properType);
  AskServer(request);
}
