/*
 * Lists the academy's trees and shows the running research above or among them, through the bar
 * handed to the list. loadView() builds the list once; afterwards changes in the technology queue
 * lead to updateAcademyData(), which either renews the bar's time or builds entries and bar anew.
 * A tap on an entry, or the event that asks for a technology, opens the tree's own page.
 */
#include "game/screens/research/AcademyViewController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/research/TechCommonViewController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/screenJumps.h"

void AcademyViewController::loadView()
{
    trees = make<MenuScrollView>(Size{width(), room().height - 16});
    trees->setPosition(0, 6);
    addChild(trees, 100);
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) {
        if (change.queueType == TechProQue)
            updateAcademyData();
    });
    // An id that belongs to no tree is passed over, and while a guide runs the event opens
    // nothing, so the player isn't led away from the lesson.
    gViewEvent().on(this, event_show_technology, [](std::int64_t id) {
        const TechTree *tree = techTreeOf(id);
        if (tree && !newGuideMgr().isGuideing())
            openOver<TechCommonViewController>(*tree, id);
    });
    updateAcademyData();
    startGuide(op_Academy);
}

void AcademyViewController::updateAcademyData()
{
    const TechnologyItem *research = researchInstituteMgr().underWay();
    // The same timeID means the same research, perhaps with a changed time. The entries stay right
    // then, as the marked tree is still the same.
    if (research && bar && bar->timeInfo()->timeID == research->timeInfo->timeID)
        return bar->setTimeInfo(research->timeInfo); // its question about calling off may be open
    std::vector<MenuEntry> entries;
    // The reference may outlive this loop, since the trees lie in a constant table that lasts as
    // long as the program.
    for (const TechTree &tree : techConfig())
        entries.push_back({i18n(tree.title), tree.icon, [&tree] { openOver<TechCommonViewController>(tree); },
                           research && tree.holds(research->id.ObjectID)});
    // Cleared first, so that the list is given no bar when nothing is researched.
    bar = nullptr;
    if (research) {
        bar = make<TimeLBSpeedUpAndCancelView>(research->timeInfo);
        bar->setTitleData(DescriptionLT::GetName(research->id.ObjectID));
    }
    trees->setItemList(entries, bar);
    // Entries follow the order of techConfig(), so one row serves both. The cells are asked for
    // one higher: the economy tree is in row 2 and gets cell 3.
    for (std::size_t row = 0; row < entries.size(); ++row)
        if (techConfig()[row].cate == ECONOMY_TECH)
            newGuideMgr().SetGuideWidget(GuidePlace::EconomyTree, trees->cell(int(row) + 1),
                                         entries[row].callback);
}
