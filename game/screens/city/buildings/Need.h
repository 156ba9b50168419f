#pragma once
#include "game/core/ObjectId.h"
#include "game/model/goods/GeneralLogic.h"
#include <functional>
#include <memory>
#include <optional>
#include <string>

class TimeInfo;

// One thing that a level needs or brings, as lists of both show it.
struct Need {
    std::string icon, name;
    std::string count;          // beside the name, where figures say more than a tick
    std::string brief;          // instead of both, where room is short
    std::optional<bool> isMet;  // nothing for a reward
    const char *jump = nullptr; // the words of the button to where there is more, if there is such a place
    std::function<void()> go;

    // A building, a technology or an item to have.
    static Need level(std::int64_t id, const GeneralLogic::Amount &);
    static Need cost(std::int64_t id, const GeneralLogic::Amount &);
    static Need reward(const IdValue &);
    // Somebody to do it, once this work is over.
    static Need queue(const std::string &busyWith, std::shared_ptr<const TimeInfo>);
};

// That all builders are busy, and until when. Today's end is told by the clock, a later one by its date.
std::string busyUntil(const TimeInfo &);
