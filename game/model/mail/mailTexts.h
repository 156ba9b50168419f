#pragma once
#include "game/model/mail/MailItem.h"
#include <optional>
#include <string>

// What a mail says, by its kind.
struct MailTexts {
    std::string title, subtitle;
    std::optional<std::string> content; // nothing: as the server wrote it
    std::optional<MapPoint> point;
};
MailTexts mailTexts(const MailItem &);

// All that the page of a notice says: its subject, and its text with ranks and names in it.
std::string noticeText(const MailItem &);
