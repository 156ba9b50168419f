#include "game/screens/tasks/wall/GetMedalView.h"
#include "engine/effect/Particles.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/tasks/wall/medalLooks.h"

GetMedalView::GetMedalView(int achievementID)
{
    addChild(layouts().make("medal_obtained.csb"));
    bind(*this);
    const int level = achievementLevel(achievementID);
    showEmblem(*this, achievementID, level);
    lab_name->setText(i18n("medal_obtained_name", {{"name", DescriptionLT::GetName(achievementID)}}));
    lab_content->setText(i18n("medal_content", {{"num", level}}));

    veil->setPressFeedback(false);
    veil->onTap([this] { close(); });
    gViewEvent().addBackSecondEventView(this, [this] { close(); });
    btn_get->onTap([this, achievementID] {
        btn_get->setEnabled(false);
        taskMgr().GetTaskReward(achievementID);
        close();
    });
    card->setScale(0);
    card->run(sequence(ease(Ease::SineIn, scaleTo(0.4, 1.2)), ease(Ease::SineOut, scaleTo(0.15, 1)),
                       call([this] { shine(); })));
}

void GetMedalView::shine()
{
    isOpen = true;
    rays->setVisible(true);
    rays->run(forever(rotateBy(3, 360)));
    const auto burst = make<Particles>("hdwp_1");
    burst->setPosition(card->size().center());
    card->addChild(burst);
}

void GetMedalView::close()
{
    if (std::exchange(isOpen, false))
        card->run(sequence(ease(Ease::SineOut, scaleTo(0.15, 1.1)), ease(Ease::SineIn, scaleTo(0.35, 0)),
                           call([this] { removeFromParent(); })));
}
