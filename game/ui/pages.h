#pragma once
#include "game/core/ObjectId.h"
#include "game/ui/UIViewController.h"
#include <cstdint>
#include <string_view>

// A page to which others lead without knowing its class.
struct JumpPage {
    const char *name;
    Ref<UIViewController> (*make)(ObjectId argument);
    std::int64_t id = 0; // of Build_Cate, or a moduleID; 0 where only the name leads there

    void open(ObjectId argument = {}, bool isRoot = false) const;
};

// Makers: of a page that needs nothing, and of one that is about a building, a hero or some other thing.
template <class Page>
Ref<UIViewController> plainPage(ObjectId)
{
    return make<Page>();
}
template <class Page>
Ref<UIViewController> pageAbout(ObjectId thing)
{
    return make<Page>(thing);
}

// Each feature brings its own when the screens are installed.
void addPages(std::initializer_list<JumpPage>);

// By kind of building, screen or module; nothing for an id that leads nowhere.
const JumpPage *pageOf(std::int64_t id);

// By its own name, in place of all pages that are open. One that is open already stays as it is.
void openPage(std::string_view name, ObjectId argument = {});
// Over the pages that are open, for pages that lead to others: pushPage("PlayerInfoController", player).
void pushPage(std::string_view name, ObjectId argument = {});
// Over the pages that are open, unless the page is one of them already.
void pushOnce(std::string_view name, ObjectId argument = {});

// For players without an alliance.
inline constexpr std::int64_t AllianceCreatePage = 100;
