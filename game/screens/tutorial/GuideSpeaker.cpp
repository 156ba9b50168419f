/*
 * Dresses the speaker of a guide and moves it through its steps. The constructor picks the figure
 * and the name, speak changes the text and plays either the entrance or just the bubble's pop, and
 * leave plays the exit before the guide manager goes on. keepClearOf can be called at any time
 * between, whenever the hole moves.
 */
#include "game/screens/tutorial/GuideSpeaker.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/constants/heroes.h"
#include "game/core/text/I18n.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/tutorial/GuideLT.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include <algorithm>

namespace
{
constexpr double PopTime = 0.82;
constexpr const char *Placeholder = "请检查多语言表";
constexpr const char *Names[] = {"guide_adviser", "guide_scout", "guide_king"};

// The next step darkens the screen, too: it doesn't get light in between.
bool staysDark()
{
    const auto script = guideScript(newGuideMgr().guide());
    const auto next = std::size_t(newGuideMgr().stepNumber());
    // The step number serves as the index of the next step without adding one: at step 3 this
    // reads script[3], the fourth. After the last step there is none, and the answer is false.
    return next < script.size() && script[next].isMask;
}
}

GuideSpeaker::GuideSpeaker(GuideFigure figure)
{
    load("guide_dialogue.csb");
    part("lady").setVisible(figure == GuideFigure::WOMAN);
    part("scout").setVisible(figure == GuideFigure::OUTDOOR_ARMY);
    if (figure == GuideFigure::HERO) {
        SpineAnimationCreate::standIn(part("img_people"), Aldric).setFlipped(layouts().isRightToLeft());
    }
    // The figures must count from 1 in the order of Names.
    part<Label>("lab_speaker").setText(i18n(Names[int(figure) - 1]));
    img_continue->run(forever(sequence(jumpBy(1, {}, 8, 3), wait(3))));
    lab_continue->run(forever(sequence(fadeTo(1, 90), fadeTo(0.5, 255), wait(1))));
}

void GuideSpeaker::speak(int key, const std::string &hint, std::function<void()> rested)
{
    lab_dialogue->setText(GuideLT::GetDes(key).value_or(Placeholder));
    showHint(hint);
    if (std::exchange(hasEntered, true))
        playTipAction();
    else
        playEnterAction();
    if (rested)
        run(sequence(wait(PopTime), call(std::move(rested))));
}

void GuideSpeaker::showHint(const std::string &hint)
{
    lab_continue->setText(hint);
    img_continue->setVisible(!hint.empty());
}

void GuideSpeaker::keepClearOf(const Rect &hole)
{
    constexpr double Gap = 40;
    const double height = panel_bg->height(), top = hole.y + hole.height;
    // `y` is the bubble's lower edge. With a bubble 300 high, a hole at 350 leaves it at 0; a hole
    // from 100 to 180 lifts it to 220, or less if the screen ends first.
    const double y = hole.y >= height ? 0 : std::min(top + Gap, display().height - height);
    panel_bg->setPosition(panel_bg->position().x, y + panel_bg->anchor().y * height);
}

void GuideSpeaker::leave()
{
    playExitAction([this] {
        removeFromParent();
        newGuideMgr().tapEnded();
    });
    // Comes after playExitAction, as it can only stop what already runs on the veil.
    if (staysDark())
        veil->stopActions();
    veil->setTouchEnabled(true); // a second tap mustn't lead away from the lesson
}
