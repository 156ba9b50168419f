/*
 * Gives full-screen pages their size, an answer to the back key and a way to hang a layout on
 * themselves. Layouts are made to fit room(), which pages below the top bar shorten by the bar's
 * height.
 */
#include "game/ui/UIViewController.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/measures.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/story.h"
#include "game/ui/Tray.h"
#include "game/ui/UINavigationController.h"

UIViewController::UIViewController()
{
    setSize(display().size);
    gViewEvent().addBackEventView(this, [this] { OutWindView(); });
}

void UIViewController::OutWindView()
{
    // Without a navigation stack there is nothing to pop, so the key makes no sound either.
    if (!gNavigationController())
        return;
    playSoundDeffect(Sound::BUTTON_COMMON);
    gNavigationController()->popViewController();
}

Node &UIViewController::load(std::string_view layout, int order, const std::vector<std::string> &kept)
{
    tellOnce("page", std::string(layout));
    const Ref<Node> root = layouts().make(layout, room(), kept);
    addChild(root, order);
    bind(*root);
    return *root;
}

SimpleControllerBase::SimpleControllerBase(std::string_view place)
{
    addChild(layouts().make(place, display().size), 99);
    // At 99 the tray lies under the page's own layout, which load() puts at 100 by default.
    if (place != "common_bk.csb")
        addChild(make<Tray>([this] { return room(); }), 99);
}

Size SimpleControllerBase::room() const
{
    return {width(), height() - TopLayerHeight};
}
