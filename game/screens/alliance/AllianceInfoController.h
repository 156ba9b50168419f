#pragma once
#include "engine/widget/ListView.h"
#include "game/screens/alliance/AllianceCardPage.h"
#include "game/screens/alliance/AllianceStatistics.h"
#include <functional>

// Any alliance as everybody may see it; a player who has none can join or apply here.
class AllianceInfoController : public AllianceCardPage
{
public:
    // With the player through whom the way led here, if there is one. Without an alliance it is the player's
    // own, with a button to write to its leader.
    explicit AllianceInfoController(std::int64_t aid = 0, std::int64_t PlayerID = 0);

private:
    void loadView() override;
    void viewDidLoad() override;
    void refresh();
    void showStatistics();
    // Its taps count once the alliance's record is there.
    void onTapWithRecord(Button &, std::function<void(const AllianceInfo &)>);

    const bool fromMe;
    const std::int64_t aid, PlayerID;
    Ref<AllianceStatistics> statistics;
    Part<Button> btn_apply{this, "btn_apply"}, btn_review{this, "btn_review"}, btn_member{this, "btn_member"},
        btn_mail{this, "btn_mail"};
    Part<Label> lab_introduction{this, "lab_introduction"};
    Part<ListView> list{this, "list"};
};

// Makes a button say what a player without an alliance can do about this one.
void showEntry(Button &, const AllianceInfo &);
