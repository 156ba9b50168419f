/*
 * Makes a layout, adds it as a child at the lower left corner, takes over its size and then binds
 * the declared parts to the nodes in it.
 */
#include "game/ui/widgets/LayoutNode.h"
#include "engine/layout/Layouts.h"

Node &LayoutNode::UseCSBFile(std::string_view file, const std::vector<std::string> &kept)
{
    return UseCSBFile(file, std::nullopt, kept);
}

Node &LayoutNode::UseCSBFile(std::string_view file, std::optional<Size> size,
                             const std::vector<std::string> &kept)
{
    const Ref<Node> root = layouts().make(file, size, kept);
    root->setAnchor(0, 0);
    root->setPosition(0, 0);
    setSize(root->size());
    addChild(root);
    bind(*root);
    return *root;
}
