/*
 * Plays a purchase on the exterior page from the first look to the finished change of the city's
 * skin. Anna first puts on a skin that was given to her for ever, then buys RubyCity for some days
 * and wears that. The page is checked through its labels and locks, the purchase through the gold
 * and the records of buffMgr().
 */
#include "engine/tree/Stage.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/skins.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/player/PlayerLT.h"
#include "game/screens/player/playerPages.h"
#include "game/ui/pages.h"
#include "localserver/player/player.h"
#include "support/GameWalk.h"

namespace
{
// Counts the visible nodes named "lock" in the whole tree below the node, the node itself
// included.
int locksIn(const Node &node)
{
    int locks = node.name() == "lock" && node.isVisible();
    for (const Ref<Node> &child : node.children())
        locks += locksIn(*child);
    return locks;
}
}

TEST_F(GameWalk, BuysACitySkinForSomeDaysAndWearsIt)
{
    constexpr int HallOfFame = 1;
    // Given before the login, so the skin is already hers when the page opens.
    server.world.transaction([&] { earnSkins(*server.world.rolesOf("anna").front(), HallOfFame); });
    startAs("anna");
    enterGame();
    openPage(ExteriorPage);
    ASSERT_TRUE(waitUntil([] { return buffMgr().getExteriorInfoList(RubyCity); }));
    tap("btn_2");
    drag("panel_icon", {193, 0}); // to the one before it, which is his for ever
    advance(0.5);
    tapText(i18n("items_lab_use"));
    ASSERT_TRUE(reads(i18n("exterior_time_forever")));
    drag("panel_icon", {-193, 0});
    advance(0.5);
    const std::int64_t before = playerMgr().GetGoodsCount(GOLD);
    const IdValue offer = PlayerLT::getExteriorsingleInfo(ExteriorKind::CityType, RubyCity)->Price.at(1);
    // Other skins may stay locked, so only the difference of one is checked after the purchase.
    const int locked = locksIn(*stage().scene());
    tap("btn_buy2");
    ASSERT_TRUE(waitUntil([] { return buffMgr().getBuyExteriorInfo(RubyCity); }));
    EXPECT_EQ(playerMgr().GetGoodsCount(GOLD), before - std::int64_t(offer.value));
    EXPECT_EQ(locksIn(*stage().scene()), locked - 1);
    advance(0.5);
    EXPECT_FALSE(labelWith(i18n("exterior_time_forever"))) << "this one ends";
    tapText(i18n("items_lab_use"));
    ASSERT_TRUE(waitUntil([] { return buffMgr().getCurCity() == RubyCity; }));
    EXPECT_TRUE(reads(i18n("exterior_using")));
}
