/*
 * Keeps the alliance's technologies, the player's donation cooldown and the state of the boosts in
 * step with the server. A full list replaces everything, while the answers to a donation or an
 * activation change only the entry with the same technology ID, so they have no effect on the
 * entries before a list has arrived. Nothing is changed ahead of an answer: the requests only
 * send. The cooldown comes with the list, with each donation and with its removal, and goes
 * through restartCooldown each time.
 */
#include "game/model/alliance/activities/AllianceTechnologies.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "proto/AllianceTechnologyPB.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>

namespace
{
// What a donation changes.
void takeProgress(AllianceTechnology &technology, const tutorial::AllianceTechnologyPB &sent)
{
    // The ID and isBuffActive are left alone: a donation has no say in them, and listArrived sets
    // them itself.
    technology.lv = sent.lv();
    technology.curExp = sent.curexp();
    technology.state = allianceSienceState(sent.state());
    // Tiers that aren't sent must not keep their old offer, so all three are reset first. If two
    // are sent, the third stays inactive; if five are sent, only the first three are read, as the
    // array has no room for more.
    technology.donatePB = {};
    for (int tier = 0; tier < std::min(sent.donatepb_size(), int(technology.donatePB.size())); ++tier) {
        const tutorial::DonatePB &offer = sent.donatepb(tier);
        technology.donatePB[tier] = {offer.donatetype(), offer.researchway(), offer.isactive()};
    }
}
}

AllianceTechnologies::AllianceTechnologies()
{
    // Registered without the check for a refusal, because listArrived has to clear the list and
    // raise its event then, too.
    on(CMD_ALLIANCE_MODULE, STC_REQUEST_ALLIANCE_TECHNOLOGY_BACK, &AllianceTechnologies::listArrived);
    onGranted(CMD_ALLIANCE_MODULE, STC_ALLIANCE_TECHNOLOGY_DONATE_BACK, &AllianceTechnologies::donated);
    onGranted<tutorial::AllianceTechnologyListPB>(
        CMD_ALLIANCE_MEMBER_MODULE, STC_ELIMINATE_DONATE_COOL_TIME_BACK,
        [this](const auto &reply) { restartCooldown(reply.timeinfo()); });
    onGranted(CMD_ALLIANCE_MEMBER_MODULE, STC_ACTIVE_ALLIANCE_TECHNOLOGY_BACK,
              &AllianceTechnologies::activated);
}

void AllianceTechnologies::forget()
{
    technologyList.clear();
    techTimer = {};
    isMaxTime = false;
}

void AllianceTechnologies::sendAllianceTechList()
{
    fetch(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_TECHNOLOGY);
}

void AllianceTechnologies::listArrived(const tutorial::AllianceTechnologyListPB &reply)
{
    // Cleared before the error is looked at: after a refusal the list is empty, though the
    // cooldown stays as it was.
    technologyList.clear();
    if (ErrHandle::isGranted(reply.err())) {
        for (const auto &sent : reply.atechnologylist()) {
            technologyList.push_back(
                {.technologyID = sent.technologyid(), .isBuffActive = sent.isbuffactive()});
            takeProgress(technologyList.back(), sent);
        }
        restartCooldown(reply.timeinfo());
    }
    gViewEvent().dispatch(event_alliance_science_donate_refresh);
}

const AllianceTechnology *AllianceTechnologies::getAllianceTech(std::int64_t technologyID) const
{
    // The pointer leads into technologyList, so it must not be kept beyond the next list or
    // forget().
    return findBy(technologyList, technologyID, &AllianceTechnology::technologyID);
}

void AllianceTechnologies::donated(const tutorial::AllianceTechnologyPB &notice)
{
    restartCooldown(notice.timeinfo());
    // A technology that isn't in the list is not added; the cooldown is taken over and the event
    // sent all the same.
    for (AllianceTechnology &technology : technologyList)
        if (technology.technologyID == notice.technologyid())
            takeProgress(technology, notice);
    gViewEvent().dispatch(event_alliance_science_donate_refresh);
}

void AllianceTechnologies::RemoveAllianceTechCD()
{
    send(CMD_ALLIANCE_MEMBER_MODULE, CTS_ELIMINATE_DONATE_COOL_TIME);
}

void AllianceTechnologies::restartCooldown(const tutorial::DonateTimePB &cooldown)
{
    techTimer = TimeInfo(cooldown.curlefttime());
    // The flag isn't reset when the time runs out, so it holds only together with a remaining
    // time, as getAllianceDonateIsMaxTime() checks.
    isMaxTime = cooldown.ismaxtime();
}

void AllianceTechnologies::ActivateAllianceTech(AllianceBuffKind kind, std::int64_t technologyID, int lv)
{
    tutorial::AllianceTechnologyPB request;
    request.set_activebufftype(int(kind));
    request.set_technologyid(int(technologyID));
    request.set_lv(lv);
    send(CMD_ALLIANCE_MEMBER_MODULE, CTS_ACTIVE_ALLIANCE_TECHNOLOGY, request);
}

void AllianceTechnologies::activated(const tutorial::AllianceTechnologyPB &reply)
{
    // With |= an answer can switch a boost on but never off; only a new list can do that. The
    // event below goes out whether or not the boost became active, the tip only if it did.
    for (AllianceTechnology &technology : technologyList)
        if (technology.technologyID == reply.technologyid())
            technology.isBuffActive |= reply.isbuffactive();
    if (reply.isbuffactive())
        screens().showTip(i18n("activity_success"));
    gViewEvent().dispatch(event_alliance_science_time_refresh);
}
