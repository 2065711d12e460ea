/*
 * Subscribes two log writers on construction and keeps their listeners as members.
 */
#include "Director/LDirector.h"

#include "Debug/Log.h"
#include "EventSystem/EventDefine.h"

LDirector::LDirector()
    : m_Enter(EVENT_MAINCITY_ENTER.Add([] { Log::Info("进入主城"); })),
      m_Exit(EVENT_MAINCITY_EXIT.Add([] { Log::Info("离开主城"); })) {}
