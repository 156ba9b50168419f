/*
 * Fills a node with one star sprite for each level of a troop kind.
 */
#include "game/screens/troops/TroopStars.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "game/rules/troops/TroopLT.h"

void TroopStars::setTroop(std::int64_t troopID)
{
    removeAllChildren();
    for (int i = 0; i < TroopLT::GetLevel(troopID); ++i) {
        auto star = make<Sprite>("star.png");
        star->setSize(height(), height());
        // Centres at height 20 are 10, 30, 50; mirrored in width 100 they are 90, 70, 50.
        const double x = (i + 0.5) * height();
        star->setPosition(layouts().isRightToLeft() ? width() - x : x, height() / 2);
        addChild(star);
    }
}
