#include "game/screens/marches/search/GotoPositionLayer.h"
#include "game/core/screens.h"
#include "game/core/tables/TableCell.h"
#include "game/core/text/I18n.h"
#include "game/ui/screenJumps.h"

GotoPositionLayer::GotoPositionLayer(std::function<void()> callback)
    : WindowBase({.title = i18n("btn_title_search"), .wType = WindowType::GotoPosition}),
      callback(std::move(callback))
{
    load("sjdt_tan_chu_kuang6.csb");
    for (TextField *field : {&*input_x, &*input_y})
        field->onChange([this, field] { checkEntry(*field); });
    btn_sure->onTap([this] { okButtonCallback(); });
    btn_cancel->onTap([this] { closeWindow(); });
}

void GotoPositionLayer::checkEntry(const TextField &field)
{
    if (int value = 0; readCell(field.text(), value) && value >= MapMaxX)
        refuse(i18n("content_input_limit", {{"pos", MapMaxX - 1}}));
}

void GotoPositionLayer::okButtonCallback()
{
    MapPoint tile;
    if (!readCell(input_x->text(), tile.x) || !readCell(input_y->text(), tile.y))
        return refuse(i18n("content_input_nil"));
    if (callback)
        callback();
    closeWindow();
    jumpToTile(tile);
}

void GotoPositionLayer::refuse(const std::string &why)
{
    closeWindow();
    say(i18n("title_input_err"), why);
}
