#pragma once
#include "engine/layout/Layouts.h"
#include "game/core/text/NumberText.h"

// A part and its whole, in the order in which a label names them: "0 / 7,133". In Arabic that runs from the right,
// though digits alone wouldn't.
inline std::string outOf(const std::string &part, const std::string &whole)
{
    const std::string fromTheRight = layouts().isRightToLeft() ? "\u200f" : "";
    return fromTheRight + part + fromTheRight + " / " + whole;
}

// Troops and the room for them: "1,200 / 15k".
inline std::string outOf(std::int64_t count, std::int64_t most)
{
    return outOf(convertThousandToK(double(count)), convertThousandToK(double(most)));
}
