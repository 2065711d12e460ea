/*
 * Keeps one Body per place and changes its figure as the hero is struck, falls ill, changes shape,
 * dies or returns. The figure is looked up by name under its slot each time, so a shape that takes
 * over the name also receives later triggers and materials. The own figure waits in Parked
 * meanwhile. Alive and Died are kept apart because an empty place is neither, and statuses are
 * taken only by the living.
 */
#include "Manager/BattleView/BattleBodies.h"

#include "Battle/BattleEnums.h"

using host::Clock;
using host::Node;
using host::Vec2;

namespace {

constexpr double SecondsHome = 0.15;  // of real time: whoever casts an ultimate moves while the game's time stands

std::string MaterialOf(int pos, BodyLook look) {
  const std::string side = IsOwnPlace(pos) ? "_own" : "";
  switch (look) {
    case BodyLook::Petrified:
      return "buff_ForSprite_Petrifact" + side;
    case BodyLook::Exiled:
      return "buff_ForSprite_Exile" + side;
    case BodyLook::PhysicallyExiled:
      return "buff_ForSprite_physicsExile" + side;
    default:
      return {};
  }
}

}  // namespace

// The node that holds the figure; another shape takes the figure's place and name there.
Node BattleBodies::SlotOf(int pos, const Body& body) {
  return body.Obj.TryFind(IsOwnPlace(pos) ? "body/body" : "body");
}

void BattleBodies::Add(int pos, Node body) {
  m_Bodies.at(pos) = {.Obj = body, .Parked = {}};
  m_Alive[pos] = true;
}

void BattleBodies::Animate(const std::vector<int>& positions, const std::string& trigger) {
  for (const int pos : positions) {
    const Node figure = FigureOf(pos, m_Bodies.at(pos)), hero = figure.TryFind("hero"), moved = hero.TryFind("Turn");
    // Has to be read before the trigger, which may put the node elsewhere at once.
    const Vec2 before = moved.WorldPos();
    figure.Trigger(trigger);
    // Who is struck in the middle of his own strike comes home from there while he flinches, instead of in one frame.
    // Who appears comes down in his place, wherever he fell.
    const Vec2 jump = before - moved.WorldPos();
    if (jump == Vec2() || trigger == Enum_AnimTrigger::Appear) continue;
    // Shifts the hero by what the trigger took away: if the node sprang from x 300 to 100, the
    // jump is 200 and it is seen at 300 again. The glide then takes the hero back to its figure.
    hero.SetWorldPos(hero.WorldPos() + jump);
    hero.GlideTo(figure, SecondsHome, Clock::Real);
  }
}

void BattleBodies::Pause(bool paused) {
  for (const Body& body : m_Bodies) body.Obj.SetAnimationSpeed(paused ? 0 : 1);
}

void BattleBodies::SetClock(int pos, Clock clock) { Node(m_Bodies.at(pos).Obj).SetAnimationClock(clock); }

void BattleBodies::SetClocks(int freezingPos, Clock others) {
  for (int pos = 1; pos <= BattlePlaces; ++pos) SetClock(pos, pos == freezingPos ? Clock::Real : others);
}

void BattleBodies::Die(int pos) {
  Body& body = m_Bodies.at(pos);
  FigureOf(pos, body).SetMaterial("");
  // Brings back the own figure if another shape stood there, so Corpse and Revive work on the hero
  // itself.
  ShowOwnFigure(pos, body);
  body.Died = true;
  m_Alive[pos] = false;
}

void BattleBodies::Corpse(int pos) {
  if (IsOwnPlace(pos)) FigureOf(pos, m_Bodies.at(pos)).SetMaterial("UIGray");
}

bool BattleBodies::Revive(int pos) {
  Body& body = m_Bodies.at(pos);
  if (!body.Died) return false;
  body.Died = false;
  // Die leaves the look as it was. Without this reset a hero who died exiled would refuse weaker
  // looks after his return.
  body.Look = BodyLook::Normal;
  m_Alive[pos] = true;
  body.Obj.SetActive(true);
  const Node figure = FigureOf(pos, body);
  figure.SetMaterial("");
  figure.Trigger("Appear");
  return true;
}

void BattleBodies::RemoveDeadEnemies() {
  for (int pos = FirstEnemyPlace; pos <= BattlePlaces; ++pos)
    if (m_Bodies[pos].Died) {
      m_Bodies[pos].Obj.Destroy();
      m_Bodies[pos] = {};
    }
}

void BattleBodies::Remove(int pos) {
  // An own hero's node is left visible here; the place forgets it all the same.
  if (!IsOwnPlace(pos)) m_Bodies.at(pos).Obj.SetActive(false);
  m_Bodies.at(pos) = {};
  m_Alive[pos] = false;
}

// Equal ranks replace each other, so the later one wins. Sheep (2) covers Petrified (1), but
// Petrified does not cover Exiled (3).
bool BattleBodies::GetIsBuffReplace(BodyLook now, BodyLook entering) {
  const auto rank = [](BodyLook look) {
    switch (look) {
      case BodyLook::Normal:
        return 0;
      case BodyLook::Petrified:
        return 1;
      case BodyLook::Sheep:
      case BodyLook::PhysicallyExiled:
        return 2;
      default:
        return 3;
    }
  };
  return rank(entering) >= rank(now);
}

bool BattleBodies::Takes(int pos, BodyLook look) const {
  const Body& body = m_Bodies.at(pos);
  return body.Obj && m_Alive[pos] && GetIsBuffReplace(body.Look, look);
}

void BattleBodies::SetLook(int pos, BodyLook look) {
  if (!Takes(pos, look)) return;
  FigureOf(pos, m_Bodies[pos]).SetMaterial(MaterialOf(pos, look));
  m_Bodies[pos].Look = look;
}

void BattleBodies::EndLook(int pos, BodyLook look) {
  Body& body = m_Bodies.at(pos);
  // A status that ends after another look has covered it must not wipe that other look.
  if (!body.Obj || !m_Alive[pos] || body.Look != look) return;
  body.Look = BodyLook::Normal;
  FigureOf(pos, body).SetMaterial("");
}

void BattleBodies::Transform(int pos, BodyLook look, const host::Template& shape) {
  if (!Takes(pos, look) || !shape) return;
  Body& body = m_Bodies[pos];
  const Node slot = SlotOf(pos, body), figure = FigureOf(pos, body);
  // The figure may be parked next and should come back without the old status on it.
  figure.SetMaterial("");
  if (body.Parked) {
    figure.Destroy();  // one shape takes the place of another
  } else {
    // Frees the name for the new shape: "hero" becomes "hero1", and FigureOf then finds the shape.
    figure.SetName(FigureName(pos) + "1");
    figure.SetActive(false);
    figure.MoveFirst();
    body.Parked = figure;
  }
  shape.Create(slot).SetName(FigureName(pos));
  body.Look = body.Shape = look;
}

void BattleBodies::EndTransform(int pos, BodyLook look) {
  Body& body = m_Bodies.at(pos);
  // Compares the shape and not the look, since a stronger look may have come over it. If Exiled
  // covers Sheep, the end of Sheep still has to restore the figure.
  if (!body.Obj || !m_Alive[pos] || body.Shape != look) return;
  ShowOwnFigure(pos, body);
  if (body.Look == look) body.Look = BodyLook::Normal;
  // The material went with the destroyed shape, so a look that outlasts it is put on the own
  // figure again.
  FigureOf(pos, body).SetMaterial(MaterialOf(pos, body.Look));
}

void BattleBodies::ShowOwnFigure(int pos, Body& body) {
  if (!body.Parked) return;
  // Must come before the renaming, while the name still belongs to the borrowed shape.
  FigureOf(pos, body).Destroy();
  body.Parked.SetName(FigureName(pos));
  body.Parked.SetActive(true);
  body.Parked = {};
  body.Shape = BodyLook::Normal;
}
