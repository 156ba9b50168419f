/*
 * Holds the guides' scripts as data: two tables from guide to steps, merged into one map at the
 * first use. Small builders fill in the fields that a kind of step needs; ifThere, orAnew and
 * untilDone wrap such a step and add one mark, so they can be nested. guideScript hands out views
 * into that map, which stays unchanged as long as the program runs, and guidesTo searches it for
 * the guides that name a place.
 */
#include "engine/base/find.h"
#include "game/model/tutorial/GuideStep.h"
#include <map>
#include <span>
#include <vector>

namespace
{
using enum GuideFigure;
using enum GuidePlace;
using enum GuideShape;

// With isClose the speaker leaves after this sentence; begin is for those that another one
// follows.
GuideStep say(int key, GuideFigure speaker = WOMAN)
{
    return {.model = model_dialogue, .key = key, .type = speaker, .isClose = true};
}

// The speaker stays for the next sentence.
GuideStep begin(int key, GuideFigure speaker = WOMAN)
{
    return {.model = model_dialogue, .key = key, .type = speaker};
}

// Key stays 0, so nothing is said: the hole alone shows what to tap.
GuideStep point(GuidePlace place, GuideShape shape = Widget)
{
    return {.model = model_shade, .place = place, .shapeType = shape, .isMask = true};
}

// The widget needs the touches itself, since a name is typed there; so they pass through, and
// nothing is darkened.
GuideStep letTouch(GuidePlace place)
{
    return {.model = model_shade, .place = place, .isPierce = true};
}

GuideStep ask(int key, GuidePlace place, GuideShape shape = Widget, Vec2 offset = {})
{
    return {.model = model_d_and_s,
            .place = place,
            .key = key,
            .shapeType = shape,
            .offset = offset,
            .isMask = true,
            .isClose = true};
}

// She stays for what she asks next, and the guide goes on at the tap.
GuideStep askAndStay(int key, GuidePlace place, GuideShape shape = Widget, Vec2 offset = {})
{
    GuideStep step = ask(key, place, shape, offset);
    step.isClose = false;
    return step;
}

// Delay stays 0, so it lasts until a tap and not for a set time.
GuideStep showOff(int key, GuidePlace place)
{
    return {.model = model_delay, .place = place, .key = key, .isMask = true};
}

GuideStep ifThere(GuideStep step)
{
    step.isOptional = true;
    return step;
}

// Meant for a wait. When the tap before it can't be asked for again, findWay starts the guide from
// step 1, but only once. The step comes in as a copy, so orAnew(waitForGame) marks this one wait
// and leaves the constant as it is.
GuideStep orAnew(GuideStep step)
{
    step.isVital = true;
    return step;
}

// For the wait whose result is the point of the guide. If the server's list has marked the guide
// finished meanwhile, findWay goes on from here and doesn't ask for the tap again, which at
// SilverDraw would mean a second draw.
GuideStep untilDone(GuideStep step)
{
    step.isDeed = true;
    return step;
}

GuideStep scroll(GuidePlace place)
{
    return {.model = model_move, .place = place};
}

// The tap on past must have just one wait behind it, because jump leaves out both. goOn(op_Battle,
// Portrait) skips steps 1 and 2 and begins with the commander's place at 3.
GuideStep goOn(newGuideID guide, GuidePlace past = None)
{
    return {.model = model_toStep, .guide = {guide, past}};
}

// Neither needs a widget, so passOver stops at them, and the step behind them runs without a check
// whether its place can be seen.
constexpr GuideStep report{model_sendCmd}, nothing{model_play};
// A wait stands right behind the tap that it follows.
constexpr GuideStep waitForGame{.model = model_wait, .isSwallow = true};
// Touches aren't swallowed here, since the player has something to do on the screen before the
// guide can go on.
constexpr GuideStep waitForPlayer{model_wait};
// widgetCame ends this wait when a screen offers the place of the step behind it, so that step
// must name one. In op_FMonster it is MarchButton.
constexpr GuideStep waitForWidget{.model = model_wait, .isSwallow = true, .isAutoNext = true};
// doNextStep doesn't hold this one while a tap is open, as it does with model_wait.
constexpr GuideStep untilTyped{model_points};
constexpr Vec2 Roof{0, 20};

using Scripts = std::map<newGuideID, std::vector<GuideStep>>;

// The order of the entries here means nothing: GuideStepOrder and goOn decide what follows what. A
// report stands before goOn, because the jump leaves the guide, and a step behind it would run
// only if the other guide were finished already.
Scripts mainLine()
{
    // Guides that can be entered from another one still begin with the whole way there, since they
    // may also start by themselves. op_World, for one, hands over to op_FMonster past MapButton,
    // which then opens with ask(171) and not with say(161).
    return {
        {op_Welcome, {say(121)}},
        {op_BuildFarm,
         {scroll(FirstFarm), ask(131, FirstFarm, Square), waitForGame, point(BuildButton),
          orAnew(waitForGame), ask(132, FreeFinish), waitForGame, say(123, HERO), goOn(op_GetRes)}},
        {op_GetRes,
         {say(133), scroll(FirstFarm), point(FirstHarvest, Circle), waitForGame, say(134), report}},
        {op_CoinLottery,
         {scroll(HeroesAltar), ask(141, HeroesAltar, Square, Roof), waitForGame, say(142), point(SilverDraw),
          orAnew(untilDone(waitForPlayer)), goOn(op_GoldLottery, HeroesAltar)}},
        {op_GoldLottery,
         {scroll(HeroesAltar), ask(141, HeroesAltar, Square, Roof), waitForGame, say(143), point(GoldDraw),
          orAnew(untilDone(waitForPlayer)), ask(144, BackButton)}},
        {op_HeroSYN,
         {askAndStay(145, Portrait), waitForGame, ask(146, MoreHeroes), waitForGame, point(FirstShards),
          point(RecruitButton), orAnew(untilDone(waitForPlayer)), ask(147, BackButton), report,
          goOn(op_Battle, Portrait)}},
        {op_Battle,
         {askAndStay(148, Portrait), waitForGame, askAndStay(149, CommandersPlace), waitForGame,
          ask(1411, BestCommander), untilDone(waitForGame), say(1410, HERO), point(BackButton), report}},
        {op_Produce,
         {scroll(Barracks), askAndStay(151, Barracks, Square, Roof), waitForGame,
          askAndStay(152, TrainAtOnce), untilDone(waitForGame), nothing, ask(153, BackButton), report}},
        {op_World,
         {say(161, OUTDOOR_ARMY), point(MapButton), waitForGame, say(162, OUTDOOR_ARMY), report,
          goOn(op_FMonster, MapButton)}},
        {op_FMonster,
         {say(161, OUTDOOR_ARMY), point(MapButton), waitForGame, ask(171, SearchButton), orAnew(waitForGame),
          point(NearestMonster), waitForWidget, ask(172, MarchButton), orAnew(waitForGame),
          ifThere(showOff(173, WonCaptives)), ifThere(showOff(174, WonChest)),
          ifThere(ask(175, WonExperience)), waitForPlayer, point(CityButton), waitForGame, report,
          goOn(op_ExpPool)}},
        {op_ExpPool,
         {ask(181, Portrait), waitForGame, point(BoostButton), waitForGame, ask(182, UseExperience),
          untilDone(waitForGame), point(BackButton), point(BackButton), report}},
        {op_Chests,
         {scroll(BesideTreasurer), ask(191, Treasurer), waitForGame, ifThere(point(FirstChest)), waitForGame,
          askAndStay(192, BeginToOpen), orAnew(waitForGame), ask(193, OpenAtOnce), orAnew(waitForPlayer),
          report, goOn(op_FreeChests, Treasurer)}},
        {op_FreeChests,
         {scroll(BesideTreasurer), askAndStay(191, Treasurer), waitForGame, ask(194, FreeChest),
          waitForPlayer, showOff(195, PointsChest), point(BackButton), report, goOn(op_Bag)}},
        {op_Bag,
         {ask(201, BagButton), waitForGame, say(202), point(DeedOfNaming), waitForGame, letTouch(NameBox),
          untilTyped, ask(203, BackButton), report}},
        {op_RecommendTask,
         {ifThere(ask(211, LessonsButton)), begin(212), say(213), {model_add_push}, report}},
    };
}

// None of these is in GuideStepOrder, so initGuide doesn't start them; startGuide has to be called
// for each. When one ends, the main line goes on if something in it is unfinished.
Scripts features()
{
    // In op_Forge and op_Inlay the report comes before the last steps, so the server hears of the
    // guide even if the player leaves during the closing words.
    return {
        {op_Academy,
         {say(301), point(EconomyTree), waitForGame, ask(302, FirstTechnology), point(LookAtTechnology),
          waitForGame, ifThere(ask(303, ResearchButton)), report}},
        {op_Forge,
         {ask(311, CraftEntry), waitForGame, point(FirstDesign), say(312), point(FirstMaterial),
          ask(313, MissingMaterial), waitForGame, say(314), point(BackButton), waitForGame, say(315), nothing,
          ifThere(point(CraftButton)), waitForPlayer, report, point(BackButton), waitForGame,
          ask(316, BackButton)}},
        {op_Inlay,
         {say(321), point(EquipmentEntry), waitForGame, point(FirstPiece), say(322),
          ifThere(point(FirstSocket)), waitForGame, ifThere(point(FirstGem)), point(ChooseGem), report,
          say(323)}},
        {op_Equip, {begin(331), say(332), report}},
        {op_MainBuild, {say(341), point(CastleGifts), waitForGame, ask(342, FirstGift), report}},
        {op_GoldOre, {ifThere(ask(351, MinersButton)), report}},
        {op_HeroSkill, {ifThere(ask(361, SkillsButton)), report}},
        {op_Hospital, {ifThere(ask(371, HealButton)), report}},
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

const Scripts &guideLocalList()
{
    static const Scripts all = [] {
        Scripts both = mainLine();
        // merge takes over only the keys that are new: a guide listed in both tables would keep
        // its script from mainLine.
        both.merge(features());
        return both;
    }();
    return all;
}
}

std::span<const GuideStep> guideScript(newGuideID guide)
{
    const auto *script = findIn(guideLocalList(), guide); // a copy would be gone before it is read
    // For a guide without a script the span is empty, and doNextStep ends such a guide at once.
    return script ? std::span<const GuideStep>(*script) : std::span<const GuideStep>();
}

std::vector<newGuideID> guidesTo(GuidePlace place)
{
    std::vector<newGuideID> guides;
    // A guide is added once, however many of its steps name the place.
    for (const auto &[guide, script] : guideLocalList())
        if (findBy(script, place, &GuideStep::place))
            guides.push_back(guide);
    return guides;
}
