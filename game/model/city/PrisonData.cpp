/*
 * Builds the city's prison from the server's message: the times it sends are wrapped as TimeInfo,
 * and the prisoners keep the order in which they were sent.
 */
#include "game/model/city/PrisonData.h"
#include "proto/PrisonPB.pb.h"

PrisonData::PrisonData(const tutorial::PrisonDataPB &sent) : timeInfo(TimeInfo(sent.timeinfo()))
{
    for (const auto &prisoner : sent.prisondata())
        prisoners.push_back({prisoner.index(), ObjectId(prisoner.heroid()), prisoner.herolv(),
                             prisoner.herostartlv(), prisoner.playerid(), ObjectId(prisoner.cityid()),
                             prisoner.blackmail(), prisoner.blackmailmoney(),
                             TimeInfo(prisoner.executedtime()), TimeInfo(prisoner.releasetime())});
}
