#include "game/screens/alliance/manage/AllianceRenameController.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/alliance/allianceTexts.h"
#include "game/screens/goods/PropWindow.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/AllianceBadge.h"

namespace
{
constexpr std::size_t NameBytes = AllianceRights::NameBytes, SignBytes = AllianceRights::SignBytes;

// In whole characters.
std::string cutToFit(std::string name)
{
    while (name.size() > NameBytes)
        name = utf8sub(name, 1, utf8len(name) - 1);
    return name;
}

std::optional<std::string> faultOfNewName(const std::string &name)
{
    return name.empty() ? usualNameHint() : faultOfName(name);
}

bool isTakenByOthers(const AllianceSearch &found)
{
    return found.isOK && found.aid != allianceBaseMgr().GetAllianceID();
}
}

AllianceRenameController::AllianceRenameController()
{
    setTitle(i18n("alliance_right_5"));
}

void AllianceRenameController::loadView()
{
    load("lian_meng_xian_qing.csb");
    const std::int64_t card = AllianceRights::RenameCard;
    part<Label>("lab_new_name").setText(labelled(i18n("Alliance_change_name_new")));
    part<Label>("lab_new_sign").setText(labelled(i18n("Alliance_change_Tag_new")));
    part<Label>("lab_tip").setText(i18n("tip_rename_alliance", {{"name", DescriptionLT::GetName(card)}}));
    part<Sprite>("img_card").setPicture(DescriptionLT::GetIcon(card));
    bottom->setButtons({{i18n("alliance_change"), [this] { offerCard(); }}});

    name.emplace(*this, "name");
    name->onTyped([this] { nameChanged(); }, [this] { nameTyped(); });
    name->showHint(usualNameHint());
    sign.emplace(*this, "sign");
    sign->onTyped([this] { signChanged(); }, [this] { signTyped(); });
    sign->showHint(usualSignHint());
}

void AllianceRenameController::viewDidLoad()
{
    bottom->button(1).setEnabled(false);
    allianceBaseMgr().addModuleEventListener(this, [this](const AllianceChange &) { fillOnce(); });
    fillOnce();
    gViewEvent().on(this, event_get_alliance_by_name, [this](const AllianceSearch &found) {
        if (isTakenByOthers(found))
            passes(*name, i18n("alliance_name_repeat"));
    });
    gViewEvent().on(this, event_get_alliance_by_sign, [this](const AllianceSearch &found) {
        if (isTakenByOthers(found))
            passes(*sign, i18n("alliance_tag_repeat"));
    });
}

void AllianceRenameController::fillOnce()
{
    const AllianceInfo *alliance = filled ? nullptr : allianceBaseMgr().GetAllianceInfo();
    if (!alliance)
        return;
    filled = true;
    part<AllianceBadge>("badge").setBadge(alliance->bottomUrl, alliance->topUrl);
    part<Label>("lab_current").setText(nameWithSign(alliance->sign, alliance->name));
    name->box().setText(alliance->name);
    sign->box().setText(alliance->sign);
    nameChanged();
    signChanged();
    bottom->button(1).setEnabled(true);
}

bool AllianceRenameController::passes(LabelField &field, const std::optional<std::string> &fault)
{
    if (fault)
        field.showFault(*fault);
    bottom->button(1).setEnabled(filled && !fault);
    return !fault;
}

void AllianceRenameController::nameChanged()
{
    if (name->text().size() > NameBytes)
        name->box().setText(cutToFit(name->text()));
    name->showLength(NameBytes, !name->text().empty());
}

void AllianceRenameController::nameTyped()
{
    if (!passes(*name, faultOfNewName(name->text())))
        return;
    name->showHint(i18n("tip_least_input", {{"num", 3}}));
    allianceBaseMgr().ReqAllianceInfoByAName(name->text());
}

void AllianceRenameController::signChanged()
{
    sign->showLength(SignBytes, sign->text().size() == SignBytes);
}

void AllianceRenameController::signTyped()
{
    if (!passes(*sign, faultOfSign(sign->text())))
        return;
    sign->showHint(usualSignHint());
    allianceBaseMgr().ReqAllianceInfoByASign(sign->text());
}

void AllianceRenameController::offerCard()
{
    const auto use = [self = Weak<AllianceRenameController>(this)] {
        if (const Ref<AllianceRenameController> page = self.lock(); page && page->isRunning())
            page->change();
    };
    make<PropWindow>(PropWindow::Prop{.objID = AllianceRights::RenameCard, .useCallback = use})->open();
}

// Either text may have been changed since it was checked.
void AllianceRenameController::change()
{
    if (AllianceRights::hasBlank(name->text() + sign->text()))
        return say(i18n("tip_error_title"), i18n("content_wrong_style"));
    if (!passes(*name, faultOfNewName(name->text())) || !passes(*sign, faultOfSign(sign->text())))
        return;
    allianceBaseMgr().EditNameAndSign(name->text(), sign->text());
    closePage(*this);
}
