#pragma once

namespace practice {

class Registry;

// The message families, each in its own file. See Registry.h.
void ServeActivities(Registry& serve);
void ServeCampaign(Registry& serve);
void ServeCodes(Registry& serve);
void ServeCurrencies(Registry& serve);
void ServeGuide(Registry& serve);
void ServeMail(Registry& serve);
void ServeMaterials(Registry& serve);
void ServeProfile(Registry& serve);
void ServeRankings(Registry& serve);
void ServeShop(Registry& serve);
void ServeTeams(Registry& serve);

// One in a line, so that families added at the same time do not meet.
inline constexpr void (*Families[])(Registry&) = {
    ServeActivities,  //
    ServeCampaign,    //
    ServeCodes,       //
    ServeCurrencies,  //
    ServeGuide,       //
    ServeMail,        //
    ServeMaterials,   //
    ServeProfile,     //
    ServeRankings,    //
    ServeShop,        //
    ServeTeams,       //
};

}  // namespace practice
