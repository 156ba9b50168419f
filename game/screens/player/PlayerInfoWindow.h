#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/PlayerPortrait.h"
#include <optional>
#include <string>

// What can be done about another player, from wherever he is named: look at him, write, block, go to his
// city.
class PlayerInfoWindow : public WindowBase
{
public:
    struct About {
        std::int64_t oplayerID = 0;
        std::string oplayeName;
        std::optional<Vec2> point; // the city's tile
        int portrait = 0;          // where it is known without his record
    };
    explicit PlayerInfoWindow(const About &, bool isHidePos = true);

protected:
    // Those of other kingdoms can only be read of.
    void disableAll();
    // By what the public records say, before the server has been asked.
    void allowInvitationAtOnce();
    void openProfile();
    // The player wants to see a profile whose record hasn't come.
    virtual void awaitRecord() {}

    const About about;
    Part<Button> btn_info{this, "btn_info"};

private:
    void allowInvitation();
    void invite();
    void openInfo();
    void askToBlock();
    void gotoCity();

    const bool isHidePos;
    bool foreign = false;
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Label> lab_name{this, "lab_name"};
    Part<Button> btn_invite{this, "btn_invite"}, btn_mail{this, "btn_mail"}, btn_shield{this, "btn_shield"},
        btn_goto{this, "btn_goto"};
};

// The same from rankings, the hall of fame and the throne, which list players of every kingdom.
class RankPlayerInfoWindow : public PlayerInfoWindow
{
public:
    RankPlayerInfoWindow(const About &, const std::string &kingdom);

private:
    void awaitRecord() override;
    void onCleanup() override { record.end(); }

    Subscription record;
};
