#pragma once
#include "CommonProto.pb.h"

namespace practice {

// Works out everything of a hero that follows from its level, star, quality, skills, equipment, gems and emblem.
void WorkOutHero(tutorial::Hero& hero);

// Gives a hero the skills of its star; those that it has keep their level.
void TeachSkills(tutorial::Hero& hero);

}  // namespace practice
