#pragma once
#include "game/items/ObjectId.h"
#include "game/screens/UIViewController.h"
#include <cstdint>
#include <string_view>

// The pages to which others lead. One that doesn't exist yet has no maker: whoever wants to go there reads
// that it isn't open yet.
struct JumpPage {
    std::int64_t id; // of Build_Cate, or a moduleID
    const char *name;
    Ref<UIViewController> (*make)(ObjectId building);

    // Pushes the page, or says that it isn't open yet.
    void open(ObjectId building = {}, bool isRoot = false) const;
};

// By kind of building or by screen; nothing for an id that leads nowhere.
const JumpPage *buildingPage(std::int64_t id);
const JumpPage *modulePage(std::int64_t moduleID);

// By its own name, in place of all pages that are open. One that is open already stays as it is.
void openPage(std::string_view name, ObjectId argument = {});
// The same over the pages that are open, for pages that lead to others: pushPage("PlayerInfoController",
// player).
void pushPage(std::string_view name, ObjectId argument = {});
void sayNotOpenYet();

// For players without an alliance.
inline constexpr std::int64_t AllianceCreatePage = 100;
