/*
 * Supplies the gallery's pages for the academy and its technologies. What the player knows is
 * delivered as storehouse news through know(), and the screens are opened on top of it. The group
 * has study as its common preparation, and single pages add a technology in progress where they
 * need one.
 */
#include "game/app/gallery/Samples.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/map.h"
#include "game/core/constants/technologies.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/rules/research/TechnologyLT.h"
#include "game/screens/research/AcademyViewController.h"
#include "game/screens/research/TechCommonViewController.h"
#include "game/screens/research/TechnologyPopLayer.h"
#include "game/screens/research/TechnologyUpgradeViewController.h"
#include "proto/StoreHouse.pb.h"
#include "proto/globalcmd.h"

namespace
{
// With secondsLeft at 0 no time is written, and the technology simply stands at its level.
// Otherwise it is in progress: 4000 seconds left of 7200 means that 3200 have passed.
void know(int id, int level, int secondsLeft = 0)
{
    tutorial::StoreHouseMsg news;
    auto &technology = *news.add_item();
    technology.mutable_objectid()->set_objectid(id);
    technology.mutable_technologydata()->set_lv(level);
    if (secondsLeft)
        fillTime(*technology.mutable_technologydata()->mutable_timeinfo(), 9, TechProQue, secondsLeft, 7200);
    // The manager is reached before the news goes out, so that it is there to hear it.
    researchInstituteMgr();
    hear(CMD_STORE_HOUSE, STC_USE_OR_ADD_OBJECT_BACK, news);
}

void study()
{
    know(Masonry, 3);
    // The highest level is asked of the rules, so this one stays complete if their tables change.
    know(Libraries, TechnologyLT::GetTechnologyMaxLevel(Libraries));
    know(InvestigateTec, 1);
}

// The technology serves to find its tree, and any other of the same tree would do. It must belong
// to one, since the result is dereferenced at once.
template <int technology>
void showTree()
{
    push(make<TechCommonViewController>(*techTreeOf(technology)));
}
}

Samples researchSamples()
{
    return {study,
            {
                {"academy",
                 [] {
                     push(make<AcademyViewController>(
                         ObjectId(Build_Cate::Build_Institute, Build_Cate::Build_Institute)));
                 }},
                {"technology_tree", showTree<Masonry>},
                {"technology_tree_army", showTree<InvestigateTec>},
                {"technology_tree_walls", showTree<TrapWorkshops>},
                {"technology_tree_fields", showTree<Ploughs>},
                {"technology_tree_busy", [] { know(Masonry + 1, 1, 4000); }, showTree<Masonry>},
                {"technology_levels", [] { make<TechnologyPopLayer>(Masonry)->open(); }},
                {"technology_upgrade", [] { push(make<TechnologyUpgradeViewController>(Masonry)); }},
                {"technology_under_way",
                 [] {
                     // The level is the same 3 that study gives; the time is what is new.
                     know(Masonry, 3, 4000);
                     push(make<TechnologyUpgradeViewController>(Masonry));
                 }},
            }};
}
