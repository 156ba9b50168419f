#include "game/screens/login/LoginAnimation.h"
#include "engine/app/Display.h"
#include "engine/draw/Pictures.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/ui/effects/nodeEffects.h"
#include <algorithm>

namespace
{
constexpr const char *Figures = "figures";

void postGuard(Node &valley)
{
    valley.addChild(playing("vusk_N_1136_ren02", {457, 543}, 0.42, "vusk_dav_N_1136"));
}
}

LoginAnimation::LoginAnimation()
{
    setSize(display().size);
    const Ref<Node> root = layouts().make("login.csb", std::nullopt, {"img_cloud"});
    addChild(root);

    // On a short screen the castle moves up, clear of what stands at the foot. A tall one is filled.
    const Ref<Node> valley = root->find("img_bk");
    if (!valley)
        return;
    valley->setPosition(display().cx, display().cy + std::max(0.0, valley->height() - height()) * 0.15);
    valley->setScale(std::max(1.0, height() / valley->height()));
    for (const Ref<Node> &cloud : valley->children())
        drift(*cloud);

    // The program's first picture doesn't wait for him.
    if (pictures().loaded(Figures))
        postGuard(*valley);
    else
        pictures().loadInBackground(Figures, [place = Weak<Node>(valley)] {
            if (const Ref<Node> valley = place.lock())
                postGuard(*valley);
        });
}

// Slowly across the sky, and in again from its other side.
void LoginAnimation::drift(Node &cloud)
{
    constexpr double Speed = 9; // points a second
    const double edge = cloud.width() * cloud.scale().x / 2, end = width() + edge;
    const Vec2 height{0, cloud.position().y};
    cloud.run(sequence(moveTo((end - cloud.position().x) / Speed, Vec2{end, 0} + height),
                       call([this, &cloud, edge, height] {
                           cloud.setPosition(Vec2{-edge, 0} + height);
                           drift(cloud);
                       })));
}
