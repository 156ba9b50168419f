#pragma once
#include "game/core/ObjectId.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"
#include <optional>
#include <string>

// What one of the special shops sells, for a player who needs it right now.
class PropGetController : public SimpleControllerBase
{
public:
    struct Shop {
        int managerid = 0;
        std::string title;              // empty: the shop's name
        bool isCanUse = false;          // what is bought here is used at once
        std::optional<ObjectId> heroid; // by this hero
    };
    explicit PropGetController(Shop wanted) : shop(std::move(wanted)) {}

private:
    void loadView() override;
    TableViewController::Rows GetAllResourceCell() const;

    Shop shop;
    Ref<TableViewController> list;
};

// Opens a shop over the open pages, for something that the player uses as soon as he has bought it.
void openGetMore(int shop);
