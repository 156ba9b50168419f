#include "game/core/story.h"
#include "engine/base/Log.h"
#include <set>
#include <utility>

namespace
{
std::string shared;         // the line that may still grow
std::string untold;         // the latest that was told before, unless something comes of it
std::set<std::string> told; // since the latest tap

void endLine()
{
    if (!shared.empty())
        logLine(std::exchange(shared, {}));
}
}

void endMoment()
{
    endLine();
    untold.clear();
}

void tell(const std::string &line)
{
    endLine();
    if (!untold.empty())
        logLine(std::exchange(untold, {}));
    logLine(line);
}

void tellTap(const std::string &line)
{
    endMoment();
    told.clear();
    logLine(line);
}

void tellOnce(const std::string &what, const std::string &name)
{
    untold.clear();
    const std::string line = what + " " + name;
    if (!told.insert(line).second) {
        untold = line;
    } else if (shared.starts_with(what)) {
        shared += ", " + name;
    } else {
        endLine();
        shared = line;
    }
}
