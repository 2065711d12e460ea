#pragma once

// Starts the game in a running host.
void Main();
