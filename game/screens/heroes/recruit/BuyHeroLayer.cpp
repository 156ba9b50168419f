/*
 * Lists the draws and opens a popup with the prizes when a draw is answered, whichever cell or
 * popup asked for it.
 */
#include "game/screens/heroes/recruit/BuyHeroLayer.h"
#include "game/core/gViewEvent.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/heroes/recruit/BuyHeroCell.h"
#include "game/screens/heroes/recruit/VipDrawCell.h"
#include "game/screens/heroes/rewards/DrawPopWindows.h"

BuyHeroLayer::BuyHeroLayer(Size size) : ListView(size)
{
    setName("list_draws");
    addItem(make<BuyHeroCell>(BuyHeroType::coinType));
    addItem(make<BuyHeroCell>(BuyHeroType::goldType));
    addItem(make<VipDrawCell>());
    jumpToTop();

    gViewEvent().on(this, event_get_buy_hero_reward,
                    [](const HeroDraw &draw) { DrawPopWindown::show(buyHeroMgr().getreward(), draw); });
    // Asked for only after the cells are made, since it is they who listen for the new times and
    // event data.
    buyHeroMgr().RequestBuyHeroFreeTime();
    activityMgr().RequestData(soloType::Solo_Buy);

    newGuideMgr().stepDone(GuidePlace::HeroesAltar);
}
