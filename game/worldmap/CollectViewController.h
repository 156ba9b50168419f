#pragma once
#include "game/screens/UIViewController.h"
#include "game/widgets/TableViewController.h"

// The player's bookmarks: a tap on one leads there.
class CollectViewController : public SimpleControllerBase
{
private:
    void loadView() override;
    TableViewController::Rows bookmarks() const;

    Ref<Node> empty;
    Ref<TableViewController> list;
};
