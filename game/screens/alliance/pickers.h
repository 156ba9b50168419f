#pragma once
#include "engine/text/Label.h"
#include "game/ui/widgets/AllianceBadge.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>

// A badge between four arrows: left and right change its emblem, up and down its flag.
class BadgePicker : public LayoutNode
{
public:
    void show(int flag_id, int badge_id) { badge->setBadge(flag_id, badge_id); }
    int getCurFlagID() const { return badge->flagID(); }
    int getCurBadgeID() const { return badge->badgeID(); }

protected:
    // `up` is the step that the upper arrow takes through the flags.
    BadgePicker(const std::string &title, int up);

private:
    void step(int flags, int emblems);

    Part<AllianceBadge> badge{this, "badge"};
};

// For a new alliance: it begins with a badge by chance.
class AllianceChangeBadgeWidget : public BadgePicker
{
public:
    AllianceChangeBadgeWidget();
};

// For the player's alliance: it shows the badge that the alliance has, also after each change.
class AllianceSignController : public BadgePicker
{
public:
    AllianceSignController();
    void showStored();
};

// An alliance's language between two arrows. It begins with the player's own.
class AllianceLanguageController : public LayoutNode
{
public:
    AllianceLanguageController();
    void setLanguage(int code);
    int language() const { return chosen; }

private:
    int chosen = 0;
    Part<Label> lab_language{this, "lab_language"};
};
