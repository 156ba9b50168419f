#include "game/ui/pages.h"

void mailScreens() {}
