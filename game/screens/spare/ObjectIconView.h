#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>

// The picture of a thing, on the ground of its quality.
class ObjectIconView : public LayoutNode
{
public:
    struct Look {
        std::int64_t oid = 0;
        std::string obj_frame, obj_bk, obj_icon; // empty: its own
        bool bkVisible = true;
    };
    explicit ObjectIconView(const Look &);
    void setData(const Look &);

private:
    Part<Sprite> img_frame{this, "img_frame"}, img_obj_bk{this, "img_obj_bk"}, img_object{this, "img_object"};
};

// With its name and description.
class ObjectInfoSimpleView : public LayoutNode
{
public:
    explicit ObjectInfoSimpleView(std::int64_t oid, ObjectIconView::Look = {});

private:
    Part<Node> panel_object_icon{this, "panel_object_icon"};
    Part<Label> lab_object_name{this, "lab_object_name"}, lab_desc{this, "lab_desc"};
};

// Tells the player what something is:
//   make<SimpleObjInfoWindow>(i18n("info_gem"), gem)->open();
class SimpleObjInfoWindow : public WindowBase
{
public:
    SimpleObjInfoWindow(const std::string &title, std::int64_t oid);
};
