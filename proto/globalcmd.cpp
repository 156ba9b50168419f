/*
 * Finds the names of commands and checks which message a command carries. Both lookups are
 * switches made from globalcmd.def, which is included with other meanings of MODULE and ACTION
 * each time. Numbers that the list doesn't have are no error here.
 */
#include "proto/globalcmd.h"
#include <stdexcept>

namespace
{
// One switch for the modules and one for each module's actions: a number used twice doesn't compile.
const char *moduleName(int module)
{
    switch (module) {
#define MODULE(name, number)                                                                                 \
    case name:                                                                                               \
        return #name;
#define ACTION(name, number, ...)
#include "proto/globalcmd.def"
#undef MODULE
#undef ACTION
    }
    return nullptr;
}

struct Action {
    const char *name = nullptr, *body = nullptr;
};

Action actionOf(int module, int action)
{
    switch (module) {
    // The text of MODULE begins by closing the action switch before it, so the first one needs a
    // switch that is already open. As this takes case 0, no module may have the number 0.
    case 0:
        switch (action) {
#define MODULE(name, number)                                                                                 \
    }                                                                                                        \
    break;                                                                                                   \
    case name:                                                                                               \
        switch (action) {
#define ACTION(name, number, ...)                                                                            \
    case name:                                                                                               \
        return {#name, #__VA_ARGS__};
#include "proto/globalcmd.def"
#undef MODULE
#undef ACTION
        }
    }
    return {};
}
}

std::string commandName(int module, int action)
{
    const char *moduleText = moduleName(module), *actionText = actionOf(module, action).name;
    return (moduleText ? moduleText : std::to_string(module)) + " " +
           (actionText ? actionText : std::to_string(action));
}

void mustCarry(int module, int action, const std::string &message)
{
    const Action known = actionOf(module, action);
    // Only what follows the last dot is compared: "a.b.Login" counts as Login. Without a dot,
    // rfind() gives npos, and npos + 1 is 0, which takes the whole text.
    if (known.name && message.substr(message.rfind('.') + 1) != known.body)
        throw std::logic_error(commandName(module, action) + " carries " + message +
                               ", but globalcmd.def says \"" + known.body + "\"");
}
