/*
 * Lists the materials in the bag that can become dust, lets the player mark some, and opens a
 * window for one or for several. The selection ties it together: toggle changes it, the row
 * builder reads it to draw the marks, and the button's text and the window it opens follow from
 * its size. A refresh empties it, so marks do not outlast a new filter or a finished order.
 */
#include "game/screens/forge/dust/DustResolveLayer.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/qualities.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/forge/DustMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/screens/forge/dust/DustResolveWindow.h"
#include "game/screens/forge/forgeLook.h"
#include "game/screens/goods/ObjectCell.h"
#include <algorithm>

namespace
{
class DustObjCell : public ObjectCell
{
public:
    void setData(const ObjectChoice &choice)
    {
        ObjectCell::setData(choice);
        // Hidden after the base has filled the cell, so that it holds whatever the base does with
        // the label.
        part("lab_obj_level").setVisible(false);
    }
};
}

DustResolveLayer::DustResolveLayer(Size size)
{
    UseCSBFile("dust_resolve.csb", size);
    bottom =
        make<FindBottomLayer>(FindBottomLayer::Info{i18n("dust_resolve"), [this] { btnResolveCallback(); },
                                                    [this](int grade) {
                                                        filter = grade;
                                                        refreshView();
                                                    }});
    bottom->setBottomData(FindBottomLayer::Materials);
    addChild(bottom);
    list->setWhenEmpty(*nothing, {i18n("Tip_Get_material")});
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    // After an order is done the list is refreshed by line instead of from the top.
    gViewEvent().on(this, event_resolve_dust_back, [this] { refreshView(false); });
}

void DustResolveLayer::refreshView(bool fromTop)
{
    // Cleared before the list is refreshed, because GetAllResourceCell looks up each id here to
    // decide on its mark.
    selection.clear();
    showButton();
    fromTop ? list->refreshView() : list->refreshWithLine();
}

TableViewController::Rows DustResolveLayer::GetAllResourceCell()
{
    std::vector<TableRow> cells;
    for (const BagEntry &entry : bagMgr().GetCateBagInfo(MATERIAL)) {
        const std::int64_t id = entry.GoodID.ObjectID;
        // Orange materials and those without a resolve row are left out. A filter of 0 lets
        // through each grade.
        if (EquipGemLT::GetMaterialResolve(id) && entry.Color != Colors::ORANGE &&
            (!filter || entry.Grade == filter))
            cells.push_back(tableRow<DustObjCell>(
                ObjectChoice{entry, std::ranges::count(selection, id) > 0, [this, id] { toggle(id); }}));
    }
    return fourInARow(std::move(cells));
}

void DustResolveLayer::toggle(std::int64_t material)
{
    // Erasing 0 entries means that the material was not marked, so it is added; otherwise the tap
    // has just removed it. An id is therefore in the selection at most once.
    if (std::erase(selection, material) == 0)
        selection.push_back(material);
    showButton();
    moveMark(*list);
}

void DustResolveLayer::showButton()
{
    bottom->setButton(!selection.empty(), i18n(selection.size() > 1 ? "resolve_many" : "dust_resolve"));
}

void DustResolveLayer::btnResolveCallback() const
{
    // One material gets the window with a choice of amount; two or more get the one that takes all
    // of each.
    if (selection.size() == 1)
        make<DustResolveWindow>(selection.front())->open();
    else if (!selection.empty())
        make<DustResolveManyWindow>(selection)->open();
}
