#pragma once
#include "engine/text/Label.h"
#include "engine/widget/TextField.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include <string>
#include <string_view>

// A page on which the player writes a few lines for others: without emoji, forbidden words masked.
class TextEntryPage : public SimpleControllerBase
{
public:
    struct Look {
        std::string title, placeholder, button;
        std::size_t longest = 100; // letters; others count twice
        std::string_view place = "common_bk.csb";
    };

protected:
    explicit TextEntryPage(Look);
    // Gets a text that is more than blanks.
    virtual void post(const std::string &) = 0;

private:
    void viewDidLoad() override;
    void onCleanup() override { edit_comment->close(); }
    void update();

    const Look look;
    Part<TextField> edit_comment{this, "edit_comment"};
    Part<Label> lab_count{this, "lab_count"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
