#pragma once
#include <random>

// For what chance decides on the screen: a tip, a pause, where a coin flies. They fall alike until they are
// seeded, as a started game does.
std::minstd_rand &dice();
