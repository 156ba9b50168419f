// A medal has the level of the best achievement of its series whose reward was claimed. One can be worn, and
// two can be activated at a time.
#include "game/core/constants/ErrDefine.h"
#include "game/rules/tasks/AchievementLT.h"
#include "localserver/Handlers.h"
#include "localserver/tasks/tasks.h"
#include "localserver/tasks/tasks.pb.h"
#include "proto/GameTask.pb.h"
#include <algorithm>
#include <map>
#include <vector>

namespace
{
// The kind must be the same text in activate, secondsActive, medalBonus and medalRules, as it is
// all that ties a running timer to its handler. The medal itself is the subject of the timer.
constexpr const char *Activation = "medal activation"; // of a medal
constexpr std::size_t MostActive = 2;

// Of all medals; 0 for one that is locked.
std::map<int, int> levelsOf(const Player &player)
{
    // Rows are taken in table order and a later claimed one overwrites the level, so the rows of a
    // series have to stand from the lowest level to the highest. The entry is made before the
    // claim is checked, which is what puts a locked medal into the map with 0.
    std::map<int, int> levels;
    for (const auto &[id, row] : AchievementLT::Achievement()) {
        int &level = levels[int(row.UnlockMedal.id)];
        if (hasClaimed(player, id))
            level = int(row.UnlockMedal.value);
    }
    return levels;
}

// Nothing for one that he hasn't earned.
const AchievementLT::MedalRow *earned(const Player &player, int medal)
{
    // A medal id that no row names gets level 0 from the map, just like a locked one, so the
    // callers need only test the pointer.
    return AchievementLT::GetMedal(medal, levelsOf(player)[medal]);
}

std::int64_t secondsActive(const Player &player, int medal)
{
    for (const Timer &activation : player.timers(Activation))
        if (activation.subject() == medal)
            return player.timeInfo(activation.id()).remaining();
    return 0;
}

tutorial::AchievementMedalPB record(const Player &player, int medal, int level)
{
    tutorial::AchievementMedalPB entry;
    entry.set_achievementmedalid(medal);
    // A locked medal goes out with level 1 and not 0; islocked alone tells it from one that is
    // really at level 1.
    entry.set_achievementmedallv(std::max(level, 1));
    entry.set_islocked(level == 0);
    entry.set_isselected(player.state<saved::Medals>().worn() == medal);
    entry.set_leftacsec(secondsActive(player, medal));
    return entry;
}

tutorial::AchievementMedalListPB medalsOf(const Player &player)
{
    tutorial::AchievementMedalListPB list;
    for (const auto &[medal, level] : levelsOf(player))
        *list.add_achievementlist() = record(player, medal, level);
    return list;
}

tutorial::AchievementMedalListPB othersMedals(Player &player, const tutorial::AchievementMedalPB &request)
{
    // The err field of the request carries the id of the player asked about. For an id that nobody
    // has, the reply is an empty list.
    const Player *other = player.world.find(request.err());
    return other ? medalsOf(*other) : tutorial::AchievementMedalListPB();
}

int wear(Player &player, const tutorial::AchievementMedalPB &order)
{
    const int medal = order.achievementmedalid();
    // Medal 0 means wearing none, so it passes without having been earned.
    if (medal != 0 && !earned(player, medal))
        return Err_COND_NOT_ENOUGH;
    player.state<saved::Medals>().set_worn(medal);
    return Err_None;
}

int activate(Player &player, const tutorial::AchievementMedalPB &order)
{
    const int medal = order.achievementmedalid();
    const AchievementLT::MedalRow *row = earned(player, medal);
    if (!row)
        return Err_COND_NOT_ENOUGH;
    if (secondsActive(player, medal) > 0)
        return Err_Aready_Done;
    // Paying is the last step that can refuse, so an order turned down for a locked or already
    // active medal costs nothing.
    if (!player.pay({row->Active}))
        return Err_Gold;
    // A third activation is not refused: the timer that stands first in the list is ended to make
    // room for it.
    if (const std::vector<Timer> active = player.timers(Activation); active.size() >= MostActive)
        player.finish(active.front().id());
    // The timer has to run before the phone is told, since record reads the seconds left from it.
    player.start({.kind = Activation, .seconds = ONE_DAY_SEC, .subject = medal});
    tellMedal(player, medal);
    return Err_None;
}

void activationEnded(Player &player, const Timer &activation)
{
    tellMedal(player, int(activation.subject()));
}

double medalBonus(const Player &player, int bonus)
{
    // Medal 0, a locked medal and a medal with another property each add nothing.
    const auto share = [&](int medal, bool isWorn) {
        const AchievementLT::MedalRow *row = medal ? earned(player, medal) : nullptr;
        return row && row->Property.id == bonus ? row->bonus(isWorn).value : 0;
    };
    const int worn = player.state<saved::Medals>().worn();
    double hundredths = share(worn, true);
    // A medal both worn and active counts once, at its worn value. With 300 for the worn one and
    // 150 for another active one, the sum is 450 and the bonus 4.5.
    for (const Timer &activation : player.timers(Activation))
        if (activation.subject() != worn)
            hundredths += share(int(activation.subject()), false);
    return hundredths / 100;
}
}

void tellMedal(const Player &player, int medal)
{
    player.send(CMD_GAME_TASK, STC_UPDATE_ACHIEVEMENT_MEDAL, record(player, medal, levelsOf(player)[medal]));
}

void medalRules(Handlers &on)
{
    on.timer(Activation, activationEnded);
    on.bonus(medalBonus);
    on.on(CMD_GAME_TASK, CTS_REQUEST_ACHIEVEMENT_MEDAL_LIST, medalsOf);
    on.on(CMD_GAME_TASK, CTS_GET_OTHER_ACHIEVEMENT_MESSAGE, othersMedals);
    on.order(CMD_GAME_TASK, CTS_LIGHT_ACHIEVEMENT_MEDAL, wear);
    on.order(CMD_GAME_TASK, CTS_ACTIVATE_ACHIEVEMENT_MEDAL, activate);
}
