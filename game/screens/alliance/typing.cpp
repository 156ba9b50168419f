#include "game/screens/alliance/typing.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceRights.h"
#include "game/model/player/PlayerLT.h"
#include "game/ui/guardTyping.h"
#include "game/ui/numberColors.h"

LabelField::LabelField(Node &form, const std::string &part)
    : field(&form.part<TextField>("edit_" + part)),
      count(&form.part<Label>("lab_" + part + "_count")),
      hint(&form.part<Label>("lab_" + part + "_hint"))
{
}

// A tap beside the box finishes the typing as the return key does.
void LabelField::onTyped(std::function<void()> changed, std::function<void()> finished)
{
    guardTyping(*field, {.masked = false, .tidy = withoutPercent}, std::move(changed), std::move(finished));
}

void LabelField::showLength(int limit, bool fits)
{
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
    hint->setText(words);
    hint->setColor(missingColor());
}

std::optional<std::string> faultOfName(const std::string &name)
{
    if (AllianceRights::hasBlank(name))
        return i18n("tip_error_alliance_name");
    if (PlayerLT::CheckLeachKeyWord(name))
        return i18n("reenter_because_of_shielded");
    return {};
}

std::optional<std::string> faultOfSign(const std::string &sign)
{
    if (AllianceRights::isSign(sign))
        return {};
    return i18n("tip_error_alliance_sign_len", {{"num", AllianceRights::SignBytes}});
}

std::string usualNameHint()
{
    return i18n("alliance_create_name_desc", {{"num", AllianceRights::NameBytes}});
}

std::string usualSignHint()
{
    return i18n("alliance_create_sign_desc", {{"num", AllianceRights::SignBytes}});
}
