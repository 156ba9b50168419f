#pragma once

// The screens to which a notice or a task can lead.
enum class moduleID {
    module_error = 0,
    module_hero = 1,
    module_task = 2,
    module_talk = 3,
    module_recharge = 4,
    module_alliance = 5,
    module_world = 6,
};
using enum moduleID;

// The jump of a limited challenge that leads to the world map.
inline constexpr int goto_world = 13014;
