/*
 * Builds the frame that the game's windows share, and the timer shown with one. The constructor
 * stacks a dark veil, a body that grows and the layout for the style, binds the frame's parts and
 * wires the ways to close. A window then fills panel_view through load() or the addToWindow
 * functions, and open() puts it into the scene. The taps and the back key wired here all end in
 * the virtual closeWindow(), so an override catches them all.
 */
#include "game/ui/WindowBase.h"
#include "engine/app/Display.h"
#include "engine/base/className.h"
#include "engine/base/find.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include "game/core/gViewEvent.h"
#include "game/core/story.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/text/I18n.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/widgets/Countdown.h"
#include <algorithm>

double windowHeight(WindowType type, double custom, WinBaseStyle style)
{
    using enum WindowType;
    // Up to 1, a share of the screen.
    static const std::map<WindowType, double> heights = {
        {Default, 420},      {Full, 0.8},       {Large, 0.65},          {Medium, 0.5},
        {MostSmall, 0.35},   {ResBlock, 436},   {Small, 300},           {OtherCity, 437},
        {GotoPosition, 239}, {DetectCost, 430}, {AllianceDeclare, 540}, {OwnCity, 354}};
    const double height = valueIn(heights, type);
    // A custom height is taken as it stands, not as a share of the screen: 0.5 would end at the
    // least height of 200.
    const double wanted = type == Custom ? custom : height <= 1 ? height * display().height : height;
    // On a screen 500 high, MostSmall wants 175 and is raised to 200; COMMON makes it 230. The 30
    // is added after the limit, so it is never swallowed by it.
    return std::max(200.0, wanted) + (style == WinBaseStyle::COMMON ? 30 : 0);
}

// A finger finds it within seven millimetres. It lies behind all others, so what stands beside it keeps its
// taps.
static void answerAround(const Button &small, std::function<void()> tapped)
{
    constexpr double Room = 76;
    auto around = make<Widget>();
    around->setSize(Room, Room);
    around->setAnchor(0.5, 0.5);
    // The position is copied once. A button that is moved later leaves this area behind.
    around->setPosition(small.position());
    around->onTap(std::move(tapped));
    small.parent()->addChild(around, -1);
}

WindowBase::WindowBase(const WindowFrame &frame)
{
    setSize(display().size);
    setTouchEnabled(true);

    // The veil over the screen; in it stands what grows when the window opens.
    auto veil = make<Panel>();
    veil->setBackColor({13, 36, 64, 184});
    veil->setSize(size());
    addChild(veil);
    auto body = make<Node>();
    // Anchored in its middle, so that the body grows from the centre and not from a corner. The
    // veil itself isn't scaled and covers the screen from the start.
    body->setAnchor(0.5, 0.5);
    body->setPosition(size().center());
    body->setSize(size());
    veil->addChild(body);

    const char *layout = frame.style == WinBaseStyle::THRONE       ? "win_base_2.csb"
                         : frame.style == WinBaseStyle::NOT_BUTTON ? "win_base_1.csb"
                                                                   : "win_base.csb";
    const Ref<Node> root =
        layouts().make(layout, Size{width(), windowHeight(frame.wType, frame.Cheight, frame.style)});
    root->setAnchor(0.5, 0.5);
    root->setPosition(size().center());
    body->addChild(root);
    // The parts must be bound before img_box and the title are used below.
    bind(*root);
    img_box->setVisible(frame.paper);
    if (!frame.title.empty())
        setWindowTitle(frame.title);
    if (auto *close = root->find<Button>("btn_close")) {
        close->onTap([this] { closeWindow(); });
        // A hidden cross gets no area around it either, or taps on the empty corner would still
        // close the window. The back key works all the same.
        close->setVisible(!frame.isClose);
        if (close->isVisible())
            answerAround(*close, [this] { closeWindow(); });
    } else {
        // A layout without a cross closes by a tap on the veil.
        veil->onTap([this] { closeWindow(); });
    }
    if (frame.isLight) {
        auto beside = make<Widget>();
        beside->setSize(size());
        // Claims only touches outside the box, so that a tap on the window's own ground doesn't
        // close it. The reference to the box holds because the box hangs in the same window.
        beside->onTouch([&box = root->part("img_bg")](TouchPhase, const Touch &touch) {
            return !box.covers(touch.point);
        });
        beside->onTap([this] { closeWindow(); });
        veil->addChild(beside, -1);
    }

    body->setScale(0.8);
    // playOver() is virtual and runs from the action, after the constructors are done, so a
    // subclass's override is reached. Called directly here, it would be the empty one of this
    // class.
    body->run(sequence(ease(Ease::ElasticOut, scaleTo(0.7, 1)), call([this] { playOver(); })));
    gViewEvent().addBackSecondEventView(this, [this] { closeWindow(); });
    if (gNavigationController())
        gNavigationController()->SetAndroidReturnIsOff(false);
}

void WindowBase::open(Layer layer)
{
    std::string line = "window " + className(*this);
    // Names the layouts that already hang in the view area; one loaded after open() is missing
    // from the line.
    for (const Ref<Node> &part : panel_view->children())
        if (part->name().ends_with(".csb"))
            line += " (" + part->name() + ")";
    tell(line);
    stage().cancelTouches(); // a finger that is down meant what the window covers now
    // Asked before this window is added, or it could find itself in front.
    const Node *below = foremostWindow();
    addWidgetToCurWindow(this, below ? std::max(layer, Layer(below->order())) : layer);
}

void WindowBase::closeWindow()
{
    // Takes along a tip that can be seen. One put up just before closing still has opacity 0 and
    // stays, so it can tell what came of the window.
    stopUnlockTip();
    removeFromParent();
}

void WindowBase::setWindowTitle(const std::string &text)
{
    lab_title->setText(text);
}

void WindowBase::addToWindow(Ref<Node> node, int depth)
{
    panel_view->addChild(std::move(node), depth);
}

void WindowBase::addPinned(Ref<Node> node, int depth, Vec2 pin)
{
    // The same fraction serves as anchor and as place: with {0.5, 1} the node's top middle lies on
    // the area's top middle, so the node hangs inside the area whatever its height.
    node->setAnchor(pin);
    node->setPosition(panel_view->width() * pin.x, panel_view->height() * pin.y);
    addToWindow(std::move(node), depth);
}

void WindowBase::addToWindowCenter(Ref<Node> node, int depth)
{
    addPinned(std::move(node), depth, {0.5, 0.5});
}

void WindowBase::addToWindowTop(Ref<Node> node, int depth)
{
    addPinned(std::move(node), depth, {0.5, 1});
}

void WindowBase::addToWindowBottom(Ref<Node> node, int depth)
{
    addPinned(std::move(node), depth, {0.5, 0});
}

Node &WindowBase::load(std::string_view layout, const std::vector<std::string> &kept)
{
    // Made to the size of the view area, so the frame must be bound by then. The constructor sees
    // to that, and subclasses may load in theirs.
    const Ref<Node> root = layouts().make(layout, getViewSize(), kept);
    addToWindow(root);
    bind(*this); // the frame's parts, too
    return *root;
}

WinbaseTimeLayer::WinbaseTimeLayer(std::int64_t seconds)
{
    const Ref<Node> root = layouts().make("win_base_time.csb");
    addChild(root, 99);
    bind(*root);
    setSize(root->size());
    // Placed by the middle of its lower edge.
    setAnchor(0.5, 0);
    lab_tip_1->setText(i18n("chest_reduce_time", {{"num", GlobalLT::GetChestLifeAndReduce().reduce}}));
    lab_tip_2->setText(i18n("vip_remaining_time"));
    // At the end the layer is hidden, not removed, so an owner's reference to it stays good.
    follow(*lab_end_time, std::make_shared<TimeInfo>(seconds), {}, [this] { setVisible(false); });
}
