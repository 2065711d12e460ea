#pragma once
#include "Data/CardProperty.h"
#include "Host/Node.h"

// A small card of one of the player's heroes, of its own: it goes with its parent.
host::Node NewHeroCard(host::Node parent, const HeroData& hero);

// The head of any hero, at the end of a list. A press presents him and tells where he is found.
void AddRecommendedHero(host::Node list, int heroId);

// What lies over a hero's card.
enum class CardMark { None, InTeam, Fallen, NotAdmitted, Busy };
void MarkCard(host::Node card, CardMark mark);

// The bars of a hero who goes from battle to battle: what is left of his health and energy, as shares.
void ShowVitality(host::Node card, bool isOwn, double health, double energy);
