/*
 * A seeded random player taps about in the game for 250 steps, and the test fails when gold leaves
 * his purse in a sum that no label had shown him. A step reads the numbers on the screen, taps a
 * node picked by inReach, adds up what a gold listener reports and looks for that sum among the
 * numbers read. The constructor arranges the server's state, so it stands before startAs and
 * enterGame. The numbers outlive their step, since a price may have been read on the screen before
 * this one.
 */
#include "engine/files/Preferences.h"
#include "engine/text/Label.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/times.h"
#include "game/core/global.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/boosts/boostsPages.h"
#include "game/screens/events/eventsPages.h"
#include "game/screens/forge/forgePages.h"
#include "game/screens/goods/goodsPages.h"
#include "game/screens/player/playerPages.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "localserver/Player.h"
#include "localserver/World.h"
#include "localserver/events/events.pb.h"
#include "support/GameWalk.h"
#include <algorithm>
#include <functional>
#include <random>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace
{
struct Visit {
    const char *account;
    int day; // of the kingdom: on the sixth the shops are cheaper
};

// Spends his gold wherever he can, with double taps and without being asked. What he pays must have stood on
// the screen before his finger came down.
class Spender : public GameWalk, public testing::WithParamInterface<Visit>
{
protected:
    Spender()
    {
        server.world.transaction([this] {
            // The founding is set back by whole days from the server's own clock: day 6 gives now
            // minus 6 * ONE_DAY_SEC, day 0 a kingdom founded this very moment.
            server.world.state<saved::Events>().set_founded(std::int64_t(server.world.now()) -
                                                            GetParam().day * ONE_DAY_SEC);
            // Gold stands in for the wood that he lacks. He lacks no food: what his troops have eaten of it
            // since the last minute is told with the next.
            Player &player = *server.world.rolesOf(GetParam().account).front();
            player.change({{FOOD, 1'000'000'000}, {WOOD, -player.count(WOOD)}});
        });
    }

    void step()
    {
        if (random() % 10 == 0)
            openSomePage();
        const std::vector<Node *> choice = inReach();
        if (choice.empty())
            return openSomePage();
        Node &chosen = *choice[random() % choice.size()];
        // Name and place are copied before the taps, since a tap may close the page and take the
        // node with it.
        const std::string name = nameOf(chosen);
        const Vec2 place = chosen.worldBox().center();
        // seen takes the numbers of this moment, before those of the last step: a price read on a
        // button still counts when this tap is on the window that the button opened.
        const std::set<std::string> before = std::exchange(seen, numbersIn(*stage().scene()));
        std::int64_t paid = 0; // without what he gains by it: a chest holds gold, too
        // The listener adds up the drops and skips the rises: from 1000 to 860 and then to 910 is
        // 140 paid, not 90. Two drops of 140 make 280, so a double tap that buys twice passes only
        // if 280 could be read as well. It writes to paid by reference and must not outlive this
        // step.
        const Subscription purse = playerMgr().addObjectIDEventListener(
            GOLD, 0, [&paid, had = playerMgr().GetGoodsCount(GOLD)](auto &) mutable {
                const std::int64_t has = playerMgr().GetGoodsCount(GOLD);
                paid += std::max<std::int64_t>(0, std::exchange(had, has) - has);
            });
        for (int taps = 1 + int(random() % 2); taps > 0; --taps) {
            stage().touch(TouchPhase::Began, 0, place);
            stage().touch(TouchPhase::Ended, 0, place);
            waitUntil([] { return false; }, 0.3);
        }
        // A condition that never holds makes this a plain pause; the next line goes on as soon as
        // btnStatus is set, or after 5 seconds without it.
        waitUntil([] { return false; }, 0.3);
        waitUntil([] { return global().btnStatus; }, 5);
        if (paid == 0)
            return;
        hasBought = true;
        const std::string price = convertkDecimalStyle(paid);
        if (seen.contains(price) || before.contains(price))
            return;
        std::string read;
        for (const std::string &number : seen)
            read += " " + number;
        ADD_FAILURE() << paid << " gold was paid at " << name << ", where he had read" << read;
        keepPicture("failures/unseen_price.png");
    }

    bool hasBought = false;

private:
    void openSomePage()
    {
        constexpr std::int64_t Kinds[] = {Build_Cate::Build_Castle, Build_Cate::Build_Farm,
                                          Build_Cate::RouletteControll};
        // Back to the main screen, until the game asks whether he wants to leave it.
        for (int windows = 0; windows < 9 && all("alert_2").empty(); ++windows)
            back(), advance(0.3);
        if (!all("alert_2").empty())
            tap("alert_2");
        const std::int64_t id = Kinds[random() % 3] + std::int64_t(random() % 20);
        const BuildingItem *building = cityMgr().city().GetHighestBuilding(id);
        const JumpPage *page = pageOf(id);
        // A building's page needs a building that stands, whose id is passed on; from
        // RouletteControll upwards a page opens without one, with a default id. What is left falls
        // to Others.
        if (page && (building || id >= Build_Cate::RouletteControll))
            page->open(building ? building->id : ObjectId());
        else
            Others[random() % std::size(Others)]();
        advance(1);
    }
    // Prices a dozen times: they are what he has come for.
    static std::vector<Node *> inReach()
    {
        std::vector<Node *> found;
        const std::function<void(Node &)> look = [&](Node &node) {
            if (!node.isVisible())
                return;
            constexpr std::string_view Useless[] = {"", "img_bg", "panel_veil", "btn_pay", "btn_recharge"};
            const bool isUseless = std::ranges::count(Useless, node.name()) > 0;
            if (node.isTouchEnabled() && !isUseless && obstacleTo(node).empty()) {
                const auto *button = dynamic_cast<const Button *>(&node);
                // Copies weigh the draw: one price among eight plain nodes has 12 of the 20
                // entries, so it is chosen three times in five.
                found.insert(found.end(), button && button->isPrice() ? 12 : 1, &node);
            }
            for (const auto &child : node.drawnOrder())
                look(*child);
        };
        look(*stage().scene());
        return found;
    }
    static std::set<std::string> numbersIn(Node &node)
    {
        std::set<std::string> numbers;
        const std::function<void(Node &)> look = [&](Node &each) {
            if (!each.isVisible())
                return;
            if (const auto *label = dynamic_cast<const Label *>(&each)) {
                constexpr const char *Signs = "0123456789,.kmb";
                const std::string &text = label->text();
                for (std::size_t end, at = text.find_first_of("0123456789"); at != text.npos;
                     at = text.find_first_of("0123456789", end)) {
                    // A number runs from a digit to the first character outside Signs: "x1,500
                    // left" gives 1,500, and 12.5k stays whole. At the end of the text npos is cut
                    // to its size, and the next search from there ends the loop.
                    end = std::min(text.find_first_not_of(Signs, at), text.size());
                    numbers.insert(text.substr(at, end - at));
                }
            }
            for (const auto &child : each.drawnOrder())
                look(*child);
        };
        look(node);
        return numbers;
    }
    static std::string nameOf(const Node &node)
    {
        std::string name = node.name();
        for (const Node *above = node.parent(); above; above = above->parent())
            if (above->name().ends_with("Controller") || above->name().ends_with("Layer"))
                return above->name() + "/" + name;
        return name;
    }

    static constexpr void (*Others[])() = {[] { openPage(CraftPage); },        [] { openPage(DustPage); },
                                           [] { openPage(WheelPage); },        [] { openPage(ExteriorPage); },
                                           [] { openPage(WallPage); },         [] { openPage(BuffShopPage); },
                                           [] { openPage(AllianceTechPage); }, [] { openPage(ShopBagPage); }};
    std::set<std::string> seen;
    // The fixed seed draws the same numbers in each run, and the new fixture of each visit starts
    // them again.
    std::mt19937 random{7};
};
}

TEST_P(Spender, PaysOnlyWhatHeHasSeen)
{
    constexpr int Steps = 250;
    startAs(GetParam().account);
    enterGame();
    preferences().set("instant_setting", std::string("off"));
    for (int i = 0; i < Steps; ++i)
        step();
    // Without a purchase the steps would have compared no price at all.
    EXPECT_TRUE(hasBought);
}

// The names come out as settledOnDay0 or veteranOnDay6; the test framework wants them unique and
// without spaces.
INSTANTIATE_TEST_SUITE_P(, Spender,
                         testing::Values(Visit{"settled", 0}, Visit{"settled", 6}, Visit{"veteran", 0},
                                         Visit{"veteran", 6}),
                         [](const auto &visit) {
                             return visit.param.account + std::string("OnDay") +
                                    std::to_string(visit.param.day);
                         });
