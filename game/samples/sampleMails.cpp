/*
 * Builds sample mails in two steps. sampleMails walks the kinds by number, rewardsOf picks what a
 * kind brings, newMail makes the mail around it, and fill then adds the details in place. Since
 * newMail may already have put goods into a kind's own sub-message, fill sets fields there and
 * does not replace the message. The ids own and other are handed down to the fillers that need
 * them.
 */
#include "game/samples/sampleMails.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/alliance.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/samples/newMail.h"
#include <algorithm>
#include <vector>

namespace
{
using tutorial::Mail;

constexpr MapPoint Home{120, 135}, Abroad{131, 142};
constexpr int Marshal = 901;
const PairList stores{{FOOD, 48200}, {WOOD, 31500}, {STONE, 9000}, {SILVER, 5000}};
const PairList army{{Militia, 12000}, {Slingers, 6400}, {LightRiders, 900}};

// An empty list makes newMail leave out both goods and attachment status, so a kind that should
// show rewards needs a case here unless it sorts as Activity.
PairList rewardsOf(MessageType kind)
{
    // Comes before the switch, so a kind that sorts as Activity gets these goods even if it has a
    // case below.
    if (ResourceSort(kind, NOTICE_MAIL) == MailSortType::Activity)
        return {{GOLD, 200}, {GemBox, 2}};
    switch (kind) {
    case MAIL_CARRIER_PIGEON:
        return {{GemBox, 1}};
    case MAIL_ADD_EQUIPMENT:
        return {{RecruitsSword, 1}};
    case MAIL_RANSOM:
        return {{GOLD, 350}};
    case MAIL_THRONE_TAX:
    case MAIL_ALLIANCE_REVENUE:
        return {{SILVER, 5000}};
    case MAIL_ITEM:
    case MAIL_THRONE_WAR:
    case MAIL_GETGOLD_GIFT:
    case MAIL_SEND_DEFAULT_ITEM:
    case MAIL_VERSION:
    case MAIL_THRONE_MEDAL_OF_HONOR:
    case MAIL_REDPACKET_BACK:
        return {{GOLD, 100}, {FOOD, 2000}, {GemBox, 1}};
    default:
        return {};
    }
}

// The level list runs parallel to the troops: Resize appends a 2 for each pair, so the three kinds
// in army get 2, 2, 2. This counts on a fresh group, since Resize leaves levels that are already
// there as they are.
void fillTroops(tutorial::ScoutedTroopsPB &group, std::int64_t player, const PairList &troops)
{
    group.set_playerid(player);
    write(*group.mutable_troop(), troops);
    group.mutable_levellist()->Resize(int(troops.size()), 2);
}

void fillHero(tutorial::ScoutedHeroPB &hero, HeroState state)
{
    write(*hero.mutable_heroid(), Nizam);
    hero.mutable_heroproperty()->set_lv(14);
    hero.mutable_heroproperty()->set_state(int(state));
}

void fillBonus(tutorial::BuffAdditionPB &bonus)
{
    bonus.set_addpropertyid(PropertyAdditionID::TroopAttack);
    bonus.set_value(0.125);
}

// What is seen of the city at Abroad. The armies are three groups, two under other's id and one
// under own's, so that there are troops of more than one owner to show.
void fillSighting(tutorial::InvestigatePB &seen, std::int64_t own, std::int64_t other)
{
    write(*seen.mutable_point(), Abroad);
    seen.set_playerid(other);
    seen.set_invplayerid(other);
    seen.set_invdata(true);
    seen.mutable_blockdata()->set_blockcate(int(Block_City));
    write(*seen.mutable_resource(), stores);
    fillTroops(*seen.add_armydata(), other, army);
    fillTroops(*seen.add_armydata(), other, {{Caltrops, 1500}});
    fillTroops(*seen.add_armydata(), own, {{Spearmen, 3000}});
    fillHero(*seen.add_herodata(), HeroState::Idle);
    fillBonus(*seen.add_buffdata());
}

// A march from Abroad to Home. The hero hangs on the warning itself, while troops, resources and
// bonus belong to the march inside it.
void fillMarch(tutorial::EarlyWarningPB &news, std::int64_t other)
{
    tutorial::WarnedMarchPB &march = *news.mutable_armydata();
    news.set_playerid(other);
    march.set_playerid(other);
    write(*march.mutable_outpoint(), Abroad);
    write(*march.mutable_targetpoint(), Home);
    fillTroops(*march.add_armydata(), other, army);
    write(*march.mutable_resource(), {{FOOD, 20000}});
    fillHero(*news.mutable_herodata(), HeroState::InMarch);
    fillBonus(*march.add_buffdata());
}

void fillWords(Mail &mail, const char *title, const char *content)
{
    mail.set_title(title);
    mail.set_content(content);
}

// Chooses by the message type that newMail has set. The setters and write return nothing, so a
// case can return its last call and needs no break.
void fill(Mail &mail, std::int64_t own, std::int64_t other)
{
    switch (MessageType(mail.messagetype())) {
    case MAIL_CHAT:
    case MAIL_CARRIER_PIGEON:
        mail.set_sender(other);
        return fillWords(
            mail, "Neighbours",
            "Our cities lie close together. Shall we keep the peace, and hunt the monsters by the "
            "lake side by side?");
    case MAIL_SYSTEM:
    case MAIL_ITEM:
    case MAIL_REDPACKET_BACK:
        return fillWords(mail, "The kingdom is open again", "Thank you for your patience.");
    case MAIL_VERSION:
        mail.mutable_version()->set_iosdownloadlink("https://store.invalid/ios");
        mail.mutable_version()->set_androiddownloadlink("https://store.invalid/android");
        return fillWords(mail, "A new version", "It brings new heroes, and a gift for you.");
    case MAIL_SEND_DEFAULT_ITEM:
        return mail.set_title("101");
    case MAIL_INVESTIGATE:
    case MAIL_INVESTIGATE_EARLYWAPEN:
        return fillSighting(*mail.mutable_investigate(), own, other);
    case MAIL_EARLYWARN:
    case MAIL_ALLIANCE_HELP:
    case MAIL_SYN_BATTLE:
    case MAIL_CANCEL_ALLIANCE_HELP:
        return fillMarch(*mail.mutable_earlywarn(), other);
    case MAIL_ALLIANCE_EVENT_MSG:
        mail.mutable_alliancemessage()->set_optype(int(opType_Join));
        return mail.mutable_alliancemessage()->set_playerid(other);
    case MAIL_ALLIANCE_DECLARE:
    case MAIL_CANCEL_ALLIANCE_DECLARE:
        mail.mutable_alliancedec()->set_atkplayerid(other);
        mail.mutable_alliancedec()->set_defplayerid(own);
        return write(*mail.mutable_alliancedec()->mutable_atkpos(), Abroad);
    // These seven kinds share one hero record with the same contents, so the message type alone
    // tells them apart.
    case MAIL_HERO_RELEASE:
    case MAIL_HERO_RESCUE:
    case MAIL_HERO_FLEE:
    case MAIL_HERO_DEATH:
    case MAIL_HERO_BECAPTURED:
    case MAIL_HERO_CAPTURED:
    case MAIL_HERORASOM:
        mail.mutable_herorelease()->set_playerid(other);
        mail.mutable_herorelease()->set_beplayerid(other);
        return write(*mail.mutable_herorelease()->mutable_heroid(), Nizam);
    case MAIL_GATHER:
        // The haul has a field of its own in the gather data; rewardsOf has no case for this kind.
        mail.mutable_gatherdata()->set_blockid(SampleField);
        write(*mail.mutable_gatherdata()->mutable_pos(), Abroad);
        return write(*mail.mutable_gatherdata()->mutable_resource(), {{FOOD, 25000}, {GemBox, 1}});
    case MAIL_TROOP_DEATH:
        write(*mail.mutable_deathtroop()->mutable_troop(), {{Militia, 320}, {Slingers, 75}});
        return write(*mail.mutable_deathtroop()->mutable_othertroop(), {{Spearmen, 40}});
    case MAIL_GETGOLD_GIFT:
        return mail.mutable_getgoldgift()->set_lv(5);
    case MAIL_RANSOM:
        return mail.mutable_ransom()->set_playerid(other);
    case MAIL_THRONE_TAX:
        mail.mutable_thronetax()->set_istax(true);
        return mail.mutable_thronetax()->set_otherid(other);
    case MAIL_CHANGENAME:
        mail.mutable_changename()->set_playerid(other);
        mail.mutable_changename()->set_newname("Cupbearer");
        return write(*mail.mutable_changename()->mutable_heroid(), Nizam);
    case MAIL_THRONE_MEDAL_OF_HONOR:
        mail.mutable_thronemedalofhonor()->set_type("HONOR");
        mail.mutable_thronemedalofhonor()->set_ranking(3);
        return mail.mutable_thronemedalofhonor()->set_value(1280);
    case MAIL_THRONE_TITLE_PLAYER:
        return mail.mutable_throneconfer()->set_titleid(Marshal);
    case MAIL_KING_OF_THRONE:
        mail.mutable_thronewinner()->set_alliancename("Dawn Riders");
        return mail.mutable_thronewinner()->set_playername("Soraya");
    // Kinds without a case above are told of as a third place in a ranking, and so is a newly
    // added kind until it gets its own case.
    default:
        return mail.mutable_rankinfo()->set_ranking(3);
    }
}
}

std::vector<Mail> sampleMails(std::int64_t own, std::int64_t other)
{
    // Numbers without a kind, and kinds without words.
    constexpr int Wordless[] = {int(NOT_MESSAGE), int(MAIL_VIPHERO_BUY_EVENT_GOAL), 46, 49,
                                int(MAIL_NEW_EVENT_HONOR_REWARD)};
    std::vector<Mail> mails;
    // Runs from 0 up to and including MAIL_RECHARGE_SUCCEED, so a kind with a higher number is
    // left out until this bound moves.
    for (int number = 0; number <= int(MAIL_RECHARGE_SUCCEED); ++number) {
        const auto kind = MessageType(number);
        // Wordless is compared by number because it also lists bare numbers. The reference from
        // emplace_back is used up before the vector can grow again, so a later reallocation does
        // no harm.
        if (!isBattleMail(kind) && std::ranges::count(Wordless, number) == 0)
            fill(mails.emplace_back(newMail(kind, rewardsOf(kind))), own, other);
    }
    return mails;
}
