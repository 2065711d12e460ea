#pragma once
#include "EventSystem/Event.h"

// Notes in the log when the player enters and leaves the main city.
class LDirector {
 public:
  LDirector();

 private:
  Listener m_Enter, m_Exit;
};
