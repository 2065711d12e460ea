#pragma once

// Tells the player what a result code of the server means.
void OpenErrorDesPanel(int code);
