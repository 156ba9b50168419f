#include "engine/base/find.h"
#include "game/model/tutorial/GuideStep.h"
#include <map>

namespace
{
using enum GuideFigure;
using enum GuideShape;

GuideStep say(int key, GuideFigure speaker = WOMAN)
{
    return {.model = model_dialogue, .key = key, .type = speaker, .isClose = true};
}

// The speaker stays for the next sentence.
GuideStep begin(int key, GuideFigure speaker = WOMAN)
{
    return {.model = model_dialogue, .key = key, .type = speaker};
}

GuideStep point(GuideShape shape = Widget)
{
    return {.model = model_shade, .shapeType = shape, .isMask = true};
}

GuideStep ask(int key, GuideShape shape = Widget, Vec2 offset = {})
{
    return {.model = model_d_and_s,
            .key = key,
            .shapeType = shape,
            .offset = offset,
            .isMask = true,
            .isClose = true};
}

// She stays, and the guide goes on at the tap.
GuideStep askAndStay(int key)
{
    return {.model = model_d_and_s, .key = key, .isMask = true};
}

GuideStep showOff(int key)
{
    return {.model = model_delay, .key = key, .isMask = true, .delay = 2};
}

GuideStep ifThere(GuideStep step)
{
    step.isOptional = true;
    return step;
}

GuideStep orAnew(GuideStep step)
{
    step.isVital = true;
    return step;
}

GuideStep untilDone(GuideStep step)
{
    step.isDeed = true;
    return step;
}

GuideStep goOn(newGuideID guide, int after = 0)
{
    return {.model = model_toStep, .guide = {guide, after}};
}

constexpr GuideStep scroll{model_move}, report{model_sendCmd}, nothing{model_play};
constexpr GuideStep waitForGame{.model = model_wait, .isSwallow = true};
constexpr GuideStep waitForPlayer{model_wait};
constexpr GuideStep waitForWidget{.model = model_wait, .isSwallow = true, .isAutoNext = true};
constexpr Vec2 Roof{0, 20};

using Scripts = std::map<newGuideID, std::vector<GuideStep>>;

Scripts mainLine()
{
    return {
        {op_Welcome, {say(121)}},
        {op_BuildFarm,
         {scroll, ask(131, Square), waitForGame, // 1: the empty field
          point(), orAnew(waitForGame),          // 4: build
          ask(132), waitForGame,                 // 6: finish for nothing
          say(123, HERO), goOn(op_GetRes)}},
        {op_GetRes,
         {say(133), scroll, point(Circle), waitForGame, // 3: the harvest
          say(134), report}},
        {op_CoinLottery,
         {scroll, ask(141, Square, Roof), waitForGame, // 1: the heroes' altar
          say(142), point(), untilDone(waitForPlayer), // 5: draw with silver
          goOn(op_GoldLottery, 3)}},
        {op_GoldLottery,
         {scroll, ask(141, Square, Roof), waitForGame, // 1: the heroes' altar
          say(143), point(), untilDone(waitForPlayer), // 5: draw with gold
          ask(144)}},                                  // 7: back
        {op_HeroSYN,
         {ask(145), waitForGame,             // 1: the portrait
          ask(146), waitForGame,             // 3: more heroes
          point(),                           // 5: the shards
          point(), untilDone(waitForPlayer), // 6: recruit
          ask(147),                          // 8: back
          report, goOn(op_Battle, 2)}},
        {op_Battle,
         {ask(148), waitForGame,             // 1: the portrait
          ask(149), waitForGame,             // 3: the commander's place
          ask(1411), untilDone(waitForGame), // 5: appoint
          say(1410, HERO), point(),          // 8: back
          report}},
        {op_Produce,
         {scroll, ask(151, Square, Roof), waitForGame,      // 1: the barracks
          askAndStay(152), untilDone(waitForGame), nothing, // 4: train at once
          ask(153), report}},                               // 7: back
        {op_World,
         {say(161, OUTDOOR_ARMY), point(), waitForGame, // 2: to the map
          say(162, OUTDOOR_ARMY), report, goOn(op_FMonster, 3)}},
        {op_FMonster,
         {say(161, OUTDOOR_ARMY), point(), waitForGame, // 2: to the map
          ask(171), orAnew(waitForGame),                // 4: search
          point(), waitForWidget,                       // 6: the nearest monster
          ask(172), orAnew(waitForGame),                // 8: march
          ifThere(showOff(173)), ifThere(showOff(174)), // 10: the slaves and the chest
          ifThere(ask(175)), waitForPlayer,             // 12: the experience
          point(), waitForGame,                         // 14: home
          report, goOn(op_ExpPool)}},
        {op_ExpPool,
         {ask(181), waitForGame,            // 1: the portrait
          point(), waitForGame,             // 3: boost
          ask(182), untilDone(waitForGame), // 5: use the pool
          point(), point(), report}},       // 7: back, and back
        {op_Chests,
         {scroll, ask(191), waitForGame,        // 1: the treasurer
          ifThere(point()), waitForGame,        // 4: the chest
          askAndStay(192), orAnew(waitForGame), // 6: begin to open it
          ask(193), orAnew(waitForPlayer),      // 8: open it now
          report, goOn(op_FreeChests, 3)}},
        {op_FreeChests,
         {scroll, ask(191), waitForGame, // 1: the treasurer
          ask(194), waitForPlayer,       // 4: the free chest
          showOff(195),                  // 6: the points chest
          point(), report,               // 7: back
          goOn(op_Bag)}},
        {op_Bag,
         {ask(201),
          waitForGame, // 1: the bag
          say(202),
          point(),
          waitForGame,                              // 4: the deed of naming
          {.model = model_shade, .isPierce = true}, // 6: the name's box
          {model_points},                           // 7: the player types
          ask(203),
          report}}, // 8: back
        {op_RecommendTask,
         {ifThere(ask(211)), // 1: the courses
          begin(212),
          say(213),
          {model_add_push},
          report}},
    };
}

Scripts features()
{
    return {
        {op_Academy,
         {say(301), point(), waitForGame, // 2: economy
          ask(302),                       // 4: its first technology
          point(), waitForGame,           // 5: look at it
          ifThere(ask(303)), report}},    // 7: research
        {op_Forge,
         {ask(311), waitForGame,               // 1: craft
          point(),                             // 3: the first design
          say(312), point(),                   // 5: its first material
          ask(313), waitForGame,               // 6: get more of it
          say(314), point(), waitForGame,      // 9: back
          say(315), nothing, ifThere(point()), // 13: craft now
          waitForPlayer, report,               // 14: the piece is shown
          point(), waitForGame, ask(316)}},    // 16: back, and back
        {op_Inlay,
         {say(321), point(), waitForGame,          // 2: equipment
          point(),                                 // 4: the first piece
          say(322), ifThere(point()), waitForGame, // 6: its first socket
          ifThere(point()), point(), report,       // 8: the first gem, and choose it
          say(323)}},
        {op_Equip, {begin(331), say(332), report}},
        {op_MainBuild,
         {say(341), point(), waitForGame, // 2: the gifts
          ask(342), report}},             // 4: the first one
        {op_GoldOre, {ifThere(ask(351)), report}},
        {op_HeroSkill, {ifThere(ask(361)), report}},
        {op_Hospital, {ifThere(ask(371)), report}},
        {op_Mail, {say(381), report}},
        {op_Task, {begin(391), say(392), report}},
        {op_Hores, {say(401, HERO), report}},
        {op_Shooting, {say(402, OUTDOOR_ARMY), report}},
        {op_Siege, {say(403, HERO), report}},
        {op_CityWall, {begin(411, OUTDOOR_ARMY), say(412, OUTDOOR_ARMY), report}},
        {op_Prison, {say(421, HERO), report}},
        {op_Hieron, {say(422, HERO), report}},
        {op_Cemetery, {say(423), report}},
        {op_Embassy, {say(431), report}},
        {op_PalaceOfWar, {say(432, HERO), report}},
        {op_GoblinShop, {say(441), report}},
        {op_DebrisManage, {say(451), report}},
    };
}
}

std::span<const GuideStep> guideScript(newGuideID guide)
{
    static const Scripts guideLocalList = [] {
        Scripts all = mainLine();
        all.merge(features());
        return all;
    }();
    const auto *script = findIn(guideLocalList, guide); // a copy would be gone before it is read
    return script ? std::span<const GuideStep>(*script) : std::span<const GuideStep>();
}
