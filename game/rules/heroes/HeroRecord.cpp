/*
 * Builds a hero from the server's message and answers what the hero is worth. The constructor
 * copies the plain values, then turns skills and talents into lists of bonuses, each marked with
 * the post at which it counts. Shares are summed from these lists, while power and properties are
 * worked out from the tables by kind, level and star. What the hero wears is not looked up here:
 * callers hand in a function that gives it for each property.
 */
#include "game/rules/heroes/HeroRecord.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ObjectLT.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroBonuses.h"
#include "proto/HeroData.pb.h"
#include <algorithm>
#include <cmath>

HeroRecord::HeroRecord(ObjectId id, const tutorial::HeroData &data) : id(id)
{
    const auto &base = data.baseproperty();
    lv = base.lv();
    star = base.startlevel();
    exp = base.exp();
    state = HeroState(base.state());
    capturedCityID = ObjectId(base.capturedcityid());
    capturedPlayerID = base.capturedplayerid();
    blackmailmoney = base.blackmailmoney();
    executedTime = TimeInfo(base.executedtime());
    releaseTime = TimeInfo(base.releasetime());
    reviveTime = TimeInfo(base.revivetime());
    // Without the flag the name stays empty, and GetName takes the one of the kind.
    if (data.heroname().flag())
        heroName = data.heroname().namestr();
    for (const auto &slot : data.equipslot())
        equipSlot.push_back({slot.slottype(), ObjectId(slot.object())});
    skillPoint = data.skilllist().skillpoint();
    for (const auto &skill : data.skilllist().skilldata())
        learn(skill.key(), int(skill.value()));
    // Comes after the star is set, which decides the talents that are open.
    collectTalents();
}

void HeroRecord::learn(std::int64_t skill, int level)
{
    // A level that the tables don't know is logged and leaves no trace in the record. Bonuses are
    // only appended, so a skill must be learnt once per record, or its bonus would count twice.
    const HeroSkillRow *row = HeroLT::GetHeroSkill(skill, level);
    if (!row)
        return logLine("the tables know no skill " + std::to_string(skill) + " of level " +
                       std::to_string(level));
    skillLevels[skill] = level;
    for (const IdValue &bonus : row->Result)
        skillShares.push_back({row->Cate, bonus});
}

void HeroRecord::collectTalents()
{
    for (const HeroLT::Talent &talent : HeroLT::GetHeroTalentID(id.ObjectID))
        for (const auto post : {City_Position::Commander, City_Position::Aediles, City_Position::Vindicator})
            if (talent.star <= star && HeroLT::talentCountsAt(talent.talent, post))
                for (const IdValue &bonus : HeroLT::GetHeroTalentEffect(talent.talent))
                    talentShares.push_back({post, bonus});
}

HeroRecord::Skill HeroRecord::GetHeroSkill(std::int64_t skill) const
{
    // The last value tells a skill recorded at level 0 from one that isn't recorded, since both
    // show level 0.
    return {valueIn(skillLevels, skill), HeroLT::GetHeroSkillMaxLv(skill), skillLevels.contains(skill)};
}

std::string HeroRecord::GetName() const
{
    return heroName.empty() ? DescriptionLT::GetName(id.ObjectID) : heroName;
}

int HeroRecord::quality() const
{
    return HeroLT::GetHeroQuality(id.ObjectID);
}

bool HeroRecord::isTalentIdUnlock(std::int64_t talent) const
{
    return std::ranges::any_of(HeroLT::GetHeroTalentID(id.ObjectID), [&](const HeroLT::Talent &own) {
        return own.talent == talent && own.star <= star;
    });
}

bool HeroRecord::hasLearned() const
{
    // Skills can be recorded at level 0, so their presence alone proves nothing.
    return std::ranges::any_of(skillLevels, [](const auto &skill) { return skill.second > 0; });
}

std::int64_t HeroRecord::expTo(int level) const
{
    // exp counts from the start of the present level. If level 2 starts at 100 and level 3 at 350,
    // a hero of level 2 with 50 needs 200 more; a level already passed needs 0.
    return std::max<std::int64_t>(0, HeroLT::GetHeroExpByLv(level) - HeroLT::GetHeroExpByLv(lv) - exp);
}

std::int64_t HeroRecord::itemsTo(int level, std::int64_t item) const
{
    // Rounded up to whole items: 200 missing at 60 apiece take 4. An item that gives no hero
    // experience could never suffice, hence the largest number at the end.
    for (const ObjectResult &part : ObjectLT::GetResult(item))
        if (part.key == HERO_EXP)
            return std::int64_t(std::ceil(double(expTo(level)) / part.value));
    return INT64_MAX;
}

double HeroRecord::sum(const std::vector<Share> &shares, int bonus, City_Position post)
{
    double all = 0;
    for (const Share &share : shares)
        if (share.bonus.id == bonus && share.post == post)
            all += share.bonus.value;
    return all;
}

double HeroRecord::skillShare(int bonus, City_Position post) const
{
    return sum(skillShares, bonus, post);
}

double HeroRecord::talentShare(int bonus, City_Position post) const
{
    return sum(talentShares, bonus, post);
}

double HeroRecord::wholeShare(int bonus, City_Position post, const Worn &worn) const
{
    const double learnt = skillShare(bonus, post) + talentShare(bonus, post);
    const HeroProperty *property = AdditionIDToValID(bonus);
    // A bonus that belongs to a property also gains from its points, worn and own, with addition
    // points making up 1. Learnt 0.1, worn 20 and own 80 at an addition of 1000 make 0.2.
    return property ? learnt + (worn(property->id) + baseProperty(property->id)) / property->addition
                    : learnt;
}

// The star is passed in, so that a hero's power can be asked for at another star than the present
// one. Each property counts by its own weight, worn points as much as the hero's.
double HeroRecord::power(int withStar, const Worn &worn) const
{
    double power = 0;
    for (const HeroProperty &property : heroProperties)
        power += (HeroLT::GetHeroBaseProp(id.ObjectID, lv, property.id, withStar) + worn(property.id)) *
                 property.power;
    return power;
}

double HeroRecord::baseProperty(int property) const
{
    return HeroLT::GetHeroBaseProp(id.ObjectID, lv, property, star);
}
