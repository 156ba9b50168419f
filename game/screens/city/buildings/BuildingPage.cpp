#include "game/screens/city/buildings/BuildingPage.h"

#include "engine/widget/ListView.h"
#include "game/model/city/BuildLT.h"
#include "game/model/city/MoreInfoLogic.h"
#include "game/ui/widgets/InfoTable.h"

void BuildingPage::loadView()
{
    BuildingBaseController::loadView();
    switch (building.ObjectID) {
    case Build_Cate::Build_Hospital:
    case Build_Cate::Build_Villa:
    case Build_Cate::Build_Farm:
    case Build_Cate::Build_Loggingfield:
    case Build_Cate::Build_Quarry:
    case Build_Cate::Build_Ore:
        break;
    default:
        setbtnDeconstructBright();
    }
    const InfoSection levels = MoreInfoLogic::GetMoreInfo(building.ObjectID, building.PrivateID).front();
    if (levels.tbData.empty())
        return;

    constexpr double Margin = 10;
    const Size size{612, room().height - Margin};
    auto paper = make<Panel>("panel_parchment.png");
    paper->setSize(size);
    paper->setAnchor(0.5, 0);
    paper->setPosition(width() / 2, 0);
    const double width = size.width - 2 * Margin;
    auto head = make<MoreInfoTab>(width, levels.tbHead);
    head->setAnchor(0, 1);
    head->setPosition(Margin, size.height - Margin);
    auto list = make<ListView>(Size{width, size.height - head->height() - 2 * Margin});
    list->setPosition(Margin, Margin);
    const std::int64_t current = levels.currLv.value_or(0);
    auto form = make<NewForm>(levels.tbData, NewForm::Look{.viewWidth = width, .curLv = current});
    const double row = form->height() / double(levels.tbData.size());
    const double top = form->height() - double(current - 1) * row;
    list->addItem(std::move(form));
    list->jumpToTop();
    list->reveal({0, top - 4 * row, width, 5 * row}); // with the levels that come next
    paper->addChild(std::move(head));
    paper->addChild(std::move(list));
    addChild(std::move(paper), 100);
}
