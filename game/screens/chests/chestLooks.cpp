#include "game/screens/chests/chestLooks.h"
#include "game/core/Wish.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/ui/WaitingView.h"
#include <algorithm>

Ref<Armature> chestAnimation(std::int64_t chestID)
{
    constexpr const char *ByQuality[] = {"baoxiang_Che", "baoxiang_Clv", "baoxiang_Clan", "baoxiang_CZ"};
    return make<Armature>(ByQuality[std::clamp(DropChest::qualityOf(chestID), 1, 4) - 1]);
}

void liftLid(Armature &chest, const std::string &movement, std::function<void()> ask,
             std::function<void()> shut)
{
    WaitingView::startWaitingPatiently(chest);
    chest.play(movement, Play::Once);
    chest.onComplete([&chest, movement, ask = std::move(ask), shut = std::move(shut)](auto &ended) {
        if (ended != movement)
            return;
        WaitingView::startWaitingPatiently(chest);
        whenOver(&chest, shut);
        ask();
    });
}

std::string lossText(const DropChest &chest)
{
    return i18n("chest_tip_lose", {{"name", DescriptionLT::GetName(chest.chestID)},
                                   {"time", getTimeStringBySeconds(chest.slotCountDown)}});
}

std::int64_t boughtTime(const DropChest &slot)
{
    return slot.lockState() == ChestsLockType::OPEN ? slot.slotCountDown : 0;
}
