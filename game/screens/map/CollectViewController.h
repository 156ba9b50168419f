#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// The player's bookmarks: a tap on one leads there.
class CollectViewController : public SimpleControllerBase
{
private:
    void loadView() override;
    TableViewController::Rows bookmarks() const;

    Ref<Node> empty;
    Ref<TableViewController> list;
};
