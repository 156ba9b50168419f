#pragma once
#include "engine/widget/ListView.h"
#include "game/screens/rankings/hall/HallPage.h"
#include "game/screens/rankings/rankingsPages.h"
#include <string>
#include <vector>

// The rules of the hall of fame, or those of the throne war.
class HallOfFameRuleLayer : public HallPage
{
public:
    explicit HallOfFameRuleLayer(RulesOf);

private:
    void addHallRules();
    void addThroneRules();
    void addSection(const char *title, const std::string &text, std::vector<Ref<Node>> more = {});

    Part<ListView> sections{this, "sections"};
};
