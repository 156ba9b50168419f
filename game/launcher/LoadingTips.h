#pragma once
#include <string>
#include <string_view>

// A hint for a player who waits, drawn from the table of a language: "", "_EN", "_AR" or "_HK".
std::string loadingTip(std::string_view postfix);
// The same on the launcher's screen, in the language that the player chose.
std::string launcherTip();
