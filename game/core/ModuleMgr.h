#pragma once
#include "game/core/Manager.h"
#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

// Keeps all managers, in the order in which they were made.
class ModuleMgr
{
public:
    // Every manager forgets the current player: at each login, logout and change of language.
    void RefreshAllMgr();

    // Throws when the manager's own constructor asks for it, directly or through others.
    Manager &add(const std::type_info &type, Manager *(*make)());

private:
    struct Entry {
        std::string name;
        std::unique_ptr<Manager> manager;
    };
    std::vector<Entry> managers;
    std::vector<std::string> inTheMaking;
};

ModuleMgr &gModuleMgr();

// The one manager of its class. Each manager offers it under a short name:
//     inline constexpr auto &cityMgr = sharedMgr<CityMgr>;     cityMgr().city()
template <class T>
T &sharedMgr()
{
    static T *manager = nullptr;
    if (!manager)
        manager = static_cast<T *>(&gModuleMgr().add(typeid(T), []() -> Manager * { return new T; }));
    return *manager;
}
