#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/TextField.h"
#include "game/core/ObjectId.h"
#include "game/ui/WindowBase.h"
#include <optional>
#include <string>

// The player hasn't chosen a name yet.
bool bearsDefaultName();

// A new name for the player or, when it is given, for the city. It closes when the server agrees.
class ChangeNameWindow : public WindowBase
{
public:
    explicit ChangeNameWindow(std::optional<ObjectId> city = std::nullopt, const std::string &title = "");

private:
    void playOver() override;
    void typed();
    void update(std::string text);
    void confirm();
    void renamed();

    std::optional<ObjectId> city;
    Part<Label> lab_tip{this, "lab_tip"}, lab_tip_2{this, "lab_tip_2"}, lab_count{this, "lab_count"};
    Part<TextField> edit_name{this, "edit_name"};
    Part<Button> btn_confirm{this, "btn_confirm"};
};
