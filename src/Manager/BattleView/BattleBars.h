#pragma once
#include <array>
#include <vector>

#include "EventSystem/BattleEvents.h"
#include "Host/Node.h"

// A filled part of a bar that runs towards its target a share of the gap each frame, whatever the battle's speed.
class EasedFill {
 public:
  EasedFill() = default;
  explicit EasedFill(host::Node image, double fill) : m_Image(image), m_Fill(fill) { m_Image.SetFill(fill); }
  // Quick and close: a tenth of the gap. While some health is left, a sliver stays in sight.
  void Lead(double target);
  // The residue of a loss: a fifteenth of the gap.
  void Trail(double target);
  void Set(double fill);
  double Fill() const { return m_Fill; }
  host::Node Image() const { return m_Image; }

 private:
  host::Node m_Image;
  double m_Fill = 0;
};

// The bars over the bodies: health with its fading residue, energy, the pips of the trigger skill, and a shield. A boss
// shows its health in layers. Events only set targets; the bars run there by themselves.
class BattleBars {
 public:
  // Takes over a bar that stands over a body; it runs to what the hero has told since Forget. `bossLayers` is above 0
  // for a boss.
  void Add(int pos, host::Node bar, int spMax, int bossLayers = 0);
  bool Has(int pos) const { return static_cast<bool>(m_Bars.at(pos).Obj); }
  host::Node Obj(int pos) const { return m_Bars.at(pos).Obj; }
  void Forget(int pos) { m_Bars.at(pos) = {}; }
  void Show(bool show);  // all of them

  void SetLife(int pos, double share) { m_Bars.at(pos).Life = share; }
  void SetEnergy(int pos, double share);
  void SetSP(int pos, double points);

  void AddShield(int pos, host::Node bar);
  void RemoveShield(int pos);
  void SetShield(int pos, double share) { m_Bars.at(pos).ShieldTarget = share; }

  // Once a frame. An enemy's bar in waves stands still while it is hidden.
  void Update(const std::array<bool, BattlePlaces + 1>& alive, bool waves);

 private:
  struct Layer {
    EasedFill Front, Back;
    void Follow(double target) {
      Front.Lead(target);
      Back.Trail(Front.Fill());
    }
    void Set(double fill) {
      Front.Set(fill);
      Back.Set(fill);
    }
  };
  struct Bar {
    host::Node Obj, Shield;
    std::vector<Layer> Layers;  // one, or a boss's three of which the last stays longest
    EasedFill Energy, ShieldFill;
    std::array<host::Node, 4> SP;
    int BossLayers = 0, FrontLayer = 0;
    double Life = 1, EnergyTarget = 0, ShieldTarget = -1, Points = 0;
  };
  static void MoveBoss(Bar& bar);
  static void MoveManyLayers(Bar& bar);

  std::array<Bar, BattlePlaces + 1> m_Bars;
};
