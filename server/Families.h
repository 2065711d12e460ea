#pragma once

namespace practice {

class Registry;

// The message families, each in its own file. See Registry.h.
void ServeActivities(Registry& serve);
void ServeCodes(Registry& serve);
void ServeCurrencies(Registry& serve);
void ServeGuide(Registry& serve);
void ServeMail(Registry& serve);
void ServeProfile(Registry& serve);
void ServeRankings(Registry& serve);
void ServeShop(Registry& serve);
void ServeTeams(Registry& serve);

inline constexpr void (*Families[])(Registry&) = {
    ServeActivities, ServeCodes,    ServeCurrencies, ServeGuide, ServeMail,
    ServeProfile,    ServeRankings, ServeShop,       ServeTeams,
};

}  // namespace practice
