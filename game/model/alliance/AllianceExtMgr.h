#pragma once
#include "game/core/ModuleMgr.h"
#include "game/model/alliance/activities/AllianceGifts.h"
#include "game/model/alliance/activities/AllianceHelp.h"
#include "game/model/alliance/activities/AllianceShop.h"
#include "game/model/alliance/activities/AllianceSupply.h"
#include "game/model/alliance/activities/AllianceTechnologies.h"
#include "game/model/alliance/activities/AllianceWars.h"
#include "game/model/alliance/activities/AllianceWelfare.h"
#include "game/model/alliance/activities/RedPackets.h"
#include <vector>

// What the members of an alliance do with and for each other. Each of these things is a class of its own.
class AllianceExtMgr : public Manager,
                       public AllianceHelp,
                       public AllianceSupply,
                       public AllianceWars,
                       public AllianceShop,
                       public AllianceGifts,
                       public AllianceWelfare,
                       public AllianceTechnologies,
                       public RedPackets
{
public:
    AllianceExtMgr();
    void Refresh() override;
    // Whoever has no alliance keeps nothing of a former one.
    void forgetAlliance();

private:
    void helpMarksKnown() override { reportInit(); }

    std::vector<Subscription> endings;
};

inline constexpr auto &allianceExtMgr = sharedMgr<AllianceExtMgr>;
