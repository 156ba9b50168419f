/*
 * Answers the rules' questions about the own player by passing them to the managers in charge.
 * OwnRealm has no state of its own, so one constant object, built on the first call of ownRealm,
 * serves every caller.
 */
#include "game/model/player/ownRealm.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/heroes/heroBonuses.h"
#include "game/rules/troops/TroopLT.h"

namespace
{
struct OwnRealm : Realm {
    std::int64_t count(std::int64_t object) const override
    {
        return object == CULTURE_LEVEL ? std::int64_t(cityMgr().city().GetResourceCount(object))
                                       : playerMgr().GetGoodsCount(object);
    }

    std::int64_t level(std::int64_t thing) const override
    {
        if (thing == HERO_LV)
            return heroMgr().GetMaxHeroLV();
        // A troop for which CheckTroopLock says no has level 0, whatever getTroopLv would give.
        // What is neither HERO_LV, troop nor building is taken for a technology.
        if (TroopLT::isTroop(thing))
            return barracksMgr().CheckTroopLock(thing) ? barracksMgr().getTroopLv(thing) : 0;
        return ItemLibClassify::GetCateIDOID(thing) == BUILDING
                   ? cityMgr().city().GetBuildingLevel(thing)
                   : researchInstituteMgr().GetTechnologyLevel(thing);
    }

    // this-> is needed because the parameter hides the method's name.
    double bonus(int bonus) const override { return this->bonus(bonus, postOf(bonus)); }

    double bonus(int bonus, City_Position post) const override
    {
        // Civilian stands for no post, so no heroes are passed along.
        return post == City_Position::Civilian
                   ? buffMgr().GetAdditionPercentage(bonus)
                   : buffMgr().GetAdditionPercentage(bonus, cityMgr().city().GetHeroListByPosition(post));
    }

    double todaysChange(ActivitiesType event) const override { return cityMgr().getExactActivites(event); }
};
}

const Realm &ownRealm()
{
    static const OwnRealm realm;
    return realm;
}
