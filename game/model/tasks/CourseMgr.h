#pragma once
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "proto/StepStatePB.fwd.h"
#include <string>
#include <vector>

struct Course {
    int step = 0;         // its id
    bool state = false;   // it was read
    bool isClaim = false; // its gold was taken
    std::int64_t gold = 0;
};

inline constexpr ViewEvent<> event_refresh_tableview;

// Short lessons about the game, each of which pays gold once it is read.
class CourseMgr : public Manager, public CmdHandler
{
public:
    CourseMgr();
    void Refresh() override { courses.clear(); }

    // Whenever the list comes, asked for or not, event_refresh_tableview follows.
    void RequestTutorialSteps();
    const std::vector<Course> &getCourseSteptable() const { return courses; }
    void RequestTutorialReadState(int course); // the player has read it
    void RequestTutorialReward(int course);

    // Where the lesson stands on the web, in the player's language.
    static std::string addressOf(int course);

private:
    void coursesArrived(const tutorial::CourseStatePB &);

    std::vector<Course> courses;
};

inline constexpr auto &courseMgr = sharedMgr<CourseMgr>;
