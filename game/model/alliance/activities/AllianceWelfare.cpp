/*
 * Keeps two reward tracks, one for the members' logins and one for loyalty points, each a value
 * with steps that can be claimed once. A full answer rebuilds both tracks; the answer to a claim
 * only marks the steps it names. Claiming changes nothing locally until the server has agreed, and
 * event_alliance_pay_back tells the views to read the tracks again.
 */
#include "game/model/alliance/activities/AllianceWelfare.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "proto/AllianceWelfarePB.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>

namespace
{
using SentSteps = google::protobuf::RepeatedPtrField<tutorial::WelfareStepPB>;

WelfareTrack read(std::int64_t value, const SentSteps &steps)
{
    WelfareTrack track{value};
    for (const auto &step : steps)
        track.steps.push_back({step.index(), step.isget()});
    return track;
}

void markClaimed(WelfareTrack &track, const SentSteps &claimed)
{
    // Steps are matched by their index, not by their place in the list, and an unknown index is
    // passed over. Because of |=, a step that was claimed stays so even if the answer says
    // otherwise.
    for (const auto &one : claimed)
        for (WelfareTrack::Step &step : track.steps)
            step.isGet |= step.index == one.index();
}

int unclaimedOf(const WelfareTrack &track)
{
    return int(std::ranges::count(track.steps, false, &WelfareTrack::Step::isGet));
}
}

AllianceWelfare::AllianceWelfare()
{
    onGranted(CMD_ALLIANCE_MEMBER_MODULE, STC_REQUEST_WELFARE_DATA_BACK, &AllianceWelfare::welfareArrived);
    on(CMD_ALLIANCE_MEMBER_MODULE, STC_REQUEST_WRLFARE_REWARD_BACK, &AllianceWelfare::claimed);
    on(CMD_ALLIANCE_MEMBER_MODULE, STC_UPDATE_WELFARE_DATA, &AllianceWelfare::welfareChanged);
}

void AllianceWelfare::forget()
{
    attendance = contribution = {};
    isDouble = false;
}

void AllianceWelfare::ReqWelfareList()
{
    fetch(CMD_ALLIANCE_MEMBER_MODULE, CTS_REQUEST_WELFARE_DATA);
}

void AllianceWelfare::welfareArrived(const tutorial::AllianceWelfarePB &reply)
{
    isDouble = reply.isdouble();
    attendance = read(reply.loginwelfarepb().loginmembercount(), reply.loginwelfarepb().reward());
    // Without a loyalty part the known value is kept, but the steps are still replaced, then by an
    // empty list: a value of 500 stays 500 with no steps.
    contribution = read(reply.has_loyalpb() ? reply.loyalpb().loyalpoint() : contribution.value,
                        reply.loyalpb().reward());
    gViewEvent().dispatch(event_alliance_pay_back);
}

void AllianceWelfare::GetAlliancePayReward(int index, alliancePayType rewardType)
{
    tutorial::AllianceWelfarePB request;
    // The track is told apart only by which part of the message is filled. The index must be that
    // of a step, as markClaimed() compares the same number when the answer comes.
    if (rewardType == alliancePayType::loginType)
        request.mutable_loginwelfarepb()->add_reward()->set_index(index);
    else
        request.mutable_loyalpb()->add_reward()->set_index(index);
    send(CMD_ALLIANCE_MEMBER_MODULE, CTS_REQUEST_WRLFARE_REWARD, request);
}

void AllianceWelfare::claimed(const tutorial::AllianceWelfarePB &reply)
{
    if (ErrHandle::isGranted(reply.err())) {
        markClaimed(attendance, reply.loginwelfarepb().reward());
        markClaimed(contribution, reply.loyalpb().reward());
    }
    // Sent after a refusal, too, when the tracks are unchanged.
    gViewEvent().dispatch(event_alliance_pay_back);
}

const WelfareTrack &AllianceWelfare::getWelfare(alliancePayType kind) const
{
    return kind == alliancePayType::loginType ? attendance : contribution;
}

int AllianceWelfare::getUnclaimedWelfare() const
{
    // Looks at isGet alone, not at the tracks' values: one claimed and two unclaimed steps in one
    // track and one unclaimed in the other give 3.
    return unclaimedOf(attendance) + unclaimedOf(contribution);
}
