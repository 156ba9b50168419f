#pragma once
#include "game/model/tutorial/NewGuideMgr.h"
#include "support/GameWalk.h"
#include <functional>
#include <map>
#include <set>
#include <string>

// How a pupil does what a guide asks for.
enum class Habit {
    TapsOnce,
    TapsThrice,     // wherever he taps
    TakesHisTime,   // two minutes at each step
    LosesTheLine,   // after his tap, and once more when the guide asks again
    LosesTheAnswer, // the same, but the server has obeyed
    EntersATunnel,  // the same, and the line says nothing for a while, though he taps on
    GoesHome        // as soon as nobody holds him
};

// A new player who does what he is shown, with taps only, in frames of a fifth of a second.
class Newcomer : public GameWalk
{
protected:
    Newcomer();
    Player &player();
    // From the start of the program to the city, through the opening scene if there is one.
    void arrive();
    // The program ends without a word, and is started again.
    void restart();

    void pass(double seconds);
    // Unlike tap(), it lets no time pass.
    void touch(Vec2 point);
    void touch(const Node &node) { touch(node.worldBox().center()); }

    // Until no guide runs, or `stop` says so. A guide that leaves him nothing to do fails the test.
    void followGuides(const std::function<bool()> &stop = [] { return false; });

    // Closes what is open, and comes back from the map.
    void goHome();
    void closeWindow();

    Habit habit = Habit::TapsOnce;
    std::string account = "newcomer";
    std::set<newGuideID> followed, pointedAt;

private:
    void comeIn();
    static bool asksForADeed();
    void doAsShown();
    void tapAsUsual(Vec2 point);

    void loseTheLine();

    std::map<std::pair<newGuideID, int>, int> lostAt;
    Subscription tunnel;
};
