/*
 * Gives a full-screen scene its name and size and, on Android, listens for the back key.
 */
#include "game/ui/GameScene.h"
#include "engine/app/Display.h"
#include "engine/phone/Phone.h"
#include "engine/tree/Stage.h"
#include "game/core/text/I18n.h"

GameScene::GameScene(const char *name)
{
    setName(name);
    setSize(display().size);
}

void GameScene::onEnter()
{
    if (!phone().isAndroid())
        return;
    after(0.5, [this] {
        keep(stage().onKey([this](std::string_view key) {
            if (key == "back")
                backKey();
        }));
    });
}

void GameScene::askToLeave()
{
    // Sets the flag and tests its old value in one go, so pressing the key again while the
    // question is open doesn't ask twice.
    if (std::exchange(asking, true))
        return;
    // Buttons count from 1, so 1 is "yes". The scene is held weakly, as it may be gone before the
    // answer comes; leaving works even then.
    phone().alert.show(i18n("tip_default_title"), i18n("isExit"), {i18n("yes"), i18n("no")},
                       [scene = Weak<GameScene>(this)](int button) {
                           if (const auto self = scene.lock())
                               self->asking = false;
                           if (button == 1)
                               phone().outside.leaveGame();
                       });
}
