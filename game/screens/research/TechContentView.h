#pragma once
#include "engine/widget/ScrollView.h"
#include "game/screens/research/TechCell.h"
#include <algorithm>
#include <functional>
#include <map>
#include <string>
#include <vector>

// A tree of technologies, or of a hero's skills. Lines lead from each to those that it opens; they shine once
// it has. The first one is chosen when the tree opens.
class TechContentView : public ScrollView
{
public:
    struct Tree {
        std::int64_t cate = 0;
        std::string json; // the layout with a "panel_tech_1" for the first id, and so on
        std::vector<std::int64_t> techIDs;
        std::function<TechNode(std::int64_t id)> node;
    };
    TechContentView(Tree, Size, std::function<void(std::int64_t id)> chosen);

    // Shows what the nodes are now.
    void initData();
    // Chooses one as a tap does.
    void choose(std::int64_t id);
    // In the content's space.
    Rect placeOf(std::int64_t id) const;

private:
    void addGuide(Node &first);
    void drawLines(const TechNode &, bool lit);
    double range() const { return std::max(1.0, mostOffset().y - leastOffset().y); }
    void onCleanup() override;

    Tree tree;
    std::function<void(std::int64_t)> callback;
    Ref<Node> lines = make<Node>();
    std::map<std::int64_t, Ref<TechCell>> techCell;
};
