#pragma once
#include "Battle/HeroState/LFSMHeroState.h"

// A charged skill is carried out. The attack waits in the mode's cast queue until no other attack holds the field;
// whoever takes it from the queue runs its body.
class LFSMHeroStateAttack : public LFSMHeroState {
 public:
  explicit LFSMHeroStateAttack(LHeroBattle& master);

  // Starts the attack that is next in the queue, unless the battle stands still or another attack holds it.
  static void StartNextAttack();
  void Method();  // the attack's body
};
