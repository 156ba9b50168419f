#pragma once
#include "engine/widget/TextField.h"
#include "game/screens/alliance/manage/ManagePage.h"
#include "game/screens/alliance/pickers.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include <string>

// Whether players join without being accepted. Each tap is sent at once; the record has the last word.
class AllianceSetRecruitController : public LayoutNode
{
public:
    AllianceSetRecruitController();

private:
    void show(bool open);
    void showStored();

    bool isOpen = true;
    Part<Button> btn_recruit{this, "btn_recruit"};
};

// The alliance's description as it is typed, and as it will be sent.
class AllianceDescribeController : public LayoutNode
{
public:
    AllianceDescribeController();
    void setText(const std::string &);
    const std::string &text() const { return edit_introduction->text(); }

private:
    void changed();

    Part<TextField> edit_introduction{this, "edit_introduction"};
    Part<Label> lab_count{this, "lab_count"};
};

// Where the leader sets recruitment, language, badge and description. Its button waits for the alliance's
// record.
class AllianceSettingsController : public ManagePage
{
private:
    void loadView() override;
    void fillOnce();
    void save() const;

    bool filled = false;
    Part<AllianceLanguageController> language{this, "language"};
    Part<AllianceSignController> badge_picker{this, "badge_picker"};
    Part<AllianceDescribeController> description{this, "description"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
