#include "game/screens/home/AttackAlarm.h"
#include "engine/base/find.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/times.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/comingAttacks.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/reports/reportLines.h"
#include "game/screens/home/BottomPopControl.h"
#include "proto/MailPB.pb.h"

namespace
{
bool isDueAgain(const TimeInfo &way, std::int64_t told)
{
    constexpr std::int64_t Apart = 15; // seconds, or he reads the same twice
    const auto hasCome = [&](std::int64_t moment) {
        return way.remaining() <= moment && moment <= told - Apart;
    };
    return hasCome(way.interval / 2) || hasCome(ONE_MINUTE_SEC);
}

// A low watchtower doesn't see whose army it is.
std::string nameOf(std::int64_t enemy)
{
    const std::string unknown = i18n("bottom_pop_unknown_enemy");
    const int watchtower = cityMgr().city().GetBuildingLevel(Build_Cate::Build_Watchtower);
    return isTold(Warning::Attacker, watchtower) ? otherMgr().nameOf(enemy, unknown) : unknown;
}

void announce(const MarchRecord &march)
{
    const std::string title =
        march.target == homePoint()
            ? i18n("bottom_pop_title_monster_warning")
            : i18n("bottom_pop_title_army_warning", {{"X", march.target.x}, {"Y", march.target.y}});
    bottomPopControl().alarm(title, [enemy = march.armyInfo.playerID, way = march.timeInfo] {
        return i18n("bottom_pop_desc_monster_warning",
                    {{"name", nameOf(enemy)}, {"time", getShortTimeString(way->remaining())}});
    });
}

void tellOfRally(const MailChange &news)
{
    const MailPtr mail = news.type == OperateType::ADD ? mailMgr().GetMailItem(news.mailID) : nullptr;
    if (mail && mail->messageType == MAIL_ALLIANCE_DECLARE &&
        mail->message().alliancedec().defplayerid() == playerMgr().GetPlayerid())
        bottomPopControl().alarm(i18n("bottom_pop_title_rally_warning"),
                                 [] { return i18n("bottom_pop_desc_rally_warning"); });
}
}

AttackAlarm::AttackAlarm()
{
    after(1, [this] { look(); });
    mailMgr().addModuleEventListener(this, tellOfRally);
}

// One army after the other, as long as each is read.
void AttackAlarm::look()
{
    after(warn() ? BottomPopControl::Rhythm : 1, [this] { look(); });
}

bool AttackAlarm::warn()
{
    for (const MarchRecord &march : comingAttacks()) {
        const std::int64_t *before = findIn(told, march.queueID);
        if (before && !isDueAgain(*march.timeInfo, *before))
            continue;
        told[march.queueID] = march.timeInfo->remaining();
        announce(march);
        return true;
    }
    return false;
}
