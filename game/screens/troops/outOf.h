#pragma once
#include "game/core/text/NumberText.h"

// Troops and the room for them: "1,200 / 15k".
inline std::string outOf(std::int64_t count, std::int64_t most)
{
    return convertThousandToK(double(count)) + " / " + convertThousandToK(double(most));
}
