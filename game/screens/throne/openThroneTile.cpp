/*
 * Opens the guardians' popup for an NPC camp and the barracks popup for any other tile with throne
 * data.
 */
#include "game/screens/throne/openThroneTile.h"
#include "game/screens/throne/StarFieldTempleBarracksLayer.h"
#include "game/screens/throne/StarFieldTempleNPCLayer.h"

void openThroneTile(const BlockPtr &tile)
{
    if (!tile->throneData)
        return;
    if (tile->cate == Block_NPCCity)
        make<StarFieldTempleNPCLayer>(tile)->open();
    else
        make<StarFieldTempleBarracksLayer>(tile)->open();
}
