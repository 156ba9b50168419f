#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/constants/heroes.h"
#include "game/ui/effects/Celebration.h"
#include <functional>
#include <string>

// Shows the player something that has been won, over the whole screen: two banners fly apart, and it appears
// between them. Once it is there, a tap anywhere or the back key closes the popup.
class PopWindownBase : public Celebration
{
public:
    // Over the running scene, without waiting for other popups.
    void open();

protected:
    // Without a title, that of its kind.
    explicit PopWindownBase(PopWindownType, const std::string &title = "");

    // The banners have arrived. The content comes in, and calls settle() when it may be closed.
    virtual void loadItem() = 0;

    void showTip(const std::string &text);
    // Fades the content in; then it may be closed.
    void fadeContentIn(std::function<void()> then);
    // A hero who greets the player, over his name.
    void addHero(std::int64_t kind);
    // Under the content.
    void addNameLine(const std::string &name, Color);

    Part<Node> panel_content{this, "panel_content"};
    Part<Label> lab_tip{this, "lab_tip"};
    Part<Button> btn_sure{this, "btn_sure"}, btn_again{this, "btn_again"};

private:
    void playOpenAction(double top, double bottom);
    void leave() override;

    Ref<Node> effNode;
    Part<Node> panel_container{this, "panel_container"}, panel_foot{this, "panel_foot"},
        img_top{this, "img_top"}, img_bottom{this, "img_bottom"}, img_halo{this, "img_halo"};
    Part<Label> lab_title{this, "lab_title"};
};
