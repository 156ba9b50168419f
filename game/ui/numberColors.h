#pragma once
#include "engine/text/TextStyle.h"

// Numbers and short words on slate: the usual colour, one for what is good and one for what is missing or
// threatens. They are those of the styles that layouts ask for.
inline Color plainColor()
{
    return TextStyle::named("number").color;
}
inline Color goodColor()
{
    return TextStyle::named("good").color;
}
inline Color missingColor()
{
    return TextStyle::named("missing").color;
}
