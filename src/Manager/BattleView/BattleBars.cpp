/*
 * Moves the bars of the battle a step each frame towards targets that the setters leave in a Bar.
 * Update walks the places and runs shield, energy and health in that order. Health goes through
 * one Layer for a plain hero and through MoveBoss for a boss, which hands more than three layers
 * to MoveManyLayers. In a Layer the back image trails the current fill of the front one, not the
 * target, so a loss shows as a residue that closes later.
 */
#include "Manager/BattleView/BattleBars.h"

#include <cmath>
#include <string>
#include <utility>

using host::Node;

namespace {
constexpr double MinBlood = 0.05;             // what stands for the last bit of health or energy
constexpr double LastBit = 0.01;              // less would look empty
constexpr double BloodSpeedTop_Value = 0.04;  // gaps at which the fills snap to their targets
constexpr double BloodSpeedDown_Value = 0.03;
constexpr double BloodTopSpeed = 10;
constexpr double BloodDOwnSpeed = 15;
}  // namespace

void EasedFill::Set(double fill) {
  // An unchanged fill does not touch the image, which spares the bars at rest any work.
  if (fill == m_Fill) return;
  m_Fill = fill;
  m_Image.SetFill(fill);
}

void EasedFill::Lead(double target) {
  // A target of 0.005 becomes 0.05, so a hero who is barely alive still shows something.
  if (target > 0 && target < LastBit) target = MinBlood;
  const double gap = m_Fill - target;
  if (gap > BloodSpeedTop_Value && target > 0 && target <= MinBlood) return Set(MinBlood);  // shows at once
  // From 1 towards 0.5 the first step goes to 0.95, the next to 0.905. Such steps shrink without
  // ever arriving, hence the snap once the gap is 0.04 or less.
  Set(std::abs(gap) <= BloodSpeedTop_Value ? target : m_Fill - gap / BloodTopSpeed);
}

void EasedFill::Trail(double target) {
  const double gap = m_Fill - target;
  Set(std::abs(gap) <= BloodSpeedDown_Value ? target : m_Fill - gap / BloodDOwnSpeed);
}

void BattleBars::Add(int pos, Node bar, int spMax, int bossLayers) {
  Bar& made = m_Bars.at(pos);
  made.Obj = bar;
  made.BossLayers = bossLayers;
  const Node health = bar.Find("Slider_HP");
  const auto layer = [&](const std::string& number) {
    return Layer{EasedFill(health.Find("Real_Fill" + number), 1), EasedFill(health.Find("Fill" + number), 1)};
  };
  if (bossLayers == 0) {
    made.Layers = {layer("")};
  } else {
    made.Layers = {layer("1"), layer("2"), layer("3")};
    // Hides from the front of the list: two layers hide index 0, one layer hides 0 and 1. What
    // stays are the images that MoveBoss drives for that count.
    for (int hidden = 0; hidden < 3 - bossLayers; ++hidden) {
      made.Layers[hidden].Front.Image().SetActive(false);
      made.Layers[hidden].Back.Image().SetActive(false);
    }
  }
  if (const Node energy = bar.TryFind("Slider_EP/Fill")) made.Energy = EasedFill(energy, 0);
  for (int i = 0; i < 4; ++i) {
    const Node pip = bar.TryFind("Slider_SP/SP" + std::to_string(i + 1));
    pip.SetActive(spMax > i);
    made.SP[i] = pip.TryFind("Max");
  }
  // Points may have been told before the bar came, so the new pips take over the stored value.
  SetSP(pos, made.Points);
}

void BattleBars::Show(bool show) {
  for (const Bar& bar : m_Bars) bar.Obj.SetActive(show);
}

void BattleBars::SetEnergy(int pos, double share) {
  m_Bars.at(pos).EnergyTarget = share > 0 && share <= MinBlood ? MinBlood : share;
}

void BattleBars::SetSP(int pos, double points) {
  Bar& bar = m_Bars.at(pos);
  bar.Points = points;
  for (int i = 0; i < 4; ++i) bar.SP[i].SetActive(points > i);
}

void BattleBars::AddShield(int pos, Node bar) {
  // Also sets the target back to -1, so the new shield stays full until SetShield is called.
  RemoveShield(pos);
  m_Bars.at(pos).Shield = bar;
  m_Bars.at(pos).ShieldFill = EasedFill(bar.Find("Hp/Hp"), 1);
}

void BattleBars::RemoveShield(int pos) {
  Bar& bar = m_Bars.at(pos);
  bar.Shield.Destroy();
  bar.Shield = {};
  bar.ShieldTarget = -1;
}

void BattleBars::Update(const std::array<bool, BattlePlaces + 1>& alive, bool waves) {
  for (int pos = 1; pos <= BattlePlaces; ++pos) {
    Bar& bar = m_Bars[pos];
    // Stands before the check for a bar because a shield runs without one too.
    if (bar.Shield && bar.ShieldTarget >= 0) bar.ShieldFill.Lead(bar.ShieldTarget);
    if (!bar.Obj) continue;
    if (bar.Energy.Image()) bar.Energy.Lead(bar.EnergyTarget);
    if (waves && !IsOwnPlace(pos) && !bar.Obj.Active()) continue;
    if (bar.BossLayers == 0)
      bar.Layers[0].Follow(bar.Life);
    else
      MoveBoss(bar);
    // A dead hero's bar waits for its residue to sink to 0.05 before it vanishes.
    if (!alive[pos] && bar.BossLayers < 4 && bar.Layers.back().Back.Fill() <= MinBlood) bar.Obj.SetActive(false);
  }
}

// Two or three layers run out one after the other; each waits until the residue of the one before it is gone.
void BattleBars::MoveBoss(Bar& bar) {
  Layer &first = bar.Layers[0], &second = bar.Layers[1], &last = bar.Layers[2];
  const double life = bar.Life;
  switch (bar.BossLayers) {
    case 1:
      last.Follow(life);
      return;
    case 2:
      // Life 0.75 fills the upper layer by half; the lower one is not touched until that layer's
      // residue is gone.
      if (life > 0.5) return second.Follow((life - 0.5) / 0.5);
      if (life < 0.5 && second.Back.Fill() > 0.01) return second.Follow(0);
      second.Set(0);
      return last.Follow(life * 2);
    case 3:
      if (life > 0.66) return first.Follow((life - 0.66) / 0.33);
      if (life > 0.33) {
        if (first.Back.Fill() > 0.01) return first.Follow(0);
        first.Set(0);
        return second.Follow((life - 0.33) / 0.33);
      }
      if (life < 0.33 && second.Back.Fill() > 0.01) return second.Follow(0);
      first.Set(0);
      second.Set(0);
      return last.Follow(life / 0.33);
    default:
      MoveManyLayers(bar);
  }
}

// More than three layers: the three images take turns, each standing for one share of the health.
void BattleBars::MoveManyLayers(Bar& bar) {
  const double shares = bar.Life * bar.BossLayers;
  const int whole = static_cast<int>(shares);
  double part = shares - whole;
  // A whole number of shares means a full front layer, not an empty one: life 0.4 of 5 layers is 2
  // shares with rest 0, shown as 1.
  if (whole != 0 && part == 0) part = 1;
  static constexpr int Order[3][3] = {{2, 0, 1}, {1, 2, 0}, {0, 1, 2}};  // front, middle, back
  // The middle image of one share is the front image of the next lower one, so it is already full
  // when its turn comes. With 3 whole shares image 2 is in front and 0 behind it; with 2 image 0
  // leads.
  const auto& order = Order[whole == 0 ? 0 : whole % 3];
  bar.Layers[order[0]].Follow(part);
  // In the last share nothing may show through behind the front image, so the others are emptied.
  for (int i = 1; i < 3; ++i) bar.Layers[order[i]].Set(whole == 0 ? 0 : 1);
  if (std::exchange(bar.FrontLayer, order[0]) == order[0]) return;
  for (int i = 2; i >= 0; --i) {  // they are drawn in the order in which they stand
    // Going from back to front, and residue before fill, leaves the front layer's fill on top.
    bar.Layers[order[i]].Back.Image().MoveLast();
    bar.Layers[order[i]].Front.Image().MoveLast();
  }
}
