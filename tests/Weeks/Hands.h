#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "Kit/Pupil.h"

// How a player who is left to himself gets about. He presses only what a finger reaches. Whatever comes between two
// presses he deals with: he reads a notice away, skips a story, and follows a lesson to its end.
class Hands : public Pupil {
 protected:
  // Does that from the home hub and goes back there. A lesson leads him astray: he begins anew after it.
  void FromHome(const std::function<void()>& errand);

  void Do(std::string_view screen, const std::string& path);  // presses; throws when it never comes into reach
  void Do(Node button);
  void Reach(std::string_view screen);  // until it is shown and has its answers
  void Leave(std::string_view screen);  // by the ways out, until it is gone
  void Fight();                         // from the press that begins it to its result

  static bool Sees(std::string_view screen, const std::string& path);
  static Node FirstInSight(Node below, std::string_view name);  // empty when there is none

 private:
  struct LedAstray {};

  void Await(const std::function<bool()>& isSo, const std::string& what, double seconds = 20);
  bool IsHeldUp();
  void TakeWayOut(std::string_view screen = {});
  void GoHome();
  void LeadTheHeroes();

  int m_Frame = 0;
  Node m_Hub;  // as he found it last
};
