#pragma once
#include "engine/text/Label.h"
#include "engine/widget/TextField.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/CommonBottomLayer.h"

// Writes a comment on a player's wall.
class PlayInputDiscussController : public SimpleControllerBase
{
public:
    explicit PlayInputDiscussController(std::int64_t playerID);

private:
    void viewDidLoad() override;
    void onCleanup() override { edit_comment->close(); }
    void inserted();
    void mask();
    void update();
    void post();

    std::int64_t playerID;
    std::string accepted, withoutEmoji; // the latest texts that could stay
    Part<TextField> edit_comment{this, "edit_comment"};
    Part<Label> lab_count{this, "lab_count"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
