#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "server/Call.h"
#include "server/Dice.h"

// Players whom nobody plays: company for the rankings, and opponents for whoever fights other players.
namespace practice {

std::vector<int> ShuffledHeroes(Dice& dice);  // the config ids of all that a player can have

// A hero as it stands at that level in the hands of a player of data/Server/growth.json: star, quality, equipment and
// skills.
tutorial::Hero UsualHero(int configId, int level, int64_t id, const char* player = "usual");

// The same seed gives the same id, name and first five heroes at every level; these have his level and are his team.
// Further heroes, a little weaker, come with the level. Seeds below FirstRole - 1 have ids of their own; names come
// again after some 500 seeds. The seeds below 40 are those of Robots().
PlayerState MakeRobot(uint64_t seed, int level);
std::vector<tutorial::Hero> RobotTeam(uint64_t seed, int level);  // his team alone

// Forty of them, from beginner to master.
const std::vector<PlayerState>& Robots();

inline bool IsRobot(int64_t role) { return role < FirstRole; }
bool IsRobotName(const std::string& name);  // no real player can take it

}  // namespace practice
