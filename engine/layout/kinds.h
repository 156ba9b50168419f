#pragma once
#include "engine/layout/Layouts.h"
#include <map>
#include <string>

// The elements that every layout can use.
std::map<std::string, Layouts::Maker, std::less<>> engineKinds();
