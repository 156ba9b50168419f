#pragma once
#include "game/core/ObjectCount.h"
#include <string>
#include <vector>

class MailItem;

// A line under the text of a notice or report.
struct MailLine {
    enum Kind { Head, MarkedHead, Text, Goods };
    Kind kind = Text;
    std::string left, title, right; // goods have their count on the right
    std::int64_t key = 0;           // of goods
};
using MailLines = std::vector<MailLine>;

// What came with a mail, under its head; nothing when nothing came.
MailLines attachmentLines(const MailItem &);
// The same, and after it what a title of the throne brings.
MailLines noticeLines(const MailItem &);
// Where this phone gets the new version that a notice tells of; empty unless that is a safe address.
std::string downloadLink(const MailItem &);
