/*
 * Runs the festival's page: rules, prize grid, score, countdown and three chests. The state comes
 * from the first entry of the activity manager's festival list, which is looked up again at each
 * use. News of the festival redraws everything, while an opened box and the one-second tick redraw
 * only the progress. The member opening holds the running chest animation and doubles as the lock
 * against a second one.
 */
#include "game/screens/events/hub/ActivityNewYearInfoLayer.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/events/ActivityMgr.h"
#include "game/screens/chests/chestLooks.h"
#include "game/screens/events/prizeCells.h"
#include "game/ui/UINavigationController.h"

namespace
{
const PointEvent *festival()
{
    // The pointer leads into the manager's list, so use it at once and don't keep it across a
    // refresh.
    const auto &all = activityMgr().GetNewyearEventList();
    return all.empty() ? nullptr : &all.front();
}

std::string ruleOf(const PointEvent &event)
{
    if (event.taskGroup.empty() || event.claimPrizeGroup.empty())
        return "";
    // A first task with TaskID 3 looks up "game_rule_detail_3"; without such a text the rule stays
    // blank.
    const std::string key = "game_rule_detail_" + std::to_string(event.taskGroup.front().TaskID);
    return i18n.has(key) ? i18n(key, {{"gold", event.taskGroup.front().targetNum},
                                      {"score", event.claimPrizeGroup.front().activation},
                                      {"grade", event.eachIntegral}})
                         : "";
}
}

void ActivityNewYearInfoLayer::loadView()
{
    setTitle(i18n("activity_newyear"));
    load("new_year_top.csb");
    for (int number = 1; const char *animation : {"baoxiang_Clan", "baoxiang_CZ", "baoxiang_Clv"}) {
        Button &chest = part<Button>("btn_chest_" + std::to_string(number++));
        chest.onTap([this, &chest, animation] { openChest(chest, animation); });
    }
    gViewEvent().on(this, event_new_year_time_back, [this] {
        if (festival())
            showFestival();
        else
            closePage(*this);
    });
    gViewEvent().on(this, event_open_newyear_box_back, [this] { showProgress(); });
    every(1, [this] { showProgress(); });
    if (festival())
        showFestival();
}

void ActivityNewYearInfoLayer::showFestival()
{
    lab_rule->setText(ruleOf(*festival()));
    // The exchange stores the new prizes and hands back the old ones, so the grid is rebuilt only
    // when they differ.
    if (const auto &all = festival()->festivalReward; std::exchange(shownPrizes, all) != all) {
        ObjectCounts things;
        for (const PointEvent::BoxPrize &each : all)
            things.push_back(each.prize);
        const Ref<Node> grid = prizeGrid(things, 560, 4, 120, true);
        // Relies on the grid holding one child for each prize, in the same order.
        for (std::size_t i = 0; i < all.size(); ++i) // a tap tells the count
            grid->children()[i]->part<Label>("lab_name").setText(convertPercent(all[i].chance));
        prizes->removeAllItems();
        prizes->addItem(grid);
    }
    showProgress();
}

void ActivityNewYearInfoLayer::showProgress()
{
    const PointEvent *event = festival();
    // The tick goes on even when the list has become empty.
    if (!event)
        return;
    lab_score->setText(
        i18n("new_year_score", {{"score", outOf(convertThousandToK(double(event->activation)),
                                                convertThousandToK(double(event->totalIntegral)))}}));
    lab_chance->setText(i18n("remain_chance", {{"chance", event->openChance()}}));
    lab_time->setText(getTimeStringBySeconds(event->remaining()));
}

void ActivityNewYearInfoLayer::openChest(Button &chest, const char *animation)
{
    // One chest at a time: opening stays set until the lid animation reports its end.
    if (opening || !festival())
        return;
    if (festival()->openChance() == 0)
        return say(i18n("tip_errdefine_2766"));
    playSoundDeffect(Sound::RouletteEnd);
    chest.setVisible(false);
    opening = make<Armature>(animation);
    // Moves from the chest's anchor to its middle: with anchor x 0 and width 100 this adds 50,
    // with anchor 0.5 nothing.
    opening->setPosition(chest.position() + Vec2{(0.5 - chest.anchor().x) * chest.width(),
                                                 (0.5 - chest.anchor().y) * chest.height()});
    opening->setScale(0.8);
    chest.parent()->addChild(opening);
    // The id is taken now, so the request names this festival even if the list changes during the
    // animation.
    const auto ask = [id = festival()->actID] { activityMgr().openNewyearBox(id); };
    liftLid(*opening, "An_BXzi_open", ask, [this, &chest] {
        chest.setVisible(true);
        opening->removeFromParent();
        // Clearing this lets the next tap through.
        opening = nullptr;
    });
}
