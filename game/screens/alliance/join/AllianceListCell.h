#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/model/alliance/AllianceInfo.h"
#include "game/ui/widgets/AllianceBadge.h"
#include "game/ui/widgets/LayoutNode.h"

// An alliance in a list, with what a player without one can do about it. Its badge leads to its page.
class AllianceListCell : public LayoutNode
{
public:
    enum class Kind {
        Ranked,      // join or apply
        Found,       // the same, but not while an application waits
        Application, // revoke
        Invitation,  // agree or refuse
    };
    struct Row {
        AllianceInfo alliance; // with its leader's name
        Kind kind = Kind::Ranked;
    };

    AllianceListCell();
    void setData(const Row &);

private:
    void showButtons(const Row &);

    std::int64_t aid = 0;
    Part<AllianceBadge> badge{this, "badge"};
    Part<Panel> panel_icon{this, "panel_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_leader{this, "lab_leader"},
        lab_language{this, "lab_language"}, lab_member{this, "lab_member"}, lab_power{this, "lab_power"},
        lab_kills{this, "lab_kills"}, lab_gift{this, "lab_gift"}, lab_state{this, "lab_state"};
    Part<Button> btn_join{this, "btn_join"}, btn_agree{this, "btn_agree"}, btn_refuse{this, "btn_refuse"},
        btn_revoke{this, "btn_revoke"};
};
