#include "game/ui/pages.h"

void throneScreens() {}
