/*
 * Lists the courses from the course manager, one row each. A row sends requests for reading and
 * claiming but does not alter its own state: the manager's table stays the source, and
 * event_refresh_tableview makes the list read it again.
 */
#include "game/screens/tasks/courses/TutorialController.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/tasks/CourseMgr.h"
#include "game/screens/tasks/taskViews.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/rowsOf.h"

namespace
{
class TutorialCell : public LayoutNode
{
public:
    TutorialCell()
    {
        UseCSBFile("tutorial_cell.csb");
        // The handlers look up step at the tap, so they follow whatever course setData() gave
        // last.
        btn_look->onTap([this] {
            courseMgr().RequestTutorialReadState(step);
            pushPage(NewGuideCoursePage, CourseNo(step));
        });
        btn_claim->onTap([this] { courseMgr().RequestTutorialReward(step); });
    }

    void setData(const Course &course)
    {
        step = course.step;
        // Three states follow from two flags. Unread shows the reward and the look button, read
        // but unclaimed shows the reward and the claim button, and claimed shows the claimed label
        // with the look button, so a course can be read again.
        const bool canClaim = course.state && !course.isClaim;
        showTaskIcon(*img_icon, step);
        lab_name->setText(DescriptionLT::GetName(step));
        lab_gold->setText("X" + convertkDecimalStyle(course.gold));
        reward->setVisible(!course.isClaim);
        lab_claimed->setVisible(course.isClaim);
        btn_look->setVisible(!canClaim);
        btn_claim->setVisible(canClaim);
    }

private:
    int step = 0;
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Node> reward{this, "reward"};
    Part<Label> lab_name{this, "lab_name"}, lab_gold{this, "lab_course_gold"},
        lab_claimed{this, "lab_claimed"};
    Part<Button> btn_look{this, "btn_look"}, btn_claim{this, "btn_claim"};
};
}

void TutorialController::loadView()
{
    setTitle(i18n("btn_guide"));
    load("course_list.csb");
    list->setDelegateClass([] { return rowsOf<TutorialCell>(courseMgr().getCourseSteptable()); });
    gViewEvent().on(this, event_refresh_tableview, [this] { list->refreshWithLine(); });
}
