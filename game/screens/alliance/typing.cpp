/*
 * Handles the typing of an alliance's name or tag, with one class for both. The kind chosen at
 * construction selects the limit, the parts of the form, the texts and the request. A form uses
 * fault for the checks that need no answer from elsewhere and lookUp to ask about the alliance
 * that bears the text.
 */
#include "game/screens/alliance/typing.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/rules/player/PlayerLT.h"
#include "game/ui/guardTyping.h"
#include "game/ui/numberColors.h"

LabelField::LabelField(Node &form, Kind kind)
    : kind(kind), limit(kind == Name ? AllianceRights::NameBytes : AllianceRights::SignBytes)
{
    const std::string part = kind == Name ? "name" : "sign";
    field = &form.part<TextField>("edit_" + part);
    count = &form.part<Label>("lab_" + part + "_count");
    hint = &form.part<Label>("lab_" + part + "_hint");
}

// A tap beside the box finishes the typing as the return key does.
void LabelField::onTyped(std::function<void()> changed, std::function<void()> finished)
{
    guardTyping(*field, {.masked = false, .tidy = withoutPercent}, std::move(changed), std::move(finished));
}

void LabelField::showLength(bool fits)
{
    // size() counts bytes, as the limit does, so a character of three bytes in UTF-8 adds 3.
    count->setText(outOf(text().size(), limit));
    count->setColor(fits ? plainColor() : missingColor());
}

void LabelField::showHint(const std::string &words)
{
    hint->setText(words);
    hint->setColor(plainColor());
}

void LabelField::showFault(const std::string &words)
{
    // Shares its label with showHint, so whichever is called last is what the player sees.
    hint->setText(words);
    hint->setColor(missingColor());
}

std::string LabelField::usualHint() const
{
    return i18n(kind == Name ? "alliance_create_name_desc" : "alliance_create_sign_desc", {{"num", limit}});
}

std::string LabelField::takenText() const
{
    return i18n(kind == Name ? "alliance_name_repeat" : "alliance_tag_repeat");
}

std::optional<std::string> LabelField::fault() const
{
    // The first fault found is the only one reported, and a tag is tested as a whole before the
    // checks that both kinds share.
    if (kind == Sign && !AllianceRights::isSign(text()))
        return i18n("tip_error_alliance_sign_len", {{"num", limit}});
    // An empty text is a fault too, but is answered with the usual hint.
    if (text().empty())
        return usualHint();
    if (AllianceRights::hasBlank(text()))
        return i18n("tip_error_alliance_name");
    if (kind == Name && PlayerLT::CheckLeachKeyWord(text()))
        return i18n("reenter_because_of_shielded");
    return {};
}

void LabelField::lookUp() const
{
    // Returns nothing: the answer doesn't come back through this call.
    if (kind == Name)
        allianceBaseMgr().ReqAllianceInfoByAName(text());
    else
        allianceBaseMgr().ReqAllianceInfoByASign(text());
}
