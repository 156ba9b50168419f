#include "game/screens/tasks/courses/NewGuideCourseController.h"
#include "game/core/gNetAddress.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/tasks/CourseMgr.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WebView.h"
#include "game/ui/screenJumps.h"

namespace
{
constexpr int FirstCourse = 700000;

void setRechargeEnabled(bool on)
{
    if (gNavigationController())
        gNavigationController()->setRechargeEnabled(on);
}
}

NewGuideCourseController::NewGuideCourseController(ObjectId id)
    : course(id.ObjectID ? int(id.ObjectID) : FirstCourse)
{
    setTitle(DescriptionLT::GetName(course));
}

void NewGuideCourseController::loadView()
{
    setRechargeEnabled(false);
    const std::string address = CourseMgr::addressOf(course);
    const auto web = make<WebView>(room());
    web->setName("WebView");
    web->setJavascriptInterfaceScheme(gNetAddress::PageWord);
    web->onJsCallback = openModuleById; // the page that the course is about
    web->onShouldStartLoading = [address](const std::string &url) {
        return gNetAddress::haveOneHost(url, address);
    };
    web->onDidFinishLoading = [this] { pause = FirstPause; };
    web->onDidFailLoading = [this, view = web.get()] {
        view->after(pause, [view] { view->load(view->url()); });
        pause = std::min(2 * pause, LongestPause);
    };
    web->load(address);
    addChild(web, 100);
}

void NewGuideCourseController::onCleanup()
{
    setRechargeEnabled(true);
}
