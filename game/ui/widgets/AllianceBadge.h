#pragma once
#include "engine/tree/Sprite.h"

// An alliance's emblem on its flag, as large as fits the node. In a layout:
//   <widget class="AllianceBadge" name="badge" width="96" height="96"/>
class AllianceBadge : public Node
{
public:
    AllianceBadge();
    // An id that names no picture shows the first flag or emblem.
    void setBadge(int flag_id, int badge_id);
    int flagID() const { return flag; }
    int badgeID() const { return emblem; }

    void setSize(Size) override;
    using Node::setSize;

private:
    int flag = 0, emblem = 0;
    Ref<Sprite> cloth = make<Sprite>(), sign = make<Sprite>();
};

// The same for pages that are put together by hand. It stands at its centre.
Ref<AllianceBadge> getAllianceBadgeImage(int flag_id, int badge_id, double side = 96);
