/*
 * Fills the mine's fields from one server message; a donation key that comes twice keeps the later
 * value, since each write replaces the last.
 */
#include "game/model/city/GoldOreItem.h"
#include "proto/BuildPB.pb.h"

GoldOreItem::GoldOreItem(const tutorial::GoldMinePB &sent)
    : exp(sent.accumulativeexp()),
      slave(sent.accumulativeslave()),
      lastRequestTime(sent.lastgoldrequesttime()),
      canDonateNum(sent.restdonatetime()),
      collecting(sent.iscollecting()),
      work(sent.goldproductcountdown())
{
    for (const auto &donation : sent.dailydonatelist())
        haveDonateList[donation.key()] = std::int64_t(donation.value());
}
