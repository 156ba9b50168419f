#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/ui/UIViewController.h"
#include <string>
#include <string_view>

// A page on which the merchant says some words, in a band under the top bar.
class CommonController : public SimpleControllerBase
{
public:
    CommonController();
    void setDescription(const std::string &text) { lab_desc->setText(text); }
    // In place of the merchant's.
    void setFace(std::string_view picture) { band->part<Sprite>("img_face").setPicture(picture); }

protected:
    Size room() const override;

private:
    Ref<Node> band;
    Ref<Label> lab_desc;
};
