#pragma once
#include <string>
#include <vector>

// The whole program, with the words of its command line; gives its exit code.
int runGame(const std::vector<std::string> &words);
