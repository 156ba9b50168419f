#pragma once
#include "game/core/TimeInfo.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/alliance.h"
#include "game/core/net/CmdPB.h"
#include "proto/AllianceTechnologyPB.fwd.h"
#include <array>
#include <vector>

struct AllianceTechnology {
    // One of the three sizes of a donation, as it is offered to the player now.
    struct Tier {
        int donateType = 0;
        int researchWay = 0; // which of its two prices holds
        bool isActive = false;
    };

    std::int64_t technologyID = 0;
    int lv = 0;
    std::int64_t curExp = 0;
    allianceSienceState state = allianceSienceState::lock;
    bool isBuffActive = false;
    std::array<Tier, 3> donatePB;
};

inline constexpr ViewEvent<> event_alliance_science_donate_refresh, event_alliance_science_time_refresh;

// What the alliance finds out together from its members' donations, which the ResearchInstituteMgr sends.
class AllianceTechnologies : public CmdHandler
{
public:
    // The list and every donation: event_alliance_science_donate_refresh.
    void sendAllianceTechList();
    const std::vector<AllianceTechnology> &getAllianceTechList() const { return technologyList; }
    const AllianceTechnology *getAllianceTech(std::int64_t technologyID) const;

    // Each donation adds to a cooldown. Once that is full, it must run out or be bought off.
    std::int64_t getAllianceTechTimer() const { return techTimer.remaining(); }
    bool getAllianceDonateIsMaxTime() const { return isMaxTime && getAllianceTechTimer() > 0; }
    void RemoveAllianceTechCD();

    // Switches its boost on for the player: event_alliance_science_time_refresh.
    void ActivateAllianceTech(AllianceBuffKind, std::int64_t technologyID, int lv);

protected:
    AllianceTechnologies();
    void forget();

private:
    void listArrived(const tutorial::AllianceTechnologyListPB &);
    void activated(const tutorial::AllianceTechnologyPB &);
    void donated(const tutorial::AllianceTechnologyPB &);
    void restartCooldown(const tutorial::DonateTimePB &);

    std::vector<AllianceTechnology> technologyList;
    TimeInfo techTimer;
    bool isMaxTime = false;
};
