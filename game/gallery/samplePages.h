#pragma once
#include "engine/tree/Node.h"
#include <string>

// A page or window of the game as a sample player sees it, for pictures without a server. Nothing for an
// unknown name.
Ref<Node> makeSamplePage(const std::string &name);
// "bag, boosts, ..."
std::string samplePageNames();
