#pragma once
#include "Data/CardProperty.h"
#include "Host/Node.h"

// A small card of one of the player's heroes, of its own: it goes with its parent.
host::Node NewHeroCard(host::Node parent, const HeroData& hero);

// What lies over a hero's card.
enum class CardMark { None, InTeam, Fallen, NotAdmitted };
void MarkCard(host::Node card, CardMark mark);
