#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/ListView.h"
#include "game/core/constants/windows.h"
#include "game/ui/effects/Celebration.h"
#include <string>
#include <vector>

// Celebrates a new level with what it brings, in a light that turns. It leaves by itself after some seconds
// or with a tap; a new star stays until the player has seen enough.
class LvUpWindownBase : public Celebration
{
protected:
    explicit LvUpWindownBase(LvUpType);

    // "Level 3 -> Level 4", line by line.
    void addRow(const std::string &before, const std::string &now);
    // "Attack: 20 + (2)"
    void addGainRow(const std::string &before, const std::string &gain);
    void addLVLayer(int before, int now);
    void addPowerLayer(std::int64_t before, std::int64_t now);
    void addNote(const std::string &text);
    void showPicture(const std::string &name, double size = 300);
    // One that stands on its position.
    void showFigure(Ref<Node>, double foot = 20);
    void showHero(std::int64_t kind, double foot = 20);

    Part<Node> panel_content{this, "panel_content"};
    void onCleanup() override;

private:
    void addLine(const std::vector<Ref<Node>> &parts, double gap);
    void loadItem();
    void leave() override;

    const LvUpType type;
    Part<Panel> panel_1{this, "panel_1"};
    Part<Label> lab_title{this, "lab_title"}, lab_tip{this, "lab_tip"};
    Part<ListView> list_view{this, "list_view"};
};
