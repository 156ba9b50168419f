#include "game/screens/home/BottomPopControl.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "game/core/global.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/widgets/TableCell.h"

namespace
{

constexpr double Rhythm = 3;

class BottomPopLayer : public TableCell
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
        setOpacity(0);
        run(sequence(fadeIn(0.5), wait(Rhythm - 1), fadeOut(0.5), vanish()));
    }

private:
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
                                  std::optional<Color> color, const std::string &picture, double higher)
{
    if (global().gameStatus != gameStatusEnum::Home)
        return;
    waiting.push_back({title, text, color, picture, higher});
    if (cycle.active())
        return;
    showNext();
    cycle = scheduler().every(Rhythm, [this] { showNext(); });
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
    const News news = std::move(waiting.front());
    waiting.pop_front();
    constexpr int aboveWindows = 107;
    addWidgetToCurWindow(
        make<BottomPopLayer>(news.title, news.text, news.color, news.picture, news.higher), aboveWindows);
}
