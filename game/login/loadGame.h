#pragma once
#include <functional>
#include <string>
#include <vector>

// Brings the pictures of the game in, while the player sees how far it is.
void loadGame(const std::vector<std::string> &groups, std::function<void()> done);
