/*
 * Shows progress in a layout that is made anew when the size changes. loadView() swaps the old
 * root for a new one and carries the percentage, the words, the clock and the light over, so a
 * caller needn't set them again. Later changes go straight to the bound parts, and setLBPercent()
 * also moves the light to the bar's head.
 */
#include "game/ui/widgets/LoadingBarBase.h"
#include "engine/layout/Layouts.h"

LoadingBarBase::LoadingBarBase(ConfigType type, Size size)
    : layout(type == conTypeNew ? "laodingbar_common_new.csb" : "laodingbar_common_2.csb"), configType(type)
{
    // A derived class isn't built yet, so the base's own version runs here; parts that such a
    // class adds are bound later with bindOwnParts().
    LoadingBarBase::loadView(size == Size{} ? Size{400, type == conTypeNew ? 22.0 : 32.0} : size);
}

LoadingBarBase::LoadingBarBase(std::string_view file, Size size)
    : layout(file), configType(conTypeNew), resizable(!(size == Size{}))
{
    LoadingBarBase::loadView(size);
}

void LoadingBarBase::loadView(Size size)
{
    // Read before the old root goes, because the binding below turns to the new nodes.
    const double percent = progressbar->percent();
    const std::string text = lab_countdown->text();
    if (root)
        root->removeFromParent();
    root = layouts().make(layout, size == Size{} ? std::nullopt : std::optional(size));
    root->setAnchor(0, 0);
    root->setPosition(0, 0);
    addChild(root);
    // The setSize() of this class could call loadView() again.
    Node::setSize(root->size());

    bind(*root);
    if (lit) {
        // The former light hung on the former bar, so the new bar needs its own.
        light = make<Particles>(configType == conTypeNew ? "jindutiaolizi2" : "jindutiaolizi1");
        if (progressbar->isMirrored())
            light->setGravity({60, 0});
        progressbar->addChild(light);
    }
    setClock(clock);
    refreshView(percent, text);
}

void LoadingBarBase::setSize(Size size)
{
    // A bar that took its size from a named layout ignores other sizes.
    if (resizable && !(size == this->size()))
        loadView(size);
}

void LoadingBarBase::refreshView(double percent, const std::string &text)
{
    setLBPercent(percent);
    setLBText(text);
}

void LoadingBarBase::setLBPercent(double percent)
{
    progressbar->setPercent(percent);
    if (!light)
        return;
    // An empty or a full bar has no moving end to light.
    light->setVisible(progressbar->percent() > 0 && progressbar->percent() < 100);
    light->setPosition(progressbar->head());
}

void LoadingBarBase::setLBText(const std::string &text)
{
    lab_countdown->setText(text);
}

void LoadingBarBase::removeLightEffect()
{
    // Remembered, so that the next loadView() doesn't bring the light back.
    lit = false;
    if (light)
        light->removeFromParent();
    light = nullptr;
}

void LoadingBarBase::setClock(bool on)
{
    clock = on;
    // A layout may do without a clock.
    if (Node *image = root->find("img_clock"))
        image->setVisible(on);
}
