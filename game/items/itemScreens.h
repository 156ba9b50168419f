#pragma once

// Fills screens(): from now on, a time that takes too long and resources that are missing lead to the items
// that help, and what the player gains flies to where it is kept.
void installItemScreens();
