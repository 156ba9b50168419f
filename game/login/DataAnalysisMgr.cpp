/*
 * Passes events on to the phone's analytics, and drops those whose id is empty.
 */
#include "game/login/DataAnalysisMgr.h"
#include "engine/phone/Phone.h"
#include "game/core/ModuleMgr.h"

DataAnalysisMgr &dataAnalysisMgr()
{
    return sharedMgr<DataAnalysisMgr>();
}

void DataAnalysisMgr::onEvent(const std::string &id, const std::string &value)
{
    if (!id.empty())
        phone().analytics.event(id, value);
}
