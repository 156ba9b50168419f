#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "engine/widget/ListView.h"
#include "game/core/MapPoint.h"
#include <functional>
#include <optional>
#include <string>

struct MailMessage {
    std::string title, content, sendTime;
    std::string hint;                    // a line under the text
    std::optional<MapPoint> point;       // a tap on the text offers the way there
    std::function<std::string()> latest; // a line that changes while it is read
};

// The paper at the head of a notice or report. It is as high as its text; a long one scrolls.
class MailMessageLayere : public Node, public Parts
{
public:
    explicit MailMessageLayere(const MailMessage &);

private:
    Part<Label> lab_title{this, "lab_title"}, lab_sendTime{this, "lab_sendTime"};
    Part<ListView> list_view{this, "list_view"};
};
