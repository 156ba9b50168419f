/*
 * Lists the rank bands of the throne's war with their rewards, and refreshes the list at news from
 * the throne's manager.
 */
#include "game/screens/throne/ThroneRankAwardListLayer.h"
#include "engine/base/whole.h"
#include "game/core/text/I18n.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/screens/events/points/ActivityRankLayer.h"

namespace
{
TableViewController::Rows bandRows()
{
    TableViewController::Rows rows;
    for (const ThroneReward &band : throneWarMgr().GetThroneRankingAwardList()) {
        ObjectCounts rewards;
        for (const IdValue &award : band.award)
            rewards.push_back({award.id, whole(award.value)});
        rows.push_back(rankBandRow({band.rank, std::move(rewards)}));
    }
    return rows;
}
}

void ThroneRankAwardListLayer::loadView()
{
    setTitle(i18n("ranking_reward"));
    load("throne_rewards.csb");
    list->setDelegateClass(bandRows);
    // bandRows holds no copy of the awards but reads the manager at each call, so awards that come
    // late need just a refresh.
    throneWarMgr().addModuleEventListener(this, [this](auto &) { list->refreshWithLine(); });
}
