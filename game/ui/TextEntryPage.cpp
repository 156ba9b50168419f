#include "game/ui/TextEntryPage.h"
#include "game/core/text/TextRules.h"
#include "game/model/player/PlayerLT.h"

TextEntryPage::TextEntryPage(Look wanted) : look(std::move(wanted))
{
    setTitle(look.title);
}

void TextEntryPage::viewDidLoad()
{
    load("input.csb");
    edit_comment->setPlaceholder(look.placeholder);
    edit_comment->onEvent([this](TextEvent event) {
        if (event == TextEvent::Inserted)
            inserted();
        if (event == TextEvent::Inserted || event == TextEvent::Deleted ||
            (event == TextEvent::Ended && look.masksAtEnd))
            mask();
        if (event == TextEvent::Changed || event == TextEvent::Ended)
            update();
    });
    bottom->setButtons({{look.button, [this] { post(edit_comment->text()); }}});
    update();
}

void TextEntryPage::inserted()
{
    if (haveEmoji(edit_comment->text()))
        edit_comment->setText(accepted);
}

void TextEntryPage::mask()
{
    const std::string masked = PlayerLT::maskLeachKeyWord(edit_comment->text());
    if (masked != edit_comment->text())
        edit_comment->setText(masked);
}

void TextEntryPage::update()
{
    const std::size_t width = getStringByByteNum(edit_comment->text());
    lab_count->setText(std::to_string(std::min(width, look.longest)) + "/" + std::to_string(look.longest));
    if (width <= look.longest)
        accepted = edit_comment->text();
    else
        edit_comment->setText(accepted);
    const bool empty =
        std::ranges::all_of(edit_comment->text(), [](unsigned char letter) { return std::isspace(letter); });
    bottom->button(1).setEnabled(!empty);
}
