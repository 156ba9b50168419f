/*
 * Takes a text from the player and hands it to post at a tap on the button. The field is locked
 * while the wish is under way, opens again when it is over, and the page closes once it is
 * granted.
 */
#include "game/ui/TextEntryPage.h"
#include "game/core/Wish.h"
#include "game/core/text/TextRules.h"
#include "game/core/text/phrases.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/guardTyping.h"
#include <algorithm>

TextEntryPage::TextEntryPage(Look wanted) : SimpleControllerBase(wanted.place), look(std::move(wanted))
{
    setTitle(look.title);
}

void TextEntryPage::viewDidLoad()
{
    load("input.csb");
    edit_comment->setPlaceholder(look.placeholder);
    guardTyping(*edit_comment, {.width = look.longest}, [this] { update(); });
    bottom->setButtons({{look.button, [this] {
                             post(edit_comment->text());
                             // Asked after post, because it is post that may start the wish.
                             edit_comment->setEnabled(!Wish::now()->isUnderWay()); // what is posted stays
                             whenOver(this, [this] { edit_comment->setEnabled(true); });
                             whenGranted(this, [this] { closePage(*this); });
                         }}});
    update();
}

void TextEntryPage::update()
{
    const std::string &text = edit_comment->text();
    lab_count->setText(outOf(getStringByByteNum(text), look.longest));
    // An empty text passes as well, since all_of is true when there is nothing to check.
    const bool empty = std::ranges::all_of(text, [](unsigned char letter) { return std::isspace(letter); });
    bottom->button(1).setEnabled(!empty);
}
