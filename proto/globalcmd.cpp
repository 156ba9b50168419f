#include "proto/globalcmd.h"

namespace
{
// One switch for the modules and one for each module's actions: a number used twice doesn't compile.
const char *moduleName(int module)
{
    switch (module) {
#define MODULE(name, number)                                                                                 \
    case name:                                                                                               \
        return #name;
#define ACTION(name, number)
#include "proto/globalcmd.def"
#undef MODULE
#undef ACTION
    }
    return nullptr;
}

const char *actionName(int module, int action)
{
    switch (module) {
    case 0:
        switch (action) {
#define MODULE(name, number)                                                                                 \
    }                                                                                                        \
    break;                                                                                                   \
    case name:                                                                                               \
        switch (action) {
#define ACTION(name, number)                                                                                 \
    case name:                                                                                               \
        return #name;
#include "proto/globalcmd.def"
#undef MODULE
#undef ACTION
        }
    }
    return nullptr;
}
}

std::string commandName(int module, int action)
{
    const char *moduleText = moduleName(module), *actionText = actionName(module, action);
    return (moduleText ? moduleText : std::to_string(module)) + " " +
           (actionText ? actionText : std::to_string(action));
}
