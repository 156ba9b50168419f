#pragma once
#include "game/screens/forge/SmithyPage.h"
#include "game/screens/forge/forgeLook.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TableViewController.h"
#include <functional>

// All the player's gems or materials, with a few words on the chosen one; or all equipment, a tab for each
// post, where a tap hands the piece to whoever opened the page.
class ObjListController : public SmithyPage
{
public:
    explicit ObjListController(int category, std::function<void(ObjectId)> choose = nullptr);

private:
    void loadView() override;
    void addGuide();
    TableViewController::Rows GetAllResourceCell();
    void tapped(ObjectId);

    const int category;
    const std::function<void(ObjectId)> choose;
    GridChoice choice;
    Ref<TabBarThreeBtnLayer> tabs; // of equipment
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
