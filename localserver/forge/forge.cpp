/*
 * Tells the server how equipment is gained and what a new role starts with. A gain of equipment
 * becomes separate pieces, each with its own id. Newcomers get nothing here, settled players a
 * small set, and the remaining start that large set on top of it.
 */
#include "game/core/constants/items.h"
#include "game/core/constants/qualities.h"
#include "game/rules/forge/EquipGemLT.h"
#include "localserver/Handlers.h"
#include "localserver/forge/equipment.h"

namespace
{
void gainPieces(Player &player, std::int64_t kind, std::int64_t count, int source)
{
    // Pieces don't stack, so a count of 3 makes three of them; a count of 0 or less makes none.
    for (; count > 0; --count)
        givePiece(player, kind, source);
}

void firstEquipment(Player &player, Start start)
{
    if (start == Start::Newcomer)
        return;
    using enum Colors;
    player.give({{CopperBar, 12},
                 {BoneSplinter, 5},
                 {PineWood, 6},
                 {Flint, 6},
                 {inColour(RawHide, GREEN), 2},
                 {inColour(CopperBar, GREEN), 3},
                 {inColour(PineWood, BLUE), 1},
                 {Emerald, 9},
                 {Dust_COUNT, 40},
                 {RecruitsSword, 1},
                 {inColour(CopperSword, GREEN), 1},
                 {RecruitsHelmet, 1},
                 {RecruitsCuirass, 1},
                 {RecruitsBoots, 1}});
    if (start == Start::Settled)
        return;
    constexpr int Level = 30;
    // Each recommended piece of that level is given twice, once in green and once in purple.
    for (const auto &pieces : EquipGemLT::GetRecommEquip(Level))
        for (const std::int64_t white : pieces)
            player.give({{inColour(white, GREEN), 1}, {inColour(white, PURPLE), 1}});
    PairList goods{{Dust_COUNT, 900}, {Tongs[0], 3}, {Tongs[1], 1}};
    // Positions count from 1 and run through all grades. Each material comes in three colours, the
    // plainest in the greatest number.
    for (int position = 1; position <= MaterialGrades * MaterialsOfAGrade; ++position) {
        const std::int64_t white = EquipGemLT::DustMaterileList(position);
        goods.insert(goods.end(), {{white, 44}, {inColour(white, GREEN), 5}, {inColour(white, BLUE), 1}});
    }
    // Gem kinds lie 10 ids apart, and kind % 4 varies the step within a kind: kind 1 gives Ruby +
    // 1, kind 4 gives Ruby + 30 and kind 5 gives Ruby + 41.
    for (int kind = 1; kind <= 15; ++kind)
        goods.push_back({Ruby + 10 * (kind - 1) + kind % 4, 5});
    player.give(goods);
}
}

void forgeRules(Handlers &on)
{
    on.goods(EQUIPMENT, gainPieces);
    on.newRole(firstEquipment);
}
