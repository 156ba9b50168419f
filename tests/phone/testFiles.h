#pragma once
#include <string>

// A file that the running test leaves in the build folder, wherever it was started:
// "failures/Shop.Opens.png".
std::string testFile(const std::string &kind, const std::string &ending = "");
// Set to its name where a test starts itself once more, as another player's phone.
inline constexpr const char *SecondPhone = "SECOND_PHONE";
