#pragma once

// The places of a city on which something stands. The server keeps a building's place by this number, and the
// city's layout gives it to the place's button as its tag.
struct CitySlot {
    enum : int {
        Castle = 1001,
        LastInner = 1021,
        Wall = 1027,
        FirstOuter = 2001,
        LastOuter = 2015,

        // No building stands on these.
        NoticeBoard = 2101,
        OnlineGift = 2102,
        HonourFlag = 2103,
        Caravan = 2104,
        Cannon = 2105,
    };

    // Within the walls, and before them. The wall's own place is neither.
    static constexpr bool isInner(int slot) { return slot >= Castle && slot <= LastInner; }
    static constexpr bool isOuter(int slot) { return slot >= FirstOuter && slot <= LastOuter; }
};
