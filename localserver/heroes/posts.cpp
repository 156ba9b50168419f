// Who holds which post of a city.
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/messageParts.h"
#include "game/rules/city/BuildLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/eraseIf.h"
#include "localserver/forge/equipment.h"
#include "localserver/heroes/heroParts.h"
#include <algorithm>
#include <vector>

namespace
{
// Every post has a single place except the Commander's, whose number grows with the altar. Without
// an altar, or when the table has no entry for its level, there is no place for a Commander at
// all.
std::size_t placesAt(const Player &player, City_Position post)
{
    constexpr auto Altar = Build_Cate::Build_HeroExpAltar;
    if (post != City_Position::Commander)
        return 1;
    const auto level = int(player.level(Altar));
    return level ? std::size_t(BuildLT::GetLeadAmryNum(Altar, level).value_or(0)) : 0;
}

// Gives an ErrDefine code and changes nothing. A replaced hero whose ObjectID is 0 means that
// nobody has to leave.
int mayTakePost(const Player &player, ObjectId id, ObjectId replaced, City_Position post)
{
    const auto hero = heroRecord(player, id), leaving = heroRecord(player, replaced);
    if (!hero)
        return Err_Not_Found_Hero;
    // The post was cast from a number the phone sent, so it must be one of postList. A hero who
    // already holds it is refused too.
    if (std::ranges::count(postList, post) == 0 || heroPost(player, id) == post)
        return Err_Hero_Cate_Not_Match;
    // Whoever is to be replaced must be the player's own hero and hold this very post; otherwise
    // the swap in setPost would strip a hero who stands elsewhere.
    if (replaced.ObjectID && (!leaving || heroPost(player, replaced) != post))
        return leaving ? Err_Not_BePost : Err_Not_Found_BeHero;
    if (hero->state != HeroState::Idle || (leaving && leaving->state != HeroState::Idle))
        return Err_HeroIsNotIdle;
    std::vector<ObjectId> staying = heroesAt(player, post);
    std::erase(staying, replaced);
    // Compared by ObjectID alone, so a hero can't join another of the same ObjectID at one post,
    // even if their PrivateIDs differ.
    if (std::ranges::count(staying, id.ObjectID, &ObjectId::ObjectID) > 0)
        return Err_Hero_Cate_Not_Match;
    // A swap needs no free place, since one leaves as the other comes. Without a swap, three
    // staying in three places gives Err_City_Position_Max.
    return leaving || staying.size() < placesAt(player, post) ? Err_None : Err_City_Position_Max;
}

// Each day the kingdom's own people have somebody on their walls again, whom others may capture.
void manWalls(World &world)
{
    for (const auto &[id, player] : world.everybody()) {
        if (!isResident(*player) || !heroesAt(*player, City_Position::Vindicator).empty())
            continue;
        const std::vector<ObjectId> heroes = heroesOf(*player);
        const auto free = std::ranges::find_if(heroes, [&](ObjectId hero) {
            return heroPost(*player, hero) == City_Position::Civilian &&
                   heroRecord(*player, hero)->state == HeroState::Idle;
        });
        if (free != heroes.end())
            appoint(*player, *free, City_Position::Vindicator);
    }
}

// The phone moves the heroes by itself when it has the reply.
void setPost(Player &player, const tutorial::HeroPostPB &request)
{
    const ObjectId id(request.heroid()), replaced(request.beheroid());
    // The former post has to be read before leavePost, which wipes it out.
    const auto post = City_Position(request.position()), former = heroPost(player, id);
    const int err = mayTakePost(player, id, replaced, post);
    player.answer(CMD_CITY_MODULE, STC_SET_CITY_POSITION_BACK, request, err);
    if (err)
        return;
    // The hero leaves before he is appointed. Listed at two posts, he would have whichever
    // heroPost finds first.
    leavePost(player, id);
    appoint(player, id, post);
    // The two change places: if the newcomer was a Commander and takes the Vindicator's post, the
    // replaced one becomes a Commander. If the newcomer had no post, the replaced one is left
    // without any.
    if (replaced.ObjectID) {
        leavePost(player, replaced);
        if (former != City_Position::Civilian)
            appoint(player, replaced, former);
        tellHero(player, replaced);
    }
    tellHero(player, id);
    player.did({Deed::HeroPosted, int(post)});
}
}

std::vector<ObjectId> heroesAt(const Player &player, City_Position post)
{
    std::vector<ObjectId> heroes;
    for (const auto &holders : player.city().cityposition().positionlist())
        if (holders.position() == int(post))
            for (const auto &hero : holders.heroid())
                heroes.emplace_back(hero);
    return heroes;
}

// Civilian stands for having no post, and is also the answer for a hero the player doesn't have.
City_Position heroPost(const Player &player, ObjectId id)
{
    for (const auto &holders : player.city().cityposition().positionlist())
        for (const auto &hero : holders.heroid())
            if (ObjectId(hero) == id)
                return City_Position(holders.position());
    return City_Position::Civilian;
}

// Checks neither room nor doubles; that is up to the caller. The post's entry is made when its
// first holder comes.
void appoint(Player &player, ObjectId id, City_Position post)
{
    auto &posts = *player.city().mutable_cityposition()->mutable_positionlist();
    const auto known = std::ranges::find(posts, int(post), &tutorial::CityPostPB::position);
    auto &holders = known == posts.end() ? *posts.Add() : *known;
    holders.set_position(int(post));
    write(*holders.add_heroid(), id);
}

// Clears the hero from every post's list. One without a post may be passed as well, but takeOffAll
// is called for him all the same.
void leavePost(Player &player, ObjectId id)
{
    takeOffAll(player, id);
    for (auto &holders : *player.city().mutable_cityposition()->mutable_positionlist())
        eraseIf(*holders.mutable_heroid(), [&](const auto &hero) { return ObjectId(hero) == id; });
}

void heroPostRules(Handlers &on)
{
    on.every(ONE_DAY_SEC, manWalls);
    on.on(CMD_CITY_MODULE, CTS_SET_CITY_POSITION, setPost);
}
