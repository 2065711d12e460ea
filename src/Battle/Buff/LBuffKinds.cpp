#include <algorithm>
#include <cmath>
#include <limits>

#include "Battle/Buff/LBuff.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Battle/Skill/LSkillManager.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/SkillTables.h"

// What the kinds of buffs change on their holders.

namespace {

using Effect = Enum_Buff_Effect_Type;

const BuffEffectParam& Param3(const LBuffConfig& row) {
  static const BuffEffectParam none{};
  return row.EffectParam3 ? *row.EffectParam3 : none;
}

// A status alone, such as a stun: the hero acts on the flag that every buff raises.
class LBuffStatus : public LBuff {
  using LBuff::LBuff;
  void Start() override {
    LBuff::Start();
    DoJob();
  }
};

class LBuffCorrect : public LBuff {
  using LBuff::LBuff;
  void Start() override {
    LBuff::Start();
    DoJob();
    m_Applied = m_Receiver.CorrectAttribute(m_BuffCfg, m_LV);
  }
  void Delete() override {
    if (m_Applied) m_Receiver.CorrectAttributeRestore(m_BuffCfg, m_LV);
    LBuff::Delete();
  }
  bool m_Applied = false;  // a dying hero takes no correction
};

// An amount that comes at once, or in equal parts over the buff's time.
class LBuffOverTime : public LBuff {
  using LBuff::LBuff;
  virtual double WholeAmount() const = 0;
  virtual void Give(double amount, bool show) = 0;

  void Start() override {
    LBuff::Start();
    m_BuffValue = WholeAmount();
    // The share of a tick goes by the time that the giver asked for; the gems then add or take ticks.
    if (m_BuffCfg.IntervalTime > 0 && m_BuffTime > 0) *m_BuffValue *= m_BuffCfg.IntervalTime / m_BuffTime;
    DoJob();
  }
  void DoJob() override {
    LBuff::DoJob();
    if (m_BuffCfg.IntervalTime <= 0) {
      Give(*m_BuffValue, true);
      return;
    }
    const double interval = m_BuffCfg.IntervalTime / 1000.0;
    const auto tick = [this] { Give(*m_BuffValue, false); };
    if (m_BuffTime == -1)
      NewTimer().Endless(host::Clock::Game, 0, interval, tick);
    else
      NewTimer().Repeat(host::Clock::Game, 0, interval,
                        static_cast<int>(std::floor(m_BuffTime / m_BuffCfg.IntervalTime + 0.5)), tick);
  }
};

class LBuffHP : public LBuffOverTime {
  using LBuffOverTime::LBuffOverTime;
  double WholeAmount() const override {
    const auto effect = static_cast<Effect>(m_BuffCfg.Effect);
    const bool hurts = effect == Effect::FixedHurt || effect == Effect::ProportionHurt;
    const bool isShare = effect == Effect::ProportionCure || effect == Effect::ProportionHurt;
    return Amount() * (hurts ? -1 : 1) * (isShare ? m_Receiver.GetHealthInfo().HealthMax : 1);
  }
  void Give(double amount, bool show) override { m_Receiver.AddHealth(amount, false, m_AttackerPos, show); }
};

class LBuffEnergy : public LBuffOverTime {
  using LBuffOverTime::LBuffOverTime;
  double WholeAmount() const override { return Amount(); }
  void Give(double amount, bool) override { m_Receiver.AddEnergy(amount); }
};

class LBuffLifeShield : public LBuff {
 public:
  explicit LBuffLifeShield(const BuffArgs& args) : LBuff(args) {
    const bool bySkill = m_BuffCfg.Effect == static_cast<int>(Effect::HurtRelationEnergyShield);
    m_BuffValue = bySkill ? LBattleBase::SkillHurtAddition(*m_BulletCfg, m_LV) : Amount();
  }
  std::optional<double> GetValue() const override { return m_BuffValue; }

 private:
  void Start() override {
    LBuff::Start();
    m_Installed = !m_Receiver.HasBuffShield() && m_Receiver.AddBuffShield(m_BuffCfg, *m_BuffValue, m_LV);
    if (m_Installed)
      DoJob();
    else
      End();  // the hero keeps its first shield
  }
  void Delete() override {
    if (m_Installed) m_Receiver.RemoveBuffShield();
    LBuff::Delete();
  }
  bool m_Installed = false;
};

// A share, at most `Limit`, that the holder has for as long as the buff lasts.
template <auto Add, auto Remove, double Limit>
class LBuffShare : public LBuff {
  using LBuff::LBuff;
  void Start() override {
    LBuff::Start();
    (m_Receiver.*Add)(m_CureVal);
    DoJob();
  }
  void Delete() override {
    (m_Receiver.*Remove)(m_CureVal);
    LBuff::Delete();
  }
  const double m_CureVal = std::min(Amount() / 100, Limit);
};
using LBuffPhysicalVampire = LBuffShare<&LHeroBattle::AddPhysicalVampire, &LHeroBattle::RemovePhysicalVampire,
                                        std::numeric_limits<double>::infinity()>;
using LBuffReduceHurt = LBuffShare<&LHeroBattle::AddReduceHurt, &LHeroBattle::RemoveReduceHurt, 1.0>;

// Moves attack from the holder to the caster. The hero that got it pays it back, not whoever stands there by then.
class LBuffTheftFC : public LBuff {
  using LBuff::LBuff;
  void Start() override {
    LBuff::Start();
    const BuffEffectParam& param = Param3(m_BuffCfg);
    const double share = param.PercentBase + param.PercentAdd * (m_LV - 1);
    const double points = param.ParamBase + param.ParamAdd * (m_LV - 1);
    m_CureVal = std::min(m_Receiver.m_CardCfg.PA * share + points,
                         m_Receiver.GetAttribute(Enum_AttributeType::PhysicalAttack) - 1);
    if (LHeroBattle* caster = Caster()) {
      m_Caster = caster->weak_from_this();
      caster->SetBuffFCAddition(m_CureVal);
    }
    m_Receiver.SetBuffFCAddition(-m_CureVal);
    DoJob();
  }
  void Delete() override {
    if (const auto caster = m_Caster.lock()) caster->SetBuffFCAddition(-m_CureVal);
    m_Receiver.SetBuffFCAddition(m_CureVal);
    LBuff::Delete();
  }
  double m_CureVal = 0;
  std::weak_ptr<LHeroBattle> m_Caster;
};

// Gives the holder another body for a while, and then health.
class LBuffRevive : public LBuff, public std::enable_shared_from_this<LBuffRevive> {
  using LBuff::LBuff;
  void Start() override {
    LBuff::Start();
    const BuffEffectParam& param = Param3(m_BuffCfg);
    m_BuffValue = m_Receiver.m_CardCfg.HealthMax * param.CureProportion / 100 +
                  m_Receiver.m_CardCfg.Restore * param.CureModulus / 100 + param.CureGrowBase +
                  param.CureGrowUp * (m_LV - 1);
    DoJob();
    EVENT_BUFF_SHAPESHITING_START(m_Receiver.m_PosID, m_BuffCfg);
    NewTimer().Once(host::Clock::Game, param.DelayTime / 1000, [this] {
      const auto kept = shared_from_this();  // a holder that can't be healed dies of it, and takes its buffs along
      m_Receiver.AddHealth(*m_BuffValue, false, m_AttackerPos);
      End();  // others' attacks would hold what is left of its time, and the hero waits for it
    });
  }
  void Delete() override {
    LBuff::Delete();
    EVENT_BUFF_SHAPESHITING_END(m_Receiver.m_PosID);
    if (m_Receiver.m_SkillManager) m_Receiver.m_SkillManager->OnCocoonOver();
  }
};

}  // namespace

std::shared_ptr<LBuff> MakeBuff(const BuffArgs& args) {
  switch (static_cast<Effect>(args.cfg.Effect)) {
    case Effect::PropertyCorrect:
      return std::make_shared<LBuffCorrect>(args);
    case Effect::FixedCure:
    case Effect::ProportionCure:
    case Effect::FixedHurt:
    case Effect::ProportionHurt:
      return std::make_shared<LBuffHP>(args);
    case Effect::HurtRelationEnergyShield:
      if (!args.bulletCfg) {
        Log::Error("an energy shield needs a bullet for its size, buff", args.cfg.Id);
        return nullptr;
      }
      [[fallthrough]];
    case Effect::PhysicalShield:
    case Effect::MagicShield:
    case Effect::HurtAbsorbShield:
    case Effect::BombShield:
      return std::make_shared<LBuffLifeShield>(args);
    case Effect::FixedEnergy:
      return std::make_shared<LBuffEnergy>(args);
    case Effect::ReduceHurt:
      return std::make_shared<LBuffReduceHurt>(args);
    case Effect::PhysicalVampire:
      return std::make_shared<LBuffPhysicalVampire>(args);
    case Effect::TheftFC:
      return std::make_shared<LBuffTheftFC>(args);
    case Effect::Revive:
      return std::make_shared<LBuffRevive>(args);
    case Effect::Dizziness:
    case Effect::Stone:
    case Effect::BanMagic:
    case Effect::PhysicalBanish:
    case Effect::Invincible:
    case Effect::PerfectBanish:
    case Effect::NotDie:
    case Effect::NotRestore:
    case Effect::ChangeSheep:
    case Effect::Sleep:
      return std::make_shared<LBuffStatus>(args);
    case Effect::ElementType:
      return std::make_shared<LBuff>(args);  // its value is asked for; time never ends it
    default:
      Log::Error("buff 效果类型不存在", args.cfg.Effect, "- no case in LBuffKinds.cpp makes it, buff", args.cfg.Id);
      return nullptr;
  }
}
