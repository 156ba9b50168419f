#include "game/ui/pages.h"

void rankingsScreens() {}
