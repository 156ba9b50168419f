#pragma once
#include "game/core/ObjectId.h"
#include <memory>

class Button;
class TimeInfo;

// The one thing that helps a running time now: to finish it for nothing, to ask the alliance for help, or to
// make it shorter.
enum class Hurry { Free, Help, SpeedUp };
Hurry hurryOf(const TimeInfo &);

// The button says it ...
void showHurry(Button &, Hurry, const char *style = "button_small");
// ... and does it. What is for nothing is a building of the city.
void hurry(Button &, const std::shared_ptr<const TimeInfo> &, ObjectId building = {});
