#pragma once
#include "engine/effect/Particles.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/ProgressBar.h"

// A bar that fills up from 0 to 100 percent, with a few words on it and a light that rides on its end.
class LoadingBarBase : public Node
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
    // Makes the layout anew for this size.
    virtual void loadView(Size);
    Node &view() const { return *root; }
    // Wide enough for words before a time.
    bool isWordy() const { return configType == conTypeBase && !clock; }

private:
    std::string layout;
    ConfigType configType = conTypeBase;
    Ref<Node> root;
    Ref<ProgressBar> progressbar;
    Ref<Label> lab_countdown;
    Ref<Particles> light;
    bool resizable = true, lit = true, clock = false;
};
