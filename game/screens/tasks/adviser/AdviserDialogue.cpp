/*
 * Shows one piece of advice at a time and carries it out if the player agrees. open() waits for
 * the popup queue, checks the advice again and only then builds the dialogue. While it stands, it
 * silences the challenge tip through event_limit_challenge_stop_chat, with false on arrival and
 * true on leaving. Every way out goes through close(), which removes the node when the exit
 * animation ends.
 */
#include "game/screens/tasks/adviser/AdviserDialogue.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/tasks/spare/LimitedChallenge.h"
#include "game/rules/alliance/AllianceRights.h"
#include "game/screens/alliance/allianceTexts.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include "game/ui/popWinManagerController.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/AllianceBadge.h"

namespace
{
// A category without a case gives an empty text, so a new one needs its title here.
std::string getToDoTitle(Advice::Cate cate)
{
    switch (cate) {
    case Advice::pvplost:
        return i18n("todo_pvplost_title");
    case Advice::hero_death:
        return i18n("todo_hero_death_title");
    case Advice::troop_death:
        return i18n("todo_troop_death_title");
    case Advice::heroEmpty:
        return i18n("todo_pop_layer_describe", {{"title", i18n("hero_Battle_tip")}});
    case Advice::allianceCommander:
        return i18n("todoDia_isAddAlliance");
    }
    return "";
}
}

void AdviserDialogue::open(const Advice &advice)
{
    // The callback holds its own copy of the advice, as it may run after the caller's is gone. For
    // the same reason the worth is judged inside: things can change while the advice waits.
    popupQueue().whenFree([advice] {
        if (!toDoMgr().isWorthSaying(advice))
            return;
        toDoMgr().said(advice);
        addWidgetToCurWindow(make<AdviserDialogue>(advice), Layer::Suggestions);
    });
}

AdviserDialogue::AdviserDialogue(const Advice &advice) : advice(advice)
{
    setName("AdviserNode");
    if (advice.cate == Advice::allianceCommander) {
        load("todo_dialogue_alliance.csb", {"adviser", "img_bg"});
        showAlliance();
    } else {
        load("todo_dialogue.csb", {"adviser", "img_bg"});
        // Both speakers are in the same layout. Revenge shows the merchant and hides the lady
        // together with panel_speaker.
        part("lady").setVisible(!advice.isRevenge());
        part("merchant").setVisible(advice.isRevenge());
        part("panel_speaker").setVisible(!advice.isRevenge());
        btn_goto->setText(i18n("todo_pop_layer_btn_goto"));
        btn_goto->setVisible(true);
    }
    lab_dialogue->setText(getToDoTitle(advice.cate));
    veil->onTap([this] { close(); });
    gViewEvent().addBackSecondEventView(this, [this] { close(); });
    btn_goto->onTap([this] {
        // If the exit does not start, the tap ends here, with neither event nor jump.
        if (!close())
            return;
        gViewEvent().dispatch(event_limit_challenge_stop_chat, ChallengeChat{true});
        jumpTo();
    });
    every(0.2, [this] {
        // The order matters: close() is tried only away from the city, and the advice is queued
        // again only if the exit began. Otherwise each tick of 0.2 seconds could queue it once
        // more.
        if (!looksAtCity() && close())
            open(this->advice); // he had tapped for a page just before she came: she says it once he is back
    });
    gViewEvent().dispatch(event_limit_challenge_stop_chat, ChallengeChat{false});
    playEnterAction();
}

void AdviserDialogue::showAlliance()
{
    const AllianceInfo &alliance = advice.alliance;
    part<AllianceBadge>("badge").setBadge(alliance.bottomUrl, alliance.topUrl);
    part<Label>("lab_recommended")
        .setText(labelled(i18n("alliance_title"), nameWithSign(alliance.sign, alliance.name)));
    part<Label>("lab_leader").setText(labelled(i18n("alliance_leader"), alliance.presidentName));
    part<Label>("lab_members")
        .setText(labelled(i18n("alliance_member"), outOf(alliance.headCount, AllianceRights::HeadCount)));
}

bool AdviserDialogue::close()
{
    return playExitAction([this] {
        gViewEvent().dispatch(event_limit_challenge_stop_chat, ChallengeChat{true});
        removeFromParent();
    });
}

void AdviserDialogue::jumpTo() const
{
    // The last branch takes whatever is neither revenge nor heroEmpty as an application to
    // advice.alliance. A new category without an alliance therefore needs its own branch above it.
    if (advice.isRevenge())
        openBuildingLayerByObjID(Build_Cate::Build_GoblinShop);
    else if (advice.cate == Advice::heroEmpty) {
        pushPage(HeroesPage);
        gViewEvent().dispatch(event_show_free_post);
    } else
        allianceBaseMgr().ApplyAlliance(advice.alliance.aid, true);
}
