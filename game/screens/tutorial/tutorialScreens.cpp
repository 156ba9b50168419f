#include "game/ui/pages.h"

void tutorialScreens() {}
