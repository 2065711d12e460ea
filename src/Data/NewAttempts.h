#pragma once
#include "EventSystem/Event.h"

// Fired at the hour when attempts come back, once the player has those of the levels and of the dungeons, and the new
// day's missions.
inline const Event<> EVENT_NEW_ATTEMPTS{"New_Attempts"};
// Fired at midnight, when events, the world boss and the ladder's season begin anew.
inline const Event<> EVENT_NEW_DATE{"New_Date"};
