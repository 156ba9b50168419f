#pragma once
#include "engine/tree/Node.h"
#include <functional>
#include <map>
#include <string>
#include <vector>

// Fills the managers with a player who has something of every feature.
void becomeSamplePlayer();

// On a scene of its own.
void showAlone(const std::function<Ref<Node>()> &makeRoot);
// A page or window of the game as that player sees it, from the next frame on. False for an unknown name.
bool showSamplePage(const std::string &name);
// What opens it over the pages that are there; nothing for an unknown name.
std::function<void()> openerOf(const std::string &sample);
// The names of the samples, by feature.
std::map<std::string, std::vector<std::string>> samplePageNames();
