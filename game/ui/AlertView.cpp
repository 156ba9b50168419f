#include "game/ui/AlertView.h"
#include "engine/app/Display.h"
#include "engine/draw/Pictures.h"
#include "engine/layout/Layouts.h"
#include "engine/phone/StandIn.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "game/ui/effects/nodeEffects.h"
#include <algorithm>
#include <string>

namespace
{
constexpr double boxWidth = 540, margin = 28, buttonHeight = 66;

Ref<Node> makeWindow(const StandIn::Alert &alert)
{
    pictures().load("ui");
    auto whole = make<Node>();
    whole->setSize(display().size);
    whole->setTouchEnabled(true);
    // Takes every touch, so that nothing behind the alert reacts.
    whole->onTouch([](TouchPhase, const Touch &) { return true; });
    whole->addChild(make<ColorBox>(Color{0, 0, 0, 150}, display().size));

    const double inside = boxWidth - 2 * margin;
    auto title = make<Label>(alert.title, "title");
    title->setAlignment(TextAlign::Center);
    title->setWidth(inside);
    auto message = make<Label>(alert.message, "label");
    message->setAlignment(TextAlign::Center);
    message->setWidth(inside);

    auto box = make<Panel>("panel_window.png");
    // Of the 4.5 margins one lies below the buttons, one above them, one over the title, and the
    // other 1.5 between message and title.
    box->setSize(boxWidth, title->height() + message->height() + buttonHeight + 4.5 * margin);
    box->setAnchor(0.5, 0.5);
    box->setPosition(display().cx, display().cy);
    title->setPosition(boxWidth / 2, box->height() - margin - title->height() / 2);
    message->setPosition(boxWidth / 2, margin * 2 + buttonHeight + message->height() / 2);
    box->addChild(title);
    box->addChild(message);

    // At least 1, as an alert without buttons would otherwise divide by zero.
    const double count = double(std::max<std::size_t>(1, alert.buttons.size()));
    const double step = inside / count;
    for (int i = 0; i < int(alert.buttons.size()); ++i) {
        auto button =
            make<Button>(i == 0 ? "btn_green.png" : "btn_quiet.png", [i] { standIn().press(i + 1); });
        // Two buttons get 242 each of the inner 484 and are 230 wide; a single one stops at 260.
        button->setSize(std::min(260., step - 12), buttonHeight);
        button->setName("alert_" + std::to_string(i + 1));
        button->setText(alert.buttons[std::size_t(i)]);
        const double x = margin + step * (i + 0.5);
        // Mirrored for languages read from the right: of two buttons, the first moves from x = 149
        // to 391.
        button->setPosition(layouts().isRightToLeft() ? boxWidth - x : x, margin + buttonHeight / 2);
        box->addChild(button);
    }
    whole->addChild(box);
    return whole;
}
}

void drawAlerts()
{
    // Static, as the callbacks below use both long after this function has returned.
    static Ref<Node> window;
    static Subscription frame;
    standIn().alertChanged = [] {
        if (window)
            window->removeFromParent();
        window = nullptr;
        // Must end with the window, or the next frame would call into a null one.
        frame.end();
        if (!standIn().alert)
            return;
        // Not hung up here, since there may be no scene yet: the callback looks again at each
        // frame until there is one.
        window = makeWindow(*standIn().alert);
        // It stays when the scene behind it changes.
        frame = scheduler().everyFrame([](double) {
            Node *scene = stage().scene();
            if (!scene || window->parent() == scene)
                return;
            // The static Ref keeps the window alive while it has no parent.
            window->removeFromParent(false);
            addWidgetToCurWindow(window, Layer::Phone);
        });
    };
}
