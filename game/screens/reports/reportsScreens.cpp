#include "game/ui/pages.h"

void reportsScreens() {}
