#pragma once
#include "game/model/alliance/activities/AllianceOffer.h"
#include "game/ui/WindowBase.h"

// A window about goods of the alliance's shops, which it shows at its head.
class AllianceGoodsWindow : public WindowBase
{
protected:
    AllianceGoodsWindow(const AllianceOffer &, const std::string &title, double height);
    void load(std::string_view layout);

    const AllianceOffer offer;
};
