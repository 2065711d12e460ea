#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "Battle/BattleEnums.h"
#include "EventSystem/Event.h"
#include "Host/Clock.h"

class LBuffManager;
class LHeroBattle;
struct LBuffConfig;
struct LBulletConfig;

// What a buff is made of.
struct BuffArgs {
  LBuffManager& buffManager;
  int attPos;                      // of the caster
  LHeroBattle& rec;                // the holder
  const LBuffConfig& cfg;
  double duration;                 // ms, as the giver asked
  int bulletLV;                    // level of the giver
  const LBulletConfig* bulletCfg;  // the giving bullet, or none
};

// One status on one hero: how it starts, how long it lasts and how it ends. What it changes on its holder is the work
// of the kinds.
class LBuff {
 public:
  explicit LBuff(const BuffArgs& args);
  virtual ~LBuff() = default;
  LBuff(const LBuff&) = delete;

  virtual void Start();
  virtual void DoJob();  // starts the duration
  virtual void Delete();
  void Release();        // drops handlers and timers, and nothing else
  void CreateBuffEffect();
  void ShowText();
  void CloseBuffEffect();
  void Pause(bool paused);
  // What "replace only when larger" compares.
  virtual std::optional<double> GetValue() const;

  LBuffManager& m_BuffManager;
  const int m_AttackerPos;
  LHeroBattle& m_Receiver;
  const LBuffConfig& m_BuffCfg;
  double m_BuffTime;  // ms; -1 without end
  int m_LV = 1;
  const LBulletConfig* const m_BulletCfg;
  std::optional<double> m_BuffValue;

 protected:
  LHeroBattle* Caster() const;
  bool StopsBy(Enum_Buff_Stop_Type type) const;
  host::Timer& NewTimer();

  std::weak_ptr<LHeroBattle> m_Attacker;  // the hero that stood at the caster's position when the buff came

 private:
  std::vector<std::unique_ptr<host::Timer>> m_Timers;
  std::vector<Listener> m_Listeners;
  int m_HeroBeatenCount = 0;
};
