#pragma once
#include <array>
#include <optional>
#include <string_view>

// The posts of an alliance, in the order of their rank. Each is also the id of its name and picture.
enum PositionNum : int {
    AORG_APOS_NONE = 2508,
    AORG_APOS_MEMBER = 2509,
    AORG_APOS_ELITE = 2510,
    AORG_APOS_VICEPRESIDENT = 2511,
    AORG_APOS_PRESIDENT = 2512,
};

// What the server tells the members unasked.
enum AllianceNotifyEnum : int {
    Notify_None = 0,
    Notify_Join = 1,
    Notify_Demise = 2,
    Notify_AppointVice = 3,
    Notify_AppointElite = 4,
    Notify_AppointMember = 5,
    Notify_PlayerBeRemoved = 6,
    Notify_Dismiss = 7,
    Notify_PlayerQuit = 8,
    Notify_Fund = 9,
    Notify_Badge = 10,
    Notify_NameAndSign = 11,
    Notify_DeclareBattle = 12,
    Notify_Gift = 13,
    Notify_Invited = 14,
    Notify_CancelInvite = 15,
    Notify_RejectApply = 16,
    Notify_BeApply = 17,
    Notify_CancelApply = 18,
    Notify_RejectInvite = 19,
};

// The pictures that one layer of a badge can show; both ends belong to them.
struct PictureRange {
    int begin_id = 0, end_id = 0;

    constexpr bool holds(int id) const { return id >= begin_id && id <= end_id; }
    constexpr int orFirst(int id) const { return holds(id) ? id : begin_id; }
    // The next one (1) or the one before (-1), in a circle.
    constexpr int step(int id, int by) const { return holds(id + by) ? id + by : by > 0 ? begin_id : end_id; }
    int random() const;
};

// Who may do what in an alliance, and how it may be called. The phone and the server judge by the same rules.
struct AllianceRights {
    enum class Operation {
        Invite,
        CancelInvite,
        RejectApply,
        ApproveApply,
        AppointPresident,
        AppointManager,
        AppointElite,
        AppointMember,
        Remove,
        ModifyLabel,
        ModifyDescription,
        AddToBlackList,
        RemoveFromBlackList,
        OpenAutoRecruit,
        CloseAutoRecruit,
        SetBadge,
        Dismiss,
        GetAllianceGift,
        UseAllianceFundShop,
    };
    struct Right {
        Operation operation;
        std::string_view value; // its text is "alliance_right_" and this
        PositionNum least;      // the lowest post that has it; AORG_APOS_NONE: everybody
        bool junior = false;    // only against a lower post
    };
    static const std::array<Right, 19> &rights();
    static bool operationPositionCheck(Operation, int operatorpos, std::optional<int> objectpos = {});

    static constexpr int HeadCount = 80, ViceCount = 5;
    static constexpr PictureRange flag_range{1000, 1010}, badge_range{2000, 2014}, language_range{0, 3};

    static constexpr int NameBytes = 12, SignBytes = 3, IntroductionLength = 140, BoardMessageWidth = 100;
    static bool hasBlank(std::string_view);
    // Three letters or digits.
    static bool isSign(std::string_view);
};
