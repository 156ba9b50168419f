#pragma once
#include "engine/tree/Node.h"
#include <sstream>
#include <string>
#include <vector>

// What a player would stumble over on a screen: a text key shown raw, a text that runs out of its box or the
// screen or into its neighbour or is too small to read, a large number without its comma, a button too small
// for a finger.
std::vector<std::string> flawsOf(Node &scene);

// The errors that are logged while it lives.
class LoggedErrors
{
public:
    LoggedErrors();
    ~LoggedErrors();
    // Since the last time.
    std::string take();

private:
    std::ostringstream logged;
    std::streambuf *console;
};
