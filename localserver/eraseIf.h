#pragma once
#include <algorithm>
#include <functional>

// std::erase_if for a repeated field of a message.
template <class Field, class Test>
void eraseIf(Field &field, Test isUnwanted)
{
    field.erase(std::remove_if(field.begin(), field.end(), isUnwanted), field.end());
}

// What has this value, or a member with it:  eraseBy(waits, timeID, &Wait::timeid). False when there is none.
template <class Field, class Value, class Member = std::identity>
bool eraseBy(Field &field, const Value &value, Member member = {})
{
    const auto before = field.size();
    eraseIf(field, [&](const auto &each) { return std::invoke(member, each) == value; });
    return field.size() < before;
}
