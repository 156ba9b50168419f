#pragma once
#include "engine/tree/Sprite.h"
#include "game/core/TimeInfo.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/CountControls.h"
#include <functional>
#include <memory>
#include <string>

// The window in which the player chooses how many of a thing to use, buy or combine:
//   make<ResourceUseLayer>(ResourceUseLayer::Contents{
//       .itemId = item, .count = owned, .maxNum = owned,
//       .callback = [=](std::int64_t count) { bagMgr().UseGood(item, count); }})->open(Layer::UpperWindows);
class ResourceUseLayer : public WindowBase
{
public:
    enum BuyType { Use, Buy, Combine }; // what is bought to be used is used, too
    struct Contents {
        std::string title; // empty: what is done
        std::int64_t itemId = 0;
        BuyType buyType = Use;
        std::int64_t count = 0; // owned
        std::int64_t slideNum = 1, maxNum = 10;
        double price = 0;                     // of one; what is owned costs nothing
        std::shared_ptr<const TimeInfo> wait; // that it makes shorter
        std::function<void(std::int64_t count)> callback;
    };
    explicit ResourceUseLayer(Contents);

    // What is paid with, where it isn't gold.
    void setImg(std::int64_t currency);

private:
    void showThing();
    void refresh();
    void followWait();
    void act();

    Contents contents;
    CountControls amount{this, CountControls::Rounding::Nearest, {"slider_train_num", "btn_down", "btn_up"}};
    Part<Panel> img_item_bg{this, "img_item_bg"};
    Part<Sprite> img_item_icon{this, "img_item_icon"};
    Part<Label> lab_desc{this, "lab_desc"}, lab_detail{this, "lab_detail"}, lab_own{this, "lab_own"},
        lab_num{this, "lab_num"}, lab_saved{this, "lab_saved"}, lab_Use{this, "lab_Use"},
        lab_gold{this, "lab_gold"};
    Part<Node> Panel_SliderBar{this, "Panel_SliderBar"};
    Part<Button> btn_use{this, "btn_use"};
};
