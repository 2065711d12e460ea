#pragma once
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "Battle/BattleEnums.h"
#include "Battle/Hero/HeroGemEffects.h"
#include "Data/CardProperty.h"
#include "EventSystem/BattleEvents.h"

class LBuff;
class LReportStepInfo;
struct LBuffConfig;

// What buffs add to one attribute.
struct AttributeCorrection {
  double Percent = 0;  // in points
  double Param = 0;
};

// The one shield that a hero can carry.
struct BuffShield {
  struct EnergyThreshold {
    double threshold;   // the shield value at which it pays
    bool mark = false;  // it has paid
  };
  const LBuffConfig* cfg;
  int lv;
  bool Endless;
  double Val;
  double MaxVal;
  std::vector<EnergyThreshold> AddEnergyInfoList;  // energy-relation shields only
};

// What a shield does with one hit.
struct ShieldResult {
  double damage;  // what passes
  bool isDeleteBuff = false;
  bool isAddHealth = false;
  bool isAddEnergy = false;
  bool isLaunchBullet = false;
};

// What every battle hero has, live or simulated: its card, attributes with the corrections of buffs, speed, defences,
// status counts, death marks and trigger-skill counts. It starts no timer and knows no other hero.
class LHeroBattleBase : public HeroGemEffects {
 public:
  struct HealthInfo {
    double Health, HealthMax, Ratio;  // the maximum is the card's, without corrections
  };
  struct EnergyInfo {
    double Energy, EnergyMax;
  };
  struct CurrentSkill {
    int currentSkillID = 0;
    int currentSkillLV = 0;
  };

  LHeroBattleBase(int heroId, int pos);
  virtual ~LHeroBattleBase() = default;
  LHeroBattleBase(const LHeroBattleBase&) = delete;

  // ---- Card, by side ----
  bool IsOwn() const { return IsOwnPlace(m_PosID); }
  const std::vector<int>& GetSkillPool() const;
  int GetUniqueSkillID() const;  // 0 for none
  int GetDieEffectRes() const;
  int GetSkillLVBySkillID(int skill) const;  // 0 when the hero lacks the skill
  bool IsTalent(int category) const { return m_CardCfg.Category == category; }

  // ---- Attributes ----
  double GetAttribute(Enum_AttributeType type) const;      // with the corrections
  double GetAttributeBase(Enum_AttributeType type) const;  // without
  const AttributeCorrection& GetAttributeAddition(Enum_AttributeType type) const;
  // False for a dying hero: the correction is not applied, and then not to be taken back either.
  bool CorrectAttribute(const LBuffConfig& buff, int lv);
  void CorrectAttributeRestore(const LBuffConfig& buff, int lv);
  void SetBuffFCAddition(double value);
  HealthInfo GetHealthInfo() const;
  EnergyInfo GetEnergyInfo() const;

  // ---- Action bar ----
  static double CardActForceSpeed(double bonus);       // points per second
  static double CardAp(double seconds, double bonus);  // points gained
  static double RemainTime(double stage, double points, double speed, double dizziness = 0);
  void SetCurrentSkill(int skill, int lv) { m_CurrentSkill = {skill, lv}; }
  const CurrentSkill& GetCurrentSkill() const { return m_CurrentSkill; }  // the last one between two skills
  double GetSkillCDLastTime(double time, int skill) const;
  void SetDizzinessOverMoment(double enterTime, double duration);
  void OnDizzinessAbort(double time);

  // ---- Defences; hurt types: 1 physical, 2 magic ----
  void SetImmune(int hurtType, int value) { m_Immunes.at(hurtType) += value; }
  bool GetImmune(int hurtType) const { return m_Immunes.at(hurtType) > 0; }
  void AddReduceHurt(double ratio) { m_ReduceHurt += ratio; }
  void RemoveReduceHurt(double ratio) { m_ReduceHurt -= ratio; }
  double UseReduceHurt(double harm) const;
  // False when the hero carries a shield already; that one stays as it is.
  bool AddBuffShield(const LBuffConfig& buff, double value, int lv);
  bool HasBuffShield() const { return m_BuffShield != nullptr; }
  void RemoveBuffShield();
  ShieldResult UseBuffShield(int hurtType, double damage);
  void AddPhysicalVampire(double ratio) { m_PhysicalVampire += ratio; }
  void RemovePhysicalVampire(double ratio) { m_PhysicalVampire -= ratio; }
  double UsePhysicalVampire(double harm) const { return harm * m_PhysicalVampire; }  // what the hero regains
  void SetNotTargetBufSelf(bool add);

  // ---- Statuses, counted by the effect type of the buffs ----
  void SetBuffFlag(Enum_Buff_Effect_Type type, int value, LBuff& buff);
  bool GetBuffFlag(Enum_Buff_Effect_Type type) const { return Count(type) != 0; }
  bool IsDizziness() const { return Count(Enum_Buff_Effect_Type::Dizziness) > 0; }
  bool IsChangeStone() const { return Count(Enum_Buff_Effect_Type::Stone) > 0; }
  bool IsChangeSleep() const { return Count(Enum_Buff_Effect_Type::Sleep) > 0; }
  bool IsChangeSheep() const { return Count(Enum_Buff_Effect_Type::ChangeSheep) > 0; }
  bool IsBanMagic() const { return Count(Enum_Buff_Effect_Type::BanMagic) > 0; }
  bool IsInvincible() const { return Count(Enum_Buff_Effect_Type::Invincible) > 0; }
  bool IsPerfectBanish() const { return Count(Enum_Buff_Effect_Type::PerfectBanish) > 0; }
  bool IsPhysicalBanish(int hurtType) const;
  bool IsNotDie() const { return Count(Enum_Buff_Effect_Type::NotDie) > 0; }
  bool IsNotRestore() const { return Count(Enum_Buff_Effect_Type::NotRestore) > 0; }

  // ---- Death, revive and trigger skills ----
  virtual void Dead() { m_Dead = true; }
  virtual bool IsDeadBody() const { return m_Dead; }
  void Revive(double healthRatio);
  void SetDieTime(double moment) { m_CanDieTime = moment; }  // ms of the real clock
  virtual std::vector<int> GetAllBuffIDList() const { return {}; }
  // While the flag is set, the hero lives on at zero health for its zero-health skill.
  void SetNoDamageFlag(bool flag) { m_NoDamage = flag; }
  bool GetNoDamageFlag() const { return m_NoDamage; }
  void CountHurt(double change);
  int CountTriggerSkill(Enum_SkillTrigger_Event event, const std::vector<int>& skills);  // 0 when none fires
  void AddTriggerSkillTimes(int skill) { ++m_TriggerSkillTimes[skill]; }
  int GetTriggerSkillTimes(int skill) const;
  bool CanTriigeSkill() const { return !m_SpellingKillSkill && !m_SpellingTriggerSkill; }
  void OnSpellSkill(int skillType);
  void OnSpellSkillCompleted(int skillType);

  // ---- Report steps ----
  void InitStepTable() { m_Steps.clear(); }
  void InsertStep(std::shared_ptr<LReportStepInfo> step) { m_Steps.push_back(std::move(step)); }
  void SetStartTime();
  double GetCurrentStepTime();  // seconds of the real clock since the start time

  const int m_HeroId;
  const Enum_TeamID m_TeamID;
  const int m_PosID;
  CardProperty m_CardCfg;
  int m_LV = 1;
  int m_Star = 1;
  double m_Health = 0;
  double m_Energy = 0;
  double m_SP = 0;
  bool m_Die = false;                          // dying or dead
  bool m_Dead = false;                         // a dead body
  bool m_HealthZero = false;                   // has been at zero health
  bool m_SkillBanOnHealthZero = false;         // only special zero-health skills still fire
  bool m_SkillBan = false;                     // no ultimate
  bool m_Fired = false;                        // a fight is on
  bool m_ChangesBuff = false;                  // one buff takes another's place: nothing begins that it would cut off
  double m_BuffAccelerate = 0;                 // speed bonus as a fraction
  int m_LastAttackerPos = 0;                   // last attacker of the other side
  int m_NotTargetButSelf = 0;                  // buffs that hide the hero from others
  int m_ZeroHealthSkillTrigged = 0;            // stays 0: a last hero on its zero-health skill keeps the battle open
  std::vector<int> m_UseSkills;                // trigger skills; a 0 ends the list
  std::map<int, double> m_SkillLastStartTime;  // by skill, on the caller's time line
  std::vector<std::shared_ptr<LReportStepInfo>> m_Steps;

 protected:
  void InitUseSkills();
  void HideBuffIcons() { m_BuffIconStates = {}; }
  bool IsEnergyFull() const;
  bool IsSPFull() const;

  virtual bool IsOnStage() const { return true; }  // the view is told of its shield
  virtual void UpdateUniqueSkillReady() {}
  // The state of a live hero decides when a change of its speed or of these four statuses takes place.
  using Change = std::function<void()>;
  virtual void OnAccelerateBuff(const Change&) {}
  virtual void OnDizzinessChanged(const Change&) {}
  virtual void OnStoneChanged(const Change&) {}
  virtual void OnSleepChanged(const Change&) {}
  virtual void OnSheepChanged(const Change&) {}
  virtual void OnSilenceChanged(bool) {}
  virtual void OnPerfectBanishChanged(bool) {}
  virtual void OnPhysicalBanishChanged(bool) {}
  virtual void BreakCurrentSkill() {}  // a control has ended

  std::unique_ptr<BuffShield> m_BuffShield;
  double m_CanDieTime = 0;

 private:
  struct BuffIconState {
    bool add = false, sub = false;  // the up and the down arrow are shown
  };

  int Count(Enum_Buff_Effect_Type type) const { return m_BuffFlags[static_cast<size_t>(type)]; }
  void Correct(const LBuffConfig& buff, int lv, int sign);
  void ChangeBuffSpeed(double percent, bool add);
  void UpdateBuffIcons(Enum_AttributeType type, double value, double base);
  void ShowBuffIcon(bool& shown, bool show, int row) const;
  void ApplyBuffFlag(Enum_Buff_Effect_Type type, int value, LBuff& buff);
  void OnStatusStart(Enum_Buff_Effect_Type type, const LBuff& buff);
  void OnStatusEnd(Enum_Buff_Effect_Type type);
  bool Fires(Enum_SkillTrigger_Event event, double param);

  std::array<AttributeCorrection, static_cast<size_t>(Enum_AttributeType::Count)> m_CorrectAttribute{};
  std::array<BuffIconState, static_cast<size_t>(Enum_AttributeType::Count)> m_BuffIconStates{};
  std::vector<double> m_SpeedAddition, m_SpeedSubtraction;  // percentages of the running speed buffs
  std::array<int, 3> m_Immunes{};                           // by hurt type
  std::array<int, static_cast<size_t>(Enum_Buff_Effect_Type::Count)> m_BuffFlags{};
  std::map<int, int> m_TriggerSkillTimes;  // by skill
  CurrentSkill m_CurrentSkill;
  double m_DizzinessOverMoment = -1;
  double m_ReduceHurt = 0;
  double m_PhysicalVampire = 0;
  double m_HurtCount = 0;  // health lost since the last skill that this triggered
  double m_Time_Start = -1;
  bool m_NoDamage = false;
  bool m_SpellingKillSkill = false;
  bool m_SpellingTriggerSkill = false;
};
