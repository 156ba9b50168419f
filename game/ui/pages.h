#pragma once
#include "game/core/ObjectId.h"
#include "game/ui/UIViewController.h"
#include <any>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <type_traits>

// Whom a page is about, so that an alliance's number can't stand where a player's belongs. Where a page
// allows to leave it out, it is the player himself, or what is his.
enum class PlayerNo : std::int64_t {};
enum class AllianceNo : std::int64_t {};
struct HeroNo : ObjectId {
    explicit HeroNo(ObjectId hero = {}) : ObjectId(hero) {}
};
struct Nothing {
};

// A page that others open without knowing its class. It stands in its feature's ...Pages.h with the type of
// what it is about, and the feature's ...Screens.cpp says who makes it:
//   inline constexpr Page<PlayerNo> PlayerInfoPage{"PlayerInfoController"};
//   inline constexpr Page<> RankingsPage{"RankController"}; // needs nothing
template <class About = Nothing>
struct Page {
    const char *name;
};

// Who makes a page.
struct JumpPage {
    const char *name;
    std::function<Ref<UIViewController>(const std::any &about)> make;
    std::int64_t id; // of Build_Cate, or a moduleID; 0 where no number leads there

    template <class About>
    JumpPage(Page<About> page, Ref<UIViewController> (*maker)(std::type_identity_t<About>),
             std::int64_t id = 0)
        : name(page.name),
          make([maker](const std::any &about) {
              const auto *known = std::any_cast<About>(&about);
              return maker(known ? *known : About());
          }),
          id(id)
    {
    }
    // Of a kind of building, which alone leads there.
    JumpPage(const char *name, Ref<UIViewController> (*maker)(ObjectId), std::int64_t kind)
        : JumpPage(Page<ObjectId>{name}, maker, kind)
    {
    }

    void open(ObjectId building = {}, bool isRoot = false) const;
};

// Makers: of a page that needs nothing, and of one whose class takes what it is about.
template <class Class>
Ref<UIViewController> plainPage(Nothing)
{
    return make<Class>();
}
template <class Class, class About>
Ref<UIViewController> pageAbout(About about)
{
    return make<Class>(about);
}

// Each feature brings its own when the screens are installed.
void addPages(std::initializer_list<JumpPage>);

// By kind of building, screen or module; nothing for an id that leads nowhere.
const JumpPage *pageOf(std::int64_t id);

enum class PageWay { Over, Once, InPlaceOfAll };
void showPage(const char *name, const std::any &about, PageWay);

// Over the pages that are open, for pages that lead to others: pushPage(PlayerInfoPage, PlayerNo(id)).
template <class About>
void pushPage(Page<About> page, std::type_identity_t<About> about = {})
{
    showPage(page.name, about, PageWay::Over);
}
// Over the pages that are open, unless the page is one of them already.
template <class About>
void pushOnce(Page<About> page, std::type_identity_t<About> about = {})
{
    showPage(page.name, about, PageWay::Once);
}
// In place of all pages that are open. One that is open already stays as it is.
template <class About>
void openPage(Page<About> page, std::type_identity_t<About> about = {})
{
    showPage(page.name, about, PageWay::InPlaceOfAll);
}

// For players without an alliance.
inline constexpr std::int64_t WithoutAlliance = 100;
