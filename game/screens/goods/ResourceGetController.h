#pragma once
#include "game/screens/goods/ResourceGetTab.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// Where there is more of a resource: the packages that the player has, and those on sale.
class ResourceGetController : public SimpleControllerBase
{
public:
    explicit ResourceGetController(int resource) : resource(resource) {}
    // Where gains of a resource fly to.
    Node *getResImg(int resource) const { return tabs->getResImg(resource); }

private:
    void loadView() override;
    TableViewController::Rows GetAllResourceCell() const;

    int resource;
    Ref<ResourceGetTab> tabs;
    Ref<TableViewController> list;
};
