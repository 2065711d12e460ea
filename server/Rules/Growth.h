#pragma once
#include <cstddef>
#include <cstdint>

#include "CommonProto.pb.h"

namespace practice {

constexpr size_t TeamSize = 5;

// A hero as it is found: level 1, with its first star, skills and equipment.
tutorial::Hero NewHero(int configId, int64_t id);

// Works out everything of a hero that follows from its level, star, quality, skills, equipment, gems and emblem.
void WorkOutHero(tutorial::Hero& hero);

// Gives a hero the skills of its star; those that it has keep their level.
void TeachSkills(tutorial::Hero& hero);

}  // namespace practice
