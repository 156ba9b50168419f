#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// How the screens write waits and moments.

// "01:00:00", from a day on "1d 01:00:00".
std::string getTimeStringBySeconds(std::int64_t seconds);
// The same for a glance: "1:40", from an hour on "01:01:40".
std::string getShortTimeString(std::int64_t seconds);
// From a day on the two largest units: "2d 05h", "2d 07m", "2d 07s".
std::string getTimeStringBySecondsWithDays(std::int64_t seconds);
// "5 min ago", in the player's language.
std::string convertTimeToTimeBeforeString(std::int64_t seconds);

// A date and time such as "2024-05-06 07:08:09" as a number of seconds; with ignoreDate, its time on the
// first day of 1970. Nothing when the text holds no date and time. Summer time isn't counted, so only such
// numbers may be compared with each other: "now" is ServerClock::getServerTimeSeconds().
std::optional<std::int64_t> convertToSecondByTimeStr(std::string_view time, bool ignoreDate = false);
