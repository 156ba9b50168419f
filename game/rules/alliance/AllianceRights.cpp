/*
 * Judges by post who may do what in an alliance, and checks the form of texts. rights() holds one
 * row per operation, with the lowest post allowed and whether the target must stand lower.
 * operationPositionCheck finds the row and compares posts as plain numbers, so the values of
 * PositionNum must keep rising with rank.
 */
#include "game/rules/alliance/AllianceRights.h"
#include "engine/base/dice.h"
#include <algorithm>
#include <random>

namespace
{
bool isPost(int post)
{
    return post >= AORG_APOS_NONE && post <= AORG_APOS_PRESIDENT;
}

bool isLetterOrDigit(char c)
{
    // Fixed ASCII ranges don't depend on the locale, and the bytes of an accented letter fail.
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}
}

int PictureRange::random() const
{
    // Both ends can come up: 1000 to 1010 gives eleven pictures. begin_id must not lie above
    // end_id.
    return std::uniform_int_distribution(begin_id, end_id)(dice());
}

const std::array<AllianceRights::Right, 19> &AllianceRights::rights()
{
    using enum Operation;
    constexpr bool junior = true;
    static constexpr std::array<Right, 19> table{{
        {Invite, "invite", AORG_APOS_VICEPRESIDENT},
        {CancelInvite, "cancelinvite", AORG_APOS_VICEPRESIDENT},
        {RejectApply, "rejectapply", AORG_APOS_VICEPRESIDENT},
        {ApproveApply, "approveapply", AORG_APOS_VICEPRESIDENT},
        {AppointPresident, "appointpresident", AORG_APOS_PRESIDENT, junior},
        {AppointManager, "appointmanager", AORG_APOS_PRESIDENT, junior},
        {AppointElite, "appointelite", AORG_APOS_VICEPRESIDENT, junior},
        {AppointMember, "appointmember", AORG_APOS_VICEPRESIDENT, junior},
        {Remove, "remove", AORG_APOS_VICEPRESIDENT, junior},
        {ModifyLabel, "modifylabel", AORG_APOS_PRESIDENT},
        {ModifyDescription, "modifydescription", AORG_APOS_PRESIDENT},
        {AddToBlackList, "addtoblacklist", AORG_APOS_VICEPRESIDENT, junior},
        {RemoveFromBlackList, "removefromblacklist", AORG_APOS_VICEPRESIDENT, junior},
        {OpenAutoRecruit, "openautorecruit", AORG_APOS_PRESIDENT},
        {CloseAutoRecruit, "closeautorecruit", AORG_APOS_PRESIDENT},
        {SetBadge, "setbadge", AORG_APOS_PRESIDENT},
        {Dismiss, "dismiss", AORG_APOS_PRESIDENT},
        {GetAllianceGift, "getalliancegift", AORG_APOS_NONE},
        {UseAllianceFundShop, "usealliancefundshop", AORG_APOS_VICEPRESIDENT},
    }};
    return table;
}

bool AllianceRights::operationPositionCheck(Operation operation, int operatorpos,
                                            std::optional<int> objectpos)
{
    // The result of find is used unchecked, so a new Operation needs its row in rights() too.
    const Right &right = *std::ranges::find(rights(), operation, &Right::operation);
    // Comes before the check of the post, so a number that is no post passes here as well.
    if (right.least == AORG_APOS_NONE)
        return true;
    if (!isPost(operatorpos) || operatorpos < right.least)
        return false;
    // A vice president (2511) may remove an elite (2510) but not another vice president, as 2511
    // isn't below 2511. Without a valid target post, only the operator's own post counts.
    return !right.junior || !objectpos || !isPost(*objectpos) || *objectpos < operatorpos;
}

bool AllianceRights::hasBlank(std::string_view text)
{
    return text.find_first_of(" \t\n\v\f\r") != text.npos;
}

bool AllianceRights::isSign(std::string_view text)
{
    return text.size() == SignBytes && std::ranges::all_of(text, isLetterOrDigit);
}
