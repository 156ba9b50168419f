#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Panel.h"
#include "game/model/marches/MarchChoice.h"
#include "game/screens/boosts/PopBuffTipLayer.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>

// What the march that is being put together comes to: its size and its load, and how fast and how long it
// will gather, or which boosts help it to fight. A tap explains each, a plus leads to the items that raise
// it.
class MarchInfoPanel : public LayoutNode
{
public:
    // Its tips stand on the page.
    explicit MarchInfoPanel(Node &page);

    void show(const MarchChoice &);

private:
    enum Place { Troops = 1, Load, Third, Fourth };
    struct Row {
        std::string icon, name, value;
        const char *explanation = "";
        int bonus = 0; // of the boost that raises it
        std::function<Ref<PopBuffTipLayer>()> tip;
    };
    void updateCityBattlePeopleLimit(const MarchChoice &);
    void showGathering(const MarchChoice &);
    void showBoost(Place, int bonus, const char *icon, const char *name);
    // True while its boost runs.
    bool showRow(Place, const Row &);
    void showTipCallBack(Ref<PopBuffTipLayer>);
    template <class T>
    T &part(const char *name, Place place)
    {
        return Node::part<T>(name + std::to_string(place));
    }

    Node &page;
};
