#include "game/screens/heroes/recruit/BuyHeroLayer.h"

#include "game/core/gViewEvent.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/heroes/recruit/BuyHeroCell.h"
#include "game/screens/heroes/recruit/VipDrawCell.h"
#include "game/screens/heroes/rewards/DrawPopWindows.h"
#include "game/ui/payGold.h"

BuyHeroLayer::BuyHeroLayer(Size size) : ListView(size)
{
    setName("list_draws");
    const auto silver = make<BuyHeroCell>(BuyHeroType::coinType),
               gold = make<BuyHeroCell>(BuyHeroType::goldType);
    const std::vector<Ref<BuyHeroCell>> cells{silver, gold, make<VipDrawCell>()};
    for (const auto &cell : cells)
        addItem(cell);
    jumpToTop();

    gViewEvent().on(this, event_get_buy_hero_reward, [cells](const HeroDraw &draw) {
        const Ref<Node> prize = DrawPopWindown::show(buyHeroMgr().getreward(), draw);
        if (!prize)
            return;
        // Who taps the prize away may tap once more, where the next draw costs gold.
        prize->whenGone([cells] {
            for (const auto &cell : cells)
                for (const char *button : {"btn_once", "btn_ten"})
                    restAsPrice(*cell->find(button));
        });
    });
    buyHeroMgr().RequestBuyHeroFreeTime();
    activityMgr().RequestData(soloType::Solo_Buy);

    NewGuideMgr &tutorial = newGuideMgr();
    for (const auto &[guide, cell] :
         {std::pair(op_CoinLottery, silver.get()), std::pair(op_GoldLottery, gold.get())}) {
        tutorial.SetGuideWidget(guide, 5, *cell, [cell = cell] { cell->drawCallback(DrawCount::One); });
        tutorial.stepDone(guide, 2);
    }
}
