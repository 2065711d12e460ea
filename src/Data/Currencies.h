#pragma once
#include <cstdint>

// The player's currencies. The server owns them; setters store what it sent and tell the currency bar. Four of them
// grow by themselves: their next point is counted down here and then asked for.
class Currencies {
 public:
  int GetVit() const;
  int64_t GetGold() const;
  int64_t GetGem() const;
  int GetSkillPoint() const;
  int GetActionPower() const;  // of the expedition
  int GetAreaPower() const;    // arena vigour
  int GetAxis() const;
  int64_t GetArenaCoin() const;
  int64_t GetFarawayCoin() const;  // of the expedition
  int64_t GetPkCoin() const;       // challenge coins
  int GetVipLevel() const;
  int GetVipExp() const;
  int GetMaxSkillPoint() const;

  void SetVit(int count);
  void SetGold(int64_t count);
  void SetGem(int64_t count);
  void SetSkillPoint(int count);
  void SetActionPower(int count);
  void SetAreaPower(int count);
  void SetAxis(int count);
  void SetArenaCoin(int64_t count);
  void SetFarawayCoin(int64_t count);
  void SetPkCoin(int64_t count);
  void SetVipLevel(int level);
  void SetVipExp(int exp);

  // Seconds until the next point, set right after the count.
  void SetVitTime(int seconds);
  void SetActionPowerTime(int seconds);
  void SetAreaPowerTime(int seconds);
  void SetAxisTime(int seconds);
  // Seconds until the currency is full.
  int64_t GetVitTime() const;
  int64_t GetActionPowerTime() const;
  int64_t GetAreaPowerTime() const;
  int64_t GetAxisTime() const;

  // Asks the server for 1 energy, 7 action power, 8 arena vigour or 9 axis; not during a battle.
  void SendGetNewTime(int properType);
};
