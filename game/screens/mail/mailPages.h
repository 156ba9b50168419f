/*
 * Names four mail pages; the letter page takes the receiver's player number when opened.
 */
#pragma once
#include "game/ui/pages.h"

inline constexpr Page<> MailMenuPage{"MailMenuLayer"};
inline constexpr Page<PlayerNo> MailSendPage{"MailSendController"};
inline constexpr Page<> MailToAlliancePage{"MailToAlliance"};
inline constexpr Page<> MailToKingdomPage{"MailToKingdom"};
