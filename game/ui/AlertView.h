#pragma once

// From now on the alerts of the phone's stand-in are drawn over whatever the screen shows, also before there
// is any game.
void drawAlerts();
