/*
 * Plays the fights of a report in blocks that stand side by side in one holder, which slides to
 * bring another into view. The state says what the main button will do next, and setState changes
 * it together with the button's text. A single timer writes the current fight, so whatever leaves
 * or resets a fight ends the timer first. While a slide runs, current is still the old fight and
 * both the button and the arrows are ignored.
 */
#include "game/screens/reports/BattlefieldReportController.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"
#include "game/core/text/I18n.h"

void BattlefieldReportController::loadView()
{
    setTitle(i18n("mail_battleresult"));
    load("BattlefieldReport.csb", 100, {"img_LastFightBt", "img_NextFightBt", "Node_1"});
    btn_StarFight->onTap([this] { mainButton(); });
    img_LastFightBt->onTap([this] { arrow(-1); });
    img_NextFightBt->onTap([this] { arrow(1); });
    // The first fight is made here, so the list of fights must not be empty.
    makeBlock(0);
    setState(WordFightType::Null);
    showFightNumber();
}

void BattlefieldReportController::makeBlock(int fight)
{
    blocks[fight] = make<MailBattleWordNode>(holder->size(), *report, fights[fight], fight);
    // Fight 0 stands at 0 and fight 2 at two widths, which is what slideTo counts on.
    blocks[fight]->setPosition(holder->width() * fight, 0);
    holder->addChild(blocks[fight]);
}

void BattlefieldReportController::setState(WordFightType now)
{
    // In the order of WordFightType, whose value is the index.
    constexpr const char *labels[] = {"word_Star_Fight", "word_jump_Fight", "word_Fight_Next",
                                      "word_Fight_Rest"};
    state = now;
    btn_StarFight->setText(i18n(labels[int(now)]));
}

void BattlefieldReportController::showFightNumber()
{
    fnt_FightCounts->setText(i18n("word_Fight_Count", {{"num", current + 1}}));
    img_LastFightBt->setVisible(current > 0);
    img_NextFightBt->setVisible(!isLast());
}

void BattlefieldReportController::mainButton()
{
    if (sliding)
        return;
    switch (state) {
    case WordFightType::Null:
        return start();
    case WordFightType::StarFight:
        return skip();
    case WordFightType::NextFight:
        return arrow(1);
    case WordFightType::ReplayFight:
        return replayAll();
    }
}

void BattlefieldReportController::start()
{
    setState(WordFightType::StarFight);
    blocks[current]->startFighting();
    // Each tick writes a bit more, until upUIdate returns false and the timer ends.
    timer = scheduler().every(0.1, [this] {
        if (blocks[current]->upUIdate())
            return;
        timer.end();
        // After a skip the state is ReplayFight already and must stay so. Otherwise the end of the
        // story would turn the button back to the next fight.
        if (state == WordFightType::StarFight)
            GotoNextFighting();
    });
}

// The rest of the story is still written, a line a tick.
void BattlefieldReportController::skip()
{
    blocks[current]->GotoFightEndData();
    // Set even when more fights follow. The arrows still lead to them.
    setState(WordFightType::ReplayFight);
}

void BattlefieldReportController::GotoNextFighting()
{
    setState(isLast() ? WordFightType::ReplayFight : WordFightType::NextFight);
}

void BattlefieldReportController::replayAll()
{
    timer.end();
    // Fights that haven't been shown have no block yet, so the empty places are passed over.
    for (const Ref<MailBattleWordNode> &block : blocks)
        if (block)
            block->ReplayFightData();
    setState(WordFightType::Null);
    // On the first fight there is nowhere to slide, and the button is ready at once.
    if (current > 0)
        slideTo(0);
}

void BattlefieldReportController::arrow(int by)
{
    const int fight = current + by;
    // The main button comes here too, with a step of 1, so the range is checked here and not left
    // to the hidden arrows.
    if (sliding || fight < 0 || fight >= int(fights.size()))
        return;
    // Must end before current changes, or its ticks would go on to write the next fight.
    timer.end();
    if (state == WordFightType::StarFight)
        blocks[current]->ReplayFightData();
    // A fight seen before is set back to its start, and a new one is made now so that it can slide
    // into view.
    if (blocks[fight])
        blocks[fight]->ReplayFightData();
    else
        makeBlock(fight);
    setState(WordFightType::Null);
    slideTo(fight);
}

void BattlefieldReportController::slideTo(int fight)
{
    sliding = true;
    // The holder moves against the step. With a width of 600, going from fight 0 to 1 moves it by
    // -600, and going back from 3 to 0 moves it by 1800.
    holder->run(sequence(moveBy(0.5, {holder->width() * (current - fight), 0}), call([this, fight] {
                             // Changed when the slide is over, since the distance above is worked
                             // out from the old value. The number and the arrows follow from it,
                             // so they are drawn after it.
                             current = fight;
                             sliding = false;
                             showFightNumber();
                         })));
}
