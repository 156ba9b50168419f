#pragma once
#include <string>

// A file that the running test leaves in a folder of the build folder: "failures/Shop.Opens.png".
std::string testFile(const std::string &folder, const std::string &ending = "");
