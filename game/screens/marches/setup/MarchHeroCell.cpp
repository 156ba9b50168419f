#include "game/screens/marches/setup/MarchHeroCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/screens/marches/marchTexts.h"
#include "game/ui/numberColors.h"

namespace
{
constexpr double HeadHeight = 124, Foot = 12;
}

double MarchHeroRowData::cellHeight() const
{
    return HeadHeight + (TroopsData.empty() ? 0 : MarchTroopCell::Height * double(TroopsData.size()) + Foot);
}

MarchHeroCell::MarchHeroCell()
{
    UseCSBFile("chu_zheng_ye_mia_huadong.csb");
    head = children().front();
    head->setAnchor(0, 1);
    portrait->showLV(false);
}

void MarchHeroCell::setData(const MarchHeroRowData &row)
{
    setSize(width(), row.cellHeight());
    head->setPosition(0, height());
    showLeader(row);
    showTroops(row);
}

void MarchHeroCell::showLeader(const MarchHeroRowData &row)
{
    const HeroItem *hero = heroMgr().GetHeroItemByID(row.leader.hero);
    const std::int64_t kind = row.leader.hero.ObjectID;
    const std::string name = hero ? hero->GetName() : DescriptionLT::GetName(kind);
    const std::string level = levelText(hero ? hero->lv : 1);
    portrait->setData({.kind = kind, .star = hero ? hero->star : 0});
    showHeroName(*lab_name, kind, row.isThroneMarch ? ofLevel(level, name) : name);
    if (!row.isThroneMarch)
        lab_standing->setText(level);
    else if (row.leader.throneID)
        lab_standing->setText(DescriptionLT::GetName(row.leader.throneID));
    else
        lab_standing->setText(i18n("starField_mainCastle"));
    lab_troops->setText(row.isThroneMarch ? i18n("starField_troopNum", {{"num", row.ArmyCount}}) : row.risk);
    lab_troops->setColor(row.isThroneMarch ? goodColor() : missingColor());

    const bool canLead = !row.isThroneMarch || row.ArmyCount > 0;
    btn_select->setVisible(canLead);
    lab_not_enough->setVisible(!canLead);
    img_check->setVisible(row.isDefaultSelect);
    panel_march_hero_cell->onTap(row.callback);
    panel_march_hero_cell->setTouchEnabled(canLead);
}

void MarchHeroCell::showTroops(const MarchHeroRowData &row)
{
    while (pickers.size() < row.TroopsData.size())
        addChild(pickers.emplace_back(make<MarchTroopCell>()));
    for (std::size_t i = 0; i < pickers.size(); ++i) {
        pickers[i]->setVisible(i < row.TroopsData.size());
        if (!pickers[i]->isVisible())
            continue;
        const auto &[kind, idle] = row.TroopsData[i];
        pickers[i]->setData({kind, idle, countOf(row.SelectTroopsData, kind), row.Troopcallback});
        pickers[i]->setPosition(0, height() - HeadHeight - MarchTroopCell::Height * double(i + 1));
    }
}
