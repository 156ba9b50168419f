#pragma once
#include <cstdint>

// Something that a player has done. Whoever lets him do it says so with Player::did; tasks, events,
// achievements and honours listen (Handlers::deeds), and the doers know none of them.
struct Deed {
    enum Kind {
        // Its subject; what its amount counts.
        LoggedIn,
        PlayedOn,      // past midnight
        Built,         // kind of building; with the level reached, 0 when it stood that high before
        Harvested,     // resource; how much
        Researched,    // technology; with the level reached
        Trained,       // troop or trap; how many
        Healed,        // troop; how many
        Strengthened,  // troop; with the level reached
        HeroDrawn,     // kind of draw; how many
        HeroGained,    // hero
        HeroRaised,    // hero; with the level reached
        HeroStarred,   // hero; with the stars reached
        HeroPosted,    // post
        HeroCaptured,  // hero
        HeroExecuted,  // hero
        Forged,        // piece; with its quality as level
        Combined,      // gem or material; how many
        Gathered,      // resource; how much
        MonsterBeaten, // monster; with its level
        CityBeaten,    // its ruler
        Defeated,      // the attacker of the own city
        Killed,        // troop; how many
        Plundered,     // resource; how much
        SetOut,
        Scouted,
        Rallied,
        Reinforced,
        JoinedAlliance,
        Helped,        // allies; how many
        Donated,       // to a technology of the alliance; how often
        SentResources, // resource; how much
        Spoke,         // channel
        ChestOpened,   // chest
        WheelSpun,
        QuestDone,   // kind of quest
        ItemUsed,    // item; how many
        SpedUp,      // queue; seconds
        Bought,      // shop, or 0 for a skin or a growth plan; how many
        Spent,       // gold or resource; how much
        PowerGained, // ; how much
        Recharged,   // pack; its gold, with its dollars as level
    };
    Kind kind;
    std::int64_t subject = 0, amount = 1;
    int level = 0;
};
