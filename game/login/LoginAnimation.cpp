/*
 * Loads the login backdrop and sets a looping guard at half scale into its panel_figure.
 */
#include "game/login/LoginAnimation.h"
#include "engine/anim/Armature.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"

LoginAnimation::LoginAnimation()
{
    setSize(display().size);
    const Ref<Node> root = layouts().make("login.csb");
    addChild(root);

    auto guard = make<Armature>("vusk_N_1136_ren02");
    guard->setScale(0.5);
    // Measured on this node's own size, so setSize has to come first.
    guard->setPosition(width() * 0.7, height() * 0.36);
    guard->play("vusk_dav_N_1136", Play::Loop);
    root->find("panel_figure")->addChild(guard);
}
