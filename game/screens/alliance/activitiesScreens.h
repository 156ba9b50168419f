#pragma once

// The pages of what an alliance's members do together, and the red packet that shows itself when it is
// opened.
void activitiesScreens();
