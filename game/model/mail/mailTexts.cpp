/*
 * Puts a mail into words. mailTexts picks title, subtitle and content by the kind of mail, often
 * through a helper that reads one part of the protobuf message and fills the slots of a text;
 * kinds without a case go to a table of fixed keys. A content left unset is not the same as an
 * empty one: it keeps the server's words. noticeText joins the item's own subject with a body from
 * noticeBody, so a kind whose page needs ranks or names must be handled there too. Player names
 * come from otherMgr, names of heroes, levels and titles from DescriptionLT.
 */
#include "game/model/mail/mailTexts.h"
#include "game/core/constants/alliance.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/reports/BattleReport.h"
#include "game/rules/events/PointEvent.h"
#include "proto/MailPB.pb.h"

namespace
{
using tutorial::Mail;

// Notices whose words never change. Without a content they have the server's.
constexpr struct {
    // The order of the fields matters to the rows below: one with a title of its own must write
    // out nullptr for the content first, as MAIL_RECHARGE_SUCCEED does. A row with two entries
    // gets the system's title.
    MessageType kind;
    const char *subtitle, *content = nullptr, *title = "text_email_system";
} plainNotices[] = {
    {MAIL_BE_EXILE, "mail_bemove_title", "mail_bemove"},
    {MAIL_THRONE_WAR, "text_email_throne_war"},
    {MAIL_ALLIANCE_EVENT_RANK, "text_email_allevent_title"},
    {MAIL_RECHARGE_EVENT_RANK, "text_email_recharge_title"},
    {MAIL_VIPHERO_BUY_EVENT_RANK, "text_email_vipHeroBuy_title"},
    {MAIL_RECHARGE_EVENT_GOAL, "text_email_recharge_goal_title", "text_email_recharge_goal_content"},
    {MAIL_ALLIANCE_EVENT_GOAL, "text_email_allevent_goal_title", "text_email_allevent_goal_content"},
    {MAIL_ALLIANCE_REVENUE, "text_email_kingdom_tax", "text_email_kingdom_details"},
    {MAIL_TROOP_DEATH, "text_email_death_title", "text_email_death_content"},
    {MAIL_ADD_EQUIPMENT, "text_mail_equip_title", "text_mail_equip_content"},
    {MAIL_THRONE_TAX, "tax_title_str"},
    {MAIL_THRONE_TITLE_PLAYER, "honour_medal"},
    {MAIL_HONOR_SCORE_RANK_REWARD, "honor_palace_reward", nullptr, "honor_place"},
    {MAIL_REDPACKET_BACK, "back_red_money"},
    {MAIL_MONTH_RECHARGE_EVENT_GOAL, "recharge_give_back", "congratulation_recharge_back"},
    {MAIL_RECHARGE_SUCCEED, "rechargeScuccessContent", nullptr, "rechargeScuccessTitle"},
};

// Notices whose page tells which place the player or the alliance took.
constexpr std::pair<MessageType, const char *> rankNotices[] = {
    {MAIL_SOLO_EVENT_RANK, "ranking_persion_activity_desc"},
    {MAIL_ALLIANCE_EVENT_RANK, "ranking_alliance_activity_desc"},
    {MAIL_RECHARGE_EVENT_RANK, "ranking_recharge_activity_desc"},
    {MAIL_VIPHERO_BUY_EVENT_RANK, "ranking_vipHero_buy_activity_desc"},
    {MAIL_THRONE_WAR, "throne_award_mail_content"},
    {MAIL_HONOR_SCORE_RANK_REWARD, "honor_palace_reward_tip"},
};

// Without a second argument the content stays unset, which means the server's words; passing an
// empty string would blank the text instead.
MailTexts fromSystem(std::string subtitle, std::optional<std::string> content = {})
{
    return {i18n("text_email_system"), std::move(subtitle), std::move(content)};
}

// Several may end at once.
TextSlot eventOf(const Mail &mail)
{
    return {"event", i18n(titleOf(eventClassOf(mail.actid())))};
}

TextSlots at(MapPoint point, TextSlots more = {})
{
    // The coordinates go behind the slots given. The list is a copy, so a caller can use its own
    // again, as fullName does with a named list.
    more.insert(more.end(), {{"X", point.x}, {"Y", point.y}});
    return more;
}

// Null stands both for a player not known here and for one without an alliance, so callers choose
// their wording with one test.
const PlayerData *inAlliance(std::int64_t playerID)
{
    const PlayerData *player = otherMgr().GetPlayerData(playerID);
    return player && player->InAlliance ? player : nullptr;
}

// A player with the alliance's tag and name, and with a place if one is given.
std::string fullName(std::int64_t playerID, std::optional<MapPoint> point = {})
{
    // The wording has to fit the slots filled. Alliance membership and a given place together pick
    // one of four keys, so a text with a tag is not chosen unless the tag and alliance name are in
    // the list. The player's name is asked for in each case, even when no data about the player is
    // held.
    const PlayerData *member = inAlliance(playerID);
    TextSlots slots{{"name", otherMgr().nameOf(playerID)}};
    if (member)
        slots.insert(slots.end(), {{"alltag", member->allianceTay}, {"allname", member->allianceName}});
    if (point)
        return i18n(member ? "text_player_all_name_pos" : "text_player_name_pos", at(*point, slots));
    return i18n(member ? "text_player_all_name" : "text_player_name", slots);
}

// One of two texts about a player: with the alliance, or without.
std::string aboutPlayer(std::int64_t playerID, const char *with, const char *without, TextSlots slots)
{
    // The same pointer decides both whether aName is filled and which text is used; keep the two
    // together, or a text could name an alliance that has no slot.
    const PlayerData *member = inAlliance(playerID);
    slots.emplace_back("pName", otherMgr().nameOf(playerID));
    if (member)
        slots.emplace_back("aName", member->allianceName);
    return i18n(member ? with : without, slots);
}

MailTexts ownScouts(const tutorial::InvestigatePB &seen)
{
    // The place is filled into the subtitle and, if invdata is set, into the content as well. With
    // invdata unset the player scouted is not named and the text on protection is shown.
    const TextSlots place = at(MapPoint(seen.point()));
    return {i18n("text_email_investigate_success"), i18n("text_email_investigate_pos_report", place),
            seen.invdata()
                ? aboutPlayer(seen.invplayerid(), "text_email_investigate1", "text_email_investigate2", place)
                : i18n("text_mail_investigate_protection")};
}

MailTexts foreignScouts(const Mail &mail)
{
    const auto &seen = mail.investigate();
    MailTexts texts{i18n("text_email_investigate_report"), i18n("text_email_investigate_notice")};
    // The point is set only when the scouting player's city is known. The content then names that
    // city's place; otherwise it falls back on the point in the message, while texts.point stays
    // empty. This has to come before the content is made, which reads texts.point.
    if (const OtherCity *city = otherMgr().GetCityData(seen.playerid(), ObjectId(seen.city())))
        texts.point = MapPoint(city->x, city->y);
    texts.content = aboutPlayer(
        seen.playerid(), "text_email_investigate_earlywapen1", "text_email_investigate_earlywapen2",
        at(texts.point.value_or(MapPoint(seen.point())), {{"time", mail.sendtime()}}));
    return texts;
}

MailTexts battle(const BattleReport &report)
{
    // A throne battle counts as one for the building unless its defender is a throne guardian. A
    // mine battle is tested first below and has its own subtitle in either case. The content is
    // left unset, and the slots are the same for the three subtitles.
    const bool forBuilding = report.isThroneBattle() && !isThroneGuardian(report.defInfo.id);
    const char *subtitle = report.messageType == MAIL_MINE_BATTLE_RESULT ? "text_email_battle_plunder"
                           : forBuilding                                 ? "throne_email_battle_subtitle"
                                                                         : "text_email_battle_subtitle";
    return {i18n(report.win ? "text_email_battle_win" : "text_email_battle_fail"),
            i18n(subtitle, at(report.pos, {{"A", report.atkInfo.name},
                                           {"B", report.defenderName()},
                                           {"name", DescriptionLT::GetName(report.defInfo.id)}}))};
}

MailTexts allianceNotice(const tutorial::MailAlliancePB &notice)
{
    // Subtitle and content get the same slots, so a name or level given once can stand in both.
    const auto about = [](const char *subtitle, const char *content, const TextSlots &slots = {}) {
        return fromSystem(i18n(subtitle, slots), i18n(content, slots));
    };
    const auto name = [](std::int64_t player) { return TextSlot("name", otherMgr().nameOf(player)); };
    const TextSlot level("lv", DescriptionLT::GetName(notice.lv()));
    // The two player ids change roles with the kind of notice: being handed the lead and being
    // thrown out name playeridt, while joining, quitting and throwing out name playerid. Handing
    // over the lead names both.
    switch (OpType(notice.optype())) {
    case opType_Demise_BE:
        return about("text_email_all_be_demise_title", "text_email_all_be_demise_content",
                     {name(notice.playeridt())});
    case opType_Demise:
        return about("text_email_all_demise_title", "text_email_all_demise_content",
                     {name(notice.playerid()), {"demise", otherMgr().nameOf(notice.playeridt())}});
    case opType_UpLv:
        return about("text_email_all_uplv_title", "text_email_all_uplv_content", {level});
    case opType_DownLv:
        return about("text_email_all_downlv_tittle", "text_email_all_downlv_content", {level});
    case opType_Join:
        return about("text_email_all_join_title", "text_email_all_join_content", {name(notice.playerid())});
    case opType_Quit:
        return about("text_email_all_quit_title", "text_email_all_quit_content", {name(notice.playerid())});
    case opType_Out:
        return about("text_email_all_out_title", "text_email_all_out_content", {name(notice.playerid())});
    case opType_BeOut:
        return about("text_email_all_be_out_title", "text_email_all_be_out_content",
                     {name(notice.playeridt())});
    case opType_Dismiss_Alliance:
        return about("text_email_all_dismiss_title", "text_email_all_dismiss_content");
    case opType_ShopItem:
        return about("text_email_all_newitem_title", "text_email_all_newitem_content");
    }
    // An operation without a case gets an empty subtitle and keeps the server's content.
    return fromSystem("");
}

// For a hero the player has captured, the name comes from the message, and only if its flag is
// set. For other kinds it is the name of the player's own hero, looked up by id; a hero no longer
// held leaves it empty.
std::string getHeroName(const Mail &mail)
{
    const auto &news = mail.herorelease();
    std::string given;
    if (MessageType(mail.messagetype()) == MAIL_HERO_CAPTURED)
        given = news.heroname().flag() ? news.heroname().namestr() : "";
    else if (const HeroItem *own = heroMgr().GetHeroItemByID(ObjectId(news.heroid())))
        given = own->GetName();
    // An empty name, or one with a percent sign in it, gives way to the name from the tables: a
    // hero called "50%" appears under the table's name.
    const bool usable = !given.empty() && given.find('%') == std::string::npos;
    return usable ? given : DescriptionLT::GetName(news.heroid().objectid());
}

MailTexts heroNotice(const Mail &mail, const char *subtitle, const char *content, std::int64_t player,
                     TextSlots more = {})
{
    // Callers can add slots of their own, but hero and pName are filled here from the mail and the
    // player given, so the texts of hero notices can count on both.
    more.insert(more.end(), {{"hero", getHeroName(mail)}, {"pName", otherMgr().nameOf(player)}});
    return fromSystem(i18n(subtitle), i18n(content, more));
}

MailTexts heroCaptured(const Mail &mail)
{
    const std::int64_t captor = mail.herorelease().playerid();
    MailTexts texts =
        heroNotice(mail, "text_emial_hero_be_captured", "text_emial_hero_be_captured_details", captor);
    // The place is added only when the captor's city is known; without it the text ends after the
    // details and the mail has no point. The content can be dereferenced because heroNotice fills
    // it.
    if (const OtherCity *city = otherMgr().getCityPoint(captor)) {
        texts.point = MapPoint(city->x, city->y);
        *texts.content += "\n\n" + i18n("captured_coordinate", at(*texts.point));
    }
    return texts;
}

MailTexts rally(const tutorial::MailDeclarePB &war, const char *subtitle, const char *content)
{
    const std::int64_t caller = war.atkplayerid(), enemy = war.defplayerid();
    // A rally may aim at a player or at something from the tables, and the same id field serves
    // for both. For a player the subtitle has the bare name and the content the full name with
    // place; otherwise both show the table's name. The caller's place is likewise kept for the
    // content.
    const bool isPlayer = isPlayerSide(enemy);
    const std::string target = isPlayer ? otherMgr().nameOf(enemy) : DescriptionLT::GetName(enemy);
    return fromSystem(
        i18n(subtitle, {{"name", fullName(caller)}, {"target", target}}),
        i18n(content, {{"name", fullName(caller, MapPoint(war.atkpos()))},
                       {"target", isPlayer ? fullName(enemy, MapPoint(war.defpos())) : target}}));
}

MailTexts rallyCalledOff(const tutorial::MailDeclarePB &war)
{
    // The player the rally was aimed at reads the first pair of texts, others the second.
    if (war.defplayerid() == playerMgr().GetPlayerid())
        return rally(war, "text_email_cancel_alldec_title1", "text_email_cancel_alldec_content1");
    return rally(war, "text_email_cancel_alldec_title2", "text_email_cancel_alldec_content2");
}

// The subtitle tells where the march is going, the content who sent it and from where. Warnings,
// help and joint battles differ only in the keys passed in.
MailTexts comingMarch(const tutorial::WarnedMarchPB &march, const char *subtitle, const char *content)
{
    return fromSystem(i18n(subtitle, at(MapPoint(march.targetpoint()))),
                      i18n(content, {{"name", fullName(march.playerid(), MapPoint(march.outpoint()))}}));
}

MailTexts heroRenamed(const tutorial::MailChangeNamePB &change)
{
    // A hero not renamed before has no old name in the message, so the table's name stands for it.
    const std::string before =
        change.oldname().empty() ? DescriptionLT::GetName(change.heroid().objectid()) : change.oldname();
    return fromSystem(
        i18n("text_email_changeName_title"),
        i18n("text_email_changeName_content", {{"beforname", before},
                                               {"playername", otherMgr().nameOf(change.playerid())},
                                               {"aftername", change.newname()}}));
}

bool isForHonor(const tutorial::MailThroneMedalPB &medal)
{
    // The match is exact, and other values of the type are treated as the kill medal, both in the
    // subtitle and in medalText.
    return medal.type() == "HONOR";
}

MailTexts throneMedal(const Mail &mail)
{
    const std::string words = i18n("text_email_throne_title");
    // Without medal data the kind of medal can't be told, so the plain title serves as subtitle
    // and content alike.
    if (!mail.has_thronemedalofhonor())
        return fromSystem(words, words);
    const char *kind = isForHonor(mail.thronemedalofhonor()) ? "mail_type_honor" : "mail_type_kill";
    return fromSystem(labelled(words, i18n(kind)), words);
}

MailTexts plainNotice(MessageType kind)
{
    // The first row of the kind wins, so a second row for it would have no effect. A null content
    // becomes an unset one here; it must not reach i18n.
    for (const auto &notice : plainNotices)
        if (notice.kind == kind)
            return {i18n(notice.title), i18n(notice.subtitle),
                    notice.content ? std::optional(i18n(notice.content)) : std::nullopt};
    // The content is filled as well, so that the server's words are not kept for a kind that is
    // not known.
    const std::string unknown = i18n("mail_unknown");
    return {unknown, unknown, unknown};
}

std::string medalText(const tutorial::MailThroneMedalPB &medal)
{
    const TextSlots slots{{"rank", medal.ranking()}, {"value", medal.value()}};
    // Honor is tested first, so a value of 0 still gives the text with the rank; for kills, 0 has
    // a text of its own without rank or value.
    if (isForHonor(medal))
        return i18n("text_email_throne_honor_title", slots);
    return medal.value() == 0 ? i18n("tip_killed_zero") : i18n("text_email_throne_attack_title", slots);
}

std::string taxText(const tutorial::MailThroneTaxPB &tax)
{
    // For an id of 42 the second argument to nameOf is "Player.42".
    return i18n(tax.istax() ? "throne_tax_mail_content1" : "throne_tax_mail_content2",
                {{"name", otherMgr().nameOf(tax.otherid(), "Player." + std::to_string(tax.otherid()))}});
}

std::string noticeBody(const MailItem &item)
{
    const Mail &mail = item.message();
    // The table of ranks is searched before the switch, so a case added below for one of its kinds
    // would not be reached. A kind can stand both here and in plainNotices: that table gives the
    // words for mailTexts, this one the body of the page.
    for (const auto &[kind, key] : rankNotices)
        if (kind == item.messageType)
            return i18n(key, {{"rank", mail.rankinfo().ranking()}});
    switch (item.messageType) {
    case MAIL_SEND_DEFAULT_ITEM:
        return i18n("mail_send_item_desc_" + item.title);
    case MAIL_THRONE_MEDAL_OF_HONOR:
        // The presence check keeps medalText from reading a default message, whose value of 0
        // would turn into the text about no kills.
        return mail.has_thronemedalofhonor() ? medalText(mail.thronemedalofhonor()) : item.content;
    case MAIL_THRONE_TAX:
        return taxText(mail.thronetax());
    case MAIL_THRONE_TITLE_PLAYER:
        return i18n("honour_medal_content",
                    {{"name", DescriptionLT::GetName(mail.throneconfer().titleid())}});
    default:
        return item.content;
    }
}
}

MailTexts mailTexts(const MailItem &item)
{
    const Mail &mail = item.message();
    // An unset part of a protobuf message reads as its default instance, so these two can be taken
    // before the kind is known. They matter only in the hero and march cases below.
    const auto &hero = mail.herorelease();
    const auto &march = mail.earlywarn().armydata();
    switch (item.messageType) {
    case MAIL_CHAT:
    case MAIL_CARRIER_PIGEON:
        // A letter has its sender as title and the item's title as subtitle; the content stays
        // unset.
        return {otherMgr().nameOf(item.sender), item.title};
    case MAIL_SYSTEM:
    case MAIL_ITEM:
    case MAIL_VERSION:
        return fromSystem(item.title);
    case MAIL_SEND_DEFAULT_ITEM:
        // The item's title is the tail of a key here, as in noticeBody: a title of "5" gives
        // mail_send_item_title_5 and mail_send_item_desc_5.
        return fromSystem(i18n("mail_send_item_title_" + item.title));
    case MAIL_SOLO_EVENT_RANK:
        return fromSystem(i18n("text_email_soloevent_title", {eventOf(mail)}));
    case MAIL_SOLO_EVENT_GOAL:
        return fromSystem(i18n("text_email_soloevent_goal_title", {eventOf(mail)}),
                          i18n("text_email_soloevent_goal_content"));
    case MAIL_INVESTIGATE:
        return ownScouts(mail.investigate());
    case MAIL_INVESTIGATE_EARLYWAPEN:
        return foreignScouts(mail);
    case MAIL_BATTLE_RESULT:
    case MAIL_MINE_BATTLE_RESULT:
    case MAIL_THRONE_BATTLE_RESULT:
        return battle(*item.battleResult());
    case MAIL_EARLYWARN:
        return comingMarch(march, "text_email_earlywarn_title", "text_email_earlywarn_content");
    case MAIL_ALLIANCE_HELP:
        return comingMarch(march, "text_email_help_title", "text_email_help_content");
    case MAIL_SYN_BATTLE:
        return comingMarch(march, "text_email_help_title", "text_email_syn_battle_content");
    case MAIL_CANCEL_ALLIANCE_HELP:
        return fromSystem(i18n("text_email_cancelhelp_title"),
                          i18n("text_email_cancelhelp_content",
                               {{"name", otherMgr().nameOf(mail.earlywarn().playerid())}}));
    case MAIL_ALLIANCE_EVENT_MSG:
        return allianceNotice(mail.alliancemessage());
    case MAIL_ALLIANCE_DECLARE:
        return rally(mail.alliancedec(), "text_email_alldec_title", "text_email_alldec_content");
    case MAIL_CANCEL_ALLIANCE_DECLARE:
        return rallyCalledOff(mail.alliancedec());
    case MAIL_HERO_BECAPTURED:
        return heroCaptured(mail);
    case MAIL_HERO_CAPTURED:
        // What heroNotice puts into pName depends on the player passed: beplayerid for a captured
        // or fled hero, playerid for one released, rescued or dead. A fled hero's text names the
        // other side too, as bName.
        return heroNotice(mail, "text_emial_hero_captured", "text_emial_hero_captured_details",
                          hero.beplayerid());
    case MAIL_HERO_RELEASE:
        return heroNotice(mail, "text_email_hero_rescued", "text_email_hero_rescued_details",
                          hero.playerid());
    case MAIL_HERO_RESCUE:
        return heroNotice(mail, "text_email_hero_escape", "text_email_myhero_escape_details",
                          hero.playerid());
    case MAIL_HERO_FLEE:
        return heroNotice(mail, "text_email_hero_escape", "text_email_hero_escape_details", hero.beplayerid(),
                          {{"bName", otherMgr().nameOf(hero.playerid())}});
    case MAIL_HERO_DEATH:
        return heroNotice(mail, "text_emial_hero_death", "text_emial_hero_death_details", hero.playerid());
    case MAIL_HERORASOM:
        return heroNotice(mail, "text_email_myhero_rasom_title", "text_email_myhero_rasom_content", 0);
    case MAIL_RANSOM:
        return fromSystem(
            i18n("text_email_extortion_title"),
            i18n("text_email_extortion_content", {{"name", otherMgr().nameOf(mail.ransom().playerid())}}));
    case MAIL_CHANGENAME:
        return heroRenamed(mail.changename());
    case MAIL_GATHER:
        return fromSystem(
            i18n("text_email_gather_title", {{"name", DescriptionLT::GetName(mail.gatherdata().blockid())}}),
            i18n("text_email_gather_content", at(MapPoint(mail.gatherdata().pos()))));
    case MAIL_GETGOLD_GIFT:
        return fromSystem(i18n("text_mail_getgold_title"),
                          i18n("text_mail_getgold_content", {{"lv", mail.getgoldgift().lv()}}));
    case MAIL_THRONE_MEDAL_OF_HONOR:
        return throneMedal(mail);
    case MAIL_KING_OF_THRONE:
        return fromSystem(i18n("celebrate_of_world"),
                          i18n("starField_winner", {{"aid", mail.thronewinner().alliancename()},
                                                    {"name", mail.thronewinner().playername()}}));
    case MAIL_NEW_EVENT_FAME_REWARD:
        // This kind is not in rankNotices, so its rank is put into the content here.
        return {i18n("new_player_Activies"), i18n("mail_newEvent_honorTitle"),
                i18n("mail_newEvent_honorDes", {{"rank", mail.rankinfo().ranking()}})};
    default:
        // A new kind of mail needs a case above or a row in plainNotices; without either it shows
        // as unknown.
        return plainNotice(item.messageType);
    }
}

std::string noticeText(const MailItem &item)
{
    // A successful recharge has its whole message in the subject, so no body follows. For other
    // kinds the line break in front of the body puts it below the subject.
    if (item.messageType == MAIL_RECHARGE_SUCCEED)
        return item.tabSubTitle;
    return labelled(item.tabSubTitle, "\n" + noticeBody(item));
}
