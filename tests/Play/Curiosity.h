#pragma once
#include <map>
#include <string>
#include <vector>

// Learns which moves lead, at once or by way of others, to what has seldom been done: so a player who otherwise
// chooses blindly gets to the far ends of the game.
class Curiosity {
 public:
  // Buttons whose paths differ only in long numbers are of one kind.
  static std::string KindOf(const std::string& path);

  double Promise(const std::string& kind) { return m_Known[kind].Promise; }

  // After a move of that kind these could be made.
  void Learn(const std::string& made, const std::vector<std::string>& next);

  // How slowly he tires of that kind; 1 is usual.
  void SetCharm(const std::string& kind, double charm) { m_Known[kind].Charm = charm; }

 private:
  struct Known {
    int Made = 0;
    double Charm = 1, Promise = 1;
    std::vector<const Known*> Next;  // the last time
    void Weigh();
  };
  std::map<std::string, Known> m_Known;
  int m_Moves = 0;
};
