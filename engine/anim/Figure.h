#pragma once
#include "engine/anim/Armature.h"
#include <string_view>

// A person, troop or hero as a paper doll, its feet at its position. All of them can "stand", "walk", "fight"
// and "cheer". An unknown name shows an ordinary soldier.
class Figure : public Armature
{
public:
    explicit Figure(std::string_view name, bool moving = true);
};
