#include "game/model/city/PrisonData.h"

#include "proto/PrisonPB.pb.h"

PrisonData::PrisonData(const tutorial::PrisonDataPB &sent)
    : timeInfo(std::make_shared<TimeInfo>(sent.timeinfo()))
{
    for (const auto &prisoner : sent.prisondata())
        prisoners.push_back({prisoner.index(), ObjectId(prisoner.heroid()), prisoner.herolv(),
                             prisoner.herostartlv(), prisoner.playerid(), ObjectId(prisoner.cityid()),
                             prisoner.blackmail(), prisoner.blackmailmoney(),
                             std::make_shared<TimeInfo>(prisoner.executedtime()),
                             std::make_shared<TimeInfo>(prisoner.releasetime())});
}

bool Prisoner::operator==(const Prisoner &other) const
{
    const auto look = [](const Prisoner &hero) {
        return std::tie(hero.index, hero.heroID, hero.heroLv, hero.heroStartLv, hero.playerID, hero.cityID,
                        hero.blackmail, hero.blackmailmoney, *hero.executedTime, *hero.releaseTime);
    };
    return look(*this) == look(other);
}
