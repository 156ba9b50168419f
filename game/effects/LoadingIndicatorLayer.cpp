/*
 * Shows a loading screen with a progress bar, an animated figure, sparks at the head of the bar
 * and changing tips. start() makes the layer or finds the one already running through a weak
 * reference, then passes the parameters to update(), so calling it again just reports progress.
 * The constructor puts the animation in place of an image from the layout, and move() shifts it
 * along with the bar. stop() does nothing when no layer is there.
 */
#include "game/effects/LoadingIndicatorLayer.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include "engine/widget/ProgressBar.h"
#include "game/effects/nodeEffects.h"
#include "game/launcher/LoadingTips.h"
#include "game/text/Language.h"

namespace
{

Weak<LoadingIndicatorLayer> shown;

}

void LoadingIndicatorLayer::start(const Params &params)
{
    constexpr int aboveWindows = 253;
    Ref<LoadingIndicatorLayer> layer = shown.lock();
    // A layer may still exist after it has left the stage. It no longer runs then, and a new one
    // takes its place.
    if (!layer || !layer->isRunning()) {
        layer = make<LoadingIndicatorLayer>();
        shown = layer;
        addWidgetToCurWindow(layer, aboveWindows);
    }
    layer->update(params);
}

void LoadingIndicatorLayer::stop()
{
    // The reference is emptied before the layer is removed, so a start() in the course of that
    // would make a new one.
    if (const auto layer = std::exchange(shown, {}).lock())
        layer->removeFromParent();
}

LoadingIndicatorLayer::LoadingIndicatorLayer()
{
    setSize(display().size);
    root = layouts().make("deng_dai_jie_mian.csb");
    addChild(root);

    spark = make<Particles>("jindutiaolizi1.plist");
    if (isArabLanguageVersion())
        spark->setGravity({60, 0}); // it flies back, whichever way the bar grows
    root->find("ProgressBar_LoginPress")->addChild(spark);

    const Ref<Node> place = root->find("img_camel");
    camel = make<FrameAnimation>("Login_luotuo%02d.png", 1, 8, 0.125);
    camel->setSize(place->size());
    camel->setFlipped(isArabLanguageVersion());
    place->parent()->addChild(camel, place->order());
    // Hidden but kept in the tree, because move() goes on reading its position and width.
    place->setVisible(false);

    showTip();
    every(3, [this] { showTip(); });
}

void LoadingIndicatorLayer::showTip()
{
    auto *tip = root->find<Label>("lab_tips");
    auto *ground = root->find("img_tip_bg");
    tip->setText(loadingTip());
    // A long tip makes room for itself, and the ground keeps it.
    constexpr double margin = 24;
    const double wanted = tip->height() + margin;
    if (wanted > ground->height())
        ground->setSize(ground->width(), wanted);
    // Set anew for each tip, since the centre shifts when the ground grows.
    tip->setPosition(ground->size().center());
}

void LoadingIndicatorLayer::update(const Params &params)
{
    // At least 1, so that the division below can't be by zero.
    const int total = std::max(1, params.TotalNum);
    spark->setVisible(params.CurNum > 0);
    // Widened before the multiplication, which would overflow 32 bits from about 21.5 million on.
    // The clamp holds counts outside the total: 3 of 4 gives 75, 5 of 4 gives 100.
    move(int(std::clamp(std::int64_t(params.CurNum) * 100 / total, std::int64_t(0), std::int64_t(100))));
    // A parameter that isn't given leaves its part of the screen as it was.
    if (params.text)
        root->find<Label>("lab_persentValue")->setText(*params.text);
    if (params.withbackground)
        root->find("img_bk")->setVisible(*params.withbackground);
    if (params.showtips)
        root->find("img_tip_bg")->setVisible(*params.showtips);
}

void LoadingIndicatorLayer::move(int percent)
{
    auto *bar = root->find<ProgressBar>("ProgressBar_LoginPress");
    const Node *place = root->find("img_camel");
    bar->setPercent(percent);
    // The figure travels the width of the bar less its own, so that it doesn't run out at the end:
    // with 500 and 100, 50 percent moves it by 200. In Arabic it goes to the left.
    const double way = (bar->width() - place->width()) * percent / 100;
    camel->setPosition(place->position() + Vec2{isArabLanguageVersion() ? -way : way, 0});
    // The same percentage again mustn't start another movement of the spark.
    if (percent == shownPercent)
        return;
    // Negative only before the first call, when the spark has no earlier place to glide from and
    // jumps to the head.
    if (shownPercent < 0)
        spark->setPosition(bar->head());
    else
        spark->run(moveTo(0.1, bar->head()));
    shownPercent = percent;
}
