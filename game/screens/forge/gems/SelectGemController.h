#pragma once
#include "game/core/constants/heroes.h"
#include "game/screens/forge/SmithyPage.h"
#include "game/screens/forge/forgeLook.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableViewController.h"
#include <optional>

// The gems that may go into an empty socket; the highest is chosen at first.
class SelectGemController : public SmithyPage
{
public:
    // Without a post, that for which the piece is made.
    SelectGemController(ObjectId equipment, int socket, std::optional<City_Position>);

private:
    void loadView() override;
    TableViewController::Rows GetAllResourceCell();
    void btnObjCallback(ObjectId gem);
    void selectButtonCallBack();
    void addGuide();

    const ObjectId equipment;
    const int socket;
    const City_Position pos;
    GridChoice choice;
    Part<TableViewController> list{this, "list"};
    Part<Node> panel_main{this, "panel_main"};
    Part<EmptyListLayer> nothing{this, "nothing"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
