/*
 * Asks for each library of the player's store and passes the cities found in the replies to
 * cityMgr. A library stays in pending from its request until it arrives without an error; once
 * none is left, dataLoadMgr hears that all are there.
 */
#include "game/items/ItemCenter.h"
#include "game/city/CityMgr.h"
#include "game/core/DataLoadMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/constants/ErrDefine.h"
#include "proto/StoreHouse.pb.h"

namespace
{
// They are numbered from 0, so 0 to 8 are requested.
constexpr int Libraries = 9;
}

ItemCenter &itemCenter()
{
    return sharedMgr<ItemCenter>();
}

ItemCenter::ItemCenter()
{
    on(CMD_STORE_HOUSE, STC_REQUEST_ITEM_STORE_HOUSE_BACK, &ItemCenter::LibraryBack);
}

void ItemCenter::ReqInitGameData()
{
    for (int library = 0; library < Libraries; ++library)
        request(library);
}

void ItemCenter::request(int library)
{
    pending.insert(library);
    tutorial::StoreHouseMsg message;
    message.set_cate(library);
    send(CMD_STORE_HOUSE, CTS_REQUEST_ITEM_STORE_HOUSE, message);
}

void ItemCenter::LibraryBack(const tutorial::StoreHouseMsg &library)
{
    if (library.err() != Err_None) {
        // A failed library stays in pending, asked again or not, so the final callback doesn't
        // come before it has arrived.
        if (dataLoadMgr().askAgain(library.cate()))
            request(library.cate());
        return;
    }
    for (const auto &item : library.item())
        if (item.has_citydata())
            cityMgr().AddData(item.citydata());
    pending.erase(library.cate());
    dataLoadMgr().libraryArrived();
    if (pending.empty())
        dataLoadMgr().ItemCenterCallBack();
}
