/*
 * Gathers the sample pages of each feature and shows one of them to a made-up player who is cut
 * off from the server. features.def is read twice, first to declare each feature's function and
 * then to call it. showSamplePage looks up the name, shows a fresh scene, fills the managers and
 * opens the page on a new navigation stack.
 */
#include "game/app/gallery/samplePages.h"
#include "engine/app/Display.h"
#include "engine/base/find.h"
#include "engine/tree/Stage.h"
#include "game/app/features.h"
#include "game/app/gallery/Samples.h"
#include "game/core/ModuleMgr.h"
#include "game/core/net/Svrconn.h"
#include "game/ui/UINavigationController.h"
#include <algorithm>

#define FEATURE(name) Samples name##Samples();
#include "game/app/features.def"
#undef FEATURE

namespace
{
const std::map<std::string, Samples> &features()
{
    // Built on the first call and kept from then on, which the functions from openerOf rely on:
    // they hold pointers to the pages in it.
    static const std::map<std::string, Samples> all = {
#define FEATURE(name) {#name, name##Samples()},
#include "game/app/features.def"
#undef FEATURE
    };
    return all;
}
}

std::function<void()> openerOf(const std::string &name)
{
    for (const auto &[feature, samples] : features())
        if (const auto *page = findBy(samples.pages, name, &Samples::Page::name))
            return std::bind_front(&Samples::Page::open, page);
    return nullptr;
}

void becomeSamplePlayer()
{
    svrconn().close();
    forgetHeard();
    gModuleMgr().RefreshAllMgr();
    svrconn().overhear = [](const CommandMessage &) {}; // no server hears this player
    // The others' gifts find a bag and a city.
    const std::string_view first[] = {"goods", "city"};
    for (const std::string_view feature : first)
        features().at(std::string(feature)).give();
    // The others follow in the order of their names. A feature with an empty give, such as
    // settings, is passed over.
    for (const auto &[feature, samples] : features())
        if (samples.give && std::ranges::count(first, feature) == 0)
            samples.give();
}

void showAlone(const std::function<Ref<Node>()> &makeRoot)
{
    installScreens();
    auto scene = make<Node>();
    scene->setSize(display().size);
    stage().show(scene);
    const Ref<Node> root = makeRoot();
    root->setAnchor(0.5, 0.5);
    root->setPosition(display().cx, display().cy);
    scene->addChild(root);
}

bool showSamplePage(const std::string &name)
{
    // The name is looked up before anything is touched, so an unknown one leaves the scene and the
    // player as they were.
    const auto open = openerOf(name);
    if (open)
        showAlone([&] {
            becomeSamplePlayer();
            auto stack = make<UINavigationController>();
            stack->after(0, open);
            return stack;
        });
    return open != nullptr;
}

std::map<std::string, std::vector<std::string>> samplePageNames()
{
    // A feature gets its entry with its first page, so one without pages is missing here.
    std::map<std::string, std::vector<std::string>> names;
    for (const auto &[feature, samples] : features())
        for (const Samples::Page &page : samples.pages)
            names[feature].push_back(page.name);
    return names;
}
