/*
 * Turns the messages behind reports into the lines listed under their text. Each public function
 * that returns lines fills a Report, whose methods append headings, goods, troops, heroes and
 * bonuses in the order they are called. How openly a number is told is passed along as a function:
 * not at all, roughly or exactly. Scout reports choose it by the level of scouting, section by
 * section, and alerts by what isTold allows at the level of the watchtower.
 */
#include "game/model/reports/reportLines.h"
#include "engine/base/find.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/map.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/troops.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/MoreInfoDescLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/mail/mailTexts.h"
#include "game/model/player/OtherMgr.h"
#include "game/rules/troops/TroopLT.h"
#include "proto/MailPB.pb.h"

namespace
{
using Bonus = PropertyAdditionID;

// Bonuses that say nothing about a city's strength.
constexpr int UnscoutedBonuses[] = {0,
                                    Bonus::TroopLoad,
                                    Bonus::MarchSpeed,
                                    Bonus::Gathering,
                                    Bonus::GoldGathering,
                                    Bonus::PVPLostShopBuff,
                                    Bonus::TroopDeathShopBuff,
                                    Bonus::NewPlayer,
                                    471,
                                    Bonus::HiddenArmy};

// Troops of a message in a form that can be merged, filtered and summed up, whichever message they
// came from.
struct SeenTroop {
    std::int64_t id = 0, count = 0;
    int lv = 1;
};
using SeenTroops = std::vector<SeenTroop>;

void append(SeenTroops &troops, const tutorial::ScoutedTroopsPB &group)
{
    // Troops and levels are sent as two lists that belong together by index. If the second is
    // shorter, the rest get level 1: with three troops and two levels, the third has level 1.
    for (int i = 0; i < group.troop_size(); ++i)
        troops.push_back({group.troop(i).key(), group.troop(i).value(),
                          i < group.levellist_size() ? group.levellist(i) : 1});
}

// Puts the groups of a march one after another. A kind that is in several groups is then listed
// several times, until merged() adds it up.
SeenTroops troopsOf(const tutorial::WarnedMarchPB &march)
{
    SeenTroops troops;
    for (const auto &group : march.armydata())
        append(troops, group);
    return troops;
}

// Each kind once, where it was first met.
SeenTroops merged(const SeenTroops &troops)
{
    SeenTroops kinds;
    // Only the id is compared. 100 and 50 of one id become 150, with the level of the entry that
    // came first.
    for (const SeenTroop &troop : troops)
        if (auto *same = findBy(kinds, troop.id, &SeenTroop::id))
            same->count += troop.count;
        else
            kinds.push_back(troop);
    return kinds;
}

// Works on a copy, as the scout report filters the same list once for the army and once for the
// traps.
SeenTroops ofCategory(SeenTroops troops, int category)
{
    std::erase_if(
        troops, [=](const SeenTroop &troop) { return ItemLibClassify::GetCateIDOID(troop.id) != category; });
    return troops;
}

bool anybodyAmong(const SeenTroops &troops)
{
    // An entry with a count of 0 doesn't make anybody present.
    return std::ranges::any_of(troops, [](const SeenTroop &troop) { return troop.count > 0; });
}

// The three ways to tell a number.
using Count = std::string (*)(std::int64_t);

// Takes a number only to fit Count, and leaves it out of the text.
std::string unknown(std::int64_t)
{
    return i18n("mail_unknown");
}

std::string getRoughlyArmy(std::int64_t count)
{
    if (count <= 0)
        return i18n("troop_lab_no_strongvs");
    // 9999 are still few, 10000 to 49999 are medium, and from 50000 on they are large.
    return i18n(count < 10000 ? "mail_army_few" : count < 50000 ? "mail_army_medium" : "mail_army_large");
}

std::string exactly(std::int64_t count)
{
    return convertNumberWithUnit(double(count));
}

std::string stateText(HeroState state)
{
    switch (state) {
    case HeroState::Idle:
        return i18n("mail_hero_idle");
    case HeroState::InMarch:
        return i18n("march");
    case HeroState::BeCaptured:
        return i18n("mail_hero_becaptured");
    case HeroState::Dead:
        return i18n("mail_hero_dead");
    // Any other state leaves its column empty.
    default:
        return "";
    }
}

// The lines of a report, section by section.
struct Report {
    MailLines lines;

    void text(std::string left, std::string right)
    {
        lines.push_back({MailLine::Text, std::move(left), "", std::move(right)});
    }

    void centered(MailLine::Kind kind, std::string title)
    {
        lines.push_back({.kind = kind, .title = std::move(title)});
    }

    void head(const char *what, std::string right = i18n("mail_resourcecount"))
    {
        lines.push_back({MailLine::Head, i18n(what), "", std::move(right)});
    }

    void presence(const char *what, bool isThere)
    {
        head(what, i18n(isThere ? "mail_have" : "troop_lab_no_strongvs"));
    }

    // The given way to tell a number is for silver alone; all other goods are told exactly.
    void goods(const ObjectCounts &pairs, Count silver = exactly)
    {
        for (const auto &[key, value] : pairs)
            lines.push_back({.kind = MailLine::Goods,
                             .right = key == SILVER ? silver(value) : exactly(value),
                             .key = key});
    }

    // From the infantry to the last type given.
    void byType(const SeenTroops &troops, TroopType last, Count count)
    {
        // Goes by the numeric order of TroopType, so types numbered after the last one are left
        // out of the report. The number of a type also serves as the id of its name.
        for (int type = int(TroopType::Infantry); type <= int(last); ++type) {
            std::int64_t sum = 0;
            for (const SeenTroop &troop : troops)
                if (TroopLT::GetTroopCate(troop.id) == TroopType(type))
                    sum += troop.count;
            // A type is listed only if it has troops. Even with unknown as the way to count, a
            // line therefore tells that the type is there.
            if (sum > 0)
                text(DescriptionLT::GetName(type), count(sum));
        }
    }

    // Keeps the order and the entries as they are, those with a count of 0 too. Callers that want
    // each kind once have to merge first.
    void byKind(const SeenTroops &troops, Count count)
    {
        for (const SeenTroop &troop : troops)
            text(troopNameWithLevel(troop.id, troop.lv), count(troop.count));
    }

    // The three columns are those that hero() fills: name, level and state.
    void heroHead(MailLine::Kind kind)
    {
        lines.push_back({kind, i18n("text_moreinfo_castle_hero"), i18n("level"), i18n("support_state")});
    }

    void hero(const tutorial::ScoutedHeroPB &hero, Count level)
    {
        // A name that was sent with its flag set goes before the one in the tables.
        const auto &given = hero.heroname();
        lines.push_back({MailLine::Text,
                         given.flag() ? given.namestr() : DescriptionLT::GetName(hero.heroid().objectid()),
                         level(hero.heroproperty().lv()), stateText(HeroState(hero.heroproperty().state()))});
    }

    void bonus(const tutorial::BuffAdditionPB &bonus)
    {
        const std::string name = DescriptionLT::GetName(bonus.addpropertyid());
        centered(MailLine::Text, (name.empty() ? " " : name) + "+" + convertPercent(bonus.value(), 2));
    }
};

// What scouts of some level make of what they saw.
class ScoutReport : public Report
{
public:
    ScoutReport(const tutorial::InvestigatePB &seen, int level) : seen(seen), level(level)
    {
        // Parts the troops of the scouted player from those of helpers. This has to come before
        // the sections, which read both lists.
        for (const auto &group : seen.armydata())
            if (group.playerid() == seen.invplayerid())
                append(own, group);
            else
                helpers.push_back(&group);
        // Traps and reinforcements are told of cities only; the other sections are tried for any
        // place.
        const bool isCity = MapBlockCate(seen.blockdata().blockcate()) == Block_City;
        resources();
        defenders();
        if (isCity)
            traps();
        heroes();
        if (isCity)
            reinforcements();
        cityBonuses();
    }

private:
    void resources()
    {
        if (!seen.resource().empty())
            head("items_type_resource");
        // Below level 2 the amount of silver is hidden, but the line for it still appears.
        goods(countsOf(seen.resource()), level < 2 ? unknown : exactly);
        if (level < 2 && MapBlockCate(seen.blockdata().blockcate()) == Block_BeStationed)
            centered(MailLine::Text, i18n("mail_investigatelv"));
    }

    // Nothing below level 2, at 2 and 3 only whether there is an army, at 4 rough numbers by type,
    // from 5 on rough numbers by kind, and from 9 on exact ones.
    void defenders()
    {
        if (level < 2)
            return;
        if (level < 4)
            return presence("mail_defarmy", anybodyAmong(ofCategory(own, ARMY)));
        head("mail_defarmy");
        if (level == 4)
            byType(own, TroopType::Ranged, getRoughlyArmy);
        else
            byKind(merged(ofCategory(own, ARMY)), level < 9 ? getRoughlyArmy : exactly);
    }

    void traps()
    {
        const SeenTroops traps = merged(ofCategory(own, TRAP_ARMY));
        // The list of kinds begins at level 5, with rough numbers up to level 8.
        if (level < 5)
            return presence("mail_traparmy", anybodyAmong(traps));
        head("mail_traparmy");
        byKind(traps, level < 9 ? getRoughlyArmy : exactly);
    }

    void heroes()
    {
        // Name and state are told from level 5 on, the hero's own level only from 9 on.
        if (level < 5 || seen.herodata().empty())
            return;
        heroHead(MailLine::MarkedHead);
        for (const auto &each : seen.herodata())
            hero(each, level < 9 ? unknown : exactly);
    }

    // Nothing below level 3, at 3 only whether anybody helps, at 4 and 5 the types without
    // numbers, and at 6 their rough numbers. From 7 on each helper is listed apart.
    void reinforcements()
    {
        if (level < 3)
            return;
        if (level == 3)
            return presence("mail_helparmy", !helpers.empty());
        if (level >= 7)
            return reinforcementsByPlayer();
        SeenTroops all;
        // Adds up all helpers, so that a type gets one line however many players sent it.
        for (const auto *group : helpers)
            append(all, *group);
        head("mail_helparmy");
        byType(all, TroopType::Trap, level < 6 ? unknown : getRoughlyArmy);
    }

    void reinforcementsByPlayer()
    {
        head("mail_helparmy", i18n("mail_helparmy_count", {{"count", helpers.size()}}));
        for (const auto *group : helpers) {
            SeenTroops troops;
            append(troops, *group);
            // A helper without troops gets no name, but is still in the count of the heading.
            if (!troops.empty())
                centered(MailLine::Text, otherMgr().nameOf(group->playerid()));
            // Level 7 tells rough numbers by type, 8 and 9 rough numbers by kind, and from 10 on
            // they are exact.
            if (level == 7)
                byType(troops, TroopType::Trap, getRoughlyArmy);
            else
                byKind(troops, level < 10 ? getRoughlyArmy : exactly);
        }
    }

    void cityBonuses()
    {
        if (level < 10 || seen.buffdata().empty())
            return;
        centered(MailLine::MarkedHead, i18n("mail_city_buff"));
        // Passes over the ids in UnscoutedBonuses and those without a name in the tables.
        for (const auto &each : seen.buffdata())
            if (std::ranges::count(UnscoutedBonuses, each.addpropertyid()) == 0 &&
                !DescriptionLT::GetName(each.addpropertyid()).empty())
                bonus(each);
    }

    // Only a reference, and the helpers below are pointers into the same message: it has to
    // outlive the report.
    const tutorial::InvestigatePB &seen;
    const int level;
    SeenTroops own;
    std::vector<const tutorial::ScoutedTroopsPB *> helpers;
};

void addMarchBonuses(Report &report, const tutorial::WarnedMarchPB &march)
{
    bool headed = false;
    for (const auto &bonus : march.buffdata()) {
        if (bonus.addpropertyid() == 0 || bonus.addpropertyid() == Bonus::ReEnemyTroopsATK)
            continue;
        // std::exchange returns the old value, so the heading is written once, at the first bonus
        // that isn't passed over above.
        if (!std::exchange(headed, true))
            report.centered(MailLine::Head, i18n("mail_city_buff"));
        if (bonus.addpropertyid() != Bonus::GoldGathering)
            report.bonus(bonus);
    }
}
}

MailLines scoutLines(const tutorial::InvestigatePB &seen, int scouting)
{
    return ScoutReport(seen, scouting).lines;
}

bool isTold(Warning warning, int watchtower)
{
    const auto explained = MoreInfoDescLT::MoreInfoList(Build_Cate::Build_Watchtower);
    const auto row = std::size_t(warning);
    // A warning is the index of its row: Numbers is row 4 and needs a table of at least five.
    // Without a row it isn't told at any level. The size has to be compared first, as the row is
    // read right after.
    return row < explained.size() && watchtower >= explained[row].Lv;
}

MailLines alertLines(const tutorial::EarlyWarningPB &alert, int watchtower)
{
    // Without this warning there isn't even a heading.
    if (!isTold(Warning::Size, watchtower))
        return {};
    const SeenTroops army = merged(troopsOf(alert.armydata()));
    Report report;
    report.head("mail_army");
    // Ends the report here, so exact numbers, the hero and bonuses also need the level for Kinds.
    if (!isTold(Warning::Kinds, watchtower)) {
        report.byType(army, TroopType::Siege, getRoughlyArmy);
        return report.lines;
    }
    const bool isCounted = isTold(Warning::Numbers, watchtower);
    const Count count = isCounted ? exactly : getRoughlyArmy;
    // The names go without levels, as merging keeps just the first level of each kind.
    for (const SeenTroop &troop : army)
        if (troop.count > 0)
            report.text(DescriptionLT::GetName(troop.id), count(troop.count));
    if (isCounted) {
        report.heroHead(MailLine::Head);
        // An id of 0 means that no hero leads the army, and a line says so under the heading.
        if (alert.herodata().heroid().objectid())
            report.hero(alert.herodata(), exactly);
        else
            report.text(i18n("troop_lab_no_strongvs"), "");
    }
    // Asked apart from Numbers: bonuses can follow rough numbers if the table lets them be told
    // earlier.
    if (isTold(Warning::Bonuses, watchtower))
        addMarchBonuses(report, alert.armydata());
    return report.lines;
}

MailLines gatherLines(const tutorial::MailGatherPB &gathered)
{
    Report report;
    report.head("mail_title_get");
    report.goods(countsOf(gathered.resource()));
    return report.lines;
}

MailLines helpLines(const tutorial::EarlyWarningPB &help)
{
    Report report;
    const SeenTroops troops = troopsOf(help.armydata());
    if (!troops.empty())
        report.centered(MailLine::Head, i18n("mail_help"));
    // Not merged, so each entry keeps its own level and line.
    for (const SeenTroop &troop : troops)
        report.text(troopNameWithLevel(troop.id, troop.lv), exactly(troop.count));
    if (!help.armydata().resource().empty())
        report.centered(MailLine::Head, i18n("mail_help"));
    report.goods(countsOf(help.armydata().resource()));
    return report.lines;
}

MailLines troopDeathLines(const tutorial::MailDeathTroopPB &dead)
{
    Report report;
    // Writes one list of the dead, with its heading only if there are any. It is called once for
    // each of the two lists in the message, which stay apart even if they share a kind.
    const auto section = [&report](const char *head, const ObjectCounts &troops) {
        if (!troops.empty())
            report.head(head);
        for (const auto &[troop, count] : troops)
            report.text(DescriptionLT::GetName(troop), exactly(count));
    };
    section("mail_troop_death", countsOf(dead.troop()));
    section("mail_troop_death_embassy", countsOf(dead.othertroop()));
    return report.lines;
}

std::string troopNameWithLevel(std::int64_t troopID, int lv)
{
    return ofLevel(i18n("prison_lv", {{"lv", lv}}), DescriptionLT::GetName(troopID));
}
