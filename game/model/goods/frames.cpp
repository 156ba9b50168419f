/*
 * Turns qualities, ranks and colours into the names of frame pictures and into text colours. Goods
 * go by their property colour, while heroes, troops and talents share the pictures that heroFrame
 * names. Nothing is stored, and a value without a case of its own gets a fallback.
 */
#include "game/model/goods/frames.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/troops.h"
#include "game/core/tables/ItemLibClassify.h"

namespace
{

// "green" gives icon_hero_green.png, or icon_HDhero_green.png when large.
std::string heroFrame(const char *color, bool large)
{
    return std::string(large ? "icon_HDhero_" : "icon_hero_") + color + ".png";
}

}

std::string getQualityFrame(std::int64_t ObjectID)
{
    const auto color = GetPropertyColor(ObjectID);
    // A kind without a colour gets an empty name, as does a colour that the switch doesn't list.
    if (!color)
        return "";
    switch (*color) {
    case Colors::WHITE:
        return "frame_white.png";
    case Colors::GREEN:
        return "frame_green.png";
    case Colors::BLUE:
        return "frame_blue.png";
    // Red has no frame of its own here and shares the purple one.
    case Colors::PURPLE:
    case Colors::RED:
        return "frame_purple.png";
    case Colors::ORANGE:
        return "frame_orange.png";
    default:
        return "";
    }
}

std::string getheroQualityFrame(int quality, bool large)
{
    switch (HeroQuality(quality)) {
    case HeroQuality::GREEN:
        return heroFrame("green", large);
    case HeroQuality::BLUE:
        return heroFrame("blue", large);
    case HeroQuality::PURPLE:
        return heroFrame("purple", large);
    }
    // Any quality without a case ends here, so a hero always gets a frame.
    return heroFrame("brown", large);
}

Color getHeroQualityColor(int quality)
{
    switch (HeroQuality(quality)) {
    case HeroQuality::GREEN:
        return COLOR_PROGRESS_GREEN;
    case HeroQuality::BLUE:
        return COLOR_PROGRESS_BLUE;
    case HeroQuality::PURPLE:
        return COLOR_HERO_COLOR_RED;
    }
    return COLOR_NEW_Sec_TITLE_COLOR;
}

std::string getArmRankFrame(int rank, bool large)
{
    switch (ArmRankColor(rank)) {
    case ArmRankColor::ONE_RANK:
        return heroFrame("brown", large);
    case ArmRankColor::TWO_RANK:
        return heroFrame("green", large);
    case ArmRankColor::THREE_RANK:
        return heroFrame("blue", large);
    case ArmRankColor::FOUR_RANK:
        return heroFrame("purple", large);
    }
    return heroFrame("brown", false);
}

std::string GetHeroTalentBgColor(std::int64_t talentID)
{
    // The last digit of the id serves as the quality: an id ending in 3 is looked up as quality 3.
    return getheroQualityFrame(int(talentID % 10));
}
