/*
 * Message windows are built in layers: a base window with a centred text, and on it a box with one
 * or two buttons, a price, a countdown or transfer rows. The constructors place the parts and then
 * call keepFree() to give the text what room is left. Buttons run their callback and remove the
 * box, while closeWindow() is the way out without an answer.
 */
#include "game/ui/messages.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "game/core/TimeInfo.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include <algorithm>

namespace
{

constexpr double ButtonHeight = 55, ButtonAside = 120, TextMargin = 20;
constexpr Size ButtonSize{220, 66};
constexpr int Depth = 99;

WindowFrame onPaper(WindowFrame frame)
{
    frame.paper = true;
    return frame;
}

}

Ref<Button> footButton(const char *picture, const std::string &title, double width, double aside,
                       std::function<void()> action)
{
    auto button = make<Button>(picture);
    button->setSize(ButtonSize);
    button->setText(title);
    // In a window 600 wide, an aside of 120 puts the button at 420, or at 180 where one reads from
    // right to left.
    button->setPosition(width / 2 + (layouts().isRightToLeft() ? -aside : aside), ButtonHeight);
    button->onTap(std::move(action));
    return button;
}

WindowWithALabel::WindowWithALabel(const std::string &content, const WindowFrame &frame,
                                   const std::string &coordinate)
    : WindowBase(onPaper(frame)), lab_tip(make<Label>(content, "message")), head(coordinate.empty() ? 0 : 50)
{
    lab_tip->setName("lab_tip");
    lab_tip->setAlignment(TextAlign::Center);
    lab_tip->setShrink(true);
    addToWindow(lab_tip, Depth);
    // With no buttons yet the text gets the whole height; a derived window calls this again with
    // its own foot.
    keepFree(0);
    if (coordinate.empty())
        return;
    auto place = make<Label>(coordinate, "ink_title");
    place->setColor(COLOR_NEW_LABEL_GREEN_COLOR);
    place->setPosition(getViewSize().width / 2, getViewSize().height - head / 2);
    addToWindow(place, Depth);
}

// In a view 400 high, with a head of 50 and a foot of 100, the text is 250 high and centred at
// 225. If head and foot need more than there is, the height stops at 0 instead of turning
// negative.
void WindowWithALabel::keepFree(double foot)
{
    const Size view = getViewSize();
    lab_tip->setWidth(view.width - 2 * TextMargin);
    lab_tip->setSize(view.width - 2 * TextMargin, std::max(0.0, view.height - head - foot));
    lab_tip->setPosition(view.width / 2, foot + lab_tip->height() / 2);
}

SimpleTipWindow::SimpleTipWindow(MessageBox message) : SimpleTipWindow(std::move(message), More{}) {}

// The base is built before the box member, so content and title are still readable there; only
// afterwards is the message moved. From then on read box, not message. Hiding the close button in
// the message counts as well as asking for it in the frame.
SimpleTipWindow::SimpleTipWindow(MessageBox message, const More &more)
    : WindowWithALabel(
          message.content,
          [&] {
              WindowFrame frame = more.frame;
              frame.title = message.title.empty() ? i18n("tip_default_title") : message.title;
              frame.isClose = frame.isClose || message.hideCloseBtn;
              return frame;
          }(),
          more.coordinate),
      box(std::move(message))
{
    const Size view = getViewSize();
    if (more.timeCD > 0) {
        auto strip = make<WinbaseTimeLayer>(more.timeCD);
        strip->setPosition(view.width / 2, -150);
        addToWindow(strip, 50);
    }

    // The action is a reference into box, so the window must outlive the call: removing it first
    // could destroy the function while it runs.
    const auto leave = [this](const std::function<void()> &action) {
        if (action)
            action();
        removeFromParent();
    };
    // One button stands in the middle; two stand 120 to either side.
    const bool two = box.altertype == BtnAlter_YesNo;
    const Ref<Button> left =
        addButton("btn_green.png", box.btnTitle.empty() ? i18n("btn_title_sure") : box.btnTitle,
                  two ? -ButtonAside : 0, [this, leave] { leave(box.callback); });
    left->setName("btn_left");
    // When the right answer is advised, the left button gets the quiet picture and the right one
    // the green.
    left->setPrice(box.costsGold, box.advisesRight ? "btn_quiet.png" : "btn_green.png");
    left->setTakes(bool(box.callback)); // a question is read before it is answered
    if (two)
        addButton(box.advisesRight ? "btn_green.png" : "btn_quiet.png",
                  box.rBtnTitle.empty() ? i18n("btn_title_cancel") : box.rBtnTitle, ButtonAside,
                  [this, leave] { leave(box.rBtnCallback); })
            ->setName("btn_right");
    // The icon and the title share the button: with a width of 220 the icon is centred at 60 and
    // the title at 126, mirrored for right to left.
    if (more.isGold) {
        const double toStart = layouts().isRightToLeft() ? -1 : 1;
        auto gold = make<Sprite>("icon_gold.png");
        gold->setSize(32, 32);
        gold->setPosition(left->size().center() - Vec2{toStart * 50, 0});
        left->addChild(gold, 5);
        left->label()->setPosition(left->size().center() + Vec2{toStart * 16, 0});
    }
    // The transfer rows need a taller foot. The condition must match the one for adding them
    // below, or text and rows would overlap.
    keepFree(more.coinNum && more.expNum ? 245 : 100);

    if (box.time > 0)
        Settime(box.time);
    // Once the matter has settled itself the box goes without calling any of its callbacks.
    if (box.isOver)
        everyFrame([this](double) {
            if (box.isOver())
                removeFromParent();
        });
    if (more.coinNum && more.expNum)
        addTransferRows(more);
}

Ref<Button> SimpleTipWindow::addButton(const char *picture, const std::string &title, double x,
                                       std::function<void()> action)
{
    auto button = footButton(picture, title, getViewSize().width, x, std::move(action));
    addToWindow(button, Depth);
    return button;
}

void SimpleTipWindow::addTransferRows(const More &more)
{
    const Ref<Node> rows = layouts().make("win_transfer_rows.csb", getViewSize());
    addToWindow(rows, Depth);
    const auto times = [](std::int64_t count) {
        const std::string number = convertkDecimalStyle(count);
        return layouts().isRightToLeft() ? number + "X" : "X" + number;
    };
    rows->part<Label>("lab_coin").setText(times(more.coinNum));
    // Red says that the owner has fewer coins than the change costs.
    if (more.ownerCoin < more.coinNum)
        rows->part<Label>("lab_coin").setColor(COLOR_RED);
    rows->part<Label>("lab_exp").setText(times(more.expNum));
    // Going for more silver drops the question: neither answer's callback runs.
    rows->part<Widget>("btn_coin").onTap([this] {
        screens().openGetResource(SILVER);
        removeFromParent();
    });
}

void SimpleTipWindow::Settime(std::int64_t seconds, std::int64_t chest)
{
    // The end is fixed once in the captured TimeInfo and the rest is asked of it at each tick, so
    // nothing is counted here. Without a chest, as when the constructor calls this, the other text
    // is used.
    every(1, [this, chest, time = TimeInfo(seconds)] {
        const std::string left = getTimeStringBySeconds(time.remaining());
        setLabelText(chest ? i18n("chest_tip_lose", {{"name", DescriptionLT::GetName(chest)}, {"time", left}})
                           : i18n("tip_errdefine_150", {{"time", left}}));
    });
}

void SimpleTipWindow::closeWindow()
{
    if (box.hideCloseBtn)
        return; // it wants an answer, also from the back key
    // This is heard before the window closes. The buttons don't come through here, so an answer
    // doesn't also count as closing.
    if (box.isCloseCallback)
        box.isCloseCallback();
    WindowWithALabel::closeWindow();
}

void showMessage(const MessageBox &box)
{
    // The window's layer comes from the message, so the sender decides what it covers.
    make<SimpleTipWindow>(box)->open(box.layer);
}

void explain(const std::string &title, const std::string &text, WindowType type)
{
    make<WindowWithALabel>(text, WindowFrame{.title = title, .wType = type})->open();
}
