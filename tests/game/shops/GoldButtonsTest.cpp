/*
 * Taps the game's buttons that cost gold, against a local server in the same process, and compares
 * what the server takes with the price that stood on the screen. offers() lists the ways to such a
 * button, comeTo() walks one of them and remembers the price, and countPayments() listens on the
 * server's side for gold that leaves the player. GoldButtons taps hastily on a good line;
 * SilentLine sends the same offers through a tunnel that can swallow orders or answers. enter()
 * has to come first, because the list and the counting both depend on the player who is logged in.
 */
#include "engine/base/find.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/text/Label.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "engine/widget/TextField.h"
#include "game/core/Launcher.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/tasks.h"
#include "game/core/constants/technologies.h"
#include "game/core/constants/times.h"
#include "game/core/constants/troops.h"
#include "game/core/global.h"
#include "game/core/net/CmdPB.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/RouletteMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/alliance/AllianceTechLT.h"
#include "game/screens/alliance/packets/RedPacketLayer.h"
#include "game/screens/alliance/technology/AllianceTechActivate.h"
#include "game/screens/alliance/technology/AllianceTechUpGrade.h"
#include "game/screens/boosts/BuffItemController.h"
#include "game/screens/chat/chatRadioLayer.h"
#include "game/screens/chests/ChestsInfoLayer.h"
#include "game/screens/chests/chestsPages.h"
#include "game/screens/city/buildings/BuildingUpgradeViewController.h"
#include "game/screens/city/buildings/BuyBuildingQueuePopWin.h"
#include "game/screens/city/buildings/DestroyOrDeconstructWindow.h"
#include "game/screens/city/list/NewBuildingListViewController.h"
#include "game/screens/city/pages/CityWallController.h"
#include "game/screens/events/eventsPages.h"
#include "game/screens/events/wheel/WheelSubController.h"
#include "game/screens/forge/craft/CraftLayer.h"
#include "game/screens/forge/forgePages.h"
#include "game/screens/forge/gems/GemDownItemsController.h"
#include "game/screens/goods/PropGetController.h"
#include "game/screens/goods/PropWindow.h"
#include "game/screens/goods/UseItemsController.h"
#include "game/screens/goods/goodsPages.h"
#include "game/screens/heroes/heroActions.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/marches/armies/armyActions.h"
#include "game/screens/marches/tiles/TransmitWindow.h"
#include "game/screens/player/playerPages.h"
#include "game/screens/research/TechnologyUpgradeViewController.h"
#include "game/screens/shops/shopsPages.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/screens/tasks/wall/MedalView.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "localserver/alliance/activities.pb.h"
#include "localserver/events/events.pb.h"
#include "localserver/forge/equipment.h"
#include "localserver/heroes/heroes.h"
#include "localserver/marches/armies.h"
#include "localserver/tasks/tasks.h"
#include "localserver/tasks/tasks.pb.h"
#include "localserver/troops/troops.h"
#include "phone/Tunnel.h"
#include "proto/HeroData.pb.h"
#include "proto/StoreHouse.pb.h"
#include "support/GameWalk.h"
#include <algorithm>
#include <functional>
#include <string>
#include <tuple>
#include <vector>

namespace
{
// One way to spend gold. open() runs when its turn comes and not while the list is built, so it
// can rely on what earlier offers have left behind. The names in taps are looked for one after the
// other; a name that begins with @ is the key of a text on the button.
struct Offer {
    const char *rule;               // of the server, which takes the gold
    std::function<void()> open;     // the page
    std::vector<const char *> taps; // the last one costs gold
    const char *price = "";         // where it stands, if not on the button
};

// Who plays, and on which day of the kingdom: on the sixth the shops are cheaper.
using Customer = std::tuple<const char *, int>;

// Goes through all that costs gold, with a hasty finger.
class GoldButtons : public GameWalk, public testing::WithParamInterface<Customer>
{
protected:
    // Looks the player up by the id that the client has, so it can't be used before the login has
    // filled playerMgr().
    Player &onServer() { return *server.world.find(playerMgr().GetPlayerid()); }

    void trouble(const char *what)
    {
        server.makeTrouble(what, onServer().id);
        advance(0.5);
    }
    // So that gold pays for it, too.
    void loseWood()
    {
        // change() takes a difference, so the negative count brings the wood to exactly zero.
        server.world.transaction([&] { onServer().change(WOOD, -onServer().count(WOOD)); });
        advance(0.5);
    }
    // Else the city can't move.
    void callArmiesHome()
    {
        if (armiesOf(onServer()).empty())
            return;
        // The armies are listed a second time after sendHome(), so that shorten() works on the
        // records as sendHome() has left them. One transaction holds both steps.
        server.world.transaction([&] {
            for (const Army &army : armiesOf(onServer()))
                sendHome(server.world, army);
            for (const Army &army : armiesOf(onServer()))
                server.world.shorten(army.timeid(), ONE_HOUR_SEC);
        });
        ASSERT_TRUE(waitUntil([] { return worldMapMgr().GetArmyList().empty(); }));
    }
    void openBuilding(std::int64_t kind) { openBuildingLayerByObjID(kind, true); }
    static ObjectId lowest(std::int64_t kind)
    {
        // Expects at least one building of this kind in the city, as the smallest element is used
        // without a check.
        return std::ranges::min(cityMgr().city().GetBuildings(kind), {}, &BuildingItem::Lv)->id;
    }
    static ObjectId hero() { return heroMgr().GetHeroListByState(HeroState::Idle).front()->id; }

    // The claimed achievements are kept under the id without its last two digits: an id of 70304
    // would stand under 703. The medal offer below writes its entry that way.
    static constexpr int LastBuilding = MasterBuilderAchievement + 4;
    static constexpr int EmptySlot = 2012; // of every city

    // The order matters. Some offers change the city, the armies or the wheel for those after
    // them, and the hero's captivity closes the list. The parts for a grown city and for an
    // alliance are put in front, the alliance's before the other.
    std::vector<Offer> offers()
    {
        std::vector<Offer> all{
            {"city/buildings",
             [] { openOver<NewBuildingListViewController>(EmptySlot, Build_Cate::Build_Farm); },
             {"btn_instant_build"},
             "lab_gold"},
            {"city/buildings",
             [] { openOver<BuildingUpgradeViewController>(lowest(Build_Cate::Build_Farm)); },
             {"btn_instant_build"},
             "lab_gold"},
            {"troops/training",
             [this] {
                 server.world.transaction([&] { gainTroops(onServer(), {{Caltrops, 1}}); });
                 advance(0.5);
                 openBuilding(Build_Cate::Build_Wall);
             },
             {"btn_add", "btn_instant"},
             "lab_trap_gold"},
            {"troops/hospital",
             [this] { trouble("wound"), openBuilding(Build_Cate::Build_Hospital); },
             {"btn_craft_now"},
             "lab_cure_gold"},
            {"forge/dust", [] { pushPage(DustPage); }, {"panel_slot_10", "@btn_title_sure"}},
            {"forge/fitting",
             [this] {
                 // The sword, the socket and the gem must be the same on both sides: the page is
                 // opened with the very piece, gem and socket number that the server has just been
                 // given. Windows that the news may have raised are closed first, so that they
                 // don't cover it.
                 ObjectId piece;
                 server.world.transaction([&] {
                     piece = givePiece(onServer(), RecruitsSword);
                     setSocket(onServer(), piece, 1, Ruby + 2);
                 });
                 advance(0.5);
                 closeWindows();
                 openOver<GemDownItemsController>(piece, Ruby + 2, 1);
             },
             {"btn_buy_new"}},
            {"heroes/draws",
             [this] { openBuilding(Build_Cate::Build_HeroExpAltar); },
             {"btn_ten"},
             "lab_price_ten"},
            {"heroes/draws",
             [this] { openBuilding(Build_Cate::Build_HeroExpAltar); },
             {"btn_ten", "btn_again"}},
            {"heroes/training", [] { openExperiencePage(hero()); }, {"btn_buy_new", "btn_use"}},
            {"heroes/training",
             [this] {
                 // Gives the first skill a point, so that there is something to reset, and tells
                 // the client of it before the page is opened.
                 server.world.transaction([&] {
                     findHero(onServer(), hero())->mutable_skilllist()->mutable_skilldata(0)->set_value(1);
                     tellHero(onServer(), hero());
                 });
                 advance(0.5);
                 pushPage(HeroSkillPage, HeroNo(hero()));
             },
             {"@btn_title_reset_skill", "btn_use"}},
            {"marches/orders",
             [this] {
                 // This army may still be out when the later offer wants to move the city, which
                 // is why that one calls the armies home before it opens its window.
                 Army army = drawUp(onServer(), {}, {{Slingers, 10}}, BattleQueue_GatherResource);
                 server.world.transaction([&] {
                     takeFromCity(onServer(), army);
                     march(server.world, army, BattleQueue_GatherResource, {5, 5}, 3600);
                 });
                 advance(0.5);
                 openSpeedUp(MarchRecord(marchRecord(server.world, *findArmy(server.world, army.id()))));
             },
             {"btn_buy_new"}},
            {"shops/shops", [] { pushPage(ShopBagPage); }, {"btn_buy_new", "btn_use"}},
            {"shops/shops", [] { screens().openGetResource(FOOD); }, {"btn_buy_new", "btn_use"}},
            {"shops/shops", [] { openGetMore(GEM_GET_MORE_SHOP_ITEM); }, {"btn_buy_new", "btn_use"}},
            {"shops/shops",
             [] { make<PropWindow>(PropWindow::Prop{.objID = AllianceNameCard})->open(); },
             {"btn_use"}},
            {"shops/shops",
             [] { openOver<BuffItemController>(int(PropertyAdditionID::ReduceUpKeep)); },
             {"btn_buy_new"}},
            {"shops/shops",
             [] { make<BuyBuildingQueuePopWin>(3 * ONE_DAY_SEC)->open(); },
             {"btn_buy"},
             "lab_gold"},
            {"shops/shops",
             [this] {
                 callArmiesHome();
                 make<TransmitWindow>(MapPoint{5, 5})->open();
             },
             {"btn_transmit"},
             "lab_gold"},
            {"shops/shops",
             [this] {
                 server.makeTrouble("shop", PVPLOST_SHOP_ITEM);
                 // The shop's page is pushed once the client knows that the shop is open; the
                 // order to open it was given to the server alone.
                 waitUntil([] { return shopMgr().GetShopOpen(PVPLOST_SHOP_ITEM); });
                 pushPage(RevengeShopPage, PVPLOST_SHOP_ITEM);
             },
             {"btn_exchange", "btn_use"}},
            {"shops/shops", [] {}, {"btn_build", "btn_use"}}, // the main screen's second builder
            {"shops/growthFund", [] { pushPage(GrowthPage); }, {"btn_plan"}},
            {"player/exteriors", [] { pushPage(ExteriorPage); }, {"btn_buy1"}},
            {"tasks/quests", [] { pushPage(DailyTaskPage, DAILY_TASK); }, {"btn_right", "btn_use"}},
            {"tasks/medals",
             [this] {
                 server.world.transaction([&] {
                     auto &claimed = *onServer().state<saved::Tasks>().mutable_claimed();
                     // The achievement is entered as claimed on the server, and the medal is then
                     // told to the client. findBy() must find it there, hence the half second
                     // before the window is made.
                     claimed[LastBuilding / 100] = LastBuilding;
                     tellMedal(onServer(), MasterBuilderMedal);
                 });
                 advance(0.5);
                 make<MedalView>(
                     *findBy(taskMgr().GetWallMedal(), MasterBuilderMedal, &Medal::achievementMedalID))
                     ->open();
             },
             {"btn_activate", "@btn_title_sure"}},
            {"chests/chests",
             [this] { trouble("chests"), make<ChestsInfoLayer>(1)->open(); },
             {"btn_open", "btn_open"}},
            {"chests/chests", [] { pushPage(ChestsPage); }, {"btn_down", "btn_strip", "btn_left"}},
            {"chat/chat",
             [this] {
                 make<chatRadioLayer>()->open();
                 advance(1);
                 type("edit_radio", "Hear me");
             },
             {"btn_send"}},
            {"events/roulette", [] { pushPage(RoulettePage); }, {"btn_ex"}},
            {"events/wheel",
             [] {
                 // The wheel's data has to be there before the page is. The two offers that follow
                 // use getSingeWheelData() without asking again, so they need this one to have
                 // gone before.
                 rouletteMgr().ReqGetWheelList();
                 waitUntil([] { return rouletteMgr().getWheelBackState(); });
                 pushPage(WheelPage);
             },
             {"btn_select"},
             "lab_goldNum"},
            {"events/wheel",
             [] { openOver<WheelSubController>(*rouletteMgr().getSingeWheelData()); },
             {"btn_start"},
             "lab_startGoldNum"},
            {"events/wheel", // all that is left on the chosen reel
             [] { openOver<WheelSubController>(*rouletteMgr().getSingeWheelData()); },
             {"btn_select"},
             "lab_goldNum"},
            {"city/culture",
             [this] { trouble("burn"), CityWallController::openCulture(); },
             {"btn_gold_resume"},
             "lab_gold"},
            {"city/buildings",
             [this] {
                 // Takes the next slot, because the first offer of the list has already built a
                 // farm on EmptySlot.
                 loseWood();
                 openOver<NewBuildingListViewController>(EmptySlot + 1, Build_Cate::Build_Loggingfield);
             },
             {"btn_instant_build"},
             "lab_gold"},
            {"city/buildings",
             [this] {
                 loseWood(), openOver<BuildingUpgradeViewController>(lowest(Build_Cate::Build_Loggingfield));
             },
             {"btn_upgrade_now"},
             "lab_gold_now"},
            {"heroes/captivity", // last: nothing else can be tapped before he has read that
             [this] {
                 trouble("captive");
                 askToPayRansom(heroMgr().GetHeroListByState(HeroState::BeCaptured).front()->id);
             },
             {"@btn_title_sure"}},
        };
        // A newcomer has no institute, which yields null, and then the whole part is left out. The
        // same goes for a player without an alliance below.
        if (cityMgr().city().GetHighestBuilding(Build_Cate::Build_Institute))
            std::ranges::copy(ofGrownCity(), std::inserter(all, all.begin()));
        if (allianceBaseMgr().GetAllianceID())
            std::ranges::copy(ofAlliance(), std::inserter(all, all.begin()));
        return all;
    }

    // What a newcomer has yet to build for.
    std::vector<Offer> ofGrownCity()
    {
        // The offer with UseItemsController needs a research under way, since its timer is read
        // without a check. The accounts that have an institute must bring one along.
        return {
            {"research/research",
             [] { openOver<TechnologyUpgradeViewController>(Masonry); },
             {"btn_instant_build"},
             "lab_gold"},
            {"troops/training",
             [this] { openBuilding(Build_Cate::Build_ShootingRange); },
             {"btn_pro_instant"},
             "lab_dm_count"},
            {"forge/craft", [] { openOver<CraftLayer>(RecruitsSword); }, {"btn_craft_now"}, "lab_gold"},
            {"shops/shops",
             [] { openOver<UseItemsController>(researchInstituteMgr().underWay()->timeInfo); },
             {"btn_buy_new", "btn_use"}},
            {"shops/shops",
             [] {
                 const ObjectId farm = cityMgr().city().GetHighestBuilding(Build_Cate::Build_Farm)->id;
                 make<DestroyOrDeconstructWindow>(farm)->open();
             },
             {"btn_destroy"},
             "lab_price"},
        };
    }

    std::vector<Offer> ofAlliance()
    {
        return {
            {"alliance/technologies",
             [this] {
                 // The dearer donation is unlocked twice: in the server's record of the donor, and
                 // in the copy that the window is made from. If the copy alone were changed, the
                 // button would be there but the server wouldn't know of the offer.
                 const int technology = int(allianceExtMgr().getAllianceTechList().front().technologyID);
                 server.world.transaction(
                     [&] { (*onServer().state<saved::Donor>().mutable_offers())[technology].set_high(1); });
                 AllianceTechnology shown = *allianceExtMgr().getAllianceTech(technology);
                 shown.donatePB[1].researchWay = 1, shown.donatePB[1].isActive = true;
                 make<AllianceTechUpGrade>(shown)->open();
             },
             {"btn_donate_2"}},
            {"alliance/technologies", // which he has done too often today
             [this] {
                 server.world.transaction([&] {
                     auto &donor = onServer().state<saved::Donor>();
                     // The donor is blocked for five hours to come. The client learns it from the
                     // list that it asks for next, and the window is made after that answer, so
                     // that the button leads to the question with the price.
                     donor.set_cooldownend(server.world.now() + 5 * ONE_HOUR_SEC);
                     donor.set_blocked(true);
                 });
                 allianceExtMgr().sendAllianceTechList();
                 waitUntil([] { return allianceExtMgr().getAllianceDonateIsMaxTime(); });
                 make<AllianceTechUpGrade>(allianceExtMgr().getAllianceTechList().front())->open();
             },
             {"btn_donate_1", "@btn_title_sure"}},
            {"alliance/technologies",
             [] {
                 const auto &technologies = allianceExtMgr().getAllianceTechList();
                 // The alliance needs at least one technology that isn't a base one, as the found
                 // element is used at once.
                 make<AllianceTechActivate>(*std::ranges::find_if(technologies, [](const auto &each) {
                     return !AllianceTechLT::isBase(each.technologyID);
                 }))->open();
             },
             {"btn_activate_2"},
             "lab_cost_1"},
            {"alliance/redPackets", [] { make<RedPacketLayer>()->open(); }, {"btn_send"}, "lab_value_2"},
        };
    }

    // The first that a finger reaches, a golden one before others. "@key" is a text.
    Node *inReach(const std::string &name)
    {
        // Tries again for up to 9 seconds, as pages may still be sliding in or covered. The first
        // reachable node is kept unless a golden one follows; a plain one never replaces it. For a
        // text the label's parent is taken, which is the node to be tapped. Null means that
        // nothing came within reach.
        Node *found = nullptr;
        waitUntil(
            [&] {
                const Node *label = name[0] == '@' ? labelWith(i18n(name.substr(1))) : nullptr;
                for (Node *each : label ? std::vector{label->parent()} : all(name))
                    if (obstacleTo(*each).empty() && (!found || isGolden(*each) > isGolden(*found)))
                        found = each;
                return found != nullptr;
            },
            9);
        return found;
    }
    static bool isGolden(const Node &node)
    {
        // A button that is switched off doesn't count, even if it carries a price.
        const auto *button = dynamic_cast<const Button *>(&node);
        return button && button->isEnabled() && button->isPrice();
    }

    // On the button, beside it or in the question that it answers.
    std::string priceOf(Node &button, const Offer &offer)
    {
        // A button found by its text doesn't bear the price itself: the question around it does,
        // so all texts of the foremost window are gathered.
        if (offer.taps.back()[0] == '@')
            return textsIn(*foremostWindow());
        if (!*offer.price)
            return textsIn(button);
        // Several rows of a page can have a price label of the same name. The one whose centre is
        // nearest to the button's belongs to it.
        const auto distance = [at = button.worldBox().center()](Node *label) {
            return (label->worldBox().center() - at).length();
        };
        return textsIn(*std::ranges::min(all(offer.price), {}, distance));
    }

    static std::string textsIn(Node &node)
    {
        // Each text gets a blank on both sides, so that a price can be sought as a whole word: "
        // 50 " isn't found in " 150 ". Hidden labels are passed over, since nobody can read them.
        std::string texts;
        node.forEach([&](Node &each) {
            if (const auto *label = dynamic_cast<const Label *>(&each); label && label->isVisible())
                texts += " " + label->text();
        });
        return texts + " ";
    }

    // Also what tells of prizes, until the game asks whether he wants to leave it.
    void closeWindows()
    {
        // The bound of nine keeps a window that doesn't close from holding the test for ever. Each
        // gets two seconds before it is left.
        for (int windows = 0; foremostWindow() && windows < 9 && all("alert_2").empty(); ++windows)
            advance(2), back(), advance(0.6);
        if (!all("alert_2").empty())
            tap("alert_2");
    }

    // An impatient finger, which hears the server's answers between its taps.
    void tapOnAndOn(Vec2 place)
    {
        for (int taps = 0; taps < 4; ++taps) {
            // Presses for 0.05 seconds and then waits 0.2. The condition is never true, so the
            // wait lasts its full time, and answers can come in meanwhile.
            stage().touch(TouchPhase::Began, 0, place);
            advance(0.05);
            stage().touch(TouchPhase::Ended, 0, place);
            waitUntil([] { return false; }, 0.2);
        }
    }

    // What comes out of a chest doesn't hide what it has cost.
    void countPayments()
    {
        // Puts itself before the function that sends to the phone, and passes each message on
        // afterwards. So a payment is counted even if its message gets lost on the line later.
        // Calling this twice on the same connection would count each payment twice.
        auto &phone = onServer().toPhone;
        phone = [this, deliver = phone](const CommandMessage &message) {
            tutorial::StoreHouseMsg news;
            // Reads from a copy, so that the original goes on to the phone unread.
            if (message.Cmd() == CMD_STORE_HOUSE && message.Action() == STC_USE_OR_ADD_OBJECT_BACK)
                news.ParseFromString(std::string(CommandMessage(message).ReadBinary()));
            for (const auto &item : news.item())
                if (item.objectid().objectid() == GOLD && item.count() < 0)
                    paid -= item.count(), ++payments;
            deliver(message);
        };
    }

    // The button that costs gold, once he has read its price.
    Node *comeTo(const Offer &offer)
    {
        // Starts from the bare main screen each time, whatever the offer before has left open.
        closeWindows();
        popToMain();
        advance(0.5);
        offer.open();
        advance(1.5);
        Node *button = nullptr;
        for (const char *name : offer.taps) {
            // Taps the button of the round before, so the last one is found but left untouched:
            // paying is up to the caller.
            if (button) {
                tapAt(button->worldBox().center());
                advance(1);
            }
            button = inReach(name);
            if (!button) {
                ADD_FAILURE() << "no finger reaches " << name;
                return nullptr;
            }
            // The words "buy and use" must stand on this button exactly when it is the only tap of
            // the offer. If more taps follow, it opens a question first and has to say something
            // else.
            if (std::string(name) == "btn_buy_new")
                EXPECT_EQ(button->part<Label>("lab_gold_new")
                              .layout()
                              .shownText()
                              .ends_with(i18n("items_buy_and_use")),
                          offer.taps.size() == 1)
                    << "whether it asks first";
        }
        // Read before anything is paid, because the page may show another price or be gone
        // afterwards.
        read = priceOf(*button, offer);
        advance(1);
        return button;
    }

    void buy(const Offer &offer)
    {
        SCOPED_TRACE(offer.rule);
        Node *button = comeTo(offer);
        ASSERT_TRUE(button);
        EXPECT_TRUE(isGolden(*button)) << offer.taps.back() << " costs gold and isn't golden";
        // Set back here and not earlier, as the walk to the button may itself have cost something.
        paid = 0;
        // Four taps must buy once. Two purchases at 50 would add up to 100, and as just 50 was
        // read, the comparison below would fail.
        tapOnAndOn(button->worldBox().center());
        waitUntil([&] { return paid > 0; }, 1);
        advance(1);
        ASSERT_GT(paid, 0);
        const auto stoodThere = [&](std::int64_t price) {
            // The amount is written the way the game writes it, with the blanks that textsIn()
            // puts around each text.
            return read.find(" " + convertkDecimalStyle(price) + " ") != read.npos;
        };
        ASSERT_TRUE(stoodThere(paid) || stoodThere(paid + 1)) // a chest gets cheaper while its lid opens
            << paid << " gold was paid where he had read" << read;
    }

    void enter()
    {
        // The hour before midnight is skipped: at 23:30, which is 84600 seconds into the day, the
        // clock moves on to 00:30.
        const auto &[account, day] = GetParam();
        // At midnight a page comes by itself, where he may just want to tap.
        if (std::int64_t(server.world.now()) % ONE_DAY_SEC > ONE_DAY_SEC - ONE_HOUR_SEC)
            server.makeTrouble("skip", ONE_HOUR_SEC);
        server.world.transaction([&] {
            Player &player = *server.world.rolesOf(account).front();
            // Gives gold for the whole list in one go. The two goods with a negative count are
            // brought down to zero, so that they have to be bought with gold instead of being used
            // up from the bag.
            player.change({{GOLD, 1000000},
                           {Red_Count, 1},
                           {CHAT_RADIO, -player.count(CHAT_RADIO)},
                           {REGRET_PORTIAL, -player.count(REGRET_PORTIAL)}});
            // Day 0 is a kingdom founded this very moment, and 6 one that is six days old.
            server.world.state<saved::Events>().set_founded(std::int64_t(server.world.now()) -
                                                            day * ONE_DAY_SEC);
        });
        account == std::string("newcomer") ? startAsTaughtNewcomer() : startAs(account);
        enterGame();
        // With this setting off, a golden button pays at once instead of asking before. It is set
        // after the game is entered, because the main screen writes it too.
        preferences().set("instant_setting", std::string("off"));
    }

    std::string read; // where the price stands
    // Adds up the gold that countPayments() sees leaving, as a positive number: an item with the
    // count -50 raises it by 50.
    std::int64_t paid = 0;
    int payments = 0;
};

// The same on a line that goes silent: before the order arrives, or before its answer does. Or it is slow.
class SilentLine : public GoldButtons
{
protected:
    SilentLine()
    {
        settings().set("web_host", signpost.address().substr(7));
        Launcher.init();
    }

    // He taps again after 16 seconds, and once more as soon as the line is back.
    void buyInVain(const Offer &offer, bool arrives)
    {
        SCOPED_TRACE(std::string(offer.rule) + ", " + offer.taps.back());
        // The line is still good on the way to the button; it goes silent just before the tap that
        // costs gold.
        Node *button = comeTo(offer);
        ASSERT_TRUE(button);
        const Vec2 place = button->worldBox().center();
        paid = payments = 0;
        tips.clear();
        // Answers are held back in both cases. If the order is to arrive, the way to the server
        // stays open until the payment has been seen, and goes dark as well afterwards.
        tunnel.keepsAnswers = true;
        tunnel.isDark = !arrives;
        tapAt(place);
        // If the order is swallowed, this waits its full second and the count stays 0. Otherwise
        // it ends with the payment, and the count is 1, which is what true compares to.
        waitUntil([&] { return payments > 0; }, 1);
        EXPECT_EQ(payments, arrives);
        tunnel.isDark = true;
        pass(16);
        EXPECT_TRUE(std::ranges::count(tips, i18n("tip_line_is_down"))) << "he doesn't know why he waited";
        // A tap on the dead line mustn't be kept and carried out when the line is back.
        tapAt(place);
        pass(1);
        tunnel.isDark = tunnel.keepsAnswers = false;
        ASSERT_TRUE(waitUntil(isGateOpen));
        // The count hangs on the function that sends to the phone, and the new connection needs it
        // again. What was counted before is kept on purpose.
        countPayments();
        // This tap comes right after the return, before the player can know what became of his
        // first order. It mustn't take gold either: the total stays at 1 if the order had arrived,
        // and at 0 if not.
        tapAt(place);
        pass(6);
        EXPECT_EQ(payments, arrives) << "after " << paid << " gold";
        EXPECT_EQ(std::ranges::count(tips, i18n("order_was_obeyed")), arrives) << "what came of it";
        // Client and server must agree again on what is left.
        EXPECT_EQ(playerMgr().GetGoodsCount(GOLD), onServer().count(GOLD));
    }
    // He taps on and on until the answer is there.
    void buySlowly(const Offer &offer)
    {
        SCOPED_TRACE(std::string(offer.rule) + ", " + offer.taps.back());
        const Node *button = comeTo(offer);
        ASSERT_TRUE(button);
        const Vec2 place = button->worldBox().center();
        constexpr double Answer = 10; // seconds
        payments = 0;
        server.trouble.slow = Answer;
        // Taps for 9 seconds, about 15 times at one every 0.6 seconds, and stops a second before
        // the first answer is due. So no tap falls on a page that has already been answered.
        for (const double end = scheduler().now() + Answer - 1; scheduler().now() < end; pass(0.6))
            tapAt(place);
        server.trouble.slow = 0;
        pass(Answer + 1); // all has come that was under way
        EXPECT_EQ(payments, 1) << "after " << paid << " gold";
    }
    // Where no sign tells him to wait, he opens the page anew, and taps as soon as he has paid.
    void buyAndComeBack(const Offer &offer)
    {
        // With more than one tap, the finger would meet a question on the page opened anew and not
        // the price itself.
        if (offer.taps.size() > 1)
            return;
        SCOPED_TRACE(std::string(offer.rule) + ", " + offer.taps.back());
        const Node *button = comeTo(offer);
        ASSERT_TRUE(button);
        const Vec2 place = button->worldBox().center();
        // Remembered as the client shows it, since the second tap waits for the moment when this
        // number falls.
        const std::int64_t gold = playerMgr().GetGoodsCount(GOLD);
        payments = 0;
        server.trouble.slow = 5;
        tapAt(place);
        pass(0.3);
        if (global().btnStatus) {
            offer.open();
            // The short frames let the tap follow within a twentieth of a second after the gold
            // has gone down, when the page has hardly had time to react. The limit of 9 seconds
            // leaves room for the answer, which takes 5.
            waitUntil([&] { return playerMgr().GetGoodsCount(GOLD) < gold; }, 9, {.frame = 0.05});
            tapAt(place);
        }
        server.trouble.slow = 0;
        pass(6);
        EXPECT_EQ(payments, 1) << "after " << paid << " gold";
    }
    // The parameter hides GoldButtons::buy(), so the loop calls what the test has handed in.
    void buyAll(const std::function<void(const Offer &)> &buy)
    {
        enter();
        countPayments();
        // The function shown so far is kept in the capture before it is replaced, so tips are both
        // noted and displayed.
        screens().showTip = [this, show = screens().showTip](const std::string &text) {
            tips.push_back(text);
            show(text);
        };
        // Toasts are noted by their title and not shown.
        screens().showToast = [this](const std::string &title, const std::string &) {
            tips.push_back(title);
        };
        for (const Offer &offer : offers())
            if (!std::string(offer.rule).starts_with("events/")) // games go on with what was paid for
                buy(offer);
    }
    static void pass(double seconds)
    {
        // Waits without a condition. Small steps keep the client's timers close to the times asked
        // for.
        waitUntil([] { return false; }, seconds, {.frame = 0.05});
    }

    std::vector<std::string> tips;
    // Must be declared before the signpost: members are made in this order, and the signpost's
    // answers name the tunnel's port.
    Tunnel tunnel{server.port()};
    // Answers as the web side does, but with the tunnel's port in place of the server's:
    // "Port":4000 would become "Port":4100 if the tunnel listened on 4100. The loop goes on until
    // no mention is left. A request that the web side doesn't know gets a 404.
    HttpServer signpost{[this](const HttpServer::Request &request) {
        auto answer = webSide.answer(request).value_or(HttpServer::Response{.status = 404});
        const std::string port = "\"Port\":", server = port + std::to_string(this->server.port());
        for (auto at = answer.body.find(server); at != answer.body.npos; at = answer.body.find(server))
            answer.body.replace(at, server.size(), port + std::to_string(tunnel.port()));
        return answer;
    }};
};
}

TEST_P(GoldButtons, TakeWhatStandsUnderThem)
{
    // The counter is attached after the login, as it needs the player's connection.
    enter();
    countPayments();
    for (const Offer &offer : offers())
        buy(offer);
}

TEST_P(SilentLine, TakesNothingForAnOrderThatItHasSwallowed)
{
    // The order is lost on its way, so not even the taps that follow may cost anything.
    buyAll([this](const Offer &offer) { buyInVain(offer, false); });
}

TEST_P(SilentLine, TakesOnceWhatAnOrderCostsWhoseAnswerItHasSwallowed)
{
    buyAll([this](const Offer &offer) { buyInVain(offer, true); });
}

TEST_P(SilentLine, TakesOnceWhatAnOrderCostsThatIsAnsweredAfterTenSeconds)
{
    // Nothing is lost here, the answers are just late, so the page has to hold back the further
    // taps by itself.
    buyAll([this](const Offer &offer) { buySlowly(offer); });
}

TEST_P(SilentLine, TakesOnceWhatAnOrderCostsWhoseAnswerMeetsHimAtThePriceAgain)
{
    buyAll([this](const Offer &offer) { buyAndComeBack(offer); });
}

TEST_P(SilentLine, TakesOneDonationFromWhoTapsOnAsItIsBack)
{
    enter();
    // This donation isn't paid in gold, so what counts is the progress that the page shows and not
    // countPayments().
    const Node *button =
        comeTo({"alliance/technologies",
                [] { make<AllianceTechUpGrade>(allianceExtMgr().getAllianceTechList().front())->open(); },
                {"btn_donate_1"}});
    ASSERT_TRUE(button);
    const Vec2 place = button->worldBox().center();
    // The way to the server stays open, so the first donation arrives and just its answer is
    // missing.
    tunnel.keepsAnswers = true;
    tapAt(place);
    pass(16);
    tapAt(place);
    tunnel.keepsAnswers = false;
    ASSERT_TRUE(waitUntil(isGateOpen));
    tapAt(place);
    pass(2);
    // This is the progress after a single donation. A second one, from either of the later taps,
    // would have moved it further.
    EXPECT_TRUE(labelWith("10/4,000"));
}

// Three accounts on two days make six runs, each with a city and a kingdom of its own age.
INSTANTIATE_TEST_SUITE_P(, GoldButtons,
                         testing::Combine(testing::Values("newcomer", "settled", "veteran"),
                                          testing::Values(0, 6)),
                         [](const auto &customer) {
                             // GoogleTest allows letters, digits and underscores in these names,
                             // so the parts are joined without blanks: veteranOnDay6.
                             return std::get<0>(customer.param) + std::string("OnDay") +
                                    std::to_string(std::get<1>(customer.param));
                         });
INSTANTIATE_TEST_SUITE_P(, SilentLine, testing::Values(Customer("veteran", 0)),
                         [](const auto &) { return "veteran"; });
