#pragma once
#include <map>
#include <vector>

#include "Battle/Hero/LHeroBattleBase.h"
#include "Battle/PVP/LReportStepInfo.h"
#include "Battle/TimerList.h"
#include "EventSystem/Event.h"

class LPVPClient;
struct LSkillConfig;

// One hero of a replay. It works nothing out: it plays its recorded steps as the events that the battle view draws. The
// steps follow real time, measured from the first; the recorded times hold the freezes already.
class LHeroPVPClient : public LHeroBattleBase {
 public:
  LHeroPVPClient(CardProperty card, int pos, StepList steps, LPVPClient& client);

  void StartBattle();
  void Stop();  // at once and without a word; nothing of it is left waiting

  // For who adds to a replay by hand; the recorded steps need none of them.
  void OnBuffStart(const LReportStepInfo& step) const;  // on the step's place, apart from the count of stacks
  void OnBuffEnd(const LReportStepInfo& step) const;
  void AddHealth(double points);  // tells nobody
  void EnterPreAttack(const LReportStepInfo&) {}

 private:
  using Step = LReportStepInfo;

  void AddStepTimersListener();
  void PlayFrom(size_t index);
  void Finish();

  void OnStep(const Step& step);
  void EnterSpell(const Step& step);
  void OnSpellSpeedChange(const Step& step);
  void EnterAttack(const Step& step);
  void Freeze(int pos, const LSkillConfig& skill);
  void FreezeGlobally(double seconds);
  void OnHealthChange(const Step& step);
  void EnterBuff(const Step& step);
  void EndBuff(const Step& step);
  void OnDie();
  // These show nothing: what follows from them is recorded in steps of its own.
  void EnterBreakLow(const Step&) {}
  void OnBulletStart(const Step&) {}
  void OnBuffAction(const Step&) {}
  void Animate(const std::string& trigger) const;

  LPVPClient& m_PVPClient;
  bool m_Playing = false;
  host::Timer m_StepTimer;
  TimerList m_StateTimers;  // of its attacks; the freezes of others hold them
  TimerList m_DieTimers;
  std::map<int, int> m_BuffsOverLayNum;  // starts that have not ended, by buff
  std::vector<Listener> m_Listeners;
};
