/*
 * Keeps a list of the living Lookup objects, so that they can be built or forgotten together. Each
 * enters itself when made and leaves when destroyed.
 */
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/I18n.h"

namespace
{
std::vector<const LookupBase *> &lookups()
{
    // Made at the first call, so it is there for the first global Lookup, whichever file's globals
    // come first.
    static std::vector<const LookupBase *> all;
    return all;
}
}

LookupBase::LookupBase()
{
    lookups().push_back(this);
}

LookupBase::~LookupBase()
{
    std::erase(lookups(), this);
}

const std::vector<const LookupBase *> &LookupBase::all()
{
    return lookups();
}

void readTables()
{
    // Texts come first, since indexes such as the descriptions are made from them.
    i18n.load();
    forgetTables();
    std::string mistakes;
    for (const LookupBase *lookup : lookups()) {
        try {
            lookup->build();
        } catch (const TableError &error) {
            // Whatever reads a faulty table finds the same mistake.
            if (mistakes.find(error.what()) == mistakes.npos)
                mistakes += (mistakes.empty() ? "" : "\n") + std::string(error.what());
        }
    }
    if (!mistakes.empty())
        throw TableError(mistakes);
}

void forgetTables()
{
    for (const LookupBase *lookup : lookups())
        lookup->forget();
}
