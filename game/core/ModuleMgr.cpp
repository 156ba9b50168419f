#include "game/core/ModuleMgr.h"
#include "engine/base/Log.h"
#include "engine/base/className.h"
#include <algorithm>
#include <stdexcept>

ModuleMgr &gModuleMgr()
{
    // Never destroyed: managers lean on each other and on all else that would go before them.
    static ModuleMgr &instance = *new ModuleMgr;
    return instance;
}

Manager &ModuleMgr::add(const std::type_info &type, Manager *(*make)())
{
    const std::string name = className(type);
    if (std::find(inTheMaking.begin(), inTheMaking.end(), name) != inTheMaking.end()) {
        std::string way;
        for (const auto &maker : inTheMaking)
            way += maker + " -> ";
        throw std::logic_error("a manager's constructor asks for the manager itself: " + way + name);
    }

    struct Making {
        std::vector<std::string> &names;
        ~Making() { names.pop_back(); }
    };
    inTheMaking.push_back(name);
    const Making making{inTheMaking};
    std::unique_ptr<Manager> manager(make());
    return *managers.emplace_back(Entry{name, std::move(manager)}).manager;
}

void ModuleMgr::RefreshAllMgr()
{
    // One that is made on the way starts empty anyway.
    const std::size_t count = managers.size();
    for (std::size_t i = 0; i < count; ++i) {
        Manager &manager = *managers[i].manager;
        guarded([&] { manager.Refresh(); });
    }
}
