#pragma once
#include <functional>
#include <string>
#include <vector>

// Brings the pictures of the game in, while the player sees how far it is, and asks the server for what the
// main screen shows.
void loadGame(const std::vector<std::string> &groups, std::function<void()> done);
