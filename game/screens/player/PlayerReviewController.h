#pragma once
#include "game/model/player/CommentMgr.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/CommentCell.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableViewController.h"

// A comment on somebody's wall.
struct ReviewRow {
    PlayerComment message;
    std::int64_t wallOwner = 0;
    int vipLv = 0; // of its author, while VIP is active

    double height() const;
};

// On the own wall, a tap deletes it.
class PlayerReviewCell : public CommentCell
{
public:
    PlayerReviewCell();
    void setData(const ReviewRow &);

private:
    void askToDelete() const;

    ReviewRow row;
    Part<Panel> img_vip{this, "img_vip"};
    Part<Label> lab_vip{this, "lab_vip"}, lab_name{this, "lab_name"};
};

// What others have written to a player; everybody else can write, too.
class PlayerReviewController : public SimpleControllerBase
{
public:
    explicit PlayerReviewController(std::int64_t playerID);

private:
    void viewDidLoad() override;
    void wallLoaded();
    bool hasWritten(std::int64_t player) const;
    TableViewController::Rows GetAllResourceCell();

    std::int64_t playerID;
    bool loaded = false;
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
