#pragma once
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// "341:1000": an id and what it comes with.
struct IdValue {
    std::int64_t id = 0;
    double value = 0;
    bool operator==(const IdValue &) const = default;
};
using PairList = std::vector<IdValue>;

// What a list says of an id, 0 when it doesn't name it.
inline double valueOf(const PairList &list, std::int64_t id)
{
    for (const IdValue &entry : list)
        if (entry.id == id)
            return entry.value;
    return 0;
}

// What cells of this kind name, and how many of each, for the reader: it refuses what there isn't.
inline PairList thingsIn(const IdValue &pair)
{
    return {pair};
}
inline const PairList &thingsIn(const PairList &list)
{
    return list;
}
template <class Member>
concept NamesThings = requires(const Member &member)
{
    thingsIn(member);
};

// What a cell of a table may hold; false for anything else.
bool readCell(std::string_view cell, std::int64_t &);
bool readCell(std::string_view cell, double &);
bool readCell(std::string_view cell, bool &);
bool readCell(std::string_view cell, std::string &);
bool readCell(std::string_view cell, IdValue &);
// Cuts off and gives the text up to the next such sign.
std::string_view cutAt(std::string_view &rest, char sign);

template <std::integral Number>
bool readCell(std::string_view cell, Number &member)
{
    std::int64_t number;
    if (!readCell(cell, number) || !std::in_range<Number>(number))
        return false;
    member = static_cast<Number>(number);
    return true;
}

template <class Member>
requires std::is_enum_v<Member>
bool readCell(std::string_view cell, Member &member)
{
    std::underlying_type_t<Member> number;
    if (!readCell(cell, number))
        return false;
    member = static_cast<Member>(number);
    return true;
}

template <class Member>
bool readCell(std::string_view cell, std::optional<Member> &member)
{
    if (cell.empty())
        member.reset();
    return cell.empty() || readCell(cell, member.emplace());
}

template <class Member>
bool readCell(std::string_view cell, std::vector<Member> &list)
{
    list.clear();
    while (!cell.empty()) {
        std::string_view piece = cutAt(cell, ' ');
        if (!piece.empty() && !readCell(piece, list.emplace_back()))
            return false;
    }
    return true;
}
