/*
 * Supplies the gallery's pages about players: profiles, message walls, skins, name and portrait
 * windows, friends and the popups for a rise in level or power. A page that needs data lists a
 * function that delivers made-up server messages ahead of the one that opens the screen. The walls
 * do both in one function and in the opposite order, so their answer arrives when the controller
 * is already up. The own player's id is asked of the player manager, and Neighbour stands for
 * somebody else.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/samplePlayers.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/skins.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/player/ChangeNameWindow.h"
#include "game/screens/player/ExteriorController.h"
#include "game/screens/player/LvUpWindows.h"
#include "game/screens/player/PlayInputDiscussController.h"
#include "game/screens/player/PlayerInfoController.h"
#include "game/screens/player/PlayerInfoWindow.h"
#include "game/screens/player/PlayerReviewController.h"
#include "game/screens/player/PowerUpWindown.h"
#include "game/screens/player/SetIconWindow.h"
#include "game/screens/spare/FriendsLayer.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/BuffPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
constexpr std::int64_t Neighbour = 1000099;

// Both players go out in one message and differ only in id and name, so the own profile and the
// other one can be compared.
void meetPlayers()
{
    tutorial::NotityPlayerListPB players;
    // The list's element type is deduced from the first entry, which is why that one spells out
    // std::pair; the bare braces after it are converted to the same type.
    for (const auto &[id, name] : {std::pair{playerMgr().GetPlayerid(), "Anna"}, {Neighbour, "Layla"}}) {
        auto &player = addPlayer(players, id, name);
        player.set_power(482300);
        player.set_viplv(4);
        player.set_vipbuff(true);
    }
    hearPlayers(players);
}

template <bool own>
void showWall()
{
    const std::int64_t owner = own ? playerMgr().GetPlayerid() : Neighbour;
    push(make<PlayerReviewController>(owner));
    tutorial::AllianceMessageBoardPB wall;
    wall.set_playerid(owner);
    // The texts try a short line, right-to-left script, Chinese, and a long text whose four
    // newlines leave three blank lines.
    for (const char *words :
         {"Well fought!", "شكراً على المساعدة", "明天一起进攻王座吧",
          "Your scouts came at night, your rams at dawn, and still my wall stands.\n\n\n\nSee you "
          "tomorrow: bring more of them, and a better plan!"}) {
        auto &comment = *wall.add_messagelist();
        // The size is read after the add, so the ids run from 1 to 4.
        comment.set_messageid(wall.messagelist_size());
        comment.set_playerid(Neighbour + 1);
        comment.set_playername("Omar");
        comment.set_content(words);
    }
    // The body is built alike for both walls; the action tells the own wall's answer from another
    // player's.
    hear(CMD_COMMENTS_MODULE, own ? STC_LOAD_COMMENTS_BACK : STC_REQUEST_OTHER_COMMENTS_BACK, wall);
}

// Some portraits are everybody's. He has bought a bubble for some days, and doesn't wear it.
void giveSkins()
{
    constexpr int Worn = FootmanPortrait, Bubble = FireworkBubble;
    tutorial::ExteriorListPB skins;
    skins.set_usediconid(Worn);
    for (const int id : {Worn, ArcherPortrait, NobleLadyPortrait, Bubble}) {
        auto &skin = *skins.add_list();
        skin.set_id(id);
        // What is worn is said twice and must agree: as the used icon id, and as status 3 in the
        // list, where the others have 1.
        skin.set_status(id == Worn ? 3 : 1);
        // Only the bubble gets a time: 9000 seconds left, or two and a half hours, against 259200,
        // or three days.
        if (id == Bubble)
            fillTime(*skin.mutable_timeinfo(), 86, NoDefineQue, 9000, 259200);
    }
    // The result isn't used. The call stands before hear() so that a manager made on first use is
    // there to receive the message.
    buffMgr();
    hear(CMD_BUFF_MODULE, STC_REQUEST_EXTERIOR_DATA_BACK, skins);
}
}

Samples playerSamples()
{
    return {nullptr,
            {
                {"profile", meetPlayers, [] { push(make<PlayerInfoController>(playerMgr().GetPlayerid())); }},
                {"profile_other", meetPlayers, [] { push(make<PlayerInfoController>(Neighbour)); }},
                {"profile_card", meetPlayers,
                 [] {
                     make<PlayerInfoWindow>(PlayerInfoWindow::About{Neighbour, "Layla"})->open();
                 }},
                {"profile_wall", showWall<false>},
                {"profile_own_wall", showWall<true>},
                {"profile_comment", [] { push(make<PlayInputDiscussController>(Neighbour)); }},
                {"skins", giveSkins, [] { push(make<ExteriorController>()); }},
                {"skins_city", giveSkins, [] { push(make<ExteriorController>()); }, showTab<2>},
                {"rename", [] { make<ChangeNameWindow>()->open(); }},
                {"portraits", [] { make<SetIconWindow>()->open(); }},
                {"friends", [] { push(make<FriendsLayer>()); }},
                {"castle_risen",
                 [] {
                     // The castle goes from level 10 to 11, and the second pair differs by 820,
                     // the same figure that power_risen shows.
                     addWidgetToCurWindow(
                         make<BuildLvUpWindown>(
                             LvUp{LvUpType::Build, Build_Cate::Build_Castle, {10, 11}, {88410, 89230}}),
                         Layer::Windows);
                 }},
                {"power_risen",
                 [] {
                     // The band is a child node and no page of its own, so an otherwise empty
                     // controller carries it, centred by the navigation controller's size.
                     auto page = make<SimpleControllerBase>();
                     auto band = make<PowerUpWindown>(820, [](Vec2) {});
                     band->setPosition(gNavigationController()->size().center());
                     page->addChild(band, 100);
                     push(page);
                 }},
                {"gold_mine_risen",
                 [] {
                     addWidgetToCurWindow(
                         make<HeroAltarPopView>(LvUp{LvUpType::Build, Build_Cate::Build_Gold, {1, 2}}),
                         Layer::Windows);
                 }},
            }};
}
