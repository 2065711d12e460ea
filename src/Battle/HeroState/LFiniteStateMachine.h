#pragma once
#include <map>
#include <memory>
#include <optional>

#include "Battle/BattleEnums.h"

class LFSMHeroState;
class LHeroBattle;

// The phases of one hero. A phase changes only when the current one accepts the action; while the battle is paused the
// change waits.
class LFiniteStateMachine {
 public:
  explicit LFiniteStateMachine(LHeroBattle& master);
  ~LFiniteStateMachine();

  // True when the current state accepts the action: the change is made, or made after the pause.
  bool ChangeStateByAction(Enum_ResponseAction action);
  void ChangeState(Enum_HeroState state);
  void SetCurrentState(Enum_HeroState state);  // without leaving a state, and during a pause too
  void OnPauseOrDizzness();                    // makes the waiting change, unless the battle is paused
  LFSMHeroState* GetCurrentState() const { return m_CurrentState; }
  bool Is(Enum_HeroState state) const;
  void Close();

 private:
  std::map<Enum_HeroState, std::unique_ptr<LFSMHeroState>> m_States;
  LFSMHeroState* m_CurrentState = nullptr;
  std::optional<Enum_HeroState> m_Waiting;
};
