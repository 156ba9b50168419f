#pragma once
#include "engine/tree/Node.h"
#include <string>

// Fills the managers with a player who has something of every feature.
void becomeSamplePlayer();

// A page or window of the game as that player sees it, for pictures without a server. Nothing for an unknown
// name.
Ref<Node> makeSamplePage(const std::string &name);
// The names of the samples, by feature.
std::map<std::string, std::vector<std::string>> samplePageNames();
