#include "game/screens/home/BottomPopControl.h"
#include "engine/app/Display.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/time/fade.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/sounds.h"
#include "game/core/global.h"
#include "game/core/sound.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/home/AllTimeQueueView.h"
#include "game/screens/home/AttackAlarm.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/tutorial/guideOverlays.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/Celebration.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/widgets/LayoutNode.h"
#include <algorithm>

namespace
{

// Where the room begins that neither a reward, the adviser nor the running times need: at the screen's head
// while a window is open or a lesson runs, under who marches on the player; else above the times.
double freeFrom(double height)
{
    constexpr double Gap = 6;
    if (foremostWindow() || newGuideMgr().isGuideing())
        return AttackAlarm::freeBelow() - height - Gap;
    const AllTimeQueueView *timers = gMainLayer() ? gMainLayer()->timers() : nullptr;
    if (!timers || gNavigationController()->GetLayerLength() > 0)
        return 0;
    const Rect taken = timers->area();
    return taken.y + taken.height + Gap;
}

class BottomPopLayer : public LayoutNode
{
public:
    BottomPopLayer(const std::string &title, const std::string &text, std::optional<Color> color,
                   const std::string &picture, double higher)
    {
        UseCSBFile("huo_de_wu_pin.csb");
        setName("BottomPopLayer");
        lab_title->setText(title);
        lab_desc->setText(text);
        if (color) {
            lab_title->setColor(*color);
            lab_desc->setColor(*color);
        }
        img_icon->setPicture(picture);
        setPosition(0, higher);
        keepClear();
        everyFrame([this](double) {
            if (keepClear() > panel_news->height())
                fadeOver(); // a window has opened: nothing leaps over the screen
        });
        // A page's title may stand below: on their way in and out the words are a little fainter than their
        // ground, so that neither is read through the other.
        const auto pass = [](Node &part, Ease in = Ease::Linear, Ease out = Ease::Linear) {
            constexpr double Fade = 0.5;
            part.setOpacity(0);
            part.run(sequence(ease(in, fadeIn(Fade)), wait(BottomPopControl::Rhythm - 2 * Fade),
                              ease(out, fadeOut(Fade))));
        };
        pass(*panel_news, Ease::SineOut, Ease::SineIn);
        pass(*lab_title);
        pass(*lab_desc);
        pass(*img_icon);
        run(sequence(wait(BottomPopControl::Rhythm), vanish()));
    }

private:
    // Tells how far it has moved.
    double keepClear()
    {
        const Rect box = panel_news->worldBox();
        const double rise = std::max(0.0, freeFrom(box.height) - box.y);
        panel_news->setPosition(panel_news->position() + Vec2{0, rise});
        return rise;
    }

    Part<Panel> panel_news{this, "panel_news"};
    Part<Label> lab_title{this, "lab_title"}, lab_desc{this, "lab_desc"};
    Part<Sprite> img_icon{this, "img_icon"};
};

}

BottomPopControl &bottomPopControl()
{
    static BottomPopControl instance;
    return instance;
}

void BottomPopControl::setPopInfo(const std::string &title, const std::string &text,
                                  std::optional<Color> color, const std::string &picture)
{
    add({title, text, color, picture});
}

void BottomPopControl::alarm(const std::string &title, const std::string &text)
{
    add({title, text, COLOR_SERVER_FULL, "icon_mail_fighting.png", true});
}

void BottomPopControl::add(News news)
{
    if (global().gameStatus != gameStatusEnum::Home)
        return;
    const bool isAlarm = news.isAlarm;
    waiting.insert(isAlarm ? waiting.begin() : waiting.end(), std::move(news));
    if (cycle.active())
        return;
    constexpr double Moment = 0.5; // in which a celebration of the same thing begins
    const auto begin = [this] {
        cycle = scheduler().every(Rhythm, [this] { showNext(); });
        showNext();
    };
    if (isAlarm)
        begin();
    else
        cycle = scheduler().after(Moment, begin);
}

void BottomPopControl::stopBottomPop()
{
    waiting.clear();
    cycle.end();
}

void BottomPopControl::showNext()
{
    if (waiting.empty())
        return cycle.end();
    const bool hidesReward = newGuideMgr().isGuideing() && seesReward(); // or the number that it flies to
    if (!waiting.front().isAlarm && (hidesReward || dynamic_cast<Celebration *>(foremostWindow())))
        return;
    const News news = std::move(waiting.front());
    waiting.pop_front();
    if (news.isAlarm)
        playSoundDeffect(Sound::Alarm);
    constexpr double Higher = 20; // than other news
    addWidgetToCurWindow(
        make<BottomPopLayer>(news.title, news.text, news.color, news.picture, news.isAlarm ? Higher : 0),
        Layer::News);
}
