#pragma once
#include "engine/text/Label.h"
#include "game/screens/alliance/ListTab.h"
#include "game/ui/widgets/CommonBottomLayer.h"

// The three tabs of the help page.

// The members' waits, to be helped one by one or all at once.
class AllianceHelpLayer : public ListTab
{
public:
    explicit AllianceHelpLayer(Size);

private:
    void helpAll();

    Part<CommonBottomLayer> bottom{this, "bottom"};
};

// The members who ask for slaves for their gold mines.
class AllianceReqeustSlaveLayer : public ListTab
{
public:
    explicit AllianceReqeustSlaveLayer(Size);

private:
    void showDonationsLeft();

    Part<Label> lab_slave_num{this, "lab_slave_num"};
};

// The members' heroes in the prisons of others.
class AllianceRescueLayer : public ListTab
{
public:
    explicit AllianceRescueLayer(Size);

private:
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
