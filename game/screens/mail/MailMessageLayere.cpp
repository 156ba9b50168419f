/*
 * Builds a sheet whose height depends on its text. The paragraphs are therefore made and measured
 * first, then the size is set, the layout made to that size and its parts bound, and last the
 * paragraphs go into the list. Up to a limit the sheet grows with the text; beyond it the list
 * scrolls.
 */
#include "game/screens/mail/MailMessageLayere.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/colors.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/ui/placing.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/Countdown.h"
#include <algorithm>

namespace
{
constexpr double PaperWidth = 620, TextWidth = 560, AroundText = 104, Gap = 10;
constexpr double Tails = 8; // of letters that hang lower than a line, as many Arabic ones do

Ref<Label> paragraph(const char *name, const std::string &text, const char *style)
{
    auto label = make<Label>(text, style);
    label->setName(name);
    label->setAlignment(TextAlign::Start);
    label->setWidth(TextWidth);
    label->setVerticalAlignment(1);
    // The height is known once the width is set, so this must come after setWidth().
    label->setSize(TextWidth, label->height() + Tails);
    return label;
}

void offerJump(MapPoint point)
{
    ask(i18n("market_jumpto_title"),
        i18n("market_jumpto_content") + "\n" +
            i18n("market_jumpto_coordinate", {{"X", point.x}, {"Y", point.y}}),
        [point] { jumpToTile(point); });
}
}

MailMessageLayere::MailMessageLayere(const MailMessage &message)
{
    std::vector paragraphs{paragraph("lab_content", message.content, "message")};
    if (message.latest) {
        paragraphs.push_back(paragraph("lab_latest", message.latest(), "message"));
        // The label goes on asking for its text, so the function must stay callable as long as the
        // sheet is there.
        follow(*paragraphs.back(), message.latest);
    }
    if (!message.hint.empty()) {
        paragraphs.push_back(paragraph("lab_message", message.hint, "ink"));
        paragraphs.back()->setColor(COLOR_NEW_DETAIL_COLOR);
    }
    // Starting at -Gap leaves a gap between paragraphs but none after the last: heights of 40 and
    // 60 give -10 + 50 + 70 = 110, and a sheet of 104 + 110 = 214.
    double needed = -Gap;
    for (const Ref<Label> &each : paragraphs)
        needed += each->height() + Gap;
    const double most = ReturnHW() ? 300 : 500;

    setSize(PaperWidth, AroundText + std::min(needed, most));
    addChild(layouts().make("shou_jian_xiang.csb", size()));
    // Before this the parts have no layout to be found in, so nothing above may touch them.
    bind(*this);
    lab_title->setText(message.title);
    lab_sendTime->setText(message.sendTime);
    list_view->setGap(Gap);
    list_view->setBounce(needed > most);
    for (const Ref<Label> &each : paragraphs)
        list_view->addItem(each);
    list_view->jumpToTop();
    // The point is copied, since the message belongs to the caller and a tap comes later.
    if (message.point)
        list_view->onTapItem([point = *message.point](int) { offerJump(point); });
}
