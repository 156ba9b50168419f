#pragma once
#include "engine/tree/Node.h"
#include <string>

// The players' forum on the web, over the whole screen. The back key or a link of the forum closes it.
class DiscussCourseController : public Node
{
public:
    DiscussCourseController();
    // The forum, as this player.
    static std::string getURL();
};
