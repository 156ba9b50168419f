/*
 * Answers the questions that need heroes, city and forge together: which pieces suit a slot or
 * post, which heroes can take a post, what a hero adds there and how far it can rise. It keeps no
 * state, so each answer is worked out from the managers as they are at the call. The lists of
 * pieces build on each other, from all pieces by slot, through those made for a post, to the free
 * ones among them.
 */
#include "game/model/heroes/HeroLogic.h"
#include "game/core/constants/equipment.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/heroes/postNames.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroBonuses.h"
#include <algorithm>
#include <functional>
#include <set>
#include <tuple>

namespace
{
bool fits(const EquipCardItem &piece, int slot)
{
    const auto kinds = EquipGemLT::GetEquipTypeList(slot);
    // Only the first kind of the slot is compared, as a range of ids with both ends included; a
    // slot without kinds fits nothing.
    return !kinds.empty() && piece.id.ObjectID >= firstEquipmentOf(kinds.front()) &&
           piece.id.ObjectID <= lastEquipmentOf(kinds.front());
}

// The hero's own post first.
std::vector<City_Position> postsInOrder(City_Position own)
{
    using enum City_Position;
    switch (own) {
    case Commander:
        return {Commander, Vindicator, Aediles};
    case Vindicator:
        return {Vindicator, Commander, Aediles};
    case Aediles:
    // A civilian sees the posts in the same order as an Aediles, but as none of them is its own,
    // their properties all end up as invalid.
    case Civilian:
        return {Aediles, Commander, Vindicator};
    }
    return {};
}

HeroLogic::Additions additionsOf(const HeroRecord &hero, City_Position own,
                                 const std::function<double(int property)> &worn)
{
    HeroLogic::Additions lists;
    // Posts can share a property, which is listed once, under the first post that has it. As the
    // own post comes first, a shared property lands among the valid ones.
    std::set<int> listed;
    for (const City_Position post : postsInOrder(own))
        for (const int property : bonusesAt(post).properties)
            if (listed.insert(property).second)
                (post == own ? lists.valid : lists.invalid)
                    .push_back({property, worn(property) + hero.baseProperty(property)});
    for (const BonusRow &bonus : bonusesAt(own).skills)
        if (const double share = hero.skillShare(bonus.value, own); share > 0)
            lists.valid.push_back({bonus.value, convertPercent(share)});
    return lists;
}

// The character that suits the post ranks above all others.
int fitRank(std::int64_t kind, City_Position post)
{
    constexpr int Favoured = 5;
    // The last digit of the kind is the character: a kind ending in 3 ranks as 3, or as 5 if the
    // post's character also ends in 3.
    const auto character = int(kind % 10);
    return character == City_Position_Char(int(post)) % 10 ? Favoured : character;
}
}

HeroLogic::Pieces HeroLogic::GetEquipList(std::optional<int> slot)
{
    Pieces pieces;
    for (const auto &[id, piece] : equipCardMgr().equiplist())
        if (!slot || fits(piece, *slot))
            pieces.push_back(&piece);
    return pieces;
}

bool HeroLogic::isMadeFor(const EquipCardItem &piece, City_Position post)
{
    // No piece is made for civilians, so lists asked for that post are empty.
    return post != City_Position::Civilian &&
           City_Position(EquipGemLT::GetHeroCate(piece.id.ObjectID)) == post;
}

HeroLogic::Pieces HeroLogic::GetEquipListWithPosition(std::optional<int> slot, City_Position post)
{
    Pieces pieces = GetEquipList(slot);
    std::erase_if(pieces, [post](const EquipCardItem *piece) { return !isMadeFor(*piece, post); });
    sortEquipList(pieces);
    return pieces;
}

void HeroLogic::sortEquipList(Pieces &pieces)
{
    // Descending: worn pieces first, then by quality, level and id. The id settles ties, which
    // keeps the order the same from call to call.
    std::ranges::sort(pieces, std::greater(), [](const EquipCardItem *piece) {
        // The fifth digit from the right: 1234567 gives 123 and then 3.
        const auto quality = piece->id.ObjectID / 10000 % 10;
        return std::tuple(piece->wearer.has_value(), quality, piece->lv, piece->id);
    });
}

HeroLogic::FreePiece HeroLogic::isCanGetEquipList(int heroLv, int slot, City_Position post)
{
    FreePiece free;
    for (const EquipCardItem *piece : GetEquipListWithPosition(slot, post))
        if (!piece->wearer)
            free = {true, free.wearable || piece->lv <= heroLv};
    return free;
}

HeroLogic::Additions HeroLogic::GetHeroAdditionList(ObjectId id, std::int64_t playerID)
{
    // A playerID of 0 stands for the player's own heroes.
    if (const HeroItem *hero = playerID ? nullptr : heroMgr().GetHeroItemByID(id))
        return additionsOf(*hero, hero->GetPosition(),
                           [&](int property) { return hero->GetEquipPercentage(property); });
    if (const OtherHero *hero = heroMgr().GetOtherPlayerHeroByID(playerID, id))
        return {.valid = additionsOf(*hero, hero->post, [&](int property) {
                             return hero->GetOtherHeroVal(property);
                         }).valid};
    return {};
}

std::vector<const HeroItem *> HeroLogic::candidatesFor(City_Position post, ObjectId replaced)
{
    std::vector<const HeroItem *> heroes = heroMgr().GetSelfHeroItemList();
    // Compares kinds, not single heroes: another hero of the same kind as the replaced one, or as
    // one already at the post, is left out too.
    std::set<std::int64_t> taken{replaced.ObjectID};
    for (const HeroItem *hero : heroes)
        if (hero->GetPosition() == post)
            taken.insert(hero->id.ObjectID);
    std::erase_if(heroes, [&](const HeroItem *hero) {
        return !hero->isAtLeisure() || taken.contains(hero->id.ObjectID);
    });
    // Best first: quality, then how well the character suits the post, then stars, level and
    // experience. The fit therefore only decides between heroes of equal quality.
    std::ranges::sort(heroes, std::greater(), [&](const HeroItem *hero) {
        return std::tuple(hero->quality(), fitRank(hero->id.ObjectID, post), hero->star, hero->lv, hero->exp,
                          hero->id);
    });
    return heroes;
}

int HeroLogic::openSlots()
{
    // The posts of the city plus the places that the altar adds.
    return CityPostSlots + cityMgr().city().GetLeadAmryNum(Build_Cate::Build_HeroExpAltar);
}

int HeroLogic::levelCap()
{
    return HeroLT::levelCap(cityMgr().castleLevel());
}

int HeroLogic::levelWith(const HeroRecord &hero, std::int64_t experience)
{
    int level = hero.lv;
    // If level 5 takes 400 and level 6 takes 700, a level 4 hero with 500 reaches 5. A hero
    // already at the cap stays where it is, and the level never falls below the present one.
    while (level < levelCap() && hero.expTo(level + 1) <= experience)
        ++level;
    return level;
}

double HeroLogic::inheritedShare()
{
    constexpr auto Altar = Build_Cate::Build_HeroExpAltar;
    // The share goes by the altar's present level, so it has to be asked for again after an
    // upgrade.
    return BuildLT::GetInheritExp(Altar, cityMgr().city().GetBuildingLevel(Altar));
}
