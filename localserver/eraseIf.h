#pragma once
#include <algorithm>

// std::erase_if for a repeated field of a message.
template <class Field, class Test>
void eraseIf(Field &field, Test isUnwanted)
{
    field.erase(std::remove_if(field.begin(), field.end(), isUnwanted), field.end());
}
