/*
 * Fills itself with a sample of each figure, effect, picture, badge and label, all at the middle
 * of the display, and hides itself once they have been drawn a single time.
 */
#include "game/screens/map/MapBackstage.h"
#include "engine/app/Display.h"
#include "engine/tree/Sprite.h"
#include "game/screens/map/MapArmyAnimationLayer.h"
#include "game/screens/map/TileLabel.h"
#include "game/ui/widgets/AllianceBadge.h"

MapBackstage::MapBackstage()
{
    setPosition(display().size.center());
    for (const std::string &figure : MapArmyAnimationLayer::allFigures())
        addChild(make<Figure>(figure, false));
    for (const char *effect : {"chenchimianzhan", "zhucposuu", "Jijie", "BL_Fangyuzhao", "Fangyuzhao_smoke"})
        addChild(make<Armature>(effect));
    for (const char *picture : {"throne_court.png", "throne_palace.png", "throne_barracks.png"})
        addChild(make<Sprite>(picture));
    addChild(getAllianceBadgeImage(0, 0, 60));
    const auto label = make<TileLabel>();
    label->show({.level = 1});
    addChild(label);
}

void MapBackstage::drawChildren(Canvas &canvas, const Look &look)
{
    Node::drawChildren(canvas, look);
    // Comes after the drawing: hidden any earlier, the samples would not be painted at all.
    setVisible(false);
}
