#pragma once
#include <algorithm>
#include <cstdint>
#include <functional>
#include <map>

// What makes room for more in a full list of what players have written, the oldest first. Whoever fills more
// than a tenth of it loses his own oldest, so he can't wipe the others' words; for anybody else it is the
// oldest of the one who fills most. Only those that `mayGo` count.
template <class List, class Test, class Writer>
auto firstToGo(List &list, std::int64_t writer, Test mayGo, Writer writerOf)
{
    constexpr int Share = 10;
    std::map<std::int64_t, int> written{{writer, 0}};
    int all = 0;
    for (const auto &entry : list)
        if (mayGo(entry)) {
            ++written[std::invoke(writerOf, entry)];
            ++all;
        }
    if (written[writer] * Share <= all)
        writer = std::ranges::max_element(written, {}, [](const auto &each) { return each.second; })->first;
    return std::ranges::find_if(
        list, [&](const auto &entry) { return mayGo(entry) && std::invoke(writerOf, entry) == writer; });
}
