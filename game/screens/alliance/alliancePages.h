/*
 * Names the alliance pages for the code that opens them and the code that registers them, so that
 * neither needs the other's headers. The type in the angle brackets is what a page has to be told:
 * Page<> takes nothing, Page<AllianceVia> an alliance and a player. The text is the page's key,
 * and pushing and registering meet through it.
 */
#pragma once
#include "game/rules/alliance/AllianceRights.h"
#include "game/ui/pages.h"

// An alliance, and the player through whom the way leads there.
struct AllianceVia {
    // Both members have defaults, so a caller may give the alliance alone, as RankAllianceWindow
    // does.
    AllianceNo alliance{};
    PlayerNo player{};
};
// Anyone comes first and so has the value 0, which is what a value-initialised HelpFor holds.
enum class HelpFor { Anyone, Slaves };

inline constexpr Page<> AllianceHomePage{"AllianceViewController"};
inline constexpr Page<> AllianceCreatePage{"AllianceCreateController"};
inline constexpr Page<AllianceVia> AllianceInfoPage{"AllianceInfoController"};
// The controller can show any alliance, but the page takes no id, so opened this way it falls back
// on the player's own.
inline constexpr Page<> AllianceStatisticsPage{"AlianceStaAndPropertyController"};
// Carries no alliance either, so this leads to the board of the player's own.
inline constexpr Page<> AllianceReviewPage{"AllianceReviewController"};
inline constexpr Page<> AllianceMemberPage{"AllianceMemberController"};
inline constexpr Page<> AllianceApplicationPage{"AllianceApplicationController"};
inline constexpr Page<> AllianceShieldPage{"AllianceShieldController"};
inline constexpr Page<> AllianceManagePage{"AllianceManageController"};
inline constexpr Page<> AllianceSettingsPage{"AllianceSettingsController"};
inline constexpr Page<> AllianceRenamePage{"AllianceRenameController"};
inline constexpr Page<> AllianceDemisePage{"AllianceDemiseController"};
inline constexpr Page<> AllianceDismissPage{"AllianceDismissController"};
inline constexpr Page<> AllianceExitPage{"AllianceExitController"};
// The key is spelled with a single l, unlike the constant; it has to match the text used elsewhere
// for this page.
inline constexpr Page<> AllianceRightPage{"AlianceRightController"};
inline constexpr Page<PositionNum> AllianceRightInfoPage{"AllianceRightInfoController"};
inline constexpr Page<HelpFor> AllianceHelpPage{"AllianceHelpController"};
inline constexpr Page<> AllianceSupportPage{"AllianceSupportController"};
inline constexpr Page<> AllianceShopListPage{"AllianceShopListController"};
inline constexpr Page<> AllianceGiftPage{"AllianceGiftController"};
inline constexpr Page<> AllianceConstructionPage{"AllianceConstructionController"};
inline constexpr Page<> AllianceTechPage{"AllianceTechController"};
inline constexpr Page<> RedAndHomerPage{"redAndhomerController"};
