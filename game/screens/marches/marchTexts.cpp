#include "game/screens/marches/marchTexts.h"
#include "engine/base/find.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/city/BuildLT.h"
#include "game/model/player/OtherMgr.h"

std::string placeText(MapPoint point)
{
    return i18n("worldmap_pos", {{"X", point.x}, {"Y", point.y}});
}

std::string ResourceIcon(std::int64_t resource)
{
    static const std::map<std::int64_t, std::string> icons = {
        {SILVER, "icon_word_coin.png"}, {GOLD, "icon_word_gold.png"},   {FOOD, "icon_word_grain.png"},
        {WOOD, "icon_word_wood.png"},   {STONE, "icon_word_stone.png"}, {ORE, "icon_word_iron.png"}};
    return valueIn(icons, resource);
}

std::string cityPicture(const OtherCity *city)
{
    constexpr int CityKind = 30000;
    return city && city->surFace ? DescriptionLT::GetIcon(city->surFace)
                                 : BuildLT::GetModelID(CityKind, city ? city->cityLv : 1) + ".png";
}

void showFitted(Sprite &sprite, const std::string &picture)
{
    constexpr double Margin = 12;
    sprite.setPicture(picture);
    const Size room = sprite.parent()->size();
    sprite.setAnchor(0.5, 0.5);
    sprite.setPosition(room.center());
    sprite.setScale(std::min({1.0, (room.width - Margin) / std::max(1.0, sprite.width()),
                              (room.height - Margin) / std::max(1.0, sprite.height())}));
}

void fitInto(Node &box, const Ref<Node> &widget)
{
    widget->setAnchor(0.5, 0.5);
    widget->setPosition(box.size().center());
    widget->setScale(std::min(box.width() / widget->width(), box.height() / widget->height()));
    box.addChild(widget);
}

void closeGaps(Node &row, double gap)
{
    std::vector<Node *> shown;
    double width = -gap;
    for (const Ref<Node> &part : row.children())
        if (part->isVisible()) {
            shown.push_back(part.get());
            width += part->width() + gap;
        }
    if (layouts().isRightToLeft())
        std::ranges::reverse(shown);
    double x = (row.width() - width) / 2;
    for (Node *part : shown) {
        part->setPosition(x + part->width() * part->anchor().x, part->position().y);
        x += part->width() + gap;
    }
}
