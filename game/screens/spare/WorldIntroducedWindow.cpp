/*
 * Fills a large window with a table of three fixed rows. Each row is given a number from 1 to 3,
 * which picks its title, its description and its picture.
 */
#include "game/screens/spare/WorldIntroducedWindow.h"
#include "engine/tree/Sprite.h"
#include "game/core/text/I18n.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"

namespace
{
constexpr const char *worldintroducedIcons[] = {"bg_town_introduced.png", "bg_attacks_monster.png",
                                                "bg_collection_resources.png"};

class WorldIntroducedCell : public LayoutNode
{
public:
    WorldIntroducedCell() { UseCSBFile("word_introduced_cell.csb"); }

    void setData(int entry)
    {
        lab_title->setText(i18n("worldintroduced_name_" + std::to_string(entry)));
        lab_desc->setText(i18n("worldintroduced_desc_" + std::to_string(entry)));
        // Entries count from 1 but the array from 0, so entry 3 takes bg_collection_resources.png.
        // A number outside 1 to 3 would read beyond the array, so a new row needs a picture there
        // too.
        img_picture->setPicture(worldintroducedIcons[entry - 1]);
    }

private:
    Part<Label> lab_title{this, "lab_title"}, lab_desc{this, "lab_desc"};
    Part<Sprite> img_picture{this, "img_picture"};
};

TableViewController::Rows GetAllResourceCell()
{
    return {tableRow<WorldIntroducedCell>(1), tableRow<WorldIntroducedCell>(2),
            tableRow<WorldIntroducedCell>(3)};
}
}

WorldIntroducedWindow::WorldIntroducedWindow(const std::string &title)
    : WindowBase({.title = title, .wType = WindowType::Large})
{
    addToWindow(make<TableViewController>(getViewSize(), GetAllResourceCell));
}
