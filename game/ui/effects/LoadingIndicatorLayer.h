#pragma once
#include "engine/anim/FrameAnimation.h"
#include "engine/effect/Particles.h"
#include "engine/text/Label.h"
#include "engine/widget/ProgressBar.h"
#include "game/ui/widgets/LayoutNode.h"
#include <optional>
#include <string>

// The loading screen: a bar with a spark at its head, a camel that walks along it, and a tip that changes
// every three seconds. There is one at most, above everything but the clouds.
class LoadingIndicatorLayer : public LayoutNode
{
public:
    // What is left out stays as it is, but for the progress.
    struct Params {
        std::optional<std::string> text; // words or a percentage
        std::optional<bool> withbackground, showtips;
        int CurNum = 0, TotalNum = 1;
    };
    static void start(const Params &);
    static void stop();

    LoadingIndicatorLayer();

private:
    void showTip();
    void update(const Params &);
    void move(int percent);

    Part<Node> img_bk{this, "img_bk"}, img_tip_bg{this, "img_tip_bg"}, img_camel{this, "img_camel"};
    Part<Label> lab_tips{this, "lab_tips"}, lab_persentValue{this, "lab_persentValue"};
    Part<ProgressBar> ProgressBar_LoginPress{this, "ProgressBar_LoginPress"};
    Ref<Particles> spark;
    Ref<FrameAnimation> camel;
    int shownPercent = -1;
};
