#pragma once

// Writes down what the player has just decided. On a full phone he reads that, and false is the answer; it is
// tried again with the next change, and when the game leaves the screen.
bool keepPreferences();
