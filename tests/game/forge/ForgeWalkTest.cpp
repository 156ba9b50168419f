/*
 * Taps through the smithy, hero and dust pages of the client while a real server answers, then
 * compares what the page shows with what the server has stored. Orders are answered some time
 * later, so a step that depends on an answer waits for its sign on the page or in the server's
 * state before it goes on. Timers are ended on the server's side instead of being sat out. Counts
 * are compared with those taken before the step, so the tests don't depend on what the player
 * owned.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/qualities.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/model/forge/DustMgr.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/forge/forgePages.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "localserver/forge/forge.pb.h"
#include "localserver/heroes/heroes.h"
#include "support/Sitting.h"

namespace
{
using DustWalk = Sitting;
}

// From materials to a sword with a gem in it, against the real server.
TEST_F(GameWalk, ForgesASwordAndSetsAGem)
{
    startAs("anna");
    enterGame();
    Player &anna = *server.world.find(global().playerid);
    const std::int64_t before = equipCardMgr().GetCount(RecruitsSword);
    openBuildingLayerByObjID(Build_Cate::Build_Smithy, true);
    advance(0.5);
    tapText(i18n("craft"));
    advance(0.5);
    tap(*all("btn_craft").at(1));
    ASSERT_TRUE(sees("btn_craft_now"));
    advance(0.5);
    tap("btn_craft");
    ASSERT_TRUE(waitUntil([&] { return shows("bar_time"); }));
    // The bar shows that the order has been taken; before that there might be no timer, and at(0)
    // would fail.
    anna.finish(anna.timers("forging").at(0).id());
    ASSERT_TRUE(waitUntil([&] { return shows("btn_craft_now"); }));
    EXPECT_EQ(equipCardMgr().GetCount(RecruitsSword), before + 1);
    closeRewards();
    back();
    back();
    advance(0.5);

    drag("panel_cell", {0, 400});
    advance(2);
    tapText(i18n("equip_list"));
    advance(0.5);
    tap("btn_equip");
    advance(0.5);
    tap("btn_add");
    advance(0.5);
    tap("btn_left");
    // The button to remove stands for a gem in the socket; at the end it has to give way to
    // btn_add again.
    ASSERT_TRUE(waitUntil([&] { return shows("btn_remove"); }));
    EXPECT_TRUE(waitUntil([this] { return shows("BottomPopLayer"); }));
    advance(1);
    tap("btn_remove");
    advance(1);
    tap("btn_buy_new");
    EXPECT_TRUE(waitUntil([&] { return shows("btn_add") && !shows("btn_remove"); }));
}

TEST_F(GameWalk, PutsASwordOnTheCommander)
{
    Player &anna = *server.world.rolesOf("anna").at(0);
    startAs("anna");
    enterGame();
    const ObjectId hero = heroesAt(anna, City_Position::Commander).at(0);
    // The hero's power is the client's own figure, the total is the server's. Both have to grow,
    // or one side hasn't noticed the sword.
    const std::int64_t power = heroMgr().GetHeroItemByID(hero)->getHeroAttackValue(), all = anna.count(POWER);
    pushPage(HeroesPage);
    advance(1);
    tap("img_weapon");
    advance(0.5);
    tap("btn_wear");
    ASSERT_TRUE(waitUntil([&] { return shows("Panel_equipHero"); }));
    EXPECT_FALSE(shows("img_weapon_add"));
    EXPECT_GT(heroMgr().GetHeroItemByID(hero)->getHeroAttackValue(), power);
    EXPECT_GT(anna.count(POWER), all);
}

TEST_F(DustWalk, MakesTheChosenMaterialAndTakesAnotherBack)
{
    sitDown("anna", {{SLAVE_COUNT, 100'000}, {Dust_COUNT, 1000}});
    ASSERT_TRUE(waitUntil([] { return !dustMgr().GetDustItemList().empty(); }));
    // Counts both colours of the wood, so that the new piece is found whichever of the two it has.
    const auto wood = [] {
        return bagMgr().GetCountByOID(PineWood) + bagMgr().GetCountByOID(inColour(PineWood, Colors::GREEN));
    };
    const double before = wood();
    // A reference into the server's own state, not a copy: the waits below see the list change
    // through it. as_const asks for it as a reader.
    const auto &slots = std::as_const(me()).state<saved::DustSlots>().slots();
    open(DustPage);
    press("panel_slot_2");
    press("btn_left");
    ASSERT_TRUE(waitUntil([&] { return slots.size() == 2; }));

    press("panel_slot_1");
    // Two choices fill two slots with one order: material 3 ends up in the second slot, at index
    // 1. Taking it back sets that slot's position to 0, which means empty, and the first slot
    // still yields its wood.
    press("btn_material_5");
    press("btn_material_3");
    press("btn_left");
    ASSERT_TRUE(waitUntil([&] { return shows("bar_time"); }));
    EXPECT_EQ(slots[1].position(), 3);
    press("btn_minus", 1);
    EXPECT_TRUE(waitUntil([&] { return slots[1].position() == 0; }));
    me().finish(me().timers("dust").at(0).id());
    EXPECT_TRUE(waitUntil([&] { return wood() == before + 1 && dustMgr().GetCanItem() == 0; }));
    EXPECT_FALSE(shows("bar_time"));
}

TEST_F(DustWalk, AnOrderWhoseAnswerIsLostIsntGivenAgain)
{
    sitDown("anna", {{SLAVE_COUNT, 100'000}, {Dust_COUNT, 1000}});
    // Two empty slots are put straight into the server's state, so the client has to ask for the
    // list again before the page can offer them.
    me().state<saved::DustSlots>().mutable_slots()->Add();
    me().state<saved::DustSlots>().mutable_slots()->Add();
    const auto &slots = std::as_const(me()).state<saved::DustSlots>().slots();
    dustMgr().ReqDustItemList();
    ASSERT_TRUE(waitUntil([] { return dustMgr().GetDustIsUnlockItemCount() == 2; }));
    open(DustPage);
    press("panel_slot_1");
    press("btn_material_5");
    // Remembered as a place, since the tapping below goes on while the page may change under the
    // finger.
    const Vec2 agree = node("btn_left").worldBox().center();
    server.trouble.slow = 10; // seconds
    press("btn_left");
    ASSERT_TRUE(waitUntil([&] { return slots[0].position() == 5; }));
    // The line is cut after the server has filled the slot but before its delayed answer gets out.
    // Cut any sooner, the order itself could be lost, and the test would show nothing.
    server.dropLines();
    server.trouble.slow = 0;
    EXPECT_TRUE(waitUntil([&] {
        tapAt(agree);
        return !shows("btn_material_5");
    }));
    EXPECT_TRUE(waitUntil([&] { return shows("bar_time"); }));
    // A second order would have landed in this free slot.
    EXPECT_EQ(slots[1].position(), 0);
}
