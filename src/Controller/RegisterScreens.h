#pragma once

class UIManager;

// Binds every screen of the game to its controller.
void RegisterScreens(UIManager& ui);
