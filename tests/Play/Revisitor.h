#pragma once
#include <map>
#include <string>
#include <vector>

#include "Kit/Evening.h"

// A player who finds what a press has left stale: parts of a full screen that say the same as before it, but would say
// something else if the screen were opened anew. So that only the press can be the reason, he opens the screen anew
// before it too, and chooses each time what he had chosen there. The currency bar he also compares when he comes to a
// screen, whichever way he came.
class Revisitor : public kit::Evening {
 protected:
  std::string StaleParts();              // before each press; a line for each part that the one before left stale
  void Note(const std::string& button);  // which he presses now

 private:
  bool Reopen();
  int64_t Changes() const;  // requests so far that may have changed something on the server

  Node m_Screen;                                 // as he has opened it
  std::map<std::string, std::string> m_Look;     // when it was in front last
  std::vector<std::string> m_Choices, m_Latest;  // presses before that, and since then
  int64_t m_Changes = 0, m_Hour = 0;             // of the server, when he opened it
};
