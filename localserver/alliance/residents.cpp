// The server's own alliances and their people, so that a lone player has allies, applicants and invitations.
#include "game/core/constants/Build_Cate.h"
#include "game/core/messageParts.h"
#include "game/samples/portraits.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/alliance/membershipRules.h"
#include "localserver/alliance/pace.h"
#include "localserver/chat/residentTalk.h"
#include "localserver/city/city.h"
#include "localserver/events/calendar.h"
#include "localserver/heroes/heroes.h"
#include "localserver/map/Kingdom.h"
#include "localserver/marches/marches.pb.h"
#include "localserver/marches/warrior.h"
#include "localserver/player/player.h"
#include "proto/NotityDataPB.pb.h"
#include <algorithm>
#include <cmath>
#include <ranges>
#include <span>
#include <string>
#include <vector>

namespace
{
// Peoples the kingdom with the server's own residents, puts most of them into three alliances and
// keeps them growing and answering players. settleResidents does the founding once, with the
// stored id of the largest alliance as its mark; after that, periodic rules bring latecomers, send
// seekers to alliances that no resident leads, and raise everybody's strength. Answers to
// invitations, applications and new alliances come late: a timer carries the alliance's id, and
// its handler looks the alliance up again when it fires. Whether an alliance still belongs to the
// residents is judged from its present leader, not from a stored mark.
constexpr const char *Considering = "residents consider"; // the applications and invitations of an alliance
constexpr const char *Knocking = "residents knock";       // at a new alliance's door
constexpr int ThinkingTime = 20;                          // seconds

// Order matters in both lists: found gives posts by the place in people, and latecomersEnter lets
// people in from the front of latecomers.
struct Fellowship {
    const char *sign, *name, *introduction;
    int flag, emblem;
    languageType language;
    bool open;
    std::vector<const char *> people;     // the leader first
    std::vector<const char *> latecomers; // who find it later
};
// With its latecomers and a player, the largest has the fifty members whom its last gift for attendance asks
// for, and some in reserve. The others have enough for their first gifts.
const Fellowship fellowships[] = {
    {"LIO",
     "Lionheart",
     "We help each other build, and nobody marches alone. Everybody is welcome!",
     1000,
     2000,
     languageType::ENGLISH,
     true,
     {"Layla", "Gareth", "Isolde", "Bjorn", "Mirela", "Tariq", "Wenna", "Corwin", "Yasmin", "Edric", "Runa",
      "Selim"},
     {"Alden", "Brenna",  "Cedric",  "Dalia",  "Emrys", "Farah",  "Godric", "Hilda",  "Idris",  "Jorunn",
      "Karim", "Leofric", "Maeve",   "Nadia",  "Osric", "Petra",  "Qasim",  "Rhea",   "Samir",  "Thora",
      "Ulric", "Vesna",   "Wulfric", "Ximena", "Yusuf", "Zahra",  "Anselm", "Birgit", "Conrad", "Dunya",
      "Einar", "Fiora",   "Gunnar",  "Hanan",  "Ivar",  "Jamila", "Kenric", "Lina",   "Magnus", "Noura"}},
    {"SQR",
     "الصقور",
     "نحلّق معًا ونقاتل معًا.",
     1002,
     2001,
     languageType::ARABIC,
     true,
     {"صلاح", "زينب", "طارق"},
     {"ليلى", "حمزة", "سلمى", "عمر", "هند", "فارس", "ريم", "خالد"}},
    {"WLF",
     "北境之狼",
     "每晚八点集结，只收活跃玩家。",
     1005,
     2002,
     languageType::CHINESE,
     false,
     {"赵云", "木兰", "孔明"},
     {"子龙", "红玉", "文长", "小乔", "伯符", "昭君", "仲谋", "采薇"}},
};
// They belong to no alliance, so seekerFor can pick them before it has to invent newcomers.
constexpr const char *loners[] = {"Aldric", "Noor", "Rowena", "Hakim", "Sigrid"};
// They come to the kingdom for the alliances that players lead.
constexpr const char *seekers[] = {
    "Aaron",  "Bianca", "Caspar",   "Delia",  "Elias",  "Fatima", "Gustav",  "Helena", "Ismail", "Jasper",
    "Kira",   "Lorenz", "Marwan",   "Nerea",  "Odette", "Pavel",  "Quentin", "Rania",  "Stefan", "Tamara",
    "Urban",  "Viola",  "Walid",    "Xavier", "Yvette", "Zeno",   "Amina",   "Boris",  "Celine", "Dorian",
    "Esther", "Fabian", "Greta",    "Hassan", "Ingrid", "Joran",  "Katya",   "Lukas",  "Mona",   "Nikolai",
    "Olga",   "Pascal", "Rosalind", "Sami",   "Theres", "Umar",   "Vera",    "Wanda",  "Yorick", "Zora",
};

// In rings round the place where players begin, and between the rows in which they settle.
MapPoint freePlace(const World &world)
{
    constexpr MapPoint Middle{47, 52};
    constexpr int Step = 5;
    const Survey kingdom(world);
    // A free place is the only way out of this loop. The middle itself is never tried, as the
    // rings start at 1.
    for (int ring = 1;; ++ring)
        for (int x = -ring; x <= ring; ++x)
            for (int y = -ring; y <= ring; ++y) {
                const MapPoint place = Middle + MapPoint(x * Step, y * Step);
                // Only the rim of each square counts, since the inner points had their turn in
                // earlier rings. In ring 2, the step (1, -1) is passed over, while (2, 0) leads to
                // (57, 52).
                if (std::max(std::abs(x), std::abs(y)) == ring && kingdom.isFree(place))
                    return place;
            }
}

// What he adds to his record, he has fought for his alliance.
void fightOn(Player &resident)
{
    using Record = tutorial::NotityPlayerPB;
    constexpr double AttacksADay = 8; // of one who does little else
    const double bent = bentFor(resident, KILLS);
    // A copy, taken before inventBattles changes the figures; more needs the old values to
    // subtract.
    const Record before = battleFigures(resident);
    // The number is reckoned from his whole life and not from the last call: a bent of 0.5 after
    // 10 days gives 8 * 0.5 * 10 = 40 attacks, with 0.75 as the last argument.
    inventBattles(resident, std::int64_t(AttacksADay * bent * daysLived(resident)),
                  std::lerp(0.5, 1.0, bent));
    // countForAlliance adds to the alliance's totals, so it may get only the difference. With the
    // full figures, earlier battles would be counted again at each call.
    const auto more = [&](auto figure) { return (battleFigures(resident).*figure)() - (before.*figure)(); };
    countForAlliance(resident, {.attacks = more(&Record::attackwin) + more(&Record::attacklost),
                                .won = more(&Record::battlewin),
                                .lost = more(&Record::battlelost),
                                .cities = more(&Record::citydestroy)});
}

// What an ordinary player has after as many days: a castle of level 10 in a week, 14 in a month and 16 in
// two. Some train three times as many troops as others.
void growUp(Player &resident)
{
    constexpr double HighestCastle = 30;
    const double days = daysLived(resident), troops = std::lerp(0.6, 1.8, bentFor(resident, POWER));
    // After 4 days, a bent of 0.5 makes troops 1.2, and the power is about 40,000 * 2 * 1.2 =
    // 96,000.
    const auto power = std::int64_t(40'000 * std::sqrt(days) * troops);
    // The stored power shows how far he had grown at the last call. If it is still the same, there
    // is nothing to catch up with.
    if (power == resident.count(POWER))
        return;
    // After 8 days the cube root is 2, and 3.8 + 6.6 = 10.4 is cut to level 10.
    const int castle = int(std::min(HighestCastle, 3.8 + 3.3 * std::cbrt(days)));
    // A castle is only ever raised here; one that already stands higher keeps its level.
    if (castle > resident.level(Build_Cate::Build_Castle))
        raiseCastle(resident, castle);
    muster(resident, 1);
    raiseHeroes(resident);
    fightOn(resident);
    // Written after the troops, heroes and battles are done, because the check at the top takes
    // this value as the sign that they are.
    resident.goods()[POWER] = power;
    resident.state<saved::Warrior>().set_beatenlevel(Settler::ofPower(power).level);
}

// The portraits take turns.
void givePortrait(Player &resident)
{
    const auto isWorn = [&](int portrait) {
        return std::ranges::count_if(resident.world.everybody(), [&](const auto &entry) {
            return isResident(*entry.second) && std::as_const(*entry.second).count(ICON) == portrait;
        });
    };
    // The portrait that the fewest residents wear wins, and the first of them on a tie: if two are
    // worn 3 and 2 times, he gets the second. There must be at least one portrait for his name, as
    // the result is dereferenced.
    resident.goods()[ICON] = *std::ranges::min_element(portraitsFor(resident.name()), {}, isWorn);
}

void everybodyGrowsUp(World &world)
{
    for (const auto &[id, player] : world.everybody())
        if (isResident(*player)) {
            growUp(*player);
            // A portrait that suits his name stays, so the hourly call doesn't shuffle faces. Only
            // one outside the list for that name is replaced.
            if (std::ranges::count(portraitsFor(player->name()), std::as_const(*player).count(ICON)) == 0)
                givePortrait(*player);
        }
}

// Puts a new resident on the map with a portrait, a castle of level 1 and heroes, but in no
// alliance; the caller sees to that.
Player &addResident(World &world, const std::string &name)
{
    // Sought before he is added, so that the survey sees only the places of the others.
    const MapPoint place = freePlace(world);
    const bool isTaken = isNameTaken(world, name); // by a player who was here first
    // Only this one suffix is tried, so a second Layla becomes "Layla II". latecomersEnter and
    // seekerFor check their names beforehand and don't depend on it.
    Player &resident = world.addPlayer(isTaken ? name + " II" : name, Start::Settled);
    resident.state<saved::Membership>().set_resident(true);
    write(*resident.city().mutable_mapblock()->mutable_posinfo(), place);
    givePortrait(resident);
    raiseCastle(resident, 1); // from where it grows
    engageHeroes(resident);
    return resident;
}

// Place 0 is the leader's and never comes here. Places 1 and 2 become vice presidents, 3 to 5
// elite, and the rest members, so a fellowship of three has no ordinary member at first.
int postOfPlace(std::size_t place)
{
    return place < 3 ? AORG_APOS_VICEPRESIDENT : place < 6 ? AORG_APOS_ELITE : AORG_APOS_MEMBER;
}

std::int64_t found(World &world, const Fellowship &fellowship)
{
    tutorial::AllianceInfoPB record;
    record.set_sign(fellowship.sign);
    record.set_name(fellowship.name);
    record.set_introduction(fellowship.introduction);
    record.set_bottomurl(fellowship.flag);
    record.set_topurl(fellowship.emblem);
    record.set_language(int(fellowship.language));
    record.set_isautojoin(fellowship.open);
    // Twelve people start with a fund of 240,000, three with 60,000.
    record.set_alliancefund(20'000 * std::ssize(fellowship.people));
    // The leader has to come first: founding with him yields the id that the others need to enter.
    const std::int64_t aid = foundAlliance(addResident(world, fellowship.people[0]), record);
    for (std::size_t place = 1; place < fellowship.people.size(); ++place)
        enterAlliance(addResident(world, fellowship.people[place]), aid, postOfPlace(place));
    return aid;
}

void fillBoard(World &world, std::int64_t aid)
{
    constexpr double Gap = 4100; // seconds
    const std::vector<Player *> members = membersOf(world, aid);
    auto left = std::ranges::count(residentTalk(), "board", &Remark::kind);
    for (const Remark &remark : residentTalk())
        if (remark.kind == "board") {
            // left serves both as the choice of the writer and as the factor for the time, and
            // falls only after both are used. With three remarks and twelve members, the writers
            // are members 3, 2 and 1, and the times 12,300, 8,200 and 4,100 seconds. There must be
            // at least one member.
            Player &writer = *members[std::size_t(left) % members.size()];
            writeOnBoard(writer, aid, remark.in(tongueOf(writer)), Gap * double(left--));
        }
}

bool isLedByResident(const World &world, std::int64_t aid)
{
    // If no player has the president's id, the alliance doesn't count as led by a resident.
    const Player *leader = world.find(allianceRecord(world, aid).presidentid());
    return leader && isResident(*leader);
}

// 0 once it isn't theirs any more.
std::int64_t allianceOf(const World &world, const Fellowship &fellowship)
{
    // Both the name and the leader must fit. An alliance that was renamed or has passed to a
    // player isn't found, and latecomersEnter sends it nobody.
    for (const auto &[aid, alliance] : world.state<saved::Alliances>().byid())
        if (alliance.record().name() == fellowship.name && isLedByResident(world, aid))
            return aid;
    return 0;
}

// Two a day.
void latecomersEnter(World &world)
{
    // Day 3 makes the first six names due. The rule runs every hour, but a name that is taken is
    // passed over, so repeated runs add nobody twice and a missed one is made up for. If a player
    // bears the name, that latecomer stays away.
    const std::size_t due = 2 * std::size_t(kingdomDay(world));
    for (const auto &fellowship : fellowships)
        if (const std::int64_t aid = allianceOf(std::as_const(world), fellowship))
            for (const char *name : fellowship.latecomers | std::views::take(due))
                if (!isNameTaken(world, name) && !isFull(world, aid))
                    enterAlliance(addResident(world, name), aid);
}

// Looks through the applicants of every alliance, so that seekerFor doesn't send one person to two
// doors.
bool waitsAtADoor(const Player &player)
{
    return std::ranges::any_of(
        std::as_const(player.world).state<saved::Alliances>().byid(),
        [&](const auto &entry) { return std::ranges::count(entry.second.applicants(), player.id) > 0; });
}

// One of the server's own people who has no alliance, or else a newcomer to the kingdom.
Player *seekerFor(World &world, const saved::Alliance &alliance)
{
    // Whoever this alliance has refused isn't sent to it again, though he may still go to another.
    for (const auto &[id, player] : world.everybody())
        if (isResident(*player) && !allianceOf(*player) && !waitsAtADoor(*player) &&
            std::ranges::count(alliance.refused(), id) == 0)
            return player.get();
    // The suffix is the outer loop, so all fifty plain names are used up before "Aaron II"
    // appears. Together they allow 250 names.
    for (const char *ordinal : {"", " II", " III", " IV", " V"})
        for (const char *name : seekers)
            if (const std::string whole = std::string(name) + ordinal; !isNameTaken(world, whole))
                return &addResident(world, whole);
    // Every name is taken; knock then sends nobody.
    return nullptr;
}

// No more than two wait at a time, and nobody where all may enter.
void knock(World &world, std::int64_t aid)
{
    constexpr int Waiting = 2;
    const saved::Alliance *alliance = findAlliance(world, aid);
    // The alliance may be gone by the time a timer fires. Where people have to apply, two open
    // applications keep others away until the leader has dealt with one.
    if (!alliance || (!alliance->record().isautojoin() && alliance->applicants_size() >= Waiting))
        return;
    Player *seeker = seekerFor(world, *alliance);
    if (!seeker)
        return;
    if (alliance->record().isautojoin())
        enterAlliance(*seeker, aid);
    else
        addApplicant(*seeker, aid);
}

// Two a day look for each alliance that players lead, and catch up with one that was founded late. It becomes
// as large as the largest of the residents'.
void seekersKnock(World &world)
{
    // Day 10 makes 23 people due, and from day 26 on it stays at 55.
    const auto due = std::min<std::int64_t>(55, 3 + 2 * kingdomDay(world));
    for (const auto &record : alliancesByPower(world)) {
        const saved::Alliance &alliance = *findAlliance(world, record.aid());
        // Applicants and refused people count as well, so turning somebody away doesn't bring a
        // replacement beyond the number due. An alliance gets at most one person in a run, but six
        // runs a day against two people due let a late one catch up.
        if (!isLedByResident(world, record.aid()) &&
            alliance.members_size() + alliance.applicants_size() + alliance.refused_size() < due)
            knock(world, record.aid());
    }
}

// The first two come together.
void knocked(World &world, const Timer &timer, bool)
{
    // The second call finds somebody else, because by then the first seeker has entered or waits
    // at the door.
    knock(world, timer.subject());
    knock(world, timer.subject());
}

// Residents accept every invitation, and as leaders every player who applies.
void considered(World &world, const Timer &timer, bool)
{
    const std::int64_t aid = timer.subject();
    if (!findAlliance(world, aid))
        return;
    // A copy, so that the loops walk through lists that entering can't change under them.
    const saved::Alliance before = *findAlliance(world, aid);
    for (const std::int64_t id : before.invited())
        if (Player *guest = world.find(id); // settlers never answer
            guest && isResident(*guest) && !refusalToEnter(*guest, aid))
            enterAlliance(*guest, aid);
    // Applicants who are residents are left waiting, such as the two from settleResidents. The
    // leader is checked for each applicant, and each id must belong to a player, as it is
    // dereferenced unchecked.
    for (const std::int64_t id : before.applicants())
        if (Player &applicant = *world.find(id);
            !isResident(applicant) && isLedByResident(world, aid) && !refusalToEnter(applicant, aid))
            letInApplicant(applicant, aid);
}

void enlistVeteran(Player &player, Start start)
{
    if (start != Start::Veteran)
        return;
    // He may be the first player here, so the alliances are founded before he can join the
    // largest.
    const std::int64_t aid = settleResidents(player.world);
    if (refusalToEnter(player, aid))
        return;
    // Counted before he enters. Founding fills two of these posts; if all are taken, he joins the
    // elite instead.
    const auto vices = std::ranges::count_if(membersOf(player.world, aid), [](const Player *member) {
        return postOf(*member) == AORG_APOS_VICEPRESIDENT;
    });
    player.state<saved::Membership>().set_loyalty(50'000);
    enterAlliance(player, aid, vices < AllianceRights::ViceCount ? AORG_APOS_VICEPRESIDENT : AORG_APOS_ELITE);
}
}

// Returns the id of the largest alliance, founding everything on the first call. Later calls skip
// the founding, so callers can use it whenever they need the residents to be there.
std::int64_t settleResidents(World &world)
{
    // A reference to the live state, so the last line also sees the id that is set inside the
    // block.
    const auto &known = std::as_const(world).state<saved::Alliances>();
    if (!known.has_largest()) {
        const std::int64_t largest = found(world, fellowships[0]);
        world.state<saved::Alliances>().set_largest(largest);
        for (const Fellowship &fellowship : std::span(fellowships).subspan(1))
            found(world, fellowship);
        for (const char *name : loners)
            addResident(world, name);
        // Otherwise they would stay at castle level 1 until the next hourly run.
        everybodyGrowsUp(world);
        fillBoard(world, largest);
        // The loners have no alliance yet, so there is somebody to find. On the second round
        // waitsAtADoor excludes the first one.
        for (int waiting = 0; waiting < 2; ++waiting)
            changeAlliance(world, largest)
                .add_applicants(seekerFor(world, *findAlliance(world, largest))->id);
    }
    // 0 once the largest alliance no longer exists. It isn't founded again, because its id stays
    // stored.
    return findAlliance(world, known.largest()) ? known.largest() : 0;
}

void courtPlayer(Player &player)
{
    constexpr int WorthCourting = 5, Invitations = 2;
    if (allianceOf(player) || std::as_const(player).state<saved::Membership>().courted() ||
        player.level(Build_Cate::Build_Castle) < WorthCourting)
        return;
    // Set before anything is sent, so he is courted once even if no alliance can invite him.
    player.state<saved::Membership>().set_courted(true);
    settleResidents(player.world);
    int sent = 0;
    for (const auto &record : alliancesByPower(player.world)) {
        auto &invited = *changeAlliance(player.world, record.aid()).mutable_invited();
        // Only invitations that are really added count towards the two; an alliance that is full
        // or has already invited him leaves its turn to the next.
        if (sent < Invitations && isLedByResident(player.world, record.aid()) &&
            !isFull(player.world, record.aid()) && std::ranges::count(invited, player.id) == 0) {
            invited.Add(player.id);
            ++sent;
        }
    }
}

// considered reads the lists when the timer fires, so it also handles whoever was invited or
// applied while the residents were thinking.
void residentsConsider(World &world, std::int64_t aid)
{
    world.start({.kind = Considering, .seconds = ThinkingTime, .subject = aid});
}

void residentsKnock(World &world, std::int64_t aid)
{
    world.start({.kind = Knocking, .seconds = ThinkingTime, .subject = aid});
}

void residentRules(Handlers &on)
{
    on.every(ONE_HOUR_SEC, latecomersEnter);
    on.every(4 * ONE_HOUR_SEC, seekersKnock);
    on.every(ONE_HOUR_SEC, everybodyGrowsUp);
    on.timer(Considering, considered);
    on.timer(Knocking, knocked);
    on.newRole(enlistVeteran);
}
