#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"

struct MoreHelpEntry {
    const char *name, *icon; // the name by its key
    void (*listener)();
};

class MoreHelpCell : public LayoutNode
{
public:
    MoreHelpCell();
    void setData(const MoreHelpEntry &);

private:
    Part<Panel> panel_entry{this, "panel_entry"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"};
};

// The "more" menu: the player's own pages, and help from outside the game.
class MoreHelpController : public SimpleControllerBase
{
    void loadView() override;
    void onEnter() override;
    void onCleanup() override;
    TableViewController::Rows GetAllResourceCell() const;

    Part<TableViewController> list{this, "list"};
};

// Opens the phone's help desk, and tells it who asks.
void askForHelp();
