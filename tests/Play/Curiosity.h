#pragma once
#include <algorithm>
#include <cmath>
#include <map>
#include <string>
#include <vector>

// Learns which buttons lead, at once or by way of others, to what has seldom been pressed: so a player who otherwise
// chooses blindly gets to the far ends of the game. Buttons whose paths differ only in long numbers are of one kind.
class Curiosity {
 public:
  static std::string KindOf(const std::string& path) {
    std::string kind;
    for (size_t at = 0; at < path.size();) {
      const size_t end = std::max(at + 1, std::min(path.find_first_not_of("0123456789", at), path.size()));
      if (end - at <= 2) kind += path.substr(at, end - at);
      at = end;
    }
    return kind;
  }

  double Promise(const std::string& kind) const {
    const auto known = m_Known.find(kind);
    return known == m_Known.end() ? 1 : known->second.Promise;
  }

  // After a press of that kind these could be pressed.
  void Learn(const std::string& pressed, const std::vector<std::string>& next) {
    Known& known = m_Known[pressed];
    double best = 0;
    for (const std::string& kind : next)
      if (kind != pressed) best = std::max(best, Promise(kind));
    known.Promise =
        std::max(known.Charm / (known.Charm + ++known.Presses), std::lerp(known.Promise, Fading * best, 0.7));
  }

  // He tires of that kind more slowly.
  void Favour(const std::string& kind) { m_Known[kind].Charm = 5; }

 private:
  static constexpr double Fading = 0.8;  // of a promise with each press that lies before it
  struct Known {
    int Presses = 0;
    double Charm = 1, Promise = 1;
  };
  std::map<std::string, Known> m_Known;
};
