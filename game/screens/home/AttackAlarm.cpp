/*
 * Warns of armies on their way to the player. Once a second look() fetches the coming attacks,
 * shows or hides the banner and writes its words. The horn sounds only for news: an army not told
 * of yet, or one that has passed a further moment of its way. The map told holds the seconds each
 * army had left at the last horn, and isDueAgain() measures against it. Apart from this, new mail
 * about a rally against the player raises an alarm at the bottom.
 */
#include "game/screens/home/AttackAlarm.h"
#include "engine/app/Display.h"
#include "engine/base/find.h"
#include "engine/tree/Action.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/sounds.h"
#include "game/core/constants/times.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/comingAttacks.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/reports/reportLines.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/home/BottomPopControl.h"
#include "game/ui/UINavigationController.h"
#include "proto/MailPB.pb.h"
#include <algorithm>
#include <string>
#include <vector>

namespace
{
bool isDueAgain(const TimeInfo &way, std::int64_t told)
{
    constexpr std::int64_t Apart = 15; // seconds, or he hears the same twice
    // A moment counts once it is reached and lies at least 15 seconds after the last horn. A way
    // of 600 seconds told at its start is due at 300 and again at 60. One of 100 seconds is due at
    // 60, but not at 50, as 50 is more than 60 - 15.
    const auto hasCome = [&](std::int64_t moment) {
        return way.remaining() <= moment && moment <= told - Apart;
    };
    return hasCome(way.interval / 2) || hasCome(ONE_MINUTE_SEC);
}

// A low watchtower doesn't see whose army it is.
std::string nameOf(std::int64_t enemy)
{
    const std::string unknown = i18n("bottom_pop_unknown_enemy");
    const int watchtower = cityMgr().city().GetBuildingLevel(Build_Cate::Build_Watchtower);
    return isTold(Warning::Attacker, watchtower) ? otherMgr().nameOf(enemy, unknown) : unknown;
}

// The first to reach the city, in turns with whoever is at the player's men before, and how many more come.
std::string wordsOf(const std::vector<MarchRecord> &attacks)
{
    constexpr int Turn = 4; // seconds
    const auto left = [](const MarchRecord &march) { return march.timeInfo->remaining(); };
    // The first march's own time sets the turns: with 7 seconds left, 7 / 4 is 1 and odd, so it is
    // named; with 9 left it is 2 and even, so the nearest one is. The list must not be empty,
    // which look() makes sure of.
    const MarchRecord &next =
        left(attacks.front()) / Turn % 2 ? attacks.front() : *std::ranges::min_element(attacks, {}, left);
    const std::string attack =
        i18n(next.target == homePoint() ? "bottom_pop_desc_monster_warning" : "bottom_pop_desc_army_warning",
             {{"name", nameOf(next.armyInfo.playerID)}, {"time", getShortTimeString(left(next))}});
    return attacks.size() == 1
               ? attack
               : i18n("bottom_pop_more_armies",
                      {{"attack", attack}, {"more", "+" + std::to_string(attacks.size() - 1)}});
}

void tellOfRally(const MailChange &news)
{
    // Only added mail is looked up, so reading or deleting it raises no alarm. The declaration
    // must also name this player as the defender.
    const MailPtr mail = news.type == OperateType::ADD ? mailMgr().GetMailItem(news.mailID) : nullptr;
    if (mail && mail->messageType == MAIL_ALLIANCE_DECLARE &&
        mail->message().alliancedec().defplayerid() == playerMgr().GetPlayerid())
        bottomPopControl().alarm(i18n("bottom_pop_title_rally_warning"),
                                 i18n("bottom_pop_desc_rally_warning"));
}
}

AttackAlarm::AttackAlarm()
{
    setName("AttackAlarm");
    constexpr double BetweenTheWayBackAndTheGold = 340;
    UseCSBFile("attack_alarm.csb", Size{BetweenTheWayBackAndTheGold, Height});
    // Anchored by the middle of its upper edge, so hang() can pass the height of that edge.
    setAnchor(0.5, 1);
    setVisible(false);
    every(1, [this] { look(); });
    // Pages and windows open and close between two looks, so a visible banner is placed again in
    // each frame.
    everyFrame([this](double) {
        if (isVisible())
            hang();
    });
    mailMgr().addModuleEventListener(this, tellOfRally);
}

void AttackAlarm::look()
{
    const std::vector<MarchRecord> attacks = comingAttacks();
    setVisible(!attacks.empty());
    if (attacks.empty())
        return;
    // Placed right here as well, so that it doesn't appear for a frame at an old place.
    hang();
    lab_alarm->setText(wordsOf(attacks));
    const bool isNews = std::ranges::any_of(attacks, [this](const MarchRecord &march) {
        const std::int64_t *before = findIn(told, march.queueID);
        return !before || isDueAgain(*march.timeInfo, *before);
    });
    if (!isNews)
        return;
    playSoundDeffect(Sound::Alarm);
    run(sequence(ease(Ease::SineOut, scaleTo(0.15, 1.2)), ease(Ease::SineIn, scaleTo(0.15, 1))));
    // The armies that were not due are noted too. One with 70 seconds left now won't sound again
    // at 60, since 60 is more than 70 - 15.
    for (const MarchRecord &march : attacks) // one horn tells of all
        told[march.queueID] = march.timeInfo->remaining();
}

void AttackAlarm::hang()
{
    setPosition(display().width / 2, top());
}

// Nothing is tapped at the screen's upper edge, but on the main screen, which has its stores and tools there.
double AttackAlarm::top()
{
    constexpr double MainHead = 146;
    const UINavigationController *pages = gNavigationController();
    // On the main screen means no page above it, no window open and no tutorial running; otherwise
    // the banner moves up to the edge.
    const bool onMain =
        pages && pages->GetLayerLength() == 0 && !foremostWindow() && !newGuideMgr().isGuideing();
    return display().height - (onMain ? MainHead : 0);
}

double AttackAlarm::freeBelow()
{
    // Asks for the attacks themselves and not for the banner's visibility, which may be up to a
    // second behind. Without attacks the full height is free.
    return comingAttacks().empty() ? display().height : top() - Height;
}
