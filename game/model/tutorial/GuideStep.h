#pragma once
#include "engine/base/Geometry.h"
#include "game/core/constants/guides.h"
#include "game/model/tutorial/GuidePlace.h"
#include <algorithm>
#include <span>
#include <vector>

enum class GuideStepModel {
    model_dialogue = 1, // somebody speaks until he is tapped
    model_points = 2,   // nothing is shown; the player does as he was told
    model_shade = 3,    // a hole in a shade shows what to tap
    model_move = 4,     // the city scrolls somewhere
    model_wait = 5,     // until a screen or the server's answer is there
    model_sendCmd = 6,  // the server hears that the guide is finished
    model_toStep = 7,   // on in another guide
    model_play = 8,     // on at once
    model_delay = 9,    // the adviser shows something until a tap, or for so long as `delay` says
    model_d_and_s = 10, // she speaks, and a hole shows what to tap
    model_add_push = 11 // the phone asks whether the game may send notices
};
using enum GuideStepModel;

enum class GuideFigure { WOMAN = 1, OUTDOOR_ARMY = 2, HERO = 3 };
enum class GuideShape { Widget = 1, Circle = 2, Square = 3 };

// One line of a guide's script.
struct GuideStep {
    GuideStepModel model;
    GuidePlace place = GuidePlace::None; // to tap, to look at or to scroll to
    int key = 0;                         // of its text: 316 is guide_316
    GuideFigure type = GuideFigure::WOMAN;
    GuideShape shapeType = GuideShape::Widget;
    Vec2 offset;             // of the hole
    bool isMask = false;     // it is dark round the hole
    bool isClose = false;    // the speaker leaves afterwards
    bool isPierce = false;   // touches reach what lies under the shade
    bool isOptional = false; // where there is nothing to tap, the words alone will do, if there are any
    double delay = 0;        // seconds before the guide goes on
    bool isSwallow = false;  // no touch counts while it waits
    bool isAutoNext = false; // it waits for the widget of the next step
    bool isVital = false;    // if what it waits for doesn't come, the guide begins anew once
    bool isDeed = false;     // it waits for what the guide is about: whoever has done it isn't asked again
    struct {
        newGuideID id = op_NullCate;
        GuidePlace past = GuidePlace::None; // the player is there already, so the way there is left out
    } guide;
};

// Steps count from 1.
std::span<const GuideStep> guideScript(newGuideID);
std::vector<newGuideID> guidesTo(GuidePlace);
// How many steps a guide takes before the first one that says this, or that is about this place:
//     newGuideMgr().startGuide(op_World, stepsBefore(op_World, &GuideStep::key, 162));
template <class Value>
int stepsBefore(newGuideID guide, Value GuideStep::*part, Value value)
{
    const auto script = guideScript(guide);
    return int(std::ranges::find(script, value, part) - script.begin());
}
