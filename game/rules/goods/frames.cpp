/*
 * Picks frame images and name colours by quality. Items go by their property colour, while heroes,
 * troops and talents share the hero frames, which placeOf looks up by number. Numbers outside its
 * range fall back to the first entry, so these lookups have no failure to report.
 */
#include "game/rules/goods/frames.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/qualities.h"
#include "game/core/constants/troops.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/heroes/HeroLT.h"

namespace
{
// By quality, from 1 on; all else looks as the first does.
constexpr const char *frameColors[] = {"brown", "green", "blue", "purple"};
// Goes in step with frameColors: placeOf gives the index for both, so each needs an entry for
// every quality up to PURPLE.
constexpr Color nameColors[] = {COLOR_NEW_Sec_TITLE_COLOR, COLOR_PROGRESS_GREEN, COLOR_PROGRESS_BLUE,
                                COLOR_HERO_COLOR_RED};

int placeOf(int quality)
{
    return quality >= int(HeroQuality::GREEN) && quality <= int(HeroQuality::PURPLE) ? quality : 0;
}
}

int qualityOf(std::int64_t ObjectID)
{
    switch (ItemLibClassify::GetCateIDOID(ObjectID)) {
    case HERO:
        return HeroLT::GetHeroQuality(ObjectID);
    case HERO_PIECE:
        return HeroLT::GetDebrisQuality(ObjectID);
    default:
        // Counted from white, so that white things and things without a colour both give 0.
        return int(GetPropertyColor(ObjectID).value_or(Colors::WHITE)) - int(Colors::WHITE);
    }
}

std::string getQualityFrame(std::int64_t ObjectID)
{
    const auto color = GetPropertyColor(ObjectID);
    if (!color)
        return "";
    switch (*color) {
    case Colors::WHITE:
        return "frame_white.png";
    case Colors::GREEN:
        return "frame_green.png";
    case Colors::BLUE:
        return "frame_blue.png";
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
    return std::string(large ? "icon_HDhero_" : "icon_hero_") + frameColors[placeOf(quality)] + ".png";
}

Color getHeroQualityColor(int quality)
{
    return nameColors[placeOf(quality)];
}

std::string getArmRankFrame(int rank, bool large)
{
    // Ranks are shifted so that ONE_RANK gets the first frame. A rank outside the four gets a
    // small frame even when a large one is asked for.
    const bool isRank = rank >= int(ArmRankColor::ONE_RANK) && rank <= int(ArmRankColor::FOUR_RANK);
    return getheroQualityFrame(rank - int(ArmRankColor::ONE_RANK), large && isRank);
}

std::string GetHeroTalentBgColor(std::int64_t talentID)
{
    // The last digit is the quality: a talent id ending in 2 gets the frame of quality 2.
    return getheroQualityFrame(int(talentID % 10));
}
