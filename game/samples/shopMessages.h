#pragma once
#include "game/core/constants/events.h"
#include "proto/DailyPB.fwd.h"
#include "proto/GrowPlanPB.fwd.h"
#include "proto/RechargePB.fwd.h"
#include "proto/ShopPB.fwd.h"
#include <cstdint>

struct GrowPlanRow;
struct RechargePack;
struct ShopGoods;

// The tables' rows as the server tells of them: for the local server, sample pages and tests.

void addGoods(tutorial::ShopPB &, const ShopGoods &, int bought);
// An offer ends in so many seconds.
void addPack(tutorial::RechargeListPB &, const RechargePack &, int bought, std::int64_t seconds);
// As one that can be bought.
tutorial::GrowPlanData &addPlan(tutorial::GrowPlanListPB &, const GrowPlanRow &);
tutorial::DailyLoginInfoPB loginSeries(DailyLoginCate, int days, bool checked);
