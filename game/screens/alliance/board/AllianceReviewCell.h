#pragma once
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/ui/widgets/AllianceBadge.h"
#include "game/ui/widgets/CommentCell.h"
#include "game/ui/widgets/PlayerPortrait.h"

// An entry of an alliance's board, beside its author's face and his alliance's badge.
class AllianceReviewCell : public CommentCell
{
public:
    struct Row {
        std::int64_t aid = 0, messageID = 0;
        bool opens = false; // a tap offers what can be done about it

        double height() const;
    };

    AllianceReviewCell();
    void setData(const Row &);

private:
    void showAuthor();
    void tapped() const;

    Row row;
    BoardEntry entry;
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<AllianceBadge> badge{this, "badge"};
    Part<Label> lab_name{this, "lab_name"}, lab_time{this, "lab_time"};
};
