#include "game/screens/forge/gems/GemDownItemsController.h"
#include "engine/widget/ListView.h"
#include "game/core/text/I18n.h"
#include "game/model/goods/BagMgr.h"
#include "game/screens/goods/GemRemovalCell.h"
#include "game/ui/payGold.h"

namespace
{
// Each way, and the goods of the shop that do it.
constexpr std::pair<GemDown_Cate, int> ways[] = {
    {Down_Normal, 0}, {Down_Primary, 120024}, {Down_Middle, 120025}, {Down_High, 120026}};
}

GemDownItemsController::GemDownItemsController(ObjectId equipment, ObjectId gem, int socket)
    : equipid(equipment), gemoid(gem), slot(socket)
{
}

void GemDownItemsController::loadView()
{
    setTitle(i18n("gems_item_title"));
    ListView &list = load("gem_removal.csb").part<ListView>("list");
    for (const auto &[way, goods] : ways) {
        auto row = make<GemRemovalCell>(GemRemoval{goods, way, equipid, gemoid, slot});
        row->setName("removal_" + std::to_string(int(way)));
        bagMgr().addModuleEventListener(row.get(), [row = row.get()](const auto &) { row->refreshNum(); });
        whenPricesChange(*row, [row = row.get()] { row->refreshNum(); });
        list.addItem(row);
    }
}
