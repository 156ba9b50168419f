// The courses: their pages on the web side, and the gold that each pays once to who has read it.
#include "game/core/constants/Build_Cate.h"
#include "game/core/messageParts.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/I18n.h"
#include "localserver/Handlers.h"
#include "localserver/tasks/tasks.h"
#include "localserver/tasks/tasks.pb.h"
#include "localserver/web/webText.h"
#include "proto/StepStatePB.pb.h"
#include <algorithm>
#include <map>
#include <ranges>
#include <string>
#include <string_view>
#include <vector>

namespace
{
struct CourseRow {
    int CourseID = 0;
    IdValue Rewards;
    std::string Pictures; // one for each paragraph
    int Page = 0;         // that it is about

    void read(TableReader &cell)
    {
        cell("CourseID", CourseID).once()("Rewards", Rewards)("Pictures", Pictures)("Page", Page);
    }
};

const Lookup<std::vector<CourseRow>> courses([] { return readTable<CourseRow>("L_Course"); });

// Only the first entry of the request is looked at. For an empty request or an unknown course
// there is nothing, and the callers then just send the list again.
const CourseRow *named(const tutorial::CourseStatePB &request)
{
    if (request.coursestate().empty())
        return nullptr;
    return findBy(*courses, request.coursestate(0).step(), &CourseRow::CourseID);
}

void listCourses(Player &player)
{
    // A course that is missing here is unread, one with false is read but not yet paid, and one
    // with true is paid.
    const auto &paid = player.state<saved::Courses>().paid();
    tutorial::CourseStatePB reply;
    // More of them open with the castle.
    const std::size_t open = 2 + 3 * std::size_t(player.level(Build_Cate::Build_Castle));
    for (const CourseRow &row : *courses | std::views::take(open)) {
        auto &course = *reply.add_coursestate();
        course.set_step(row.CourseID);
        course.set_state(paid.contains(row.CourseID));
        // The state is asked first, since at() needs the course to be in the map.
        course.set_isclaim(course.state() && paid.at(row.CourseID));
        write(*course.add_rewardlist(), row.Rewards);
    }
    player.send(CMD_GAME_GUILD, STC_COURSE_UPDATE_STEP_BACK, reply);
}

void hearOfCastle(Player &player, const Deed &deed)
{
    // A higher castle opens more courses, so the phone gets the new list unasked.
    if (deed.kind == Deed::Built && deed.subject == Build_Cate::Build_Castle)
        listCourses(player);
}

void markRead(Player &player, const tutorial::CourseStatePB &request)
{
    // insert leaves an entry that is there already as it is, so reading a paid course again
    // doesn't turn it back to unpaid.
    if (const CourseRow *course = named(request))
        player.state<saved::Courses>().mutable_paid()->insert({course->CourseID, false});
    listCourses(player);
}

void claimCourse(Player &player, const tutorial::CourseStatePB &request)
{
    auto &paid = *player.state<saved::Courses>().mutable_paid();
    const CourseRow *course = named(request);
    // contains must come first, as paid[] would enter an unread course as read. The exchange marks
    // it paid and yields what it was, so a second claim gives nothing.
    if (course && paid.contains(course->CourseID) && !std::exchange(paid[course->CourseID], true))
        player.give({course->Rewards}, int(TaskSys));
    listCourses(player);
}

std::string localeOf(const std::string &language)
{
    const std::map<std::string, std::string> locales{{"cn", "zh_cn"}, {"hk", "zh_hk"}, {"alb", "arab"}};
    // "cn" becomes "zh_cn", and a language that is not in the map, or none, gets the English
    // texts.
    return locales.contains(language) ? locales.at(language) : "en_us";
}

HttpServer::Response page(World &, const HttpServer::Request &request)
{
    // The numbers are compared as text, so anything that isn't exactly a course's number, such as
    // "07" for 7, ends in a 404.
    const auto course = std::ranges::find(*courses, field(request, "item"),
                                          [](const CourseRow &row) { return std::to_string(row.CourseID); });
    if (course == courses->end())
        return {.status = 404};
    // Loaded anew for each page, so the language set here holds for this answer only.
    I18n texts;
    texts.load();
    texts.setLocale(localeOf(field(request, "lang")));
    const std::string id = std::to_string(course->CourseID), lesson = texts(id + ".Des");
    std::string html = "<h1>" + texts(id + ".Name") + "</h1>";
    std::string_view pictures = course->Pictures;
    // Each turn cuts one paragraph off the front of the lesson and one name off the pictures. With
    // 3 paragraphs and 2 pictures the last paragraph stands alone; pictures left over are not
    // shown. Both views point into strings that must outlive the loop.
    for (std::string_view rest = lesson; !rest.empty();) {
        if (!pictures.empty())
            html += "<img src=\"game:" + std::string(cutAt(pictures, ' ')) + "\">";
        html += "<p>" + std::string(cutAt(rest, '\n')) + "</p>";
    }
    html += "<a href=\"game:go." + std::to_string(course->Page) + "\">" + texts("todo_pop_layer_btn_goto") +
            "</a>";
    return {.body = html, .type = "text/html"};
}
}

void courseRules(Handlers &on)
{
    on.web("/static/index.php", page);
    on.on(CMD_GAME_GUILD, CTS_COURSE_UPDATE_STEP, listCourses);
    on.on(CMD_GAME_GUILD, CTS_COURSE_FINISH_STEP, markRead);
    on.on(CMD_GAME_GUILD, CTS_COURSE_CLIAM_REWARD, claimCourse);
    on.deeds(hearOfCastle);
}
