/*
 * Lengths of time in whole seconds; a day is 24 * 3600 = 86400.
 */
#pragma once

inline constexpr int ONE_MINUTE_SEC = 60;
inline constexpr int ONE_HOUR_SEC = 3600;
inline constexpr int ONE_DAY_SEC = 86400;
