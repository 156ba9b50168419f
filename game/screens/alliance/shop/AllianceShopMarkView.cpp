/*
 * Lists the members who have marked an offer, two names to a row. Their ids are copied once when
 * the window is built, so later marks do not show. Names are looked up each time the rows are
 * made, and news from otherMgr() makes the list refresh.
 */
#include "game/screens/alliance/shop/AllianceShopMarkView.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/goods/goodsLook.h"
#include "game/ui/widgets/LayoutNode.h"

namespace
{
class TwoNames : public LayoutNode
{
public:
    TwoNames() { UseCSBFile("alliance_marker_line.csb"); }
    void setData(const std::pair<std::string, std::string> &names)
    {
        lab_first->setText(names.first);
        lab_second->setText(names.second);
    }

private:
    Part<Label> lab_first{this, "lab_first"}, lab_second{this, "lab_second"};
};

std::string nameOf(std::int64_t member)
{
    // The id also yields a name to pass along: member 42 gives "Player.42".
    return otherMgr().nameOf(member, "Player." + std::to_string(member));
}
}

AllianceShopMarkView::AllianceShopMarkView(const AllianceOffer &offer)
    : WindowBase({.title = i18n("have_marker_id"), .wType = WindowType::Custom, .Cheight = 470}),
      members(allianceExtMgr().GetfavesMarkInfo(offer.shopID))
{
    load("lian_meng_marker_member.csb");
    showGoods(*this, offer.item());
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    otherMgr().addModuleEventListener(this, [this](auto &) { list->refreshWithLine(); });
}

TableViewController::Rows AllianceShopMarkView::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    // Five members give three rows, starting at 0, 2 and 4. In the last one 5 < 5 fails, so the
    // second name stays empty and nothing is read past the end. Without members there are no rows.
    for (std::size_t at = 0; at < members.size(); at += 2)
        rows.push_back(tableRow<TwoNames>(
            std::pair(nameOf(members[at]), at + 1 < members.size() ? nameOf(members[at + 1]) : "")));
    return rows;
}
