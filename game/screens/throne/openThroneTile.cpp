#include "game/screens/throne/openThroneTile.h"
#include "game/ui/pages.h"

void openThroneTile(const BlockPtr &)
{
    sayNotOpenYet();
}
