/*
 * One row class serves two lists: the type handed to setData decides the texts, the bar and what
 * the button does, while the player himself is drawn by fill in both cases.
 */
#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "engine/widget/ProgressBar.h"
#include "game/model/alliance/activities/AllianceHelp.h"
#include "game/screens/alliance/PlayerRow.h"
#include "game/ui/widgets/PlayerPortrait.h"

// Wraps a bare player id in a type of its own, so that it picks the right setData.
struct SlaveRequest {
    std::int64_t playerID = 0;
};

// A member who asks for help with a wait, or for slaves.
class AllianceHelpCell : public PlayerRow
{
public:
    AllianceHelpCell();
    void setData(const HelpRequest &);
    void setData(const SlaveRequest &);

private:
    void fill(const PlayerData *) override;
    void giveSlaves() const;

    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Sprite> img_post{this, "img_post"};
    Part<Label> lab_name{this, "lab_name"}, lab_kind{this, "lab_kind"}, lab_helps{this, "lab_helps"};
    Part<ProgressBar> bar_helps{this, "bar_helps"};
    Part<Button> btn_help{this, "btn_help"};
};
