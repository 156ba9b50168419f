/*
 * Hangs a layout's root in the cell's corner, takes over its size and binds the parts to it.
 */
#include "game/ui/widgets/TableCell.h"
#include "engine/layout/Layouts.h"

void TableCell::UseCSBFile(std::string_view file, const std::vector<std::string> &kept)
{
    const Ref<Node> root = layouts().make(file, std::nullopt, kept);
    root->setAnchor(0, 0);
    root->setPosition(0, 0);
    setSize(root->size());
    addChild(root);
    bind(*root);
}
