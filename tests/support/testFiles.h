#pragma once
#include <string>

// A file that the running test leaves in the build folder, wherever it was started:
// "failures/Shop.Opens.png".
std::string testFile(const std::string &kind, const std::string &ending = "");
