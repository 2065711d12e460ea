#pragma once

namespace practice {
class Call;
}

// Gives what a player of his level has gathered: heroes with room to grow, chips for more, something of every item,
// gems and coins, and a best floor in the tower.
void Endow(practice::Call& call);
