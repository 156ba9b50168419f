/*
 * Lets the player pick a gem for one socket and sets it in. GetAllResourceCell asks for the gems
 * that suit the piece and the post, and keeps the chosen one in choice. A tap on a cell moves the
 * choice; the confirm button inlays it and closes the page. The tutorial's steps go through the
 * same two handlers as real taps.
 */
#include "game/screens/forge/gems/SelectGemController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/sounds.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/goods/ObjectCell.h"
#include "game/ui/UINavigationController.h"

SelectGemController::SelectGemController(ObjectId equipment, int socket, std::optional<City_Position> post)
    : equipment(equipment),
      socket(socket),
      pos(post.value_or(City_Position(EquipGemLT::GetHeroCate(equipment.ObjectID))))
{
}

void SelectGemController::loadView()
{
    setTitle(i18n("gems_list"));
    load("select_gem.csb");
    bottom->setButtons({{i18n("btn_title_sure"), [this] { selectButtonCallBack(); }, "btn_green.png"},
                        {i18n("btn_title_cancel"), [this] { closePage(*this); }, "btn_quiet.png"}});
    // An empty list has two texts, depending on whether GetMergeList finds any gems at all or just
    // none that suit this socket. Which one applies is settled once, when the page loads.
    list->setWhenEmpty(
        *nothing, {i18n(EquipGemLogic::GetMergeList(GEM).empty() ? "Tip_Get_Gem" : "Tip_Get_Gem_Not_Same")});
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    // Comes last, as it needs the list's first row, the choice made for it and the bottom buttons.
    addGuide();
}

TableViewController::Rows SelectGemController::GetAllResourceCell()
{
    const std::vector<BagEntry> gems = EquipGemLogic::GetGemsFor(equipment, pos);
    panel_main->setVisible(!gems.empty());
    bottom->button(1).setEnabled(!gems.empty());
    const BagEntry *chosen = choice.among(gems);
    // Written back so that confirming uses a gem that is in the list; an empty ObjectId makes
    // selectButtonCallBack return at once.
    choice.thing = chosen ? chosen->GoodID : ObjectId();
    if (chosen)
        showDescription(*this, *chosen);

    std::vector<TableRow> cells;
    for (const BagEntry &gem : gems)
        cells.push_back(tableRow<ObjectCell>(
            ObjectChoice{gem, &gem == chosen, [this, id = gem.GoodID] { btnObjCallback(id); }}));
    return fourInARow(std::move(cells));
}

void SelectGemController::btnObjCallback(ObjectId gem)
{
    choice.thing = gem;
    moveMark(*list);
}

void SelectGemController::selectButtonCallBack()
{
    if (!choice.thing.ObjectID)
        return;
    playSoundDeffect(Sound::EQUIP_GEMS);
    equipCardMgr().InlayGem(equipment, choice.thing, socket);
    closePage(*this);
}

void SelectGemController::addGuide()
{
    NewGuideMgr &guide = newGuideMgr();
    // With no gems there is no row to point at, yet the step that led here is still reported as
    // done.
    if (const auto *row = list->getCellAtIndex<SingleTableCon>(0)) {
        guide.SetGuideWidget(GuidePlace::FirstGem, row->getItemCell(1)->part("btn_object"),
                             [this, first = choice.thing] { btnObjCallback(first); });
        guide.SetGuideWidget(GuidePlace::ChooseGem, bottom->button(1), [this] { selectButtonCallBack(); });
    }
    guide.stepDone(GuidePlace::FirstSocket);
}
