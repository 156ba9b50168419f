#include "game/screens/rankings/RankController.h"
#include "game/screens/rankings/RankDetailLayer.h"
#include "game/screens/rankings/RankHonorandkillLayer.h"
#include "game/screens/rankings/hall/HallOfFameController.h"
#include "game/screens/rankings/hall/HallOfFameRuleLayer.h"
#include "game/ui/pages.h"

namespace
{
Ref<UIViewController> ranking(ObjectId kindAndEvent)
{
    return make<RankDetailLayer>(RankingListType(kindAndEvent.ObjectID), kindAndEvent.PrivateID);
}

Ref<UIViewController> lastRanking(ObjectId kind)
{
    return make<LastRankDetailLayer>(RankingListType(kind.ObjectID));
}

Ref<UIViewController> rules(ObjectId variant)
{
    return make<HallOfFameRuleLayer>(HallOfFameRuleLayer::Variant(variant.ObjectID));
}
}

void rankingsScreens()
{
    addPages({
        {"RankController", plainPage<RankController>},
        {"RankHonorandkillLayer", plainPage<RankHonorandkillLayer>},
        {"RankDetailLayer", ranking},
        {"LastRankDetailLayer", lastRanking},
        {"HallOfFameController", plainPage<HallOfFameController>},
        {"HallOfFameRuleLayer", rules},
    });
}
