/*
 * Keeps which skins a player owns and wears, sells them for gold, and answers the phone's requests
 * about them. The saved state has two parts: owned, a map from a skin to the timer of its loan, or
 * to 0 where there is none, and inuse, the list of what he wears. Skins come by purchase, through
 * earnSkins or with a hero, and go through takeBack. Putting one on first removes whatever of its
 * kind was worn, and the ICON count is moved along with the portrait.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/skins.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/player/PlayerLT.h"
#include "localserver/Handlers.h"
#include "localserver/eraseIf.h"
#include "localserver/heroes/heroes.h"
#include "localserver/player/player.h"
#include "localserver/player/player.pb.h"
#include "proto/BuffPB.pb.h"
#include <algorithm>
#include <vector>

namespace
{
// Target is compared with two sorts of number: the ObjectID of a hero in ownsSkin, and whatever
// callers hand to earnSkins and loseSkins.
struct Skin {
    int Id = 0;
    PairList Price;          // seconds and gold; -1 is for ever
    std::vector<int> Target; // what earns it

    void read(TableReader &cell) { cell("Id", Id)("Target", Target).any("Price", Price); }
};
const Lookup<std::vector<Skin>> skins([] { return readTable<Skin>("L_ExteriorInfo"); });

constexpr const char *Loan = "skin";

// What he wears stays his until he takes it off, also when its hero has left him.
tutorial::ExteriorListPB exteriorsOf(const Player &player)
{
    // These numbers go to the phone as they are, which is why InUse is set to 3 by hand.
    enum Status { NotOwned, Owned, InUse = 3 };
    const auto &own = player.state<saved::Skins>();
    tutorial::ExteriorListPB reply;
    for (const Skin &skin : *skins) {
        // InUse is asked first: a worn skin whose hero has left would fail ownsSkin and show as
        // not owned.
        const int status = std::ranges::count(own.inuse(), skin.Id) ? InUse
                           : ownsSkin(player, skin.Id)              ? Owned
                                                                    : NotOwned;
        auto &entry = *reply.add_list();
        entry.set_id(skin.Id);
        entry.set_status(status);
        if (status != NotOwned)
            *entry.mutable_timeinfo() = player.timeInfo(valueIn(own.owned(), skin.Id));
    }
    // Each of these three kinds has a field of its own in the reply. A worn skin of another kind
    // shows only by its status in the list.
    for (const int skin : own.inuse())
        switch (PlayerLT::kindOf(skin)) {
        case ExteriorKind::IconType:
            reply.set_usediconid(skin);
            break;
        case ExteriorKind::BuddleType:
            reply.set_usedbubbleid(skin);
            break;
        case ExteriorKind::CityType:
            reply.set_usedcityid(skin);
        }
    return reply;
}

void tellExteriors(const Player &player)
{
    player.send(CMD_BUFF_MODULE, STC_REQUEST_EXTERIOR_DATA_BACK, exteriorsOf(player));
}

// The order's timeid is no timer here but a length in seconds, and has to equal the id of one of
// the skin's offers. Were the offers 86400 for 100 and -1 for 900, an order with 86400 would pay
// 100 gold and start a loan of that length, and one with -1 would pay 900 and store 0. A length
// that isn't offered is refused.
int buyExterior(Player &player, const tutorial::ExteriorPB &order)
{
    const int id = order.id();
    const std::int64_t duration = order.timeid();
    const Skin *skin = findBy(*skins, id, &Skin::Id);
    auto &owned = *player.state<saved::Skins>().mutable_owned();
    // What is in owned already can't be bought again, so the timer of a running loan is not
    // overwritten. A skin that he has only through a hero can still be bought.
    if (!skin || owned.contains(id))
        return Err_Exterior_NoHas;
    for (const IdValue &offer : skin->Price) {
        if (offer.id != duration)
            continue;
        if (!player.pay({{GOLD, offer.value}}))
            return Err_Shop_Cond;
        // The timer carries the skin as its subject, from which loanEnded learns what to take
        // back.
        owned[id] = duration < 0 ? 0 : player.start({.kind = Loan, .seconds = duration, .subject = id});
        player.did({Deed::Bought});
        return Err_None;
    }
    return Err_Exterior_NoHas;
}

// Takes the skin off as well as away, since exteriorsOf shows whatever is in inuse, owned or not.
void takeBack(Player &player, int skin)
{
    auto &own = player.state<saved::Skins>();
    own.mutable_owned()->erase(skin);
    eraseBy(*own.mutable_inuse(), skin);
    // Adding 1 - skin to a count that equals skin leaves 1: from 40, a change of -39.
    if (player.count(ICON) == skin)
        player.change(ICON, 1 - skin); // the first of the plain ones
}

void loanEnded(Player &player, const Timer &loan)
{
    takeBack(player, int(loan.subject()));
}

// The 0 stands for no timer, so these three never run out.
void firstSkins(Player &player, Start)
{
    for (const int portrait : {FootmanPortrait, ArcherPortrait, NobleLadyPortrait})
        (*player.state<saved::Skins>().mutable_owned())[portrait] = 0;
}

int useExterior(Player &player, const tutorial::ExteriorPB &order)
{
    if (!ownsSkin(player, order.id()))
        return Err_Exterior_NoHas;
    auto &own = player.state<saved::Skins>();
    const ExteriorKind kind = PlayerLT::kindOf(order.id());
    // Clears the whole kind before adding, so that one skin of a kind is worn, also when he puts
    // on the same one again.
    eraseBy(*own.mutable_inuse(), kind, PlayerLT::kindOf);
    own.add_inuse(order.id());
    // change takes a difference, not the new value: from portrait 3 to 12 it gets 9.
    if (kind == ExteriorKind::IconType)
        player.change(ICON, order.id() - player.count(ICON));
    return Err_None;
}
}

bool ownsSkin(const Player &player, int id)
{
    const Skin *skin = findBy(*skins, id, &Skin::Id);
    // Reads skin without a test, so it may run only behind the check of skin in the return below.
    const auto isNamed = [&](ObjectId hero) { return std::ranges::count(skin->Target, hero.ObjectID) > 0; };
    return skin && (player.state<saved::Skins>().owned().contains(id) ||
                    std::ranges::any_of(heroesOf(player), isNamed));
}

int bubbleOf(const Player &player)
{
    const auto &worn = player.state<saved::Skins>().inuse();
    const auto bubble = std::ranges::find(worn, ExteriorKind::BuddleType, PlayerLT::kindOf);
    return bubble == worn.end() ? 0 : *bubble;
}

void loseSkins(Player &player, int target)
{
    for (const Skin &skin : *skins)
        if (std::ranges::count(skin.Target, target))
            takeBack(player, skin.Id);
    tellExteriors(player);
}

// Only the saved map changes; unlike loseSkins, this sends nothing to the phone.
void earnSkins(Player &player, int target)
{
    for (const Skin &skin : *skins)
        if (std::ranges::count(skin.Target, target))
            (*player.state<saved::Skins>().mutable_owned())[skin.Id] = 0;
}

// Doesn't ask whether he may have the portrait; setIcon settles that first. One that he doesn't
// own as a skin still becomes his ICON, but inuse is then left without a portrait.
void wearPortrait(Player &player, int portrait)
{
    auto &own = player.state<saved::Skins>();
    eraseBy(*own.mutable_inuse(), ExteriorKind::IconType, PlayerLT::kindOf);
    if (ownsSkin(player, portrait))
        own.add_inuse(portrait);
    player.change(ICON, portrait - player.count(ICON));
    tellExteriors(player);
}

void exteriorRules(Handlers &on)
{
    on.timer(Loan, loanEnded);
    on.newRole(firstSkins);
    on.on(CMD_BUFF_MODULE, CTS_REQUEST_EXTERIOR_DATA, exteriorsOf);
    on.order(CMD_BUFF_MODULE, CTS_BUY_EXTERIOR, buyExterior, exteriorsOf);
    on.order(CMD_BUFF_MODULE, CTS_USE_EXTERIOR, useExterior, exteriorsOf);
}
