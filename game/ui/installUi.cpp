#include "game/ui/installUi.h"
#include "engine/draw/Pictures.h"
#include "engine/layout/Layouts.h"
#include "game/core/Wish.h"
#include "game/core/constants/sounds.h"
#include "game/core/global.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/ui/HastyFinger.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/effects/LoadingIndicatorLayer.h"
#include "game/ui/messages.h"
#include "game/ui/widgets/layoutWidgets.h"
#include <memory>
#include <string>
#include <string_view>

void installUi()
{
    Widget::setTapRule([finger = std::make_shared<HastyFinger>()](Widget &widget, Vec2 point) {
        Wish::beginNext();
        if (!global().btnStatus || !finger->means(widget, point))
            return false;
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
    s.startLoading = [](const std::string &text) {
        LoadingIndicatorLayer::start({.text = i18n(text), .withbackground = false});
    };
    s.stopLoading = [] { LoadingIndicatorLayer::stop(); };
}
