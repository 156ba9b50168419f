#pragma once

// The mark by which customer support knows how much a player has paid in all; "" for next to nothing.
constexpr const char *GetRechargeHelpShift(double paid)
{
    return paid > 5000   ? "r5"
           : paid > 2000 ? "r4"
           : paid > 1000 ? "r3"
           : paid > 500  ? "r2"
           : paid > 1    ? "r1"
                         : "";
}
