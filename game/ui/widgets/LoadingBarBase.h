#pragma once
#include "engine/effect/Particles.h"
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/ProgressBar.h"
#include <string>
#include <string_view>

// A bar that fills up from 0 to 100 percent, with a few words on it and a light that rides on its end.
class LoadingBarBase : public Node, public Parts
{
public:
    enum ConfigType {
        conTypeBase = 1,
        conTypeNew = 2, // slimmer, for rows and cards
    };
    explicit LoadingBarBase(ConfigType = conTypeBase, Size = {});
    // In another layout, which has a "progressbar" and a "lab_countdown". Without a size it keeps its own.
    explicit LoadingBarBase(std::string_view layout, Size = {});

    void refreshView(double percent, const std::string &text);
    void setLBPercent(double percent);
    void setLBText(const std::string &);
    // A clock before the words.
    void setClock(bool);
    void removeLightEffect();

    void setSize(Size) override;
    using Node::setSize;

protected:
    // Makes the layout anew for this size, with all declared parts.
    virtual void loadView(Size);
    // For the constructor of a bar with more parts than its base knew when it loaded them.
    void bindOwnParts() { bind(*root); }
    // Wide enough for words before a time.
    bool isWordy() const { return configType == conTypeBase && !clock; }

private:
    std::string layout;
    ConfigType configType = conTypeBase;
    Ref<Node> root;
    Part<ProgressBar> progressbar{this, "progressbar"};
    Part<Label> lab_countdown{this, "lab_countdown"};
    Ref<Particles> light;
    bool resizable = true, lit = true, clock = false;
};
