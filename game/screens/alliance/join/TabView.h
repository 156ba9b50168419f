#pragma once
#include "engine/layout/Layouts.h"
#include "engine/layout/Parts.h"
#include "engine/tree/Node.h"

// What fills a page under one of its tabs.
class TabView : public Node, public Parts
{
protected:
    void load(std::string_view layout, Size room)
    {
        setSize(room);
        addChild(layouts().make(layout, room));
        bind(*this);
    }
};
