/*
 * Helpers that show a building in a frame, open the window with its details and name the picture
 * of a resource. They keep no state of their own; showBuilding finds its earlier sprite again
 * through the name it gave it.
 */
#include "game/screens/city/buildings/buildingPicture.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/city/MoreInfoLogic.h"
#include "game/rules/city/BuildLT.h"
#include "game/ui/widgets/MoreInformation.h"
#include <algorithm>

void showBuilding(Node &frame, std::int64_t kind, int level)
{
    constexpr const char *Name = "img_building";
    // Looked up first, so that repeated calls for the same frame change one sprite and don't pile
    // up new ones.
    Ref<Sprite> picture(frame.find<Sprite>(Name));
    if (!picture) {
        picture = make<Sprite>();
        picture->setName(Name);
        picture->setPosition(frame.size().center());
        frame.addChild(picture);
    }
    // Level 0, a building that doesn't stand yet, borrows the picture of level 1.
    picture->setPicture(BuildLT::GetPicture(kind, std::max(1, level)) + ".png");
    const Size size = picture->size(), room = frame.size();
    // The smaller ratio makes the whole picture fit undistorted: 200 by 100 in a frame of 100 by
    // 100 gives 0.5. A picture without a size is left unscaled, as the division would fail.
    if (size.width > 0 && size.height > 0)
        picture->setScale(std::min(room.width / size.width, room.height / size.height));
}

void showBuildingInfo(ObjectId building)
{
    MoreInformation::Contents contents{.frame = {.title = DescriptionLT::GetName(building.ObjectID)},
                                       .info =
                                           MoreInfoLogic::GetMoreInfo(building.ObjectID, building.PrivateID),
                                       .oid = building.ObjectID};
    // A kind with no details to tell opens no window.
    if (!contents.info.empty())
        make<MoreInformation>(contents)->open();
}

const char *resourcePicture(std::int64_t resource)
{
    switch (resource) {
    case WOOD:
        return "res_wood_HD.png";
    case STONE:
        return "res_stone_HD.png";
    case ORE:
        return "res_iron_HD.png";
    case SILVER:
        return "res_coin_HD.png";
    // Every id not named above gets the grain picture, so a new resource needs its own case.
    default:
        return "res_grain_HD.png";
    }
}
