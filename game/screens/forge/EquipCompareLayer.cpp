/*
 * Lists the properties of one piece as rows, and rebuilds the whole list whenever that piece
 * changes. If another piece is worn, its properties are subtracted first and the rows show
 * differences. The hero's post affects just the mark on a row, not its numbers.
 */
#include "game/screens/forge/EquipCompareLayer.h"
#include "engine/text/Label.h"
#include "game/core/constants/colors.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/NumberText.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/rules/heroes/heroBonuses.h"
#include "game/ui/widgets/LayoutNode.h"
#include <algorithm>

namespace
{
constexpr Color GainColor = COLOR_NEW_LABEL_GREEN_COLOR, LossColor{184, 44, 28};

bool counts(int property, City_Position post)
{
    const auto valid = bonusesAt(post).properties;
    return std::ranges::find(valid, property) != valid.end();
}

class EquipCompareCellLayer : public LayoutNode
{
public:
    struct Look {
        bool havebase = false, isUseless = false, isFirst = false;
    };
    EquipCompareCellLayer(const EquipProperty &property, Look look)
    {
        UseCSBFile("equip_property_row.csb");
        lab_property->setText(DescriptionLT::GetName(property.key));
        // A plus is added to differences of zero or more; plain values get no sign.
        const char *sign = look.havebase && property.value >= 0 ? "+" : "";
        lab_value->setText(sign + convertkDecimalStyle(std::int64_t(property.value)));
        lab_percent->setText("[" + convertPercent(property.percentage) + "]");
        lab_percent->setColor(property.percentage < 0 ? LossColor : GainColor);
        img_no->setVisible(look.isUseless);
        img_line->setVisible(!look.isFirst);
    }

private:
    Part<Label> lab_property{this, "lab_property"}, lab_value{this, "lab_value"},
        lab_percent{this, "lab_percent"};
    Part<Node> img_no{this, "img_no"}, img_line{this, "img_line"};
};
}

EquipCompareLayer::EquipCompareLayer(Size size, std::optional<ObjectId> worn,
                                     std::optional<City_Position> post)
    : ListView(size), equipid(worn), pos(post)
{
    setName("EquipCompareLayer");
}

void EquipCompareLayer::setCompareEquipInfo(ObjectId piece)
{
    // The listener passes the id, not a pointer, so show looks the piece up afresh and leaves the
    // list empty if it is gone.
    changes = equipCardMgr().addObjectIDEventListener(piece.ObjectID, piece.PrivateID,
                                                      [this, piece](const auto &) { show(piece); });
    show(piece);
}

void EquipCompareLayer::show(ObjectId id)
{
    removeAllItems();
    const EquipCardItem *piece = equipCardMgr().GetEquipInfo(id);
    if (!piece)
        return;
    auto properties = piece->GetPropertyPer();
    // There is nothing to compare with when no piece is worn, when the worn piece is the one
    // shown, or when it can't be found.
    const EquipCardItem *base = equipid && *equipid != id ? equipCardMgr().GetEquipInfo(*equipid) : nullptr;
    if (base)
        for (const auto &[key, worn] : base->GetPropertyPer()) {
            // This changes a copy, not the piece. 120 against a worn 150 becomes -30, and a
            // property that just the worn piece has gets a row of its own here. Rounding removes
            // remainders such as 0.3 - 0.1 = 0.19999999999999998, which could otherwise turn a
            // difference of nothing into a tiny loss in red.
            EquipProperty &row = properties[key];
            row = {key, row.value - worn.value, roundTo(row.percentage - worn.percentage, 4)};
        }
    // The list was emptied above, so items().empty() holds for the first row alone, which goes
    // without a line. Without a post no row is crossed out.
    for (const auto &[key, property] : properties)
        addItem(make<EquipCompareCellLayer>(
            property,
            EquipCompareCellLayer::Look{base != nullptr, pos && !counts(key, *pos), items().empty()}));
    jumpToTop();
}
