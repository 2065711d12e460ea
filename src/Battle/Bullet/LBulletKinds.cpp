/*
 * Supplies the special kinds of bullets and fires them. MakeBullet picks a class by the row's
 * BulletType, and Fire then calls Start and AddBuff in that order. Kinds that scale damage edit
 * m_HurtData and then let the base schedule it. The others replace the landing through LandParts,
 * which skips misses and does without Land's extras: the report step, the healing on a dodge and
 * RecvTryBreak.
 */
#include <algorithm>

#include "Battle/BattleState.h"
#include "Battle/Bullet/LBulletBase.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/SkillTables.h"
#include "Host/Random.h"

// The kinds of bullets: each changes one step of the plain one.

namespace {

// The attacker regains part of the health that it takes.
class LBulletVampire : public LBulletBase {
  using LBulletBase::LBulletBase;
  void ApplyDamage() override {
    LandParts([this](LHeroBattle& target, const HurtEntry& part) {
      const double change = target.RecvAttack(part.damage, *m_Attacker, part.isCrit, m_HurtType);
      target.Beaten(m_BulletCfg);
      // The result of RecvAttack is taken as a signed change of health: at -200 with TypeParam1 30
      // the attacker gains 60. Using the result rather than part.damage ties the gain to what the
      // target really lost.
      m_Attacker->AddHealth(-change * m_BulletCfg.TypeParam1.value_or(0) / 100, false, 0);
    });
  }
};

// Some of the targets take a multiple.
class LBulletDouble : public LBulletBase {
  using LBulletBase::LBulletBase;
  virtual bool IsDoubled(const LHeroBattle& target) const = 0;
  // The test is made once per target at launch, not when a part lands, so health or buffs that
  // change in between do not matter. The factor is written into m_HurtData before the base sets
  // its timers; without a TypeParam3 it is 1.
  void ApplyDamage() override {
    for (HurtData& data : m_HurtData)
      if (data.hit && IsDoubled(*data.target))
        for (HurtEntry& part : data.hurts) part.damage *= m_BulletCfg.TypeParam3.value_or(1);
    LBulletBase::ApplyDamage();
  }
};

class LBulletDoubleByHealth : public LBulletDouble {
  using LBulletDouble::LBulletDouble;
  // Both limits are inclusive and in percent: with a limit of 30, a target at 25% passes AtOrBelow
  // and fails AtOrAbove. A row without TypeParam1 gives test 0, which doubles nobody.
  bool IsDoubled(const LHeroBattle& target) const override {
    enum { AtOrBelow = 1, AtOrAbove = 2 };
    const double percent = target.GetHealthInfo().Ratio * 100;
    const double limit = m_BulletCfg.TypeParam2.value_or(0);
    const int test = m_BulletCfg.TypeParam1.value_or(0);
    return (test == AtOrBelow && percent <= limit) || (test == AtOrAbove && percent >= limit);
  }
};

class LBulletDoubleByTalent : public LBulletDouble {
  using LBulletDouble::LBulletDouble;
  bool IsDoubled(const LHeroBattle& target) const override {
    return std::ranges::any_of(m_BulletCfg.TypeParam4.Values, [&](int talent) { return target.IsTalent(talent); });
  }
};

class LBulletDoubleByState : public LBulletDouble {
  using LBulletDouble::LBulletDouble;
  // One buff whose class is in the row's list is enough. The hero gives only buff IDs, so each
  // class is looked up in the tables.
  bool IsDoubled(const LHeroBattle& target) const override {
    return std::ranges::any_of(target.GetAllBuffIDList(), [this](int buff) {
      return std::ranges::count(m_BulletCfg.TypeParam4.Values, Game().GetBuffConfigByID(buff).Class) > 0;
    });
  }
};

// Gives or takes energy; every part gives all of it.
class LBulletAddEnergy : public LBulletBase {
  using LBulletBase::LBulletBase;
  void ApplyDamage() override {
    // A base plus a step for each level, the first included: 10 and 5 at level 3 give 25. The
    // energy thief below counts from level - 1 and would get 20.
    const double energy = m_BulletCfg.TypeParam1.value_or(0) + m_BulletCfg.TypeParam2.value_or(0) * m_BulletLevel;
    LandParts([energy](LHeroBattle& target, const HurtEntry&) {
      target.AddEnergy(energy);
      target.PopEnergyText(energy);
    });
  }
};

// Each part may count several times.
class LBulletCrit : public LBulletBase {
  using LBulletBase::LBulletBase;
  // Each part draws for itself, so parts of one hit can differ. Only the first entry of Chances is
  // used, and a row without entries leaves the damage as it was.
  void ApplyDamage() override {
    const auto& chances = m_BulletCfg.TypeParam4.Chances;
    for (HurtData& data : m_HurtData) {
      if (!data.hit || chances.empty()) continue;
      for (HurtEntry& part : data.hurts)
        if (static_cast<double>(host::Random(0, 100)) > chances.front().Probability)
          part.damage *= chances.front().HurtMultiple;
    }
    LBulletBase::ApplyDamage();
  }
};

class LBulletEnergyToSteal : public LBulletBase {
  using LBulletBase::LBulletBase;
  void ApplyDamage() override {
    const double wanted = m_BulletCfg.TypeParam1.value_or(0) + m_BulletCfg.TypeParam2.value_or(0) * (m_BulletLevel - 1);
    LandParts([this, wanted](LHeroBattle& target, const HurtEntry&) {
      // Measured when the part lands, so a later part finds only what the earlier ones left. If 20
      // is wanted and the target has 12, both sides move by 12, and the attacker never gains more
      // than was there.
      const double energy = target.CanStealEnergy() ? std::min(wanted, target.GetEnergyInfo().Energy) : 0;
      if (energy <= 0) return;
      target.AddEnergy(-energy);
      m_Attacker->AddEnergy(energy);
      target.PopEnergyText(-energy);
      m_Attacker->PopEnergyText(energy);
    });
  }
};

// Heals or hurts past all that a hurt type meets, and leaves other buffs on friends than on enemies.
class LBulletInjuryOrTreatment : public LBulletBase {
  using LBulletBase::LBulletBase;
  // These buffs come on top of the row's common AddBuff list, which Fire attaches afterwards. The
  // base Start must run first, as it fills m_HurtData.
  void Start() override {
    LBulletBase::Start();
    for (const HurtData& data : m_HurtData)
      AddBuffs(data, LBattleBase::IsSameTeamByPos(m_Attacker->m_PosID, data.posID) ? m_BulletCfg.TypeParam4.OwnBuff
                                                                                   : m_BulletCfg.TypeParam4.EnemyBuff);
  }
  // The hurt type passed on is 0 instead of the bullet's own. Healing has no crit and names
  // position 0 as its source; unlike in Land, it needs a hit.
  void ApplyDamage() override {
    LandParts([this](LHeroBattle& target, const HurtEntry& part) {
      if (part.damage < 0) {
        target.AddHealth(-part.damage, false, 0);
        return;
      }
      target.RecvAttack(part.damage, *m_Attacker, part.isCrit, 0);
      target.Beaten(m_BulletCfg);
    });
  }
};

// The attacker pays with its own health, and fires only while it has some to spare.
class LBulletLossOfBlood : public LBulletBase {
  using LBulletBase::LBulletBase;
  // At 1 health or less nothing is started. m_HurtData then stays empty, so the AddBuff that
  // follows leaves no buffs either.
  void Start() override {
    if (m_Attacker->GetHealthInfo().Health > 1) LBulletBase::Start();
  }
  void ApplyDamage() override {
    // The latest delay among parts that hit sets the moment of payment. It stays 0 if every target
    // was missed, and the price is still due then.
    double last = 0;
    for (const HurtData& data : m_HurtData)
      for (const HurtEntry& part : data.hurts)
        if (data.hit) last = std::max(last, part.delayTime);
    LandParts([this](LHeroBattle& target, const HurtEntry& part) {
      target.RecvAttack(part.damage, *m_Attacker, part.isCrit, 0);
      target.Beaten(m_BulletCfg);
    });
    After(host::Clock::Game, last, [this] {
      if (GlobleBattleState == Enum_Battlefield_Type::Over) return;
      // The price is a percentage of full health, not of what is left: a maximum of 5000 and
      // TypeParam1 10 cost 500.
      m_Attacker->AddHealth(-m_Attacker->GetHealthInfo().HealthMax * m_BulletCfg.TypeParam1.value_or(0) / 100, false,
                            0);
    });
  }
};

// Only leaves its buffs.
class LBulletShieldExplosive : public LBulletBase {
  using LBulletBase::LBulletBase;
  // The hurts are counted but never applied; CountDamage is still needed because AddBuff goes
  // through m_HurtData.
  void Start() override {
    GetTargets();
    CountDamage();
  }
};

class LBulletResurrection : public LBulletBase {
  using LBulletBase::LBulletBase;
  void ApplyDamage() override {
    const double health = m_BulletCfg.TypeParam1.value_or(0) + m_BulletCfg.TypeParam2.value_or(0) * m_BulletLevel;
    LandParts(
        [health](LHeroBattle& target, const HurtEntry&) {
          // The event takes a share of full health, capped at 1: 500 plus 100 per level at level 3
          // is 800, which for a maximum of 2000 is 0.4. The true below keeps even an ultimate on
          // game time.
          EVENT_HERO_REVIVE(target.m_PosID, std::min(health / target.GetHealthInfo().HealthMax, 1.0));
        },
        true);
  }
};

// Empties its targets at once.
class LBulletZeroHealth : public LBulletBase {
  using LBulletBase::LBulletBase;
  // No hurts are counted, so no hit is tested, nothing can be dodged, and AddBuff finds no entries
  // to work on.
  void Start() override {
    GetTargets();
    for (const int pos : m_Targets) {
      LHeroBattle* target = m_Battle.GetHeroByPosID(pos);
      if (!target) continue;
      // The die time and the skill ban are set before the health goes, so both are in place when
      // it reaches zero.
      target->SetDieTime(DieMoment());
      target->m_SkillBanOnHealthZero = true;
      target->AddHealth(-target->m_Health, false, m_Attacker->m_PosID);
    }
  }
};

// AddBuff relies on the m_HurtData that Start fills. When this returns, only the timers still hold
// the bullet; one that set none is destroyed as soon as the caller's pointer goes.
void Fire(const std::shared_ptr<LBulletBase>& bullet) {
  bullet->Start();
  bullet->AddBuff();
}

}  // namespace

std::shared_ptr<LBulletBase> MakeBullet(const LBulletBase::Args& args) {
  // An unknown type is logged and then treated like Plain, so the caller always gets a bullet.
  switch (args.cfg.BulletType) {
    case bullet_type::Vampire:
      return std::make_shared<LBulletVampire>(args);
    case bullet_type::DoubleByHealth:
      return std::make_shared<LBulletDoubleByHealth>(args);
    case bullet_type::DoubleByTalent:
      return std::make_shared<LBulletDoubleByTalent>(args);
    case bullet_type::DoubleByState:
      return std::make_shared<LBulletDoubleByState>(args);
    case bullet_type::AddEnergy:
      return std::make_shared<LBulletAddEnergy>(args);
    case bullet_type::Crit:
      return std::make_shared<LBulletCrit>(args);
    case bullet_type::EnergyToSteal:
      return std::make_shared<LBulletEnergyToSteal>(args);
    case bullet_type::InjuryOrTreatment:
      return std::make_shared<LBulletInjuryOrTreatment>(args);
    case bullet_type::LossOfBlood:
      return std::make_shared<LBulletLossOfBlood>(args);
    case bullet_type::ShieldExplosive:
      return std::make_shared<LBulletShieldExplosive>(args);
    case bullet_type::Resurrection:
      return std::make_shared<LBulletResurrection>(args);
    case bullet_type::ZeroHealth:
      return std::make_shared<LBulletZeroHealth>(args);
    case bullet_type::Plain:
      break;
    default:
      Log::Error("no case in LBulletKinds.cpp makes the type", args.cfg.BulletType, "- a plain blow instead, bullet",
                 args.cfg.Id);
  }
  return std::make_shared<LBulletBase>(args);
}

void LBulletFactory::CreatBullet(LBattleBase& battle, const BulletCreater& creater, LHeroBattle& attacker, int bulletId,
                                 int level, int targetFormula, const std::vector<int>& targetFormulaArgs, int hurtType,
                                 int skillProperty) {
  // The order only borrows the caller's vector. That is enough, since the bullet copies what it
  // needs while it is constructed.
  const BulletOrder order{.level = level,
                          .targetFormula = targetFormula,
                          .targetFormulaArgs = targetFormulaArgs,
                          .hurtType = hurtType,
                          .skillProperty = skillProperty};
  Fire(MakeBullet({battle, creater, attacker.shared_from_this(), Game().GetBulletConfigByID(bulletId), order}));
}

void LBulletFactory::CreatBulletForPVP(LBattleBase& battle, const BulletCreater& creater, LHeroBattle& attacker,
                                       int bulletId, int level, int targetFormula,
                                       const std::vector<int>& targetFormulaArgs, int hurtType) {
  const BulletOrder order{
      .level = level, .targetFormula = targetFormula, .targetFormulaArgs = targetFormulaArgs, .hurtType = hurtType};
  const LBulletBase::Args args{battle, creater, attacker.shared_from_this(), Game().GetBulletConfigByID(bulletId),
                               order};
  // Choosing the base class directly makes a ZeroHealth row go through the usual hurts, hit test
  // and timers. All other types are made as in CreatBullet, with skillProperty left at 0.
  Fire(args.cfg.BulletType == bullet_type::ZeroHealth ? std::make_shared<LBulletBase>(args) : MakeBullet(args));
}
