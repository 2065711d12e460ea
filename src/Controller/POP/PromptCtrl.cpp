#include "UIScripts/Screen.h"

#include "View/POP/PromptPanel.h"

// An empty screen, which nothing opens.
using PromptCtrl = Screen<PromptPanel>;

REGISTER_SCREEN(PromptCtrl, Prompt);
