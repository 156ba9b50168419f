/*
 * Lays the merchant's band along the top of the page and takes its height off the room that is
 * left for content.
 */
#include "game/screens/shops/CommonController.h"
#include "engine/layout/Layouts.h"

CommonController::CommonController()
    : SimpleControllerBase("treasury.csb"),
      band(layouts().make("common_bk_2.csb")),
      lab_desc(&band->part<Label>("lab_desc"))
{
    band->setAnchor(0, 1);
    band->setPosition(0, SimpleControllerBase::room().height);
    addChild(band, 100);
}

Size CommonController::room() const
{
    return {width(), SimpleControllerBase::room().height - band->height()};
}
