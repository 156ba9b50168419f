#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Panel.h"
#include <string>

// The name of a city with its level before it, or the level alone.
class TileLabel : public Node
{
public:
    TileLabel();

    struct Text {
        std::string name;
        int level = 0; // 0 for none
        const char *plate = "bg_word_buildingLV1.png";
        Color color;
    };
    void show(const Text &);

private:
    Ref<Panel> plate;
    Ref<Label> level, name;
};
