#pragma once
#include "engine/widget/Button.h"
#include "game/model/alliance/AllianceInfo.h"
#include "game/screens/alliance/AlliancePage.h"
#include "game/screens/alliance/PlayerRowCell.h"
#include "game/ui/widgets/TableViewController.h"

// A member: name, power and, among allies, when he was last here.
class AllianceMemInfoCell : public PlayerRowCell
{
public:
    // What its button does: offers all that can be done about him, or writes to him.
    enum Type { member_manage, member_look };
    struct Row {
        MemberInfo pinfo;
        Type layerTypeCate = member_manage;
    };

    AllianceMemInfoCell();
    void setData(const Row &);

private:
    void showPlayer(const PlayerData &) override;
    void act() const;

    Row row;
    Part<Label> lab_power{this, "lab_power"}, lab_time{this, "lab_time"};
    Part<Button> btn_action{this, "btn_action"};
};

// An alliance's members by their posts, the highest first. Without an alliance, the player's own.
class AllianceMemberController : public AlliancePage
{
public:
    explicit AllianceMemberController(std::int64_t aid = 0,
                                      AllianceMemInfoCell::Type = AllianceMemInfoCell::member_manage);

private:
    void viewDidLoad() override;
    TableViewController::Rows GetAllResourceCell() const;

    const std::int64_t aid;
    const AllianceMemInfoCell::Type layerType;
    Part<TableViewController> list{this, "list"};
};
