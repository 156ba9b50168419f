#include "game/ui/pages.h"

void mapScreens() {}
