#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/net/Svrconn.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/text/Language.h"
#include "game/model/boosts/BuffMgr.h"
#include "proto/BuffPB.pb.h"
#include "proto/globalcmd.h"
#include "tools/benchmark/measure.h"

// What the player waits for at the start: every table, and the texts of one language. At most 150 ms.
static void ReadTablesAndTexts(benchmark::State &state)
{
    against(state, "150 ms", 150.0, 1);
    setGameLanguage(LanguageType::ARABIC);
    for (auto _ : state)
        readTables();
}
BENCHMARK(ReadTablesAndTexts)->Unit(benchmark::kMillisecond);

// Pages ask for bonuses in every row. At most 5 microseconds with 50 boosts running.
static void AskForABonus(benchmark::State &state)
{
    against(state, "5 microseconds", 0.005, 1);
    readTables();
    buffMgr();
    tutorial::BuffPropertyListPB list;
    for (int i = 0; i < 50; ++i) {
        auto &buff = *list.add_bufflist();
        buff.mutable_timeinfo()->set_timeid(i + 1);
        buff.mutable_timeinfo()->set_remaining(3600);
        for (int bonus : {PropertyAdditionID::VipActiveBuff + i, +PropertyAdditionID::Construction}) {
            auto &entry = *buff.add_addproperty();
            entry.set_addpropertyid(bonus);
            entry.set_value(0.01);
        }
    }
    CommandMessage message(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK);
    message.WriteBinary(list.SerializeAsString());
    svrconn().dispatchcmd(message);
    for (auto _ : state)
        benchmark::DoNotOptimize(buffMgr().GetAdditionPercentage(PropertyAdditionID::Construction));
}
BENCHMARK(AskForABonus)->Unit(benchmark::kMicrosecond);
