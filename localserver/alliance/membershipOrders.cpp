// What players order about their alliance. Who orders is known from the line, never from the message.
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/items.h"
#include "game/core/text/TextRules.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activities.pb.h"
#include "localserver/alliance/membership.h"
#include "localserver/alliance/membershipRules.h"
#include "localserver/eraseIf.h"
#include "localserver/mail/mail.h"
#include "localserver/map/Kingdom.h"
#include "localserver/writing.h"
#include <algorithm>
#include <cmath>
#include <string>

namespace
{
using Message = tutorial::AllianceBasePB;
using Ids = google::protobuf::RepeatedField<std::int64_t>;
using enum AllianceRights::Operation;

constexpr int BarAfterQuitting = 10 * 60; // seconds

// An order and its one answer, which goes out before the notices that follow from it.
struct Order {
    Player &player;
    const Message &request;
    int action;
    World &world = player.world;
    // Read once, when the order is built. It stays 0 while create founds an alliance, and still
    // names the old one after dismiss or quit, so what changes membership must pass on the id it
    // means.
    const std::int64_t aid = allianceOf(player);

    void grant(Message reply = {}) const { answer(std::move(reply), Err_None); }
    void grantWithRecord(std::int64_t of) const
    {
        Message reply;
        *reply.mutable_allianceinfo() = allianceRecord(world, of);
        grant(reply);
    }
    void grantWithOwnLists() const
    {
        Message reply;
        addOwnLists(player, reply);
        grant(reply);
    }
    void refuse(int code) const
    {
        Message reply;
        // Rounded up, so that a bar still in force never reads as 0: with 0.3 seconds left the
        // phone is told 1, with 599.2 it is told 600.
        if (code == Err_Alliance_Player_Quit_Alliance_Limit_The_Period)
            reply.add_memberlist()->set_result(
                std::int64_t(std::ceil(player.state<saved::Membership>().barreduntil() - world.now())));
        answer(reply, code);
    }

    // For orders that have passed the check of rights, which refuses a player whose aid is 0. The
    // alliance is looked up anew at each call.
    saved::Alliance &alliance() const { return changeAlliance(world, aid); }
    tutorial::AllianceInfoPB &record() const { return *alliance().mutable_record(); }
    Player *target() const { return world.find(request.pid()); }

private:
    void answer(Message reply, int code) const
    {
        // The code travels inside the body, and the answer bears the number after the order's own:
        // action 20 would be answered as 21.
        reply.set_result(code);
        player.send(CMD_GAME_ALLIANCE, action + 1, reply);
    }
};

template <int action, void (*obey)(const Order &)>
void order(Handlers &on)
{
    // The action and the function are template arguments because the plus turns the lambda into a
    // plain function pointer, which can't capture anything. This form checks no right, so the
    // function has to make all its checks itself.
    on.on(
        CMD_GAME_ALLIANCE, action, +[](Player &player, const Message &request) {
            obey({player, request, action});
        });
}

// One that needs a right; against an ally, also a higher post than his where the right says so.
template <int action, AllianceRights::Operation operation, void (*obey)(const Order &)>
void order(Handlers &on)
{
    on.on(
        CMD_GAME_ALLIANCE, action, +[](Player &player, const Message &request) {
            const Order order{player, request, action};
            const Player *target = order.target();
            // A stranger or an unknown player counts as having no post, so the comparison of posts
            // matters for allies alone. Whether such a target will do is left to the function,
            // which may ask memberOrRefuse.
            const int against = target && areAllies(player, *target) ? postOf(*target) : AORG_APOS_NONE;
            if (order.aid && AllianceRights::operationPositionCheck(operation, postOf(player), against))
                obey(order);
            else
                order.refuse(Err_Alliance_No_Right);
        });
}

bool holds(const Ids &players, std::int64_t pid)
{
    return std::ranges::count(players, pid) > 0;
}

// For relabel his own alliance is left out of the comparison, so he can keep the name and change
// the sign alone. For create aid is 0, and every alliance in the list is compared.
int refusalOfLabel(const Order &order)
{
    const std::string &name = order.request.name(), &sign = order.request.sign();
    // Counted in bytes, not letters: a letter that takes three bytes in UTF-8 uses up three.
    if (name.size() > AllianceRights::NameBytes)
        return Err_Alliance_Text_Too_Long;
    if (name.empty() || AllianceRights::hasBlank(name) || refusalOfText(name) || isGamesOwn(name) ||
        !AllianceRights::isSign(sign))
        return Err_Alliance_Text_Illegal;
    settleResidents(order.world);
    for (const auto &other : alliancesByPower(order.world)) {
        if (other.aid() != order.aid && lookAlike(other.name(), name))
            return Err_Alliance_Name_Repeat;
        if (other.aid() != order.aid && other.sign() == sign)
            return Err_Alliance_Sign_Repeat;
    }
    return Err_None;
}

int refusalToEnterAny(const Player &player)
{
    if (allianceOf(player))
        return Err_Alliance_Already_Member;
    const bool barred = player.state<saved::Membership>().barreduntil() > player.world.now();
    return barred ? Err_Alliance_Player_Quit_Alliance_Limit_The_Period : Err_None;
}

// --- The alliance itself

void create(const Order &order)
{
    // Membership is checked first. After it order.aid is sure to be 0, which refusalOfLabel needs
    // in order to leave no alliance out.
    if (const int refusal = refusalToEnterAny(order.player))
        return order.refuse(refusal);
    if (const int refusal = refusalOfLabel(order))
        return order.refuse(refusal);
    tutorial::AllianceInfoPB record;
    record.set_name(order.request.name());
    record.set_sign(order.request.sign());
    record.set_topurl(AllianceRights::badge_range.orFirst(order.request.topurl()));
    record.set_bottomurl(AllianceRights::flag_range.orFirst(order.request.bottomurl()));
    record.set_language(AllianceRights::language_range.orFirst(order.request.language()));
    record.set_isautojoin(0);
    const std::int64_t aid = foundAlliance(order.player, record);
    order.grantWithRecord(aid);
    residentsKnock(order.world, aid);
}

void dismiss(const Order &order)
{
    order.grant();
    // A copy, not a reference: the lists of applicants and invited are read below, after the
    // alliance itself has been erased.
    const saved::Alliance ended = order.alliance();
    for (Player *member : membersOf(order.world, order.aid))
        leaveAlliance(*member, opType_Dismiss_Alliance, order.player.id);
    // Three stores are keyed by the alliance's id and have to be cleared together. Another store
    // with such a key needs its line here too, or its entry outlives the alliance.
    order.world.state<saved::Alliances>().mutable_byid()->erase(order.aid);
    order.world.state<saved::Boards>().mutable_byalliance()->erase(order.aid);
    order.world.state<saved::Commons>().mutable_byalliance()->erase(order.aid);
    // They hear of it after the erasure, so a phone that then asks for its own lists no longer
    // finds the alliance there. Those whom the world can't find are passed over.
    for (const auto &[hopefuls, notice] :
         {std::pair(ended.applicants(), Notify_RejectApply), {ended.invited(), Notify_CancelInvite}})
        for (const std::int64_t id : hopefuls)
            if (const Player *hopeful = order.world.find(id))
                notify(*hopeful, notice, order.player.id, id);
}

// Of all notices, that of the fund has the phones fetch the record anew.
void recordChanged(const Order &order)
{
    order.grantWithRecord(order.aid);
    notifyMembers(order.world, order.aid, Notify_Fund, order.player.id);
}

void relabel(const Order &order)
{
    if (const int refusal = refusalOfLabel(order))
        return order.refuse(refusal);
    if (order.request.name() == order.record().name() && order.request.sign() == order.record().sign())
        return order.grantWithRecord(order.aid); // also where the answer was lost
    // Paying is the last step that can fail, after the label has been found both allowed and
    // different. So neither a refusal nor a repeated order costs a card, and one card covers name
    // and sign together.
    if (!order.player.pay({{AllianceNameCard, 1}}))
        return order.refuse(Err_ChangeName_Item);
    order.record().set_name(order.request.name());
    order.record().set_sign(order.request.sign());
    recordChanged(order);
    notifyMembers(order.world, order.aid, Notify_NameAndSign, order.player.id);
    publishMembers(order.world, order.aid);
}

void describe(const Order &order)
{
    const std::string &text = order.request.introduction();
    // refusalOfText is given the same limit but has one code for everything; this check comes
    // first so that the player learns it is the length. Here characters count, not bytes as for
    // the name.
    if (utf8len(text) > AllianceRights::IntroductionLength)
        return order.refuse(Err_Alliance_Text_Too_Long);
    if (const int refusal = refusalOfText(text))
        return order.refuse(refusal);
    order.record().set_introduction(text);
    recordChanged(order);
}

void setLanguage(const Order &order)
{
    if (!AllianceRights::language_range.holds(order.request.language()))
        return order.refuse(Err_Local_Data);
    order.record().set_language(order.request.language());
    recordChanged(order);
}

void setAutoJoin(const Order &order)
{
    // Anything but 0 is kept as 1. Applications that already wait aren't touched: apply looks at
    // this switch at the moment someone applies.
    order.record().set_isautojoin(order.request.isautojoin() != 0);
    order.grant();
}

int setBadge(Player &player, const Message &order)
{
    // This order comes through CMD_ALLIANCE_MODULE and returns its code, so the template that
    // checks rights doesn't stand before it; it has to ask for the right itself.
    if (!may(player, SetBadge))
        return Err_Alliance_No_Right;
    if (!AllianceRights::badge_range.holds(order.topurl()) ||
        !AllianceRights::flag_range.holds(order.bottomurl()))
        return Err_Local_Data;
    const std::int64_t aid = allianceOf(player);
    auto &record = *changeAlliance(player.world, aid).mutable_record();
    record.set_topurl(order.topurl());
    record.set_bottomurl(order.bottomurl());
    for (const AllianceNotifyEnum notice : {Notify_Badge, Notify_Fund})
        notifyMembers(player.world, aid, notice, player.id);
    publishMembers(player.world, aid);
    return Err_None;
}

// --- Its members

// The member whom the order concerns; without one, it is refused.
Player *memberOrRefuse(const Order &order)
{
    // On null the refusal has already gone out. The caller just returns; another answer would be
    // one too many.
    Player *target = order.target();
    if (target && areAllies(order.player, *target))
        return target;
    order.refuse(Err_Alliance_Not_Member);
    return nullptr;
}

void handOver(const Order &order)
{
    Player *heir = memberOrRefuse(order);
    if (!heir)
        return;
    order.grant();
    // He steps down before the heir rises, so that there aren't two presidents in between. He ends
    // as a plain member, not as a vice president.
    appoint(order.player, AORG_APOS_MEMBER, opType_Demise, order.player.id);
    appoint(*heir, AORG_APOS_PRESIDENT, opType_Demise_BE, order.player.id);
    notifyMembers(order.world, order.aid, Notify_Demise, order.player.id, heir->id);
    residentsConsider(order.world, order.aid);
}

template <PositionNum post, AllianceNotifyEnum notice>
void appointAs(const Order &order)
{
    Player *member = memberOrRefuse(order);
    if (!member)
        return;
    const auto holders = std::ranges::count_if(membersOf(order.world, order.aid),
                                               [](const Player *other) { return postOf(*other) == post; });
    // Tested before the limit, so that a vice president appointed again is told so even when all
    // such posts are taken.
    if (postOf(*member) == post)
        return order.refuse(Err_Aready_Done);
    // The count can't include the member himself, since he has passed the test above. If the limit
    // were 2, a second would still be let through and a third refused. The other posts have no
    // limit here.
    if (post == AORG_APOS_VICEPRESIDENT && holders >= AllianceRights::ViceCount)
        return order.refuse(Err_Alliance_Vice_Full);
    order.grant();
    // A greater number is a higher post. The comparison needs his old post, and gets it, because
    // arguments are evaluated before appoint runs.
    appoint(*member, post, post > postOf(*member) ? opType_UpLv : opType_DownLv, order.player.id);
    notifyMembers(order.world, order.aid, notice, order.player.id, member->id);
}

// One of the server's own people doesn't ask again.
void turnAway(const Order &order)
{
    // Both callers have made sure of the target before: removeMember by memberOrRefuse,
    // rejectApplicant by finding him among the applicants. The list keeps a person once, however
    // often he is turned away.
    if (isResident(*order.target()) && !holds(order.alliance().refused(), order.request.pid()))
        order.alliance().add_refused(order.request.pid());
}

void removeMember(const Order &order)
{
    if (Player *member = memberOrRefuse(order)) {
        order.grant();
        turnAway(order);
        leaveAlliance(*member, opType_BeOut, order.player.id);
    }
}

void quit(const Order &order)
{
    if (!order.aid)
        return order.refuse(Err_Alliance_Not_Member);
    // A president must hand over or dismiss first, or the alliance would be left without a head.
    if (postOf(order.player) == AORG_APOS_PRESIDENT)
        return order.refuse(Err_Alliance_No_Right);
    order.grant();
    // Quitting at second 1000 bars him until 1600: at 1599 he is refused and told 1, at 1600 he
    // may enter.
    order.player.state<saved::Membership>().set_barreduntil(order.world.now() + BarAfterQuitting);
    leaveAlliance(order.player, opType_Quit, order.player.id);
}

// --- Invitations

void tellGuest(const Order &order, AllianceNotifyEnum what)
{
    if (const Player *guest = order.target()) // a settler never answers
        notify(*guest, what, order.player.id, guest->id);
}

void invite(const Order &order)
{
    // isRuler also knows rulers for whom the world has no Player. They can be invited; the check
    // of their alliance and the notice are then skipped.
    if (!Kingdom::isRuler(order.world, order.request.pid()))
        return order.refuse(Err_Alliance_No_Player);
    if (const Player *guest = order.target(); guest && allianceOf(*guest))
        return order.refuse(Err_Alliance_Already_Member);
    if (holds(order.alliance().invited(), order.request.pid()))
        return order.refuse(Err_Alliance_Already_Invited);
    // Tested again on acceptance, because an invitation keeps no place free. A bar on the guest
    // isn't looked at until then.
    if (isFull(order.world, order.aid))
        return order.refuse(Err_Alliance_Full);
    order.alliance().add_invited(order.request.pid());
    order.grant();
    tellGuest(order, Notify_Invited);
    residentsConsider(order.world, order.aid);
}

void acceptInvitation(const Order &order)
{
    const std::int64_t aid = order.request.aid();
    // Has to come before findAlliance is dereferenced below, as it refuses an alliance that
    // doesn't exist. The id is taken from the message, since whoever may accept has no alliance of
    // his own yet.
    if (const int refusal = refusalToEnter(order.player, aid))
        return order.refuse(refusal);
    if (!holds(findAlliance(order.world, aid)->invited(), order.player.id))
        return order.refuse(Err_Alliance_Not_Pending);
    order.grant();
    enterAlliance(order.player, aid);
}

void takeBackInvitation(const Order &order)
{
    if (!eraseBy(*order.alliance().mutable_invited(), order.request.pid()))
        return order.refuse(Err_Alliance_Not_Pending);
    order.grant();
    tellGuest(order, Notify_CancelInvite);
}

// The player rejects its invitation, or takes back his application. What no longer stands is gone all the
// same.
template <Ids *(saved::Alliance::*list)(), AllianceNotifyEnum notice>
void withdrawFrom(const Order &order)
{
    const std::int64_t aid = order.request.aid();
    // The list is chosen by a pointer to its accessor, so one function serves invitations and
    // applications. The && keeps changeAlliance away from an alliance dismissed in the meantime.
    const bool stood = findAlliance(order.world, aid) &&
                       eraseBy(*(changeAlliance(order.world, aid).*list)(), order.player.id);
    // Granted either way: the fresh lists rid the phone of an entry that no longer stands. The
    // members hear of it only if something was really erased.
    order.grantWithOwnLists();
    if (stood)
        notifyMembers(order.world, aid, notice, order.player.id);
}

// --- Applications

void apply(const Order &order)
{
    const std::int64_t aid = order.request.aid();
    if (const int refusal = refusalToEnter(order.player, aid))
        return order.refuse(refusal);
    const saved::Alliance &alliance = *findAlliance(order.world, aid);
    // With open doors no application is stored. The answer goes out before he enters, so that the
    // notices of his entry follow it.
    if (alliance.record().isautojoin()) {
        order.grantWithRecord(aid);
        return enterAlliance(order.player, aid);
    }
    // addApplicant adds without looking, so without this test a second application would put him
    // on the list twice.
    if (holds(alliance.applicants(), order.player.id))
        return order.refuse(Err_Alliance_Already_Applied);
    addApplicant(order.player, aid);
    order.grantWithOwnLists();
    residentsConsider(order.world, aid);
}

void acceptApplicant(const Order &order)
{
    if (!holds(order.alliance().applicants(), order.request.pid()))
        return order.refuse(Err_Alliance_Not_Pending);
    // Asked again, because much can change while he waits: he may have joined elsewhere, or the
    // alliance may have filled up. On refusal his application stays on the list.
    if (const int refusal = refusalToEnter(*order.target(), order.aid))
        return order.refuse(refusal);
    order.grant();
    letInApplicant(*order.target(), order.aid);
}

void rejectApplicant(const Order &order)
{
    if (!eraseBy(*order.alliance().mutable_applicants(), order.request.pid()))
        return order.refuse(Err_Alliance_Not_Pending);
    order.grant();
    // Only after the erasure has shown that he had applied; otherwise an order that is refused
    // could still mark someone.
    turnAway(order);
    sendNews(*order.target(), "refusal", {{"name", order.record().name()}});
    tellGuest(order, Notify_RejectApply);
    notifyMembers(order.world, order.aid, Notify_CancelApply, order.request.pid()); // for the other leaders
}

// --- Who may not write on its board

void block(const Order &order)
{
    if (!Kingdom::isRuler(order.world, order.request.pid()))
        return order.refuse(Err_Alliance_No_Player);
    if (!holds(order.alliance().blocked(), order.request.pid()))
        order.alliance().add_blocked(order.request.pid());
    order.grant();
}

void unblock(const Order &order)
{
    eraseBy(*order.alliance().mutable_blocked(), order.request.pid());
    order.grant();
}
}

int refusalToEnter(const Player &player, std::int64_t aid)
{
    if (!findAlliance(player.world, aid))
        return Err_Alliance_Not_Found;
    // Existence is settled first because isFull dereferences the alliance. If it is full, that is
    // named before whatever hinders the player himself.
    return isFull(player.world, aid) ? Err_Alliance_Full : refusalToEnterAny(player);
}

bool isFull(const World &world, std::int64_t aid)
{
    return findAlliance(world, aid)->members_size() >= AllianceRights::HeadCount;
}

void addApplicant(Player &applicant, std::int64_t aid)
{
    World &world = applicant.world;
    // Checks neither for duplicates nor for room; that is the caller's part, as in apply. The
    // notice goes to the members at large, the letters only to those who may let him in.
    changeAlliance(world, aid).add_applicants(applicant.id);
    notifyMembers(world, aid, Notify_BeApply, applicant.id);
    if (isResident(applicant)) // several come each day: the alliance's page counts them
        return;
    // In his name: who applies without end crowds out his own letters only, and one whom the reader has
    // blocked isn't heard.
    for (Player *member : membersOf(world, aid))
        if (may(*member, ApproveApply))
            sendNews(*member, "application", {{"name", applicant.name()}}, applicant.id);
}

void letInApplicant(Player &applicant, std::int64_t aid)
{
    enterAlliance(applicant, aid);
    sendNews(applicant, "acceptance", {{"name", findAlliance(applicant.world, aid)->record().name()}});
}

int refusalOfText(const std::string &text)
{
    return isFitToRead(text, AllianceRights::IntroductionLength) ? Err_None : Err_Alliance_Text_Illegal;
}

void membershipOrderRules(Handlers &on)
{
    constexpr auto invited = &saved::Alliance::mutable_invited,
                   applicants = &saved::Alliance::mutable_applicants;
    // A line with a right gets the template that checks it; a line without one leaves the checks
    // to its function. The latter suits orders from players who may have no alliance.
    order<CTS_ALLIANCE_CREATE, create>(on);
    order<CTS_ALLIANCE_DISMISS, Dismiss, dismiss>(on);
    order<CTS_ALLIANCE_EDIT_NAME_AND_SIGN, ModifyLabel, relabel>(on);
    order<CTS_ALLIANCE_EDIT_INTRODUCTION, ModifyDescription, describe>(on);
    order<CTS_SET_ALLIANCE_LANGUAGE, ModifyDescription, setLanguage>(on);
    order<CTS_ALLIANCE_SET_AUTO_JOIN, OpenAutoRecruit, setAutoJoin>(on);
    on.order(CMD_ALLIANCE_MODULE, CTS_SET_ALLIANCE_BADGE, setBadge);

    order<CTS_ALLIANCE_DEMISE, AppointPresident, handOver>(on);
    order<CTS_ALLIANCE_APPOINT_VICEPRESIDENT, AppointManager,
          appointAs<AORG_APOS_VICEPRESIDENT, Notify_AppointVice>>(on);
    order<CTS_ALLIANCE_APPOINT_ELITE, AppointElite, appointAs<AORG_APOS_ELITE, Notify_AppointElite>>(on);
    order<CTS_ALLIANCE_APPOINT_MEMBER, AppointMember, appointAs<AORG_APOS_MEMBER, Notify_AppointMember>>(on);
    order<CTS_ALLIANCE_REMOVE_MEMBER, Remove, removeMember>(on);
    order<CTS_ALLIANCE_QUIT, quit>(on);

    order<CTS_ALLIANCE_INVITE_PLAYER, Invite, invite>(on);
    order<CTS_ALLIANCE_CANCEL_INVITE, CancelInvite, takeBackInvitation>(on);
    order<CTS_ALLIANCE_AGREE_INVITATION, acceptInvitation>(on);
    order<CTS_ALLIANCE_REJECT_INVITATION, withdrawFrom<invited, Notify_RejectInvite>>(on);
    order<CTS_ALLIANCE_APPLY, apply>(on);
    order<CTS_ALLIANCE_CANCEL_APPLY, withdrawFrom<applicants, Notify_CancelApply>>(on);
    order<CTS_ALLIANCE_AGREE_APPLICATION, ApproveApply, acceptApplicant>(on);
    order<CTS_ALLIANCE_REJECT_APPLICATION, RejectApply, rejectApplicant>(on);
    order<CTS_ALLIANCE_ADD_TO_BLACKLIST, AddToBlackList, block>(on);
    order<CTS_ALLIANCE_REMOVE_FROM_BLACKLIST, RemoveFromBlackList, unblock>(on);
}
