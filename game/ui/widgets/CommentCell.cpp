/*
 * Fits a list row to the length of its text and switches that text between the original and a
 * translation. A derived class calls load() first and then write(), which tidies the text,
 * measures it with heightOf() and shifts the parts. The translation comes later, by an event.
 */
#include "game/ui/widgets/CommentCell.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/chat/ChatMgr.h"
#include <algorithm>

namespace
{
std::string withoutGaps(std::string text)
{
    // Each find erases one character and searches again from the start. Spaces before a line's end
    // go first, so that lines of mere spaces count as empty; then four line ends in a row shrink
    // to two.
    for (const char *gap : {" \n", "\n\n\n"})
        for (std::size_t at; (at = text.find(gap)) != std::string::npos;)
            text.erase(at, 1);
    return text;
}
}

void CommentCell::load(const char *layout)
{
    UseCSBFile(layout);
    panel_cell->setPressFeedback(false);
    btn_translate->onTap([this] { translate(); });
    gViewEvent().on(this, event_chat_message_translate_refresh, [this](const Translation &result) {
        // An answer for another text, or one that comes after the player has switched back, is
        // passed over.
        if (translated && result.realContent == written)
            lab_content->setText(result.text);
    });
}

double CommentCell::heightOf(const std::string &text, const Room &room)
{
    const TextLayout words(withoutGaps(text), TextStyle::named("number"), {.width = room.text.width});
    return room.height + std::max(0., words.size().height - room.text.height);
}

void CommentCell::write(std::string text)
{
    written = withoutGaps(std::move(text));
    translated = false;
    lab_content->setText(written);

    // Measured against the present height, so a second call works too, and a shorter text gives a
    // negative value that shrinks the row.
    const double more = heightOf(written, room) - height();
    setSize(width(), height() + more);
    panel_cell->setSize(panel_cell->width(), panel_cell->height() + more);
    panel_head->setPosition(panel_head->position() + Vec2{0, more});
    lab_content->setSize(lab_content->width(), lab_content->height() + more);
}

void CommentCell::translate()
{
    translated = !translated;
    lab_content->setText(translated ? i18n("chat_translate") : written);
    if (translated)
        chatMgr().requestTranslate(written);
}
