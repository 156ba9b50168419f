/*
 * Exercises the manager registry with small stubs: sharedMgr hands out one object per type,
 * RefreshAllMgr reaches it, and two constructors that ask for each other end in a logic_error.
 * Listeners are tested on a BellMgr of the test's own, apart from the shared one.
 */
#include "engine/files/Files.h"
#include "game/core/IDEvent.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>

namespace
{
struct BellMgr : Manager, ModuleEvent<>, IDEvent<> {
    int refreshed = 0;
    void Refresh() override { ++refreshed; }
};

struct EggMgr : Manager {
    EggMgr();
    void Refresh() override {}
};
struct HenMgr : Manager {
    HenMgr() { sharedMgr<EggMgr>(); }
    void Refresh() override {}
};
// Defined down here because HenMgr has to be complete first. Making EggMgr asks for HenMgr, which
// asks for EggMgr again while that is still being made.
EggMgr::EggMgr()
{
    sharedMgr<HenMgr>();
}
}

TEST(Manager, IsMadeOnceAndForgetsWithAllOthers)
{
    BellMgr &bell = sharedMgr<BellMgr>();
    EXPECT_EQ(&bell, &sharedMgr<BellMgr>());
    gModuleMgr().RefreshAllMgr();
    EXPECT_EQ(bell.refreshed, 1);
}

TEST(Manager, SaysWhenItsConstructorAsksForItself)
{
    try {
        sharedMgr<EggMgr>();
        FAIL();
    } catch (const std::logic_error &error) {
        const std::string text = error.what();
        EXPECT_NE(text.find("EggMgr -> "), text.npos) << text;
        EXPECT_NE(text.find("HenMgr -> "), text.npos) << text;
    }
}

TEST(Manager, TellsOfItsObjectsByIdAndByCategory)
{
    files().setSearchFolders({ASSETS});
    BellMgr bell;
    std::string heard;
    const auto mine = bell.addObjectIDEventListener(20001, 3, [&](auto &) { heard += "mine "; });
    const auto other = bell.addObjectIDEventListener(20001, 4, [&](auto &) { heard += "other "; });
    const auto kind = bell.addCateIDEventListener(BUILDING, [&](auto &) { heard += "kind "; });
    // Number 3 of id 20001 reaches its own listener, then the one for the category; the listener
    // for number 4 stays silent.
    bell.dispatchObjectIDEvent({20001, 3});
    EXPECT_EQ(heard, "mine kind ");
}
