/*
 * Checks the verdict on whether a technology can be researched, by feeding the managers as the
 * server would and asking TechnologyLogic afterwards. ResearchRules::prepare() clears the
 * managers, then sends one storehouse message that holds a city with its resources, an institute
 * and the technologies known so far. Since the managers are shared and outlive a single question,
 * prepare() has to run before each new situation. The tests then look at the state that blocks a
 * research, at its time and its price in gold, and at whether an academy counts as idle.
 */
#include "game/model/research/TechnologyLogic.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/map.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/queues.h"
#include "game/core/constants/technologies.h"
#include "game/core/constants/tiles.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/research/TechnologyLT.h"
#include "proto/BuffPB.pb.h"
#include "support/GameTest.h"
#include <cmath>
#include <vector>

namespace
{

// The level is the one already reached, so a question about the technology concerns lv + 1. With
// seconds left at 0 nothing is under way; a value such as 60 makes the research occupy the queue.
struct Known {
    std::int64_t id;
    int lv;
    std::int64_t seconds = 0; // of its research
};

struct Case {
    const char *what;
    int institute;
    std::int64_t resources; // of each
    std::vector<Known> technologies;
    std::int64_t asked;
    OperateState state;
};

class ResearchRules : public GameTest
{
protected:
    // Replaces whatever an earlier call has set up. Without the two Refresh() calls a technology
    // of the case before, for example a running Masonry, could still hold the queue in the next
    // one.
    void prepare(int institute, std::int64_t resources, const std::vector<Known> &technologies)
    {
        // A fixed clock keeps the remaining times independent of the moment at which the test
        // runs.
        scheduler().setUnixTime(1'700'000'000);
        cityMgr().Refresh();
        researchInstituteMgr().Refresh();
        tutorial::StoreHouseMsg library;
        auto &city = *library.add_item();
        city.mutable_objectid()->set_objectid(CityOnMap);
        for (const std::int64_t resource : {SILVER, FOOD, WOOD, STONE, ORE}) {
            write(*city.mutable_citydata()->mutable_cityresource()->add_resourcelist(),
                  {resource, resources});
        }
        auto &building = *city.mutable_citydata()->add_buildinglist();
        building.mutable_buildingid()->set_objectid(Build_Cate::Build_Institute);
        building.mutable_mapblock()->set_lv(institute);
        for (const Known &known : technologies) {
            auto &item = *library.add_item();
            item.mutable_objectid()->set_objectid(int(known.id));
            item.mutable_technologydata()->set_lv(known.lv);
            // The seconds serve as the timer's id as well, so an idle technology gets the id 0 and
            // a running one an id that isn't 0.
            item.mutable_technologydata()->mutable_timeinfo()->set_timeid(known.seconds);
            item.mutable_technologydata()->mutable_timeinfo()->set_remaining(known.seconds);
        }
        say(CMD_STORE_HOUSE, STC_REQUEST_ITEM_STORE_HOUSE_BACK, library);
    }
};
}

TEST_F(ResearchRules, SayWhatStandsInTheWay)
{
    using enum OperateState;
    // The price comes from the rules and not from a literal, so the cases below sit right at the
    // limit: price - 1 is one silver short, while price is just enough.
    const auto price = std::int64_t(valueOf(TechnologyLT::GetResearchCond(InvestigateTec, 4), SILVER));
    for (const Case &c : {
             // NotCond is the good answer here: no condition stands in the way. The later cases
             // fix the order of the checks when several fail at once: conditions go before
             // resources, and resources before the queue. With Masonry running, institute 4 and 10
             // of each resource give PrepositionLack, institute 5 with the same 10 gives
             // ResourceLack, and institute 5 with the full price gives QueueFull.
             Case{"all is there", 1, 1000, {{InvestigateTec, 0}}, InvestigateTec, NotCond},
             Case{"the institute is too low",
                  4,
                  100000,
                  {{InvestigateTec, 3}},
                  InvestigateTec,
                  PrepositionLack},
             Case{"resources are short", 5, price - 1, {{InvestigateTec, 3}}, InvestigateTec, ResourceLack},
             Case{"another research runs",
                  5,
                  price,
                  {{InvestigateTec, 3}, {Masonry, 1, 60}},
                  InvestigateTec,
                  QueueFull},
             Case{"and resources are short",
                  5,
                  10,
                  {{InvestigateTec, 3}, {Masonry, 1, 60}},
                  InvestigateTec,
                  ResourceLack},
             Case{"and conditions fail",
                  4,
                  10,
                  {{InvestigateTec, 3}, {Masonry, 1, 60}},
                  InvestigateTec,
                  PrepositionLack},
             Case{"nothing is left", 30, 1000000, {{InvestigateTec, 10}}, InvestigateTec, MaxLevel},
             Case{"locked for want of another",
                  30,
                  1000,
                  {{InvestigateTec, 0}},
                  TemperedBlades,
                  PrepositionLack},
             Case{"locked though all is met", 30, 0, {{InvestigateTec, 1}}, TemperedBlades, NotCond},
             Case{"no technology", 30, 1000000, {}, 4711, MaxLevel},
         }) {
        prepare(c.institute, c.resources, c.technologies);
        EXPECT_EQ(int(TechnologyLogic::IsCanResearchTechnology(c.asked).state), int(c.state)) << c.what;
    }
}

TEST_F(ResearchRules, NameTimeAndPrice)
{
    prepare(5, 10, {{InvestigateTec, 3}});
    tutorial::BuffPropertyListPB boosts;
    auto &scholars = *boosts.add_bufflist();
    scholars.mutable_timeinfo()->set_remaining(3600);
    auto &share = *scholars.add_addproperty();
    share.set_addpropertyid(PropertyAdditionID::ResearchSpeed);
    share.set_value(0.07);
    say(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, boosts);

    const auto check = TechnologyLogic::IsCanResearchTechnology(InvestigateTec);
    const double institute =
        valueOf(BuildLT::GetBenefits(Build_Cate::Build_Institute, 5), PropertyAdditionID::ResearchSpeed);
    // The shares are added up before the division, and a started second counts as a whole one. If
    // the institute gave 0.05, 1000 seconds would become 1000 / 1.12 = 892.9, thus 893.
    const double seconds =
        std::ceil(double(TechnologyLT::GetResearchTime(InvestigateTec, 4)) / (1 + 0.07 + institute));
    EXPECT_EQ(check.RealTime, seconds) << "less 7 % by the boost, and what the institute spares";
    EXPECT_EQ(check.Preposition.size(), 2u) << "its own last level and the institute";
    PairList missing = TechnologyLT::GetResearchCond(InvestigateTec, 4);
    EXPECT_EQ(check.ResourceCond.at(SILVER).need, valueOf(missing, SILVER));
    EXPECT_EQ(check.ResourceCond.at(SILVER).have, 10);
    // The city holds 10 of each resource, so gold has to replace the rest alone. The instant price
    // is the gold for the time plus the gold for these missing amounts.
    for (IdValue &resource : missing)
        resource.value -= 10;
    EXPECT_EQ(check.InstantCraft,
              GeneralLogic::GetMinGlod(seconds) + GeneralLogic::ExchangeCoin(missing).gold);
}

TEST_F(ResearchRules, NoticeAnIdleAcademy)
{
    prepare(1, 1000, {{InvestigateTec, 0}});
    EXPECT_TRUE(TechnologyLogic::IsCanTechnology());
    // Emptying the manager takes the open technology away, while the city with its institute stays
    // as it was.
    researchInstituteMgr().Refresh();
    EXPECT_FALSE(TechnologyLogic::IsCanTechnology()) << "nothing is open";
    prepare(1, 1000, {{InvestigateTec, 0, 60}});
    EXPECT_FALSE(TechnologyLogic::IsCanTechnology()) << "it works";
}
