/*
 * The engine's hooks are filled here with the game's behaviour: a rule that judges and logs each
 * tap, the texts, picture sheets and widgets for layouts, and the screens() functions through
 * which other code shows tips, messages and waiting. It has to run before layouts are made or
 * those functions are called.
 */
#include "game/ui/installUi.h"
#include "engine/base/className.h"
#include "engine/draw/Pictures.h"
#include "engine/layout/Layouts.h"
#include "game/core/Wish.h"
#include "game/core/constants/sounds.h"
#include "game/core/sound.h"
#include "game/core/story.h"
#include "game/core/text/I18n.h"
#include "game/ui/HastyFinger.h"
#include "game/ui/UIViewController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/WindowBase.h"
#include "game/ui/effects/LoadingIndicatorLayer.h"
#include "game/ui/messages.h"
#include "game/ui/widgets/layoutWidgets.h"
#include <algorithm>
#include <memory>
#include <string>
#include <string_view>

namespace
{
// The page or window on which it stands; elsewhere its layout, or the scene.
std::string placeOf(const Widget &widget)
{
    std::string place;
    for (const Node *node = &widget; node; node = node->parent()) {
        // A page or window wins over any layout name met on the way up; the first layout name, or
        // else the root's, is only the fallback.
        if (dynamic_cast<const UIViewController *>(node) || dynamic_cast<const WindowBase *>(node))
            return className(*node);
        if (place.empty() && (node->name().ends_with(".csb") || !node->parent()))
            place = node->name();
    }
    return place;
}
}

void installUi()
{
    Widget::setTapRule([finger = std::make_shared<HastyFinger>()](Widget &widget, Vec2 point) {
        Wish::beginNext();
        const char *refusal = finger->refusal(widget, point);
        std::string name = widget.name().empty() ? className(widget) : widget.name();
        // Without a question mark find() gives the largest number, so min() keeps the whole name;
        // "shop?id=7" becomes "shop".
        name.resize(std::min(name.find('?'), name.size())); // a link may carry a secret there
        tellTap("tap " + name + " in " + placeOf(widget) +
                (refusal ? std::string(" doesn't count: ") + refusal : ""));
        // A refused tap is still logged, with its reason, but makes no sound.
        if (refusal)
            return false;
        // A widget named no sound gets the common one, and "-" keeps it silent.
        if (widget.tapSound() != "-")
            playSoundDeffect(widget.tapSound().empty() ? Sound::BUTTON_COMMON : widget.tapSound());
        return true;
    });
    layouts().setWords([](std::string_view key) { return i18n(key); });
    pictures().knowAllSheets();
    addWidgetsToLayouts();
    Screens &s = screens();
    s.showTip = [](const std::string &text) { popUnlockTip(text); };
    s.showMessage = showMessage;
    s.startWaiting = [] { WaitingView::startWaiting(); };
    // The layer shows its text as it is given, so the key is translated here. No counts are
    // passed, so each call sets the bar back to 0.
    s.startLoading = [](const std::string &text) {
        LoadingIndicatorLayer::start({.text = i18n(text), .withbackground = false});
    };
    s.stopLoading = [] { LoadingIndicatorLayer::stop(); };
}
