/*
 * Runs the form for founding an alliance. Name and tag go the same way: typed checks the text and
 * asks the server, the answer comes back through follow, and lookedUp notes the result. Each entry
 * counts its open questions, because the search by name uses the same event. The button is turned
 * on only in lookedUp, and create checks both texts once more before sending.
 */
#include "game/screens/alliance/join/CreateAllianceView.h"
#include "game/core/text/I18n.h"

namespace
{
// A text exactly as long as the limit still passes.
std::optional<std::string> faultOfLength(const LabelField &field)
{
    return std::ssize(field.text()) > field.limit ? std::optional(i18n("tip_errdefine_2203")) : std::nullopt;
}
}

CreateAllianceView::CreateAllianceView(Size room)
{
    UseCSBFile("lian_meng_huadong.csb", room);
    language->part<Label>("lab_title").setText(i18n("alliance_select_language"));
    follow(name.emplace(*this, LabelField::Name), event_get_alliance_by_name);
    follow(sign.emplace(*this, LabelField::Sign), event_get_alliance_by_sign);
    btn_create->onTap([this] { create(); });
}

// The handlers keep references to the entry inside its optional, so the optional must not be reset
// while the view lives.
void CreateAllianceView::follow(Entry &entry, const ViewEvent<AllianceSearch> &answer)
{
    const auto showLength = [&entry] { entry.showLength(!faultOfLength(entry)); };
    entry.onTyped(showLength, [this, &entry] { typed(entry); });
    entry.showHint(entry.usualHint());
    showLength();
    gViewEvent().on(this, answer, [this, &entry](const AllianceSearch &found) {
        if (entry.asked == 0) // the search beside it asks the same
            return;
        --entry.asked;
        lookedUp(entry, found.isOK);
    });
}

bool CreateAllianceView::objects(LabelField &field, const std::optional<std::string> &fault)
{
    if (fault) {
        field.showFault(*fault);
        btn_create->setEnabled(false);
    }
    return fault.has_value();
}

void CreateAllianceView::typed(Entry &entry)
{
    entry.showHint(entry.usualHint());
    // An empty name is passed over in silence, while an empty tag still goes through the check for
    // faults. Nothing is asked about a text with a fault.
    if ((entry.kind == LabelField::Name && entry.text().empty()) || objects(entry, entry.fault()))
        return;
    ++entry.asked;
    entry.lookUp();
}

void CreateAllianceView::lookedUp(Entry &entry, bool taken)
{
    if (taken)
        return entry.showFault(entry.takenText());
    entry.showHint(entry.usualHint());
    entry.isFree = !objects(entry, faultOfLength(entry));
    // Needs both: with the name free and the tag not yet answered, the button stays off.
    btn_create->setEnabled(name->isFree && sign->isFree);
}

// Either text may have been changed since it was checked.
void CreateAllianceView::create()
{
    // Stops at the first fault, so the name's is shown before the tag's.
    for (LabelField *field : {&*name, &*sign})
        if (objects(*field, field->fault()) || objects(*field, faultOfLength(*field)))
            return;
    allianceBaseMgr().CreateAlliance(name->text(), sign->text(), badge_picker->getCurBadgeID(),
                                     badge_picker->getCurFlagID(), language->language());
}
