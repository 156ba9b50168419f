// Lines that nobody has typed: of a player's luck, of an alliance's members, of the throne.
#include "game/core/constants/heroes.h"
#include "game/core/constants/qualities.h"
#include "game/rules/chests/ChestsLT.h"
#include "game/rules/forge/ForgeRules.h"
#include "game/rules/heroes/HeroLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/channels.h"
#include "localserver/chat/chat.h"
#include <algorithm>
#include <string>

namespace
{
// Two numbers as the phones take them apart: 7 and 12 become "7,12".
std::string values(std::int64_t first, std::int64_t second)
{
    return std::to_string(first) + "," + std::to_string(second);
}

bool isRare(std::int64_t piece)
{
    const Colors color = ForgeRules::GetColor(piece);
    return color == Colors::PURPLE || color == Colors::ORANGE;
}

// Ranks count from 1 to the last inclusive. Only the last box in each rank's list is the best, and
// back() needs that list to hold at least one.
bool isBestOfItsRank(std::int64_t chest)
{
    for (int rank = 1; rank <= ChestsLT::GetChestsAllRankLen(); ++rank)
        if (ChestsLT::GetBoxID(rank).back() == chest)
            return true;
    return false;
}

// The conditions look at different kinds of deed, so one deed makes one line at most. A hero is
// news on reaching exactly five stars.
void hearDeed(Player &player, const Deed &deed)
{
    constexpr int AllStars = 5;
    if (deed.kind == Deed::Forged && isRare(deed.subject))
        tellKingdom(player, MergeEquipment, deed.subject);
    if (deed.kind == Deed::HeroStarred && deed.level == AllStars)
        tellKingdom(player, FiveStart, deed.subject);
    if (deed.kind == Deed::ChestOpened && isBestOfItsRank(deed.subject))
        tellKingdom(player, Get_Chest, deed.subject);
    // The heroes with whom a role begins are no news.
    if (deed.kind == Deed::HeroGained && player.toPhone &&
        HeroLT::GetHeroQuality(deed.subject) == int(HeroQuality::PURPLE))
        tellKingdom(player, RecruitHero, deed.subject);
}

// Where the residents are among themselves, nobody needs to be told.
void notice(const Player &named, ChatCate kind, std::int64_t aid, std::int64_t concerned)
{
    // An alliance without any members left counts as one of residents alone, for all_of is true of
    // an empty list, and it stays silent too.
    const auto members = membersOf(named.world, aid);
    if (std::ranges::all_of(members, [](const Player *member) { return isResident(*member); }))
        return;
    ChatLine line = ofKind(kind, lineOf(named, UNION_CHAT, values(named.id, concerned)));
    // lineOf has put in the alliance that the player has now, which after leaving needn't be this
    // one. Publish picks its readers by this id, so it must be set before.
    line.set_allianceid(aid);
    publish(named.world, line);
    // publish reaches those whose alliance is aid at this moment. One who has been put out is no
    // longer among them, so he gets the line by himself.
    if (kind == Chat_Qut)
        sendLine(named, line);
}

void hearMembership(Player &player, const MembershipChange &change)
{
    if (change.what == opType_Join)
        notice(player, Chat_Join, change.aid, player.id);
    if (change.what == opType_Quit)
        notice(player, Chat_Quit, change.aid, player.id);
    if (change.what == opType_BeOut)
        notice(player, Chat_Qut, change.aid, player.id);
    // Here the one in change.by speaks the line, and the player comes second in its values; in the
    // notices above he is both.
    if (change.what == opType_Demise_BE)
        notice(*player.world.find(change.by), Chat_Demise, change.aid, player.id);
    // With the alliance gone its kept lines go too, and no notice is sent.
    if (change.what == opType_Dismiss_Alliance)
        forgetChannel(player.world, change.aid);
}
}

// The line goes to the alliance that the player is in at the time of the call.
void tellAlliance(Player &player, ChatFormal form, ChatCate kind, const std::string &content)
{
    ChatLine line = ofKind(kind, lineOf(player, UNION_CHAT, content));
    line.set_form(int(form));
    publish(player.world, line);
}

void tellKingdom(Player &player, ChatCate kind, std::int64_t object, std::int64_t count)
{
    // Player, object and count: player 7 with one of item 12 gives "7,12,1".
    const std::string content = values(player.id, object) + "," + std::to_string(count);
    // This type isn't the alliance's, so the line is kept, and counted, among the kingdom's 200.
    publish(player.world, ofKind(kind, lineOf(player, SYSTEM_MESSAGE_CHAT, content)));
}

void announce(World &world, ChatCate kind, const std::string &content, const Player *about)
{
    if (world.isCatchingUp()) // a banner speaks of the moment
        return;
    // With a player given, the line also carries his name, looks and alliance; otherwise its
    // player id stays 0 and toldTo takes the content for a text's key.
    publish(world, ofKind(kind, about ? lineOf(*about, MARQUEE_CHAT, content)
                                      : lineOf(world, MARQUEE_CHAT, content)));
}

void newsRules(Handlers &on)
{
    on.deeds(hearDeed);
    on.membership(hearMembership);
}
