#pragma once
#include "engine/text/Label.h"
#include "game/ui/UIViewController.h"

// A page on which the merchant says some words, in a band under the top bar.
class CommonController : public SimpleControllerBase
{
public:
    CommonController();
    void setDescription(const std::string &text) { lab_desc->setText(text); }

protected:
    Size room() const override;

private:
    Ref<Node> band;
    Ref<Label> lab_desc;
};
