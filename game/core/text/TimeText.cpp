/*
 * Splits lengths of time into units for display and turns written moments into seconds. The
 * countdown forms share one split, and the two shorter ones hand over to getTimeStringBySeconds()
 * where their own form doesn't apply. The "ago" form picks the largest unit reached and leaves the
 * words to i18n(). Reading a moment gathers up to six numbers by their place and passes them to
 * mktime().
 */
#include "game/core/text/TimeText.h"
#include "engine/base/Log.h"
#include "game/core/text/I18n.h"
#include <algorithm>
#include <cstdio>
#include <ctime>

namespace
{
constexpr int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

struct Wait {
    std::int64_t days;
    int hours, minutes, seconds;

    // A wait that is over by a second reads as the last second of a day.
    explicit Wait(std::int64_t length) : days(length / Day - (length % Day < 0))
    {
        // The days are rounded down, so the rest lies between 0 and 86399. For -1 the quotient is
        // 0 and the negative remainder takes one off: day -1 with 86399 seconds, which is
        // 23:59:59.
        const int rest = int(length - days * Day);
        hours = rest / Hour;
        minutes = rest % Hour / Minute;
        seconds = rest % Minute;
    }
};

template <class... Numbers>
std::string print(const char *format, Numbers... numbers)
{
    char text[64];
    std::snprintf(text, sizeof text, format, numbers...);
    return text;
}
}

std::string getTimeStringBySeconds(std::int64_t seconds)
{
    const Wait wait(seconds);
    const std::string time = print("%02d:%02d:%02d", wait.hours, wait.minutes, wait.seconds);
    // A wait that is over has a negative day count, which isn't shown.
    return wait.days > 0 ? std::to_string(wait.days) + "d " + time : time;
}

std::string getShortTimeString(std::int64_t seconds)
{
    const Wait wait(seconds);
    return wait.days || wait.hours ? getTimeStringBySeconds(seconds)
                                   : print("%d:%02d", wait.minutes, wait.seconds);
}

std::string getTimeStringBySecondsWithDays(std::int64_t seconds)
{
    const Wait wait(seconds);
    if (wait.days <= 0)
        return getTimeStringBySeconds(seconds);
    const std::string days = std::to_string(wait.days) + "d ";
    if (wait.hours)
        return days + print("%02dh", wait.hours);
    // The second unit is the largest one that isn't 0: two days and 420 seconds give "2d 07m".
    // Exactly two days give "2d 00s".
    return days + (wait.minutes ? print("%02dm", wait.minutes) : print("%02ds", wait.seconds));
}

std::string convertTimeToTimeBeforeString(std::int64_t seconds)
{
    // A moment that still lies ahead counts as 0 seconds ago. Units are cut, not rounded: 119
    // seconds are 1 minute.
    const std::int64_t whole = std::max<std::int64_t>(seconds, 0);
    if (whole < Minute)
        return i18n("before_sec", {{"time", whole}});
    if (whole < Hour)
        return i18n("before_min", {{"time", whole / Minute}});
    if (whole < Day)
        return i18n("before_hour", {{"time", whole / Hour}});
    return i18n("before_day", {{"time", whole / Day}});
}

std::optional<std::int64_t> convertToSecondByTimeStr(std::string_view time, bool ignoreDate)
{
    // Each sign between the digits ends a number, so that two in a row leave an empty one, which is 0.
    int numbers[6] = {};
    // The count of separators so far is also the index of the number being read. Only the first
    // four digits of each number are used, which keeps it from overflowing, and numbers after the
    // sixth are ignored.
    std::size_t count = 0, digits = 0;
    for (char c : time) {
        if (c < '0' || c > '9') {
            ++count;
            digits = 0;
        } else if (count < 6 && ++digits <= 4)
            numbers[count] = numbers[count] * 10 + (c - '0');
    }
    // Three separators are needed, so "2024-05-06" alone is refused, while "2024-05-06 07" passes
    // with 0 minutes and seconds. An empty text gives nothing, too, but without a log line.
    if (count < 3) {
        if (!time.empty())
            logLine("no date and time: " + std::string(time));
        return {};
    }
    // The zeroed tm_isdst tells mktime() to take the fields as standard time. The structure counts
    // years from 1900 and months from 0, hence the subtractions.
    std::tm moment{};
    moment.tm_year = (ignoreDate ? 1970 : numbers[0]) - 1900;
    moment.tm_mon = (ignoreDate ? 1 : numbers[1]) - 1;
    moment.tm_mday = ignoreDate ? 1 : numbers[2];
    moment.tm_hour = numbers[3];
    moment.tm_min = numbers[4];
    moment.tm_sec = numbers[5];
    // Works in the device's time zone and carries fields that are out of range into the next:
    // minute 75 becomes a quarter past the following hour.
    return std::mktime(&moment);
}
