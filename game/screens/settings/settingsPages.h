/*
 * Gives the settings pages constants, so that a caller can name one without including its
 * controller.
 */
#pragma once
#include "game/ui/pages.h"

inline constexpr Page<> MoreHelpPage{"MoreHelpController"};
inline constexpr Page<> ExchangeGiftPage{"SettingAndExchangeGiftController"};
inline constexpr Page<> BlackListPage{"BlackListController"};
inline constexpr Page<> FBSharedPage{"FBSharedController"};
inline constexpr Page<> BundingEmailPage{"BundingEmailController"};
