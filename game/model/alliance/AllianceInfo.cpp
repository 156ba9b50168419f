/*
 * Copies server records into the client's member and alliance records, field by field. A record
 * may carry just some of the fields, so each goes through take, which leaves the old value where
 * the server sent none. Repeated merges thus build up one complete record.
 */
#include "game/model/alliance/AllianceInfo.h"
#include "game/core/text/TextRules.h"
#include "proto/AllianceBasePB.pb.h"

namespace
{
template <class Field, class Value>
void take(Field &field, bool present, const Value &value)
{
    // The value is worked out even for an absent field. Protobuf then gives a default, which this
    // check keeps from overwriting what is known.
    if (present)
        field = value;
}
}

void MemberInfo::merge(const tutorial::AllianceMemberPB &record)
{
    take(pid, record.has_pid(), record.pid());
    take(aid, record.has_aid(), record.aid());
    take(post, record.has_post(), record.post());
    take(loginTime, record.has_logintime(), record.logintime());
    take(allianceLoyalty, record.has_allianceloyalty(), record.allianceloyalty());
    take(joinQuitTime, record.has_joinquittime(), record.joinquittime());
}

// The member, apply, invite and black lists are not touched here.
void AllianceInfo::merge(const tutorial::AllianceInfoPB &record)
{
    take(aid, record.has_aid(), record.aid());
    take(name, record.has_name(), filterEmoji(record.name()));
    take(sign, record.has_sign(), filterEmoji(record.sign()));
    take(topUrl, record.has_topurl(), record.topurl());
    take(bottomUrl, record.has_bottomurl(), record.bottomurl());
    take(language, record.has_language(), record.language());
    take(presidentID, record.has_presidentid(), record.presidentid());
    // Presence is checked on preinfo alone, so one without an account name stores that field's
    // default.
    take(presidentName, record.has_preinfo(), record.preinfo().accountname());
    take(introduction, record.has_introduction(), record.introduction());
    // The server sends a number; whatever isn't 0 counts as true.
    take(isAutoJoin, record.has_isautojoin(), record.isautojoin() != 0);
    take(power, record.has_power(), record.power());
    take(kills, record.has_kills(), record.kills());
    take(headCount, record.has_headcount(), record.headcount());
    take(giftlevel, record.has_giftlevel(), record.giftlevel());
    take(giftExp, record.has_giftexp(), record.giftexp());
    take(allianceFund, record.has_alliancefund(), record.alliancefund());
}
