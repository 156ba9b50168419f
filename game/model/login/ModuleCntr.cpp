#include "game/model/login/ModuleCntr.h"
#include "engine/phone/Phone.h"
#include "game/core/ModuleMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/login/DataLoadMgr.h"
#include "game/model/login/RequestDatas.h"
#include "game/model/login/RequestMainSceneData.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopMgr.h"

namespace
{
void askForFirstData()
{
    playerMgr().PlayerProperty();
    itemCenter().ReqInitGameData(); // the managers' own follow
}
}

Subscription ModuleCntr::catchUp()
{
    askForFirstData();
    RequestMainSceneData();
    playerMgr().RequestDailyLoginData();
    shopMgr().GetGrowUpPlanContent();
    cityMgr().DifferentActivities();
    activityMgr().askForFestival();
    return RequestDatas();
}

void ModuleCntr::RefreshGame(std::int64_t playerid)
{
    gModuleMgr().RefreshAllMgr();
    playerMgr().SetPayerid(playerid);
    otherMgr(); // hears of players from the first moment on

    dataLoadMgr().CheckEventError();
    askForFirstData();
    playerMgr().SetToken();
    if (phone().isAndroid())
        playerMgr().SetToken(); // the first one may come before the phone's service knows its token
}
