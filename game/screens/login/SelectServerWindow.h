#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/screens/login/ServerCellView.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"
#include <functional>

// All game servers, with the player's own on top. A tap on one chooses it; then, or with the way back, the
// window asks to be closed.
class SelectServerWindow : public LayoutNode
{
public:
    explicit SelectServerWindow(std::function<void()> close);

private:
    TableViewController::Rows GetAllResourceCell() const;
    void refresh();

    Ref<ServerCellView> default_server_view;
    Part<Sprite> img_game_icon{this, "img_game_icon"};
    Part<Node> panel_default{this, "panel_default"};
    Part<TableViewController> panel_list{this, "panel_list"};
    Part<Button> btn_return{this, "btn_return"};
};
