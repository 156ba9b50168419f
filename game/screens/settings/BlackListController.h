#pragma once
#include "engine/widget/Button.h"
#include "game/screens/alliance/PlayerRowCell.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableViewController.h"

// A player who is blocked, with the button that ends it.
class BlackListCell : public PlayerRowCell
{
public:
    BlackListCell();
    void setData(std::int64_t player)
    {
        btn_revoke->setTakes(player);
        setPlayer(player);
    }

private:
    void showPlayer(const PlayerData &) override;

    Part<Label> lab_power{this, "lab_power"}, lab_kill{this, "lab_kill"};
    Part<Button> btn_revoke{this, "btn_revoke"};
};

// The players of whom this one doesn't want to hear: their chat and mail are hidden.
class BlackListController : public SimpleControllerBase
{
    void loadView() override;

    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
