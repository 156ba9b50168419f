#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/constants/layers.h"
#include <string>
#include <string_view>
#include <vector>

enum class WinBaseStyle {
    COMMON = 1,     // a cross closes it
    NOT_BUTTON = 2, // the same in splendour, for rewards
    THRONE = 3,     // a tap anywhere closes it
};

// How high a window is: a share of the screen or a fixed height.
enum class WindowType {
    Default,
    Full,
    Large,
    Medium,
    MostSmall,
    Custom,
    ResBlock,
    Small,
    OtherCity,
    GotoPosition,
    DetectCost,
    AllianceDeclare,
    OwnCity,
};

struct WindowFrame {
    std::string title;
    WindowType wType = WindowType::Default;
    double Cheight = 0; // for Custom
    WinBaseStyle style = WinBaseStyle::COMMON;
    bool isClose = false; // hides the cross
    bool paper = false;   // parchment to read on, instead of slate for buttons and pictures
    bool isLight = false; // a tap beside it closes it, too
};

// A window over the running scene. Nothing under it reacts, and the back key closes the one in front first.
// Its contents go into the view area, whose origin is the lower left corner.
class WindowBase : public Node, public Parts
{
public:
    explicit WindowBase(const WindowFrame & = {});

    // In this layer, but never under the window from which it comes.
    void open(Layer = Layer::Windows);
    virtual void closeWindow();

    void setWindowTitle(const std::string &);
    Size getViewSize() const { return panel_view->size(); }
    void addToWindow(Ref<Node>, int depth = 0);
    void addToWindowCenter(Ref<Node>, int depth = 0);
    void addToWindowBottom(Ref<Node>, int depth = 0);

    // Came with the game's design; nothing depends on it today.
    void addToWindowTop(Ref<Node>, int depth = 0);

protected:
    // Loads a layout into the view area and finds the window's parts in it.
    Node &load(std::string_view layout, const std::vector<std::string> &kept = {});
    // The window has opened.
    virtual void playOver() {}

private:
    void addPinned(Ref<Node>, int depth, Vec2 pin);

    Part<Node> panel_view{this, "panel_view"}, img_box{this, "img_box"};
    Part<Label> lab_title{this, "lab_title"};
};

double windowHeight(WindowType, double custom, WinBaseStyle);

// Time that runs out, shown below a window's frame. It hides itself at the end.
class WinbaseTimeLayer : public Node, public Parts
{
public:
    explicit WinbaseTimeLayer(std::int64_t seconds);

private:
    Part<Label> lab_tip_1{this, "lab_tip_1"}, lab_tip_2{this, "lab_tip_2"},
        lab_end_time{this, "lab_end_time"};
};
