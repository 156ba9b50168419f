#pragma once

// Fills screens(): from now on, what managers and rules have to say is seen. Layouts know the game's texts
// and widgets from then on.
void installUi();
