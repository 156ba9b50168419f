/*
 * Brings two kinds of captivity into one form: prisoners come from the city's prison data, own
 * heroes from heroMgr's list of captured ones. Both lists are built afresh on each call, so
 * whoever keeps a Captive calls anew to learn what has changed.
 */
#include "game/screens/heroes/prison/Captive.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/OtherMgr.h"

std::string Captive::playerInfo() const
{
    return otherMgr().nameOf(playerID);
}

// A match needs both the hero and the other player, so an own hero that has passed to a different
// captor counts as no longer held.
std::optional<Captive> Captive::anew() const
{
    for (const Captive &other : isOwn ? ownHeroes() : prisoners())
        if (other.heroID == heroID && other.playerID == playerID)
            return other;
    return std::nullopt;
}

// index goes along because the requests for ransom, release and execution name a prisoner by it.
std::vector<Captive> Captive::prisoners()
{
    std::vector<Captive> all;
    for (const Prisoner &prisoner : cityMgr().city().GetPrisonData().prisoners)
        all.push_back({.heroID = prisoner.heroID,
                       .lv = prisoner.heroLv,
                       .star = prisoner.heroStartLv,
                       .name = DescriptionLT::GetName(prisoner.heroID.ObjectID),
                       .playerID = prisoner.playerID,
                       .cityID = prisoner.cityID,
                       .releaseTime = prisoner.releaseTime,
                       .blackmail = prisoner.blackmail,
                       .index = prisoner.index,
                       .executedTime = prisoner.executedTime});
    return all;
}

// index and executedTime keep their defaults here. executedTime is therefore null for an own hero,
// and isOwn must be checked before it is read.
std::vector<Captive> Captive::ownHeroes()
{
    std::vector<Captive> all;
    for (const HeroItem *hero : heroMgr().GetHeroListByState(HeroState::BeCaptured))
        all.push_back({.isOwn = true,
                       .heroID = hero->id,
                       .lv = hero->lv,
                       .star = hero->star,
                       .name = hero->GetName(),
                       .playerID = hero->capturedPlayerID,
                       .cityID = hero->capturedCityID,
                       .releaseTime = hero->releaseTime,
                       .blackmail = hero->awaitsRansom()});
    return all;
}
