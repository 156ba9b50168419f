#include "game/core/constants/objectCateID.h"
#include "game/core/global.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "support/GameWalk.h"

TEST_F(GameWalk, BeginsWithThePowerOfWhatItHas)
{
    startAs("veteran");
    enterGame();
    advance(1);
    EXPECT_EQ(server.world.find(global().playerid)->count(POWER),
              cityMgr().city().GetBuildingPower() + heroMgr().getHeroPower() +
                  barracksMgr().GetTroopDataPower(ARMY) + barracksMgr().GetTroopDataPower(TRAP_ARMY));
}
