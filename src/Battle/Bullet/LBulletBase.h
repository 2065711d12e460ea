#pragma once
#include <memory>
#include <vector>

#include "Battle/BattleState.h"
#include "Battle/Bullet/LBulletAim.h"
#include "Battle/Bullet/LBulletFactory.h"
#include "Host/Clock.h"

struct BulletBuff;
struct TimedResource;

// One hit of a skill, or of a shield that bursts. When it starts it chooses its targets and counts what each of them
// takes; its timers then land the parts, show the effects and attach the buffs. It lives as long as these.
class LBulletBase : public LBulletAim, public std::enable_shared_from_this<LBulletBase> {
 public:
  struct Args {
    LBattleBase& battle;
    BulletCreater creater;
    std::shared_ptr<LHeroBattle> attacker;
    const LBulletConfig& cfg;
    BulletOrder order;
  };
  explicit LBulletBase(const Args& args);
  virtual ~LBulletBase() = default;

  virtual void Start();
  void AddBuff();  // after Start

 protected:
  struct HurtData : TargetHurts {
    std::shared_ptr<LHeroBattle> target;
  };

  void GetTargets();
  void CountDamage();
  virtual void ApplyDamage();
  void PlayEffect();
  void AddBuffs(const HurtData& data, const std::vector<BulletBuff>& buffs);

  // Runs the action for each part that hits, at the part's time, unless the battle is over by then.
  template <typename Action>
  void LandParts(Action action, bool alwaysGameTime = false);
  void After(double seconds, std::function<void()> action);
  void After(host::Clock clock, double seconds, std::function<void()> action);
  double DieMoment() const;  // until when a target that was struck stays alive

  const BulletCreater m_Creater;
  const std::shared_ptr<LHeroBattle> m_Attacker;
  std::vector<HurtData> m_HurtData;

 private:
  void Land(const HurtData& data, const HurtEntry& part);
  void PlayEffects(const TimedResource* first, const TimedResource* last, int pos, bool isMirror);
  static double FirstDelay(const std::vector<double>& delays);
};

template <typename Action>
void LBulletBase::LandParts(Action action, bool alwaysGameTime) {
  const host::Clock clock = m_Creater.isUniqueSkill && !alwaysGameTime ? host::Clock::Real : host::Clock::Game;
  for (const HurtData& data : m_HurtData)
    for (const HurtEntry& part : data.hurts)
      if (data.hit)
        After(clock, part.delayTime, [action, &data, &part] {
          if (GlobleBattleState != Enum_Battlefield_Type::Over) action(*data.target, part);
        });
}

// The bullet of the row's kind.
std::shared_ptr<LBulletBase> MakeBullet(const LBulletBase::Args& args);
