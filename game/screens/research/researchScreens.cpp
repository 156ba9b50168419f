/*
 * Registers the academy page under its name, tied to the institute's building kind.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/screens/research/AcademyViewController.h"
#include "game/ui/pages.h"

void researchScreens()
{
    addPages({
        {"AcademyViewController", pageAbout<AcademyViewController>, Build_Cate::Build_Institute},
    });
}
