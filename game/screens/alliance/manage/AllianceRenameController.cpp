/*
 * Lets the alliance's name and tag be typed, checks them and sends them once a card is used. Input
 * in a field goes through changed, then typed checks it and starts a lookup, whose answer can
 * still turn the text down. The button opens the card's window, and that window's callback leads
 * to change, which checks both texts once more before they are sent. All of this waits for the
 * alliance's record, which fills the fields a single time.
 */
#include "game/screens/alliance/manage/AllianceRenameController.h"
#include "game/core/constants/items.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/core/text/phrases.h"
#include "game/screens/alliance/allianceTexts.h"
#include "game/screens/goods/PropWindow.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/AllianceBadge.h"

void AllianceRenameController::loadView()
{
    setTitle(i18n("alliance_right_5"));
    load("lian_meng_xian_qing.csb");
    const std::int64_t card = AllianceNameCard;
    part<Label>("lab_new_name").setText(labelled(i18n("Alliance_change_name_new")));
    part<Label>("lab_new_sign").setText(labelled(i18n("Alliance_change_Tag_new")));
    part<Label>("lab_tip").setText(i18n("tip_rename_alliance", {{"name", DescriptionLT::GetName(card)}}));
    part<Sprite>("img_card").setPicture(DescriptionLT::GetIcon(card));
    bottom->setButtons({{i18n("alliance_change"), [this] { offerCard(); }}});

    // Stays off until fillOnce has the record; until then passes can't turn it on either, because
    // it looks at filled.
    bottom->button(1).setEnabled(false);
    follow(name.emplace(*this, LabelField::Name), event_get_alliance_by_name);
    follow(sign.emplace(*this, LabelField::Sign), event_get_alliance_by_sign);
    // The record may be there already or come later, so the fill is tried at once and again on
    // each change.
    allianceBaseMgr().addModuleEventListener(this, [this](const AllianceChange &) { fillOnce(); });
    fillOnce();
}

void AllianceRenameController::follow(LabelField &field, const ViewEvent<AllianceSearch> &answer)
{
    field.onTyped([this, &field] { changed(field); }, [this, &field] { typed(field); });
    field.showHint(field.usualHint());
    // An alliance that is found means the text is taken, unless it is the player's own, which may
    // keep its present name or tag. Other answers leave the verdict as it was.
    gViewEvent().on(this, answer, [this, &field](const AllianceSearch &found) {
        if (found.isOK && found.aid != allianceBaseMgr().GetAllianceID())
            passes(field, field.takenText());
    });
}

void AllianceRenameController::fillOnce()
{
    const AllianceInfo *alliance = filled ? nullptr : allianceBaseMgr().GetAllianceInfo();
    if (!alliance)
        return;
    // From here on changes of the record are ignored, or they would overwrite what is being typed.
    filled = true;
    part<AllianceBadge>("badge").setBadge(alliance->bottomUrl, alliance->topUrl);
    part<Label>("lab_current").setText(nameWithSign(alliance->sign, alliance->name));
    name->box().setText(alliance->name);
    sign->box().setText(alliance->sign);
    changed(*name);
    changed(*sign);
    bottom->button(1).setEnabled(true);
}

bool AllianceRenameController::passes(LabelField &field, const std::optional<std::string> &fault)
{
    if (fault)
        field.showFault(*fault);
    // Only the field just checked counts here: a good tag entered after a bad name turns the
    // button on again. That is why change asks both fields.
    bottom->button(1).setEnabled(filled && !fault);
    return !fault;
}

// A name is cut to fit, in whole characters.
void AllianceRenameController::changed(LabelField &field)
{
    const bool isName = field.kind == LabelField::Name;
    // The limit is in bytes, but each round takes off a whole character. With a limit of 20, seven
    // characters of three bytes make 21, and one round leaves six, or 18 bytes.
    while (isName && std::ssize(field.text()) > field.limit)
        field.box().setText(utf8sub(field.text(), 1, utf8len(field.text()) - 1));
    // A name only has to be non-empty here, while a tag must fill its limit exactly.
    field.showLength(isName ? !field.text().empty() : std::ssize(field.text()) == field.limit);
}

void AllianceRenameController::typed(LabelField &field)
{
    // Only a text without a fault of its own is worth a lookup; the answer arrives in the listener
    // set by follow.
    if (!passes(field, field.fault()))
        return;
    field.showHint(field.kind == LabelField::Name ? i18n("tip_least_input", {{"num", 3}})
                                                  : field.usualHint());
    field.lookUp();
}

void AllianceRenameController::offerCard()
{
    // The window can outlast this page, so the callback holds the page weakly and does nothing
    // once it is gone or no longer running.
    const auto use = [self = Weak<AllianceRenameController>(this)] {
        if (const Ref<AllianceRenameController> page = self.lock(); page && page->isRunning())
            page->change();
    };
    make<PropWindow>(PropWindow::Prop{.objID = AllianceNameCard, .useCallback = use})->open();
}

// Either text may have been changed since it was checked.
void AllianceRenameController::change()
{
    if (AllianceRights::hasBlank(name->text() + sign->text()))
        return say(i18n("tip_error_title"), i18n("content_wrong_style"));
    // Stops at the first fault, so a bad name is shown before the tag is looked at.
    if (!passes(*name, name->fault()) || !passes(*sign, sign->fault()))
        return;
    allianceBaseMgr().EditNameAndSign(name->text(), sign->text());
    closePage(*this);
}
