#pragma once
#include "EventSystem/Event.h"

namespace tutorial {
class EnterGameResponse;
}

// The game is back after a lost connection. Takes from the server's answer what no push restores and what the client
// keeps up by itself from answers, which may have been lost: name and portrait, what was used up, both gear bags and
// the campaign's progress.
void TakeReEntry(const tutorial::EnterGameResponse& answer);

// Fired after that. Heroes, bags and progress are the server's again; a screen that shows gear draws anew.
inline const Event<> EVENT_REENTERED{"ReEntered"};
// Fired before it when stars were among what had been lost.
inline const Event<> EVENT_STARS_RESTORED{"Stars_Restored"};
