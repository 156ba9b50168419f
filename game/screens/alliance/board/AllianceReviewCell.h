#pragma once
#include "engine/widget/Button.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/ui/widgets/AllianceBadge.h"
#include "game/ui/widgets/TableCell.h"

// An entry of an alliance's board, under its author's badge. It can be read in the player's language.
class AllianceReviewCell : public TableCell
{
public:
    struct Row {
        std::int64_t aid = 0, messageID = 0;
        bool opens = false; // a tap offers what can be done about it
    };

    static double heightOf(const Row &);

    AllianceReviewCell();
    void setData(const Row &);

private:
    void showAuthor();
    void translate();
    void tapped() const;

    Row row;
    BoardEntry entry;
    bool translated = false;
    Part<Panel> panel_cell{this, "panel_cell"};
    Part<Node> panel_head{this, "panel_head"};
    Part<AllianceBadge> badge{this, "badge"};
    Part<Label> lab_name{this, "lab_name"}, lab_time{this, "lab_time"}, lab_content{this, "lab_content"};
    Part<Button> btn_translate{this, "btn_translate"};
};
