#include "game/model/heroes/postNames.h"
#include "game/core/text/I18n.h"

std::string City_Position_Name(City_Position post)
{
    switch (post) {
    case City_Position::Civilian:
        return i18n("position_civilian");
    case City_Position::Commander:
        return i18n("position_commander");
    case City_Position::Aediles:
        return i18n("position_aediles");
    case City_Position::Vindicator:
        return i18n("position_vindicator");
    }
    return "";
}

std::string City_Position_Des(int character)
{
    switch (character) {
    case 1:
        return i18n("tip_commander");
    case 2:
        return i18n("tip_aediles");
    case 3:
        return i18n("tip_vindicator");
    case 4:
        return i18n("tip_Reckless");
    default:
        return "";
    }
}

int City_Position_Char(int character)
{
    constexpr int ids[] = {10001, 10003, 10002, 10004};
    return character >= 1 && character <= 4 ? ids[character - 1] : 0;
}
