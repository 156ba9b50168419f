/*
 * Sets up a market, a gold mine, allies and their requests by sending sample notices through hear,
 * then opens the trade screens on that data. The build helper sends the city's state and open adds
 * the page on top, so the data is in place before a page is shown. hearAllies only delivers data
 * and opens nothing.
 */
#include "game/app/gallery/tradeSamples.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/sampleCity.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/tiles.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/city/trade/DonateSlaveLayer.h"
#include "game/screens/city/trade/MarketHelpController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
constexpr int Market = Build_Cate::Build_Market, Mine = Build_Cate::Build_Gold, MineLevel = 3;

// With secondsOfWork at 0 the mine is idle: no gold listed, not collecting, countdown 0. With 4250
// it lists 126 gold, is collecting, and its countdown is the moment 4250 seconds from now. The
// mine data goes out whichever building is asked for.
void build(int kind, int secondsOfWork = 0, std::int64_t helpers = 160)
{
    tutorial::CityDataPB notice = sampleCity();
    write(*addBuilding(notice, kind, MineLevel).mutable_resource()->add_resourcelist(),
          {GOLD, secondsOfWork ? 126 : 0});
    auto &mine = *notice.mutable_goldmine();
    mine.set_accumulativeexp(740);
    mine.set_accumulativeslave(helpers);
    mine.set_lastgoldrequesttime(1);
    mine.set_restdonatetime(4);
    mine.set_iscollecting(secondsOfWork > 0);
    mine.set_goldproductcountdown(secondsOfWork ? fromNow(secondsOfWork) : 0);
    hear(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, notice);
    cityMgr().SetCityPos(45, 50);
}

void open(int kind, int secondsOfWork = 0, std::int64_t helpers = 160)
{
    build(kind, secondsOfWork, helpers);
    // The building kind stands in for both parts of the id.
    pageOf(kind)->open({kind, kind});
}
}

void openMarket()
{
    open(Market);
}

void hearAllies()
{
    tutorial::AllianceSupportListPB members;
    tutorial::NotityCityListPB cities;
    for (int place = 0; place < 8; ++place) {
        auto &city = *cities.add_listdata();
        city.set_playerid(FirstSampleAlly + place);
        write(*city.mutable_cityid(), {CityOnMap, city.playerid()});
        // Place 0 lies at 48, 52, the point that openTransport passes for FirstSampleAlly, and
        // place 7 at 69, 45.
        city.mutable_point()->set_x(48 + 3 * place);
        city.mutable_point()->set_y(52 - place);
        auto &member = *members.add_list();
        member.set_playerid(city.playerid());
        *member.mutable_city() = city.cityid();
    }
    hear(CMD_NOTITY_MODULE, STC_NOTITY_CITYDATA, cities);
    hear(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_SUPPORT_LIST_BACK, members);

    tutorial::ResourceHelpListPB requests;
    // Only two of the eight allies ask for help. Ally 3 wants stone and food within 9300 seconds,
    // ally 5 only stone within 15500.
    for (const int place : {3, 5}) {
        auto &request = *requests.add_resourcehelplist();
        request.set_playerid(FirstSampleAlly + place);
        request.set_remaining(fromNow(3100 * place));
        request.add_resourceidlist(STONE);
        if (place == 3)
            request.add_resourceidlist(FOOD);
    }
    hear(CMD_ALLIANCE_MODULE, STC_GET_RESOURCEHELP_LIST_BACK, requests);
}

void openTransport()
{
    build(Market);
    MarketHelpController::Show(FirstSampleAlly, {48, 52});
    // Finds the slider on the topmost controller, so this has to follow Show directly.
    gNavigationController()->topViewController()->part<Slider>("slider").slideTo(40);
}

void openGoldMine()
{
    open(Mine);
}

void openGoldMineReady()
{
    // Supplies exactly the number of helpers the rules ask for at MineLevel, the level that build
    // gives the mine, so the two stay in step if the level changes.
    open(Mine, 0, BuildLT::GetGoldOreNeedSlave(Mine, MineLevel));
}

void openGoldMineAtWork()
{
    open(Mine, 4250);
}

void openDonation()
{
    build(Mine);
    tutorial::CityDataListPB notice;
    auto &city = *notice.add_citydatalist();
    // Copies the whole sample city first; the assignment would wipe the helper count if it came
    // after it.
    city = sampleCity();
    write(*city.mutable_cityresource()->add_resourcelist(), {SLAVE_COUNT, 7});
    hear(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, notice);
    make<DonateSlaveLayer>(FirstSampleAlly)->open();
}
