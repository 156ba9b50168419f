#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/TextField.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <span>
#include <string>

// The foot of a page that looks for something: a level or a kind to choose, and one button. 640 by 110.
class FindBottomLayer : public LayoutNode
{
public:
    enum Mode { Monsters = 1, Resources = 2, Cities = 3, Materials = 4 };
    struct Info {
        std::string text;                         // on the button
        std::function<void()> callback;           // a search went out; for materials, the button was tapped
        std::function<void(int grade)> callback2; // another grade of materials was chosen; 0 for all
    };
    explicit FindBottomLayer(Info);

    void setBottomData(Mode);
    void setButton(bool enabled, const std::string &caption);
    void setButtonString(const std::string &caption) { btn_search->setText(caption); }
    // Closes the list of kinds.
    void removeTipCallback();

    // What the player looked for last; 0 for any level.
    static int storedLevel(Mode);

private:
    struct Kind {
        const char *name;
        int id;
    };
    bool picksLevel() const { return fType == Monsters || fType == Cities; }
    std::span<const Kind> kinds() const;
    int level() const;
    void setLevel(int);
    void setKind(int index);
    void step(int by);
    void openKinds();
    void searchAgainEvent();
    bool search();

    const Info info;
    Mode fType = Monsters;
    int resNum = 0;
    Ref<Node> kindList; // while it is open

    Part<Panel> img_bg{this, "img_bg"};
    Part<Node> panel_level{this, "panel_level"};
    Part<TextField> input_level{this, "input_level"};
    Part<Label> lab_name{this, "lab_name"};
    Part<Button> img_sub{this, "img_sub"}, img_add{this, "img_add"}, btn_search{this, "btn_search"};
};
