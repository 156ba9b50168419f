#pragma once
#include "engine/tree/Sprite.h"
#include "game/core/ObjectId.h"
#include "game/ui/WindowBase.h"

// The two ways to be rid of a building: at once with a demolition charge, or for nothing in its time.
class DestroyOrDeconstructWindow : public WindowBase
{
public:
    explicit DestroyOrDeconstructWindow(ObjectId building);

private:
    void UpdateInfo();
    void btnDestroyCallBack();
    void btnDeconstructCallBack();

    const ObjectId building;
    Part<Label> lab_desc_1{this, "lab_desc_1"}, lab_own{this, "lab_own"}, lab_price{this, "lab_price"},
        lab_time{this, "lab_time"};
    Part<Node> img_left{this, "img_left"};
    Part<Sprite> img_item{this, "img_item"};
    Part<Button> btn_destroy{this, "btn_destroy"}, btn_deconstruct{this, "btn_deconstruct"};
};
