// Where the members live, and which resources they ask for.
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/items.h"
#include "game/rules/map/WorldMapLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/player/player.h"
#include "proto/AllianceLogic.pb.h"
#include <algorithm>
#include <vector>

namespace
{
// Limit for one request, checked in askForResources: two kinds pass, and a third makes the whole
// request fail with Err_COND_NOT_ENOUGH.
constexpr std::size_t MostKinds = 2;

// Their records follow the list.
void memberCities(Player &player)
{
    std::vector<Player *> members = membersOf(player.world, allianceOf(player));
    // With an empty member list the reply still holds one entry, the asker's own city, and his own
    // record follows it.
    if (members.empty())
        members = {&player};
    tutorial::AllianceSupportListPB reply;
    for (const Player *member : members) {
        auto &entry = *reply.add_list();
        entry.set_playerid(member->id);
        *entry.mutable_city() = member->city().cityid();
    }
    player.send(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_SUPPORT_LIST_BACK, reply);
    for (const Player *member : members)
        sendRecord(player, *member);
}

// Zero or less means that no request runs. The cast cuts off fractions, so 0.7 seconds left
// already count as 0: the request is no longer listed, and its asker may make a new one.
std::int64_t secondsLeft(const Player &asker)
{
    return std::int64_t(asker.state<saved::Pleas>().resourcesuntil() - asker.world.now());
}

// Nothing for who has no market yet: he can't send any.
tutorial::ResourceHelpListPB requestsFor(const Player &reader)
{
    tutorial::ResourceHelpListPB list;
    if (!reader.level(Build_Cate::Build_Market))
        return list;
    for (const Player *member : membersOf(reader.world, allianceOf(reader))) {
        // A request that has run out isn't erased from the saved state. It is skipped here, and
        // stays stored until askForResources overwrites it.
        if (secondsLeft(*member) <= 0)
            continue;
        auto &request = *list.add_resourcehelplist();
        request.set_playerid(member->id);
        request.set_remaining(secondsLeft(*member));
        *request.mutable_resourceidlist() = member->state<saved::Pleas>().resources();
    }
    return list;
}

// The answer is built after the attempt and also when it fails, so a refused player still gets the
// list as it now stands. Residents are called only for a request that was accepted.
int resourceOrder(Player &player, const tutorial::ResourceHelpPB &order, tutorial::ResourceHelpListPB &answer)
{
    const int err = askForResources(player, {order.resourceidlist().begin(), order.resourceidlist().end()});
    answer = requestsFor(player);
    if (err == Err_None)
        callResidents(player, ResidentsSendResources);
    return err;
}
}

int askForResources(Player &player, const std::vector<int> &resources)
{
    const std::int64_t aid = allianceOf(player);
    if (!aid)
        return Err_NotInAlliance;
    // These checks come before any change to the saved request, so a refusal leaves the earlier
    // one as it was.
    if (resources.empty() || resources.size() > MostKinds || !std::ranges::all_of(resources, isResource))
        return Err_COND_NOT_ENOUGH;
    if (secondsLeft(player) > 0)
        return Err_Aready_Done;
    auto &pleas = player.state<saved::Pleas>();
    // Assign replaces the former kinds instead of adding to them, which keeps the stored list
    // within MostKinds.
    pleas.mutable_resources()->Assign(resources.begin(), resources.end());
    pleas.set_resourcesuntil(player.world.now() + double(WorldMapLT::GetResourceHelpTime()));
    // Each member gets a list of his own, because requestsFor looks at the reader's market. This
    // must follow the new deadline, or the request would still count as run out and be left out.
    for (Player *member : membersOf(player.world, aid))
        sendResourceRequests(*member);
    return Err_None;
}

void sendResourceRequests(Player &player)
{
    player.answer(CMD_ALLIANCE_MODULE, STC_GET_RESOURCEHELP_LIST_BACK, requestsFor(player), Err_None);
}

void supplyRules(Handlers &on)
{
    // His market decides whether requestsFor shows him anything, so the list is sent anew after
    // each building, whichever it was.
    on.deed(Deed::Built, sendResourceRequests); // it may be his market
    on.on(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_SUPPORT_LIST, memberCities);
    on.on(CMD_ALLIANCE_MODULE, CTS_GET_RESOURCEHELP_LIST, sendResourceRequests);
    on.order(CMD_ALLIANCE_MODULE, CTS_ADD_RESOURCEHELP, resourceOrder);
}
