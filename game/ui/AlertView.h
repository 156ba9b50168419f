#pragma once

// From now on the phone's alerts are drawn over whatever the screen shows, also before there is any game.
void drawAlerts();
