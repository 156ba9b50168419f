/*
 * Drives the leader's screens by taps and typed text and checks the outcome in the local server's
 * world. SetUp founds the alliance inside a transaction and then seats anna at the client; the
 * tests press buttons, wait until the saved alliance shows the change, and go on from there. Both
 * tests are long chains in which later steps start from the state that earlier ones left, so
 * moving a block changes what the following ones find.
 */
#include "engine/widget/TextField.h"
#include "game/core/constants/alliance.h"
#include "game/core/constants/items.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/board/AllianceReviewController.h"
#include "game/ui/UINavigationController.h"
#include "localserver/alliance/membership.h"
#include "localserver/alliance/membershipRules.h"
#include "support/Sitting.h"
#include <algorithm>

namespace
{
// Anna leads an alliance of three; Carl and Dora apply, and are invited as well.
struct LeaderWalk : Sitting {
    // The world is filled before anna sits down, so her client starts with the members, applicants
    // and board entries in place. The one AllianceNameCard is for the renaming at the end of the
    // second test.
    void SetUp() override
    {
        const auto player = [&](const char *name) { return server.world.rolesOf(name).at(0); };
        server.world.transaction([&] {
            tutorial::AllianceInfoPB record;
            record.set_name("Roses");
            record.set_sign("ROS");
            record.set_isautojoin(0);
            aid = foundAlliance(*player("anna"), record);
            for (Player *member : {ben = player("ben"), eve = player("eve")})
                enterAlliance(*member, aid);
            saved::Alliance &roses = changeAlliance(server.world, aid);
            roses.clear_applicants();
            for (const char *name : {"carl", "dora"}) {
                roses.add_applicants(player(name)->id);
                roses.add_invited(player(name)->id);
            }
            writeOnBoard(*ben, aid, "Down with roses");
            writeOnBoard(*eve, aid, "Hurrah");
        });
        sitDown("anna", {{AllianceNameCard, 1}});
        advance(1);
    }
    // Looks the alliance up at each call, so a polling wait reads the current state; aid must be
    // set first.
    const saved::Alliance &alliance() { return *findAlliance(server.world, aid); }
    Player *ben = nullptr, *eve = nullptr;
    std::int64_t aid = 0;
};
}

TEST_F(LeaderWalk, DecidesAboutMembersAndGuests)
{
    open(AllianceApplicationPage);
    press("@alliance_application");
    // Index 1 is the second row, dora's, both here and for the invitations; the loop below expects
    // carl once and dora not at all in either list.
    press("btn_refuse", 1);
    EXPECT_TRUE(waitUntil([&] { return all("btn_refuse").size() == 1; }));
    press("@alliance_invited_player");
    press("btn_single", 1);
    EXPECT_TRUE(waitUntil([&] { return all("btn_single").size() == 1; }));
    for (const auto &left : {alliance().applicants(), alliance().invited()})
        for (const char *name : {"carl", "dora"})
            EXPECT_EQ(std::ranges::count(left, server.world.rolesOf(name).at(0)->id), name[0] == 'c') << name;

    // Opens the member page anew for each change. Index 1 has to be ben's row, since the name
    // isn't used to find the button.
    const auto manage = [&](std::initializer_list<const char *> buttons) {
        open(AllianceMemberPage);
        ASSERT_TRUE(reads("ben"));
        press("btn_action", 1);
        for (const char *button : buttons)
            press(button);
    };
    // Two steps up and two down bring ben back to plain member before he is put out.
    const std::pair<const char *, int> steps[] = {{"btn_rankup", AORG_APOS_ELITE},
                                                  {"btn_rankup", AORG_APOS_VICEPRESIDENT},
                                                  {"btn_rankdown", AORG_APOS_ELITE},
                                                  {"btn_rankdown", AORG_APOS_MEMBER}};
    for (const auto &[button, post] : steps) {
        manage({"btn_rank", button});
        EXPECT_TRUE(waitUntil([&] { return postOf(*ben) == post; })) << button;
    }
    manage({"btn_outof", "btn_left"});
    EXPECT_TRUE(waitUntil([&] { return !allianceOf(*ben); }));
    EXPECT_EQ(alliance().members_size(), 2);

    open(AllianceDemisePage);
    // With ben gone, eve is the one other member, so the first button is hers.
    press("btn_single");
    EXPECT_TRUE(reads(i18n("alliance_demise_notity", {{"name", eve->name()}})));
    press("btn_left");
    EXPECT_TRUE(waitUntil([&] { return postOf(*eve) == AORG_APOS_PRESIDENT; }));
}

TEST_F(LeaderWalk, KeepsTheBoardAndTheAlliancesLook)
{
    const auto entries = [&]() -> const auto &
    {
        return server.world.state<saved::Boards>().byalliance().at(aid).entries();
    };
    open(AllianceReviewPage);
    ASSERT_TRUE(reads("Down with roses"));
    const auto manage = [&](const char *words, const char *button) {
        ASSERT_TRUE(reads(words));
        advance(1);
        tapText(words);
        press(button);
    };
    // Blocking comes before deleting, because ben is reached through his own entry, which the
    // deletion removes.
    manage("Down with roses", "btn_shield");
    EXPECT_TRUE(
        waitUntil([&] { return alliance().blocked_size() == 1 && alliance().blocked(0) == ben->id; }));
    manage("Down with roses", "btn_delete");
    EXPECT_TRUE(waitUntil([&] { return entries().size() == 1 && !labelWith("Down with roses"); }));
    EXPECT_EQ(entries()[0].author(), eve->id);
    open(AllianceShieldPage);
    press("btn_single");
    EXPECT_TRUE(waitUntil([&] { return alliance().blocked().empty() && !shows("btn_single"); }));

    const std::int64_t others = foundAlliance(*server.world.rolesOf("fay").front(), {});
    for (int entry = 0; entry < 10; ++entry)
        writeOnBoard(*ben, others, "Hail");
    popToMain();
    openOver<AllianceReviewController>(others);
    ASSERT_TRUE(reads("Hail"));
    // The list is dragged before the comment is written, and the new line has to show all the
    // same.
    drag("list", {0, 100});
    press("@alliance_review");
    advance(1);
    ScreenTest::type("edit_comment", "Hello");
    press("@alliance_discuss_review");
    EXPECT_TRUE(waitUntil([&] { return !shows("edit_comment") && labelWith("Hello"); })) << "at the top";

    open(AllianceSettingsPage);
    // A copy, so it keeps the old settings, while now below is a reference and follows the record
    // as the changes land.
    const auto before = alliance().record();
    press("btn_recruit");
    EXPECT_TRUE(waitUntil([&] { return alliance().record().isautojoin() != before.isautojoin(); }));
    press("btn_next");
    press("btn_right");
    press("btn_up");
    ScreenTest::type("edit_introduction", "Thorns for all");
    press("@setting_change");
    press("@btn_title_sure");
    const auto &now = alliance().record();
    EXPECT_TRUE(waitUntil([&] { return now.topurl() != before.topurl(); }));
    EXPECT_NE(now.bottomurl(), before.bottomurl());
    EXPECT_NE(now.language(), before.language());
    EXPECT_EQ(now.introduction(), "Thorns for all");

    open(AllianceRenamePage);
    advance(1);
    ScreenTest::type("edit_name", "Thorns");
    ScreenTest::type("edit_sign", "THO");
    press("@alliance_change");
    press("btn_use");
    EXPECT_TRUE(waitUntil([&] { return alliance().record().sign() == "THO"; }));
    EXPECT_EQ(alliance().record().name(), "Thorns");
}
