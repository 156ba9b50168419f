/*
 * Tells the player of captured heroes, one notice at a time. addShowTips queues a capture and, if
 * no notice is up, has showNextTips build a layer for the front one. Leaving by the veil or the
 * back event brings the next notice, while btn_goto opens the heroes' page and calls Refresh
 * instead.
 */
#include "game/screens/heroes/prison/RecommendHeroLayer.h"
#include "engine/widget/Button.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/screens/heroes/HeroIconCell.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"

RecommendHeroLayer::RecommendHeroLayer(const HeroCapture &capture)
{
    UseCSBFile("hero_captured.csb");
    setName("RecommendHeroLayer");
    if (const HeroItem *hero = heroMgr().GetHeroItemByID(capture.hero)) {
        // Any post other than Vindicator gets the second text.
        const bool heldTheWalls = capture.pos == City_Position::Vindicator;
        part<HeroIconCell>("icon").setData(*hero);
        part<Label>("lab_text")
            .setText(i18n(heldTheWalls ? "RecommendHerovindicatorTip" : "RecommendHeroCommenderTip",
                          {{"name", hero->GetName()}}));
    }
    for (const char *still : {"panel_veil", "panel_notice"})
        part<Panel>(still).setPressFeedback(false);
    const auto leave = [this] {
        // Once removed, the layer may be gone, so nothing of it may be used after this line.
        removeFromParent();
        captureNotices().showNextTips();
    };
    part<Panel>("panel_veil").onTap(leave);
    gViewEvent().addBackSecondEventView(this, leave);
    part<Button>("btn_goto").onTap([this] {
        pushOnce(HeroesPage);
        captureNotices().Refresh();
        removeFromParent();
    });
}

void CaptureNotices::addShowTips(const HeroCapture &capture)
{
    // With A on show, B and C wait. If A's scene is then left and D comes, B and C are dropped and
    // D is shown at once.
    const Ref<Node> notice = shown.lock();
    const bool isShowing = notice && notice->isRunning();
    if (!isShowing)
        showList.clear(); // of a scene that was left
    showList.push_back(capture);
    if (!isShowing)
        showNextTips();
}

void CaptureNotices::showNextTips()
{
    if (showList.empty())
        return;
    const auto notice = make<RecommendHeroLayer>(showList.front());
    // Popped only now, since the layer's constructor reads the capture through a reference to the
    // front entry.
    showList.pop_front();
    shown = Weak<Node>(notice.get());
    addWidgetToCurWindow(notice, Layer::Suggestions);
}
