/*
 * One loading layer is made on the first start() and reused by later ones, which only feed it new
 * values through update(). That turns the counts into a percentage, and move() carries bar, camel
 * and spark there. A timer on the layer changes the tip meanwhile, until stop() takes the layer
 * away.
 */
#include "game/ui/effects/LoadingIndicatorLayer.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/text/LoadingTips.h"
#include "game/ui/effects/nodeEffects.h"
#include <algorithm>

namespace
{

Weak<LoadingIndicatorLayer> shown;

}

void LoadingIndicatorLayer::start(const Params &params)
{
    Ref<LoadingIndicatorLayer> layer = shown.lock();
    if (!layer || !layer->isRunning()) {
        layer = make<LoadingIndicatorLayer>();
        shown = layer;
        addWidgetToCurWindow(layer, Layer::Loading);
    }
    layer->update(params);
}

void LoadingIndicatorLayer::stop()
{
    // The reference is emptied before the removal, so the next start() makes a new layer.
    if (const auto layer = std::exchange(shown, {}).lock())
        layer->removeFromParent();
}

LoadingIndicatorLayer::LoadingIndicatorLayer()
{
    UseCSBFile("deng_dai_jie_mian.csb");

    spark = make<Particles>("jindutiaolizi1.plist");
    if (layouts().isRightToLeft())
        spark->setGravity({60, 0}); // it flies back, whichever way the bar grows
    ProgressBar_LoginPress->addChild(spark);

    camel = make<FrameAnimation>("Login_luotuo%02d.png", 1, 8, 0.125);
    camel->setSize(img_camel->size());
    camel->setFlipped(layouts().isRightToLeft());
    // The animation takes the size and order of the layout's picture, which stays hidden in its
    // place as the fixed starting point for move().
    if (Node *ground = img_camel->parent())
        ground->addChild(camel, img_camel->order());
    img_camel->setVisible(false);

    showTip();
    every(3, [this] { showTip(); });
}

void LoadingIndicatorLayer::showTip()
{
    lab_tips->setText(loadingTip());
    // A long tip makes room for itself, and the ground keeps it.
    constexpr double margin = 24;
    const double wanted = lab_tips->height() + margin;
    // The ground only grows: a short tip after a long one keeps the larger size.
    if (wanted > img_tip_bg->height())
        img_tip_bg->setSize(img_tip_bg->width(), wanted);
    lab_tips->setPosition(img_tip_bg->size().center());
}

void LoadingIndicatorLayer::update(const Params &params)
{
    // A total of 0 or less counts as 1, so nothing is divided by zero. The product needs 64 bits,
    // as a count above some 21 million would overflow an int; 3 of 4 gives 75.
    const int total = std::max(1, params.TotalNum);
    spark->setVisible(params.CurNum > 0);
    move(int(std::clamp(std::int64_t(params.CurNum) * 100 / total, std::int64_t(0), std::int64_t(100))));
    if (params.text)
        lab_persentValue->setText(*params.text);
    if (params.withbackground)
        img_bk->setVisible(*params.withbackground);
    if (params.showtips)
        img_tip_bg->setVisible(*params.showtips);
}

void LoadingIndicatorLayer::move(int percent)
{
    ProgressBar &bar = *ProgressBar_LoginPress;
    bar.setPercent(percent);
    // The way is measured from the hidden picture each time, so steps don't add up: a bar of 500
    // and a camel of 100 give 200 at 50 percent.
    const double way = (bar.width() - img_camel->width()) * percent / 100;
    camel->setPosition(img_camel->position() + Vec2{layouts().isRightToLeft() ? -way : way, 0});
    if (percent == shownPercent)
        return;
    // The first time the spark is put in place; later it glides there.
    if (shownPercent < 0)
        spark->setPosition(bar.head());
    else
        spark->run(moveTo(0.1, bar.head()));
    shownPercent = percent;
}
