#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>

// A place that the player wants to find again, with the way there.
class SiteCell : public LayoutNode
{
protected:
    SiteCell();
    void showName(std::string name);
    void showIcon(const std::string &picture, const std::string &ground);
    void showPortrait(std::int64_t playerID);

    Part<Sprite> img_ground{this, "img_ground"}, img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_pos{this, "lab_pos"}, lab_time{this, "lab_time"};
    Part<Node> panel_time{this, "panel_time"};
    Part<Button> btn_goto{this, "btn_goto"}, btn_remove{this, "btn_remove"}, btn_info{this, "btn_info"};
};

class CollectSiteCell : public SiteCell
{
public:
    CollectSiteCell();
    void setData(const BookmarkRecord &);

private:
    void showKind();

    BookmarkRecord site;
};

// Somebody who has attacked the player, until that is forgotten.
class EnemySiteCell : public SiteCell
{
public:
    EnemySiteCell();
    void setData(std::int64_t playerID);

private:
    void show();
    void tick();
    void goThere() const;

    std::int64_t enemy = 0;
};
