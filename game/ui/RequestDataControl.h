#pragma once
#include "engine/base/Subscription.h"
#include "game/core/ModuleMgr.h"
#include <cstdint>

// The gate for pages that have nothing to show before the server has answered.
class RequestDataControl : public Manager
{
public:
    void Refresh() override { waiting.end(); }

    // By the page's number in Build_Cate. True: the server has been asked, and the page opens with its
    // answer. False: the caller opens it.
    bool GetNeedDataLayer(std::int64_t id);

private:
    void RouletteOpen();

    Subscription waiting;
};

inline constexpr auto &requestDataControl = sharedMgr<RequestDataControl>;
