#pragma once
#include "engine/widget/Button.h"
#include "game/screens/alliance/PlayerRowCell.h"
#include "game/ui/widgets/TableViewController.h"
#include <vector>

// A player, and what the alliance's leaders can do about him.
class AllianceApplicationCell : public PlayerRowCell
{
public:
    enum Type {
        Stranger,  // invite him
        Applicant, // agree or refuse
        Invited,   // revoke it
        Blocked,   // revoke it
        Heir,      // hand the alliance over to him
    };
    struct Row {
        Type type = Stranger;
        std::int64_t pid = 0;
    };

    AllianceApplicationCell();
    void setData(const Row &);

private:
    void showPlayer(const PlayerData &) override;
    void singleTapped();

    Type type = Stranger;
    Part<Label> lab_power{this, "lab_power"}, lab_kill{this, "lab_kill"}, lab_state{this, "lab_state"};
    Part<Button> btn_single{this, "btn_single"}, btn_agree{this, "btn_agree"}, btn_refuse{this, "btn_refuse"};
};

// A row for each of them but the own player.
TableViewController::Rows playerRows(AllianceApplicationCell::Type, const std::vector<std::int64_t> &players);
