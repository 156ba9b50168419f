/*
 * Builds the band announcing a gain in power and plays it through once without further calls. It
 * unfolds in 0.2 seconds, a shine runs behind the words, and the shine's end starts the folding,
 * after which the node removes itself. Its cleanup reports to celebrations(), so that the layer is
 * dropped there as well.
 */
#include "game/screens/player/PowerUpWindown.h"
#include "engine/anim/Armature.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/constants/sounds.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/screens/player/Celebrations.h"
#include "game/screens/tutorial/guideOverlays.h"

PowerUpWindown::PowerUpWindown(std::int64_t risen, std::function<void(Vec2)> played)
{
    UseCSBFile("power_up_layer.csb");
    setAnchor(0.5, 0.5);
    letSee(*this);
    // Both texts must be set before the layout below, which measures the labels' widths.
    lab_title->setText(i18n("power_up"));
    lab_power->setText("+" + convertkDecimalStyle(risen));

    // Side by side, in the middle of the band.
    const Ref<Node> parts[] = {Ref<Node>(&*img_icon), Ref<Node>(&*lab_title), Ref<Node>(&*lab_power)};
    // In a band 600 wide, parts of 50, 200 and 100 leave 250 over, so x starts at 125 and the
    // centres fall on 150, 275 and 425. Mirrored, they fall on 450, 325 and 175.
    double x = (img_bg->width() - img_icon->width() - lab_title->width() - lab_power->width()) / 2;
    for (const Ref<Node> &part : parts) {
        const double middle = x + part->width() / 2;
        part->setAnchor(0.5, 0.5);
        part->setPosition(layouts().isRightToLeft() ? img_bg->width() - middle : middle,
                          img_bg->height() / 2);
        x += part->width();
    }

    playSoundDeffect(Sound::PowerUp);
    img_bg->setAnchor(0.5, 0.5);
    img_bg->setPosition(size().center());
    img_bg->setScale({1, 0});
    img_bg->run(sequence(ease(Ease::SineOut, scaleTo(0.2, 1)), call([this, played = std::move(played)] {
                             auto shine = make<Armature>("zhanlitisheng_gai");
                             shine->setPosition(img_bg->size().center());
                             shine->onComplete([this, played](auto &) {
                                 img_bg->run(sequence(ease(Ease::SineOut, scaleTo(0.2, Vec2{1, 0})),
                                                      call([this] { removeFromParent(); })));
                                 // Called as the folding starts, not after it, while the band
                                 // still has its position.
                                 played(position());
                             });
                             shine->play("Animation1", Play::Once);
                             img_bg->addChild(shine, -1); // behind the words
                         })));
}

void PowerUpWindown::onCleanup()
{
    celebrations().removePowerUpLayer(*this);
}
