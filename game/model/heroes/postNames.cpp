/*
 * Looks up the texts for posts and characters at each call, so that nothing has to be renewed when
 * the language changes.
 */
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
    // Characters count from 1 and the array from 0: character 1 reads texts[0], and numbers
    // outside 1 to 4 give an empty text.
    constexpr const char *texts[] = {"tip_commander", "tip_aediles", "tip_vindicator", "tip_Reckless"};
    return character >= 1 && character <= 4 ? i18n(texts[character - 1]) : "";
}

int City_Position_Char(int character)
{
    constexpr int ids[] = {Corvin, Osric, Brandt, Ragnar};
    return character >= 1 && character <= 4 ? ids[character - 1] : 0;
}
