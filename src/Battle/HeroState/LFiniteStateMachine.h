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

  // True when the current state accepts the action: the change is made, or will be after the pause.
  bool ChangeStateByAction(Enum_ResponseAction action);
  void SetCurrentState(Enum_HeroState state);  // without leaving a state, and during a pause too
  void OnPauseOrDizzness();                    // makes the change that waits, unless the battle is paused
  LFSMHeroState* GetCurrentState() const { return m_CurrentState; }
  bool Is(Enum_HeroState state) const { return m_CurrentState && m_Name == state; }
  void Close();  // silently: no state is left, all timers of the states end

 private:
  LHeroBattle& m_Master;
  std::map<Enum_HeroState, std::unique_ptr<LFSMHeroState>> m_States;
  LFSMHeroState* m_CurrentState = nullptr;
  Enum_HeroState m_Name = Enum_HeroState::Empty;  // of the current state
  std::optional<Enum_HeroState> m_Waiting;        // the change that a pause holds back
  bool m_Leaving = false;
};
