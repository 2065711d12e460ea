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
  int attPos;        // of the caster
  LHeroBattle& rec;  // the holder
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

  // For the manager alone.
  virtual void Start();
  virtual void Delete();

  void CreateBuffEffect();
  void CloseBuffEffect();
  // What "replace only when larger" compares.
  virtual std::optional<double> GetValue() const;

  const LBuffConfig& m_BuffCfg;
  const int m_LV;
  bool m_Ended = false;  // it is being deleted, or will be once it has started

 protected:
  virtual void DoJob();  // starts the duration
  void End();            // asks the manager to delete it
  bool StopsBy(Enum_Buff_Stop_Type type) const;
  LHeroBattle* Caster() const;
  // The amount that grows with the level.
  double Amount() const;
  host::Timer& NewTimer() { return m_Timers.emplace_back(); }

  LBuffManager& m_BuffManager;
  const int m_AttackerPos;
  LHeroBattle& m_Receiver;
  const LBulletConfig* const m_BulletCfg;
  double m_BuffTime;                  // ms; -1 without end
  std::optional<double> m_BuffValue;  // the amount of the kinds that have one

 private:
  static int LevelOf(const BuffArgs& args);
  void ShowText() const;
  void Pause(bool paused);

  std::vector<host::Timer> m_Timers;
  std::vector<Listener> m_Listeners;
  int m_HeroBeatenCount = 0;
};

// The buff of the row's effect, not yet started; none for an effect without a kind.
std::shared_ptr<LBuff> MakeBuff(const BuffArgs& args);
