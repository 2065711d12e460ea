#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Host/Scene/Record.h"

namespace host::scene {

class Element;

enum class Moves { X, Y, Scale, ScaleX, ScaleY, Turn, Opacity, Brightness, Fill, Active };

// How one value of one node goes through time.
struct Track {
  struct Key {
    double at, value;
  };
  std::string target;  // a path below the animated node; empty: itself
  Moves moves = Moves::X;
  std::vector<Key> keys;
  bool loops = false;  // moves on from its end to its beginning

  // Smooth, without swinging beyond the keys. It sets off at once and comes to rest at its last key.
  double At(double seconds) const;
};

struct Motion {
  std::string name;
  std::vector<Track> tracks;
  double length = 0;
  bool loop = false;
  std::string then;  // what is triggered at its end
};
std::shared_ptr<const Motion> ReadMotion(const Element& element);

// Plays a node's motions, one at a time: "Open" when the node comes into sight, else "Idle" if there is one. What a
// motion does to its nodes lasts until the next one begins.
class Animator : public Part {
 public:
  std::unique_ptr<Part> Copy() const override;
  void OnShown(Record& record) override;
  void OnHidden(Record& record) override;
  void OnFrame(Record& record, double game, double real) override;

  void Trigger(Record& record, const std::string& name);
  void Stop(Record& record, const std::string& name);  // if it is the one that plays
  void SetOn(Record& record, bool on);

  std::vector<std::shared_ptr<const Motion>> motions;
  std::map<std::string, std::function<void()>, std::less<>> ends;  // by motion; "" is the opening's
  std::optional<Clock> clock;  // none: game time in the battle scene, real time on screens
  double speed = 1;

 private:
  bool Play(Record& record, std::string_view name);  // false: there is no such motion
  void Advance(Record& record, double seconds);
  void Apply(Record& record);
  void Rest();
  void Report(const std::string& name);

  std::shared_ptr<const Motion> m_Motion;
  std::vector<Node> m_Targets;  // one for each track of the motion
  double m_Time = 0;
  bool m_On = true;
  bool m_Running = false;          // the motion's end hasn't come yet; loops report the end of their first round
  bool m_Shown = false;            // this showing has not reported the end of its opening yet
  std::string m_Wanted;            // triggered while out of sight
  std::vector<std::string> m_Due;  // ends to report in the next frame
};

}  // namespace host::scene
