#include "game/samples/portraits.h"
#include <algorithm>

int portraitFor(std::string_view name, std::int64_t playerID)
{
    constexpr std::string_view women[] = {"Layla",  "Isolde", "Mirela", "Wenna",  "Yasmin", "Runa", "Rowena",
                                          "Sigrid", "Noor",   "Dalia",  "Soraya", "زينب",   "木兰", "花木兰"};
    constexpr int ladies[] = {3, 6, 7}, men[] = {1, 2, 4, 5, 8, 9, 10};
    return std::ranges::count(women, name) ? ladies[playerID % std::ssize(ladies)]
                                           : men[playerID % std::ssize(men)];
}
