/*
 * Shows the profile of the player or of somebody else, with own, fixed at construction, deciding
 * which buttons, sources and listeners apply. Another player's record and medals are requested
 * first, so the page is filled with what is known and again when events report more. fill()
 * handles the pictures and the record, fillBadges() the title, honour and medals. Both can run any
 * number of times and cope with data that has not come yet.
 */
#include "game/screens/player/PlayerInfoController.h"
#include "engine/layout/Layouts.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/player/PlayerLT.h"
#include "game/rules/rankings/HonorLT.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/player/PlayerBattlePowerlayer.h"
#include "game/screens/player/PlayerInfoCell.h"
#include "game/screens/player/SetIconWindow.h"
#include "game/screens/player/playerPages.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/BadgeLayer.h"
#include <algorithm>

namespace
{

// Places in badges and slots: the title at 0, the honour at 1, medals from 2 on.
enum Slot { Title, Honour, FirstMedal };

std::string line(const char *name, const std::string &value)
{
    return labelled(i18n(name), value);
}

// The honour goes first because its number is part of a file name: 3 gives Icon_honour_3.png. For
// the others, 0 means an empty place and gives the sketch.
std::string badgePicture(int slot, int badge)
{
    return slot == Honour ? "Icon_honour_" + std::to_string(badge) + ".png"
           : badge        ? DescriptionLT::GetIcon(badge)
                          : "Icon_achievement_sketch.png";
}

// Meant for a badge other than 0; a tap on an empty place is dealt with before this is called.
std::string badgeText(int slot, int badge)
{
    return slot == Honour ? i18n("hall_of_fame_power", {{"num", badge}})
                          : i18n(slot == Title ? "Throne_title_name" : "achievenment_name",
                                 {{"name", DescriptionLT::GetName(badge)}});
}

}

PlayerInfoController::PlayerInfoController(std::int64_t playerID, Look look)
    : PlacePage("statue_gallery.csb"),
      playerID(playerID),
      look(look),
      own(playerID == playerMgr().GetPlayerid())
{
    setTitle(i18n("player_info_title"));
    if (!own) {
        otherMgr().reqPlayerByID(playerID);
        taskMgr().reqOtherAchievementMedal(playerID);
    }
}

void PlayerInfoController::viewDidLoad()
{
    load("zhi_liao.csb");
    // The places are noted before fillBadges() moves the buttons, which later takes its positions
    // from here.
    for (int i = 1; i <= Badges; ++i) {
        slots.emplace_back(&part<Button>("btn_cj_bg_" + std::to_string(i)));
        places.push_back(slots.back()->position().x);
    }
    // The own page has the power block below panel_power. With the panel at 600 and a block 190
    // high, the block goes to 410, the list loses 190 and its heading moves down by as much.
    if (own) {
        auto power = make<PlayerBattlePowerlayer>();
        const double shorter = power->height();
        power->setPosition(0, panel_power->position().y - shorter);
        panel_power->parent()->addChild(power);
        list->setSize(list->width(), list->height() - shorter);
        Node &title = part("panel_record");
        title.setPosition(title.position() - Vec2{0, shorter});
    }
    if (look.isHidePos) {
        lab_pos->setVisible(false);
        // Loyalty moves before the alliance does, as it takes the place that the alliance is about
        // to leave.
        lab_loyalty_value->setPosition(lab_alliance_name->position());
        lab_alliance_name->setPosition(lab_pos->position());
    }
    btn_gotoPosition->setVisible(look.isAllianceMember);
    bindButtons();
    fill();
    fillBadges();
    showNewComments();

    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        // Changes to other players arrive here as well.
        if (change.PlayerID == this->playerID)
            fill();
    });
    gViewEvent().on(this, {event_other_medal_back, event_medal_activate_back, event_AchievementMedal_success},
                    [this] { fillBadges(); });
    gViewEvent().on(this, event_other_city_data_receive, [this] { fill(); });
    gViewEvent().on(this, event_new_comment, [this] { showNewComments(); });
    // What follows concerns things that change only on the own page: icon, name and power.
    if (!own)
        return;
    gViewEvent().on(this,
                    {event_ResetPlayIcon_Back, event_exteriorBuy_successBack, event_change_name_success},
                    [this] { fill(); });
    playerMgr().addObjectIDEventListener(this, ICON, 0, [this](const ObjectChange &) { fill(); });
    // Rewrites one label and leaves the list and the badges as they are.
    gViewEvent().on(this, event_Power_Update, [this] {
        lab_power_value->setText(
            line("player_info_title_power", convertSousandToK(double(playerMgr().GetGoodsCount(POWER)))));
    });
}

// Those of another player are asked for first.
void PlayerInfoController::openHeroes()
{
    if (own)
        return pushPage(HeroesPage);
    WaitingView::startWaiting(&*btn_hero);
    heroMgr().ReqOtherHeroList(playerID);
    // The page is pushed from the callback and not right after the request, so that it opens with
    // the heroes at hand.
    whenGranted(this, [this] { pushPage(OtherHeroesPage, PlayerNo(playerID)); });
}

void PlayerInfoController::bindButtons()
{
    const auto bind = [](Part<Button> &button, const char *text, std::function<void()> action) {
        button->setText(i18n(text), "button_small");
        button->onTap(std::move(action));
    };
    bind(btn_hero, "player_info_btn_hero", [this] { openHeroes(); });
    bind(btn_chat, "player_info_btn_mail", [this] { pushPage(MailSendPage, PlayerNo(playerID)); });
    // One button with two uses: the own bonuses, or the other player's alliance.
    bind(btn_mail, own ? "boost" : "player_info_btn_alliance", [this] { openAlliance(); });
    bind(btn_review, "player_info_btn_review", [this] { pushPage(PlayerReviewPage, PlayerNo(playerID)); });
    bind(btn_achieve, "people_achieve", [this] { openMedals(); });
    bind(btn_gotoPosition, "btn_title_goto", [this] { gotoPosition(); });
    if (own)
        part<Button>("btn_badge").onTap([] { make<SetIconWindow>()->open(); });
    for (int i = 0; i < Badges; ++i)
        slots[std::size_t(i)]->onTap([this, i] {
            // Read at the tap and not when the button is bound, since fillBadges() changes the
            // numbers later.
            const int badge = badges[std::size_t(i)];
            if (!badge)
                return openMedals();
            popUnlockTip(badgeText(i, badge), {i + 1, 0});
        });
}

// The own pictures come from playerMgr() and do not wait for a record. Another player's need one,
// and until it comes the pictures stay as they are.
void PlayerInfoController::fill()
{
    const PlayerData *player = otherMgr().GetPlayerData(playerID);
    if (own) {
        img_badge->setPicture(playerMgr().GetIconPng());
        img_hero_Icon_bg->setPicture(playerMgr().GetIconPngBg());
    } else if (player) {
        img_badge->setPicture(PlayerLT::GetIcon(player->icon));
        img_hero_Icon_bg->setPicture(PlayerLT::GetIconBg(player->icon));
    }
    img_vip->setVisible(player && player->vipBuff);
    // Holds while there is no record; with one, fillAlliance() decides again.
    btn_mail->setEnabled(own);
    if (player)
        fillRecord(*player);
}

void PlayerInfoController::fillRecord(const PlayerData &player)
{
    fillAlliance(player);
    lab_vip->setText("VIP " + std::to_string(player.vipLv));
    // Without the mark, the name begins in its place.
    const double begin = img_vip->position().x, badge = player.vipBuff ? img_vip->width() + 8 : 0;
    // Measured from the mark and not from the label's last position, so repeated fills do not
    // shift the name. With a mark at 100 that is 40 wide, the name begins at 148, or at 52 from
    // right to left.
    lab_player_name->setPosition(begin + (layouts().isRightToLeft() ? -badge : badge),
                                 lab_player_name->position().y);
    lab_player_name->setText(
        i18n("player_name_id",
             {{"name", player.playerName}, {"id", line("PlayID_ID", std::to_string(player.playerID))}}));

    lab_power_value->setText(
        line("player_info_title_power", own ? convertkDecimalStyle(playerMgr().GetGoodsCount(POWER))
                                            : convertSousandToK(double(player.power))));
    // The alliance's own member list comes before the record, which serves for players who are not
    // in it.
    const MemberInfo *member = allianceBaseMgr().GetPlayerInfo(playerID);
    const std::int64_t loyalty = member ? member->allianceLoyalty : player.AllianceLoyalty;
    lab_loyalty_value->setText(line("player_info_title_loyalty", convertSousandToK(double(loyalty))));
    // An unknown city leaves the label untouched; event_other_city_data_receive calls fill()
    // again.
    if (const OtherCity *city = otherMgr().knownCity(playerID))
        lab_pos->setText(i18n("worldmap_position", {{"X", city->x}, {"Y", city->y}}));

    // The list gets its delegate with the first record and is merely refreshed after that.
    if (filled)
        return list->refreshWithLine();
    filled = true;
    list->setDelegateClass([this] { return GetAllResourceCell(); });
}

void PlayerInfoController::fillAlliance(const PlayerData &player)
{
    // A player marked as a member but without an alliance name counts as having none, and the
    // button to the alliance stays off. The own button stays on, as it leads to the bonuses.
    const bool member = player.InAlliance && !player.allianceName.empty();
    btn_mail->setEnabled(own || member);
    lab_alliance_name->setText(
        member ? line("alliance_title", i18n("alliance_player_tag",
                                             {{"tag", player.allianceTay}, {"name", player.allianceName}}))
               : line("player_info_btn_alliance", i18n("troop_lab_no_strongvs")));
}

void PlayerInfoController::fillBadges()
{
    // Starts afresh with title and honour. The medal places not named here go back to 0, so a
    // medal that has run out does not linger.
    badges = {throneWarMgr().getTitleWithPlayId(playerID),
              HonorLT::getHonorLevel(rankingMgr().getHallOfFameRanking(playerID))};
    std::vector<Medal> medals = own ? taskMgr().getMyMedal() : taskMgr().getOtherMedal(playerID);
    // The medals with the least time left come first: 50, 10 and 30 become 10, 30 and 50. If there
    // are more than places, those with the most time left are dropped.
    std::ranges::stable_sort(medals, {}, [](const Medal &medal) { return medal.timer.remaining(); });
    for (std::size_t i = 0; i < std::min<std::size_t>(medals.size(), Badges - FirstMedal); ++i)
        badges[FirstMedal + i] = medals[i].achievementMedalID;

    // Without a title or an honour, the others close up.
    std::size_t place = 0;
    // place counts only the buttons that are shown. Without a title, the honour takes the first
    // place and the first medal the second.
    for (int i = 0; i < Badges; ++i) {
        Button &slot = *slots[std::size_t(i)];
        const int badge = badges[std::size_t(i)];
        slot.setVisible(badge || i >= FirstMedal);
        if (!slot.isVisible())
            continue;
        slot.setPicture(badgePicture(i, badge));
        // An empty medal place can be tapped on the own page, where it opens the medals; on
        // another player's it does nothing.
        slot.setEnabled(badge || own);
        slot.setPosition(places[place++], slot.position().y);
    }
}

void PlayerInfoController::showNewComments()
{
    if (own)
        setBadge(*btn_review, commentMgr().getNewComment());
}

void PlayerInfoController::openAlliance()
{
    if (own)
        return pushPage(GainPage);
    // Without a record there is no alliance number to open, and the tap has no effect.
    if (const PlayerData *player = otherMgr().GetPlayerData(playerID))
        pushPage(AllianceInfoPage, {AllianceNo(player->aid), PlayerNo(playerID)});
}

void PlayerInfoController::openMedals()
{
    // The own wall is opened with 0 in place of the player's number.
    pushPage(WallPage, PlayerNo(own ? 0 : playerID));
}

// When the city has to be asked for, its arrival only refills the page, so the jump takes another
// tap.
void PlayerInfoController::gotoPosition()
{
    if (const OtherCity *city = otherMgr().getCityPoint(playerID)) // else it has been asked for
        jumpToTile({city->x, city->y}, true);
}

// Reads the record anew on each call, so a refresh shows the latest numbers. Without a record
// there are no rows.
TableViewController::Rows PlayerInfoController::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    const PlayerData *player = otherMgr().GetPlayerData(playerID);
    if (!player)
        return rows;
    // Takes the finished value but the key of the name, which it translates itself; the rows
    // appear in the order of the calls.
    const auto add = [&](const std::string &value, const char *name, const char *picture) {
        rows.push_back(tableRow<PlayerInfoCell>(PlayerInfoRow{value, i18n(name), picture}));
    };
    const auto number = convertkDecimalStyle;
    add(number(player->BattleWin), "player_info_battle_win", "icon_mail_win.png");
    add(number(player->BattleLost), "player_info_battle_lost", "icon_mail_lose.png");
    add(number(player->AttackWin), "player_info_attack_win", "boost_troops_attack.png");
    add(number(player->AttackLost), "player_info_attack_lost", "boost_troops_attack.png");
    add(number(player->DefenseWin), "player_info_defense_win", "boost_troops_defense.png");
    add(number(player->DefenseLost), "player_info_defense_lost", "boost_troops_defense.png");
    add(outOf(player->BattleWin, player->BattleLost), "player_info_battle_ratio", "rank_winrate.png");
    add(number(player->TroopSkilled), "player_info_troops_skilled", "rank_attack.png");
    add(number(player->TroopsLost), "player_info_troops_lost", "rank_kill.png");
    add(number(player->CityDestroy), "player_info_city_destroy", "rank_destroy.png");
    add(number(player->CityLost), "player_info_city_lost", "boost_rid_peacemaker.png");
    add(number(player->KillMonster), "player_info_kill_monster", "task_monsters.png");
    return rows;
}
