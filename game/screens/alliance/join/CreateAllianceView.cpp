#include "game/screens/alliance/join/CreateAllianceView.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"

namespace
{
constexpr std::size_t NameBytes = AllianceRights::NameBytes, SignBytes = AllianceRights::SignBytes;

std::optional<std::string> faultOfLength(const std::string &text, std::size_t most)
{
    return text.size() > most ? std::optional(i18n("tip_errdefine_2203")) : std::nullopt;
}
}

CreateAllianceView::CreateAllianceView(Size room)
{
    UseCSBFile("lian_meng_huadong.csb", room);
    language->part<Label>("lab_title").setText(i18n("alliance_select_language"));
    name.emplace(*this, "name");
    name->onTyped([this] { nameChanged(); }, [this] { nameTyped(); });
    name->showHint(usualNameHint());
    nameChanged();
    sign.emplace(*this, "sign");
    sign->onTyped([this] { signChanged(); }, [this] { signTyped(); });
    sign->showHint(usualSignHint());
    signChanged();
    btn_create->onTap([this] { create(); });

    gViewEvent().on(this, event_get_alliance_by_name, [this](const AllianceSearch &found) {
        if (namesAsked == 0) // the search beside it asks the same
            return;
        --namesAsked;
        nameLookedUp(found.isOK);
    });
    gViewEvent().on(this, event_get_alliance_by_sign,
                    [this](const AllianceSearch &found) { signLookedUp(found.isOK); });
}

bool CreateAllianceView::objects(LabelField &field, const std::optional<std::string> &fault)
{
    if (fault) {
        field.showFault(*fault);
        btn_create->setEnabled(false);
    }
    return fault.has_value();
}

void CreateAllianceView::nameChanged()
{
    name->showLength(NameBytes, name->text().size() <= NameBytes);
}

void CreateAllianceView::nameTyped()
{
    name->showHint(usualNameHint());
    if (name->text().empty() || objects(*name, faultOfName(name->text())))
        return;
    ++namesAsked;
    allianceBaseMgr().ReqAllianceInfoByAName(name->text());
}

void CreateAllianceView::nameLookedUp(bool taken)
{
    if (taken)
        return name->showFault(i18n("alliance_name_repeat"));
    name->showHint(usualNameHint());
    name_state = !objects(*name, faultOfLength(name->text(), NameBytes));
    btn_create->setEnabled(name_state && sign_state);
}

void CreateAllianceView::signChanged()
{
    sign->showLength(SignBytes, sign->text().size() <= SignBytes);
}

void CreateAllianceView::signTyped()
{
    sign->showHint(usualSignHint());
    if (!objects(*sign, faultOfSign(sign->text())))
        allianceBaseMgr().ReqAllianceInfoByASign(sign->text());
}

void CreateAllianceView::signLookedUp(bool taken)
{
    if (taken)
        return sign->showFault(i18n("alliance_tag_repeat"));
    sign->showHint(usualSignHint());
    sign_state = !objects(*sign, faultOfLength(sign->text(), SignBytes));
    btn_create->setEnabled(name_state && sign_state);
}

// Either text may have been changed since it was checked.
void CreateAllianceView::create()
{
    const std::string &typed = name->text();
    if (objects(*name, typed.empty() ? usualNameHint() : faultOfName(typed)) ||
        objects(*name, faultOfLength(typed, NameBytes)) || objects(*sign, faultOfSign(sign->text())))
        return;
    allianceBaseMgr().CreateAlliance(typed, sign->text(), badge_picker->getCurBadgeID(),
                                     badge_picker->getCurFlagID(), language->language());
}
