#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/heroes.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableViewController.h"

// The player chooses who takes a post, perhaps in another's place: the heroes at leisure, the fittest first.
// The page leaves when the server has agreed.
class HeroGoFightLayer : public SimpleControllerBase
{
public:
    explicit HeroGoFightLayer(City_Position post, ObjectId replaced = {}) : post(post), beHero(replaced) {}

private:
    void loadView() override;
    void onEnter() override;
    TableViewController::Rows GetAllResourceCell();
    void appoint(ObjectId hero);

    const City_Position post;
    const ObjectId beHero;
    Part<Node> panel_choice{this, "panel_choice"};
    Part<Label> lab_post{this, "lab_post"}, lab_character{this, "lab_character"};
    Part<Button> btn_more_info{this, "btn_more_info"};
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> empty{this, "empty"};
};
