/*
 * Plays a smith who owns plenty through the windows for merging gems, melting materials, forging,
 * setting gems and breaking pieces, and checks each result in the server's record of him. Sitting
 * supplies the player and the taps; SmithWalk adds a count of his pieces. The steps of the long
 * test share one player and the counts taken at its start, so their order matters.
 */
#include "game/core/constants/equipment.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/qualities.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/forge/craft/CraftLayer.h"
#include "game/screens/forge/dust/DustResolveWindow.h"
#include "game/screens/forge/gems/ObjCombineController.h"
#include "game/screens/forge/gems/SettingGemsViewController.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/screenJumps.h"
#include "localserver/forge/equipment.h"
#include "localserver/heroes/heroes.h"
#include "support/Sitting.h"
#include <algorithm>
#include <map>

namespace
{
struct SmithWalk : Sitting {
    // Compares the kind alone and ignores the rest of the id, so that pieces of one kind count
    // together. It counts entries and not their amounts.
    std::int64_t pieces(std::int64_t kind)
    {
        return std::ranges::count(me().things(), kind,
                                  [](const auto &thing) { return thing.objectid().objectid(); });
    }
};
}

TEST_F(SmithWalk, MeltsForgesAndBreaksWhatHeHasChosen)
{
    constexpr std::int64_t Orange = inColour(SilverSword, Colors::ORANGE),
                           Purple = inColour(SilverSword, Colors::PURPLE);
    std::map<std::int64_t, std::int64_t> goods{{PineWood, 5}, {SILVER, 100'000}};
    // Added up rather than set, since a material may be the wood or silver that he is given
    // anyway.
    for (const IdValue &need : EquipGemLogic::GetMaterials(Orange))
        goods[need.id] += std::int64_t(need.value);
    sitDown("veteran", goods);

    const std::int64_t wood = me().count(PineWood), purple = pieces(Purple);
    const std::int64_t gem = EquipGemLogic::GetMergeList(GEM).at(1).GoodID.ObjectID,
                       better = EquipGemLT::GetGemMergeID(gem), before = me().count(better);
    // Brings the gems to exactly 12, whatever he had: with 3 of them the change is 9, with 20 it
    // is -8.
    server.world.transaction([&] { me().change(gem, 12 - me().count(gem)); });
    closeRewards();
    openOver<ObjCombineController>(int(GEM));
    press("btn_object", 1);
    press("btn_combine");
    press("btn_down");
    press("btn_use");
    // The window must have opened at three, as one step down leaves two. The next press of
    // btn_combine makes the third without another choice of gem.
    EXPECT_TRUE(waitUntil([&] { return me().count(better) == before + 2; }));
    closeRewards();
    press("btn_combine");
    EXPECT_TRUE(waitUntil([&] { return me().count(better) == before + 3; }))
        << "he hasn't chosen another kind";
    closeRewards();

    make<DustResolveWindow>(PineWood)->open();
    press("btn_up");
    press("btn_use");
    // The amount starts at one and btn_up makes it two.
    EXPECT_TRUE(waitUntil([&] { return me().count(PineWood) == wood - 2; }));
    closeRewards();

    openOver<CraftLayer>(Orange);
    press("btn_craft_now");
    EXPECT_TRUE(waitUntil([&] { return pieces(Orange) == 1; }));
    EXPECT_EQ(pieces(Purple), purple - 1);
    closeRewards();

    ObjectId sword;
    server.world.transaction([&] { sword = givePiece(me(), RecruitsSword); });
    closeRewards();
    popToMain();
    openOver<SettingGemsViewController>(sword);
    // Looks the piece up anew at each call, so no pointer outlives a change on the server. It
    // needs the sword to exist; a gem id of 0 is an empty socket.
    const auto inSecondSocket = [&] { return findPiece(me(), sword)->equipdata().gemslot(1).gemid(); };
    const auto gems = EquipGemLogic::GetGemsFor(sword, City_Position::Commander);
    const std::int64_t jewel = gems.at(1).GoodID.ObjectID, jewels = me().count(jewel);
    press("btn_add", 1);
    press("btn_object", 1);
    press("@btn_title_sure");
    EXPECT_TRUE(waitUntil([&] { return inSecondSocket() == jewel; }));
    press("btn_remove");
    press("btn_buy_new", 3); // with the best tongs, which leave it whole
    EXPECT_TRUE(waitUntil([&] { return inSecondSocket() == 0; }));
    // The jewel left the bag for the socket and has come back.
    EXPECT_EQ(me().count(jewel), jewels);
    closeRewards();
    press("@equip_decomposition");
    press("btn_left");
    EXPECT_TRUE(waitUntil([&] { return !findPiece(me(), sword); }));
}

TEST_F(SmithWalk, DressesAndUndressesTheHeroOnShow)
{
    sitDown("veteran");
    pushPage(HeroesPage);
    press("BtnEquipSelect");
    const ObjectId hero = heroesAt(me(), City_Position::Aediles).at(0);
    ASSERT_TRUE(waitUntil([&] { return piecesWornBy(me(), hero).size() > 3; }));
    const std::size_t worn = piecesWornBy(me(), hero).size();
    press("img_weapon");
    // The same button that puts a weapon on takes it off when the hero wears one, hence one piece
    // fewer.
    press("btn_wear");
    EXPECT_TRUE(waitUntil([&] { return piecesWornBy(me(), hero).size() == worn - 1; }));
}
