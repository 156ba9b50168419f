#include "game/screens/city/buildings/buildingPicture.h"

#include "engine/tree/Sprite.h"
#include "game/model/city/BuildLT.h"

void showBuilding(Node &frame, std::int64_t kind, int level)
{
    constexpr const char *Name = "img_building";
    Ref<Sprite> picture(frame.find<Sprite>(Name));
    if (!picture) {
        picture = make<Sprite>();
        picture->setName(Name);
        picture->setPosition(frame.size().center());
        frame.addChild(picture);
    }
    picture->setPicture(BuildLT::GetModelID(kind, std::max(1, level)) + ".png");
    const Size size = picture->size(), room = frame.size();
    if (size.width > 0 && size.height > 0)
        picture->setScale(std::min(room.width / size.width, room.height / size.height));
}
