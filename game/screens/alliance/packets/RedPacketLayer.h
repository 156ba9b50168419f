#pragma once
#include "engine/widget/Slider.h"
#include "game/ui/WindowBase.h"

// Where the player fills a red packet for the alliance.
class RedPacketLayer : public WindowBase
{
public:
    RedPacketLayer();

private:
    // A number with its slider and its two buttons.
    class Choice
    {
    public:
        Choice(int least, int most) : least(least), most(most), chosen(least) {}
        void bind(Node &window, int row, const char *picture);
        int value() const { return chosen; }

    private:
        void set(int value, bool moveSlider = true);

        const int least, most;
        int chosen;
        bool movingSlider = false;
        Ref<Label> label;
        Ref<Slider> slider;
    };
    void send();

    Choice redNum, CountNum; // shares, and gold
    Part<Button> btn_send{this, "btn_send"};
};
