#include "game/rules/forge/EquipGemLT.h"
#include "localserver/Handlers.h"
#include "localserver/forge/equipment.h"

namespace
{
void gainPieces(Player &player, std::int64_t kind, std::int64_t count, int source)
{
    for (; count > 0; --count)
        givePiece(player, kind, source);
}

void firstEquipment(Player &player, Start start)
{
    if (start == Start::Newcomer)
        return;
    player.give({{70002, 12},
                 {70003, 5},
                 {70004, 6},
                 {70005, 6},
                 {70500, 2},
                 {70502, 3},
                 {71004, 1},
                 {75031, 9},
                 {Dust_COUNT, 40},
                 {1000000, 1},
                 {1010003, 1},
                 {1100000, 1},
                 {1200000, 1},
                 {1300000, 1}});
    if (start == Start::Settled)
        return;
    constexpr int Level = 30, Quality = 10000, Colour = 500;
    for (const auto &pieces : EquipGemLT::GetRecommEquip(Level))
        for (const std::int64_t white : pieces)
            player.give({{white + Quality, 1}, {white + 3 * Quality, 1}});
    PairList goods{{Dust_COUNT, 900}, {Tongs[0], 3}, {Tongs[1], 1}};
    for (int position = 1; position <= MaterialGrades * MaterialsOfAGrade; ++position) {
        const std::int64_t white = EquipGemLT::DustMaterileList(position);
        goods.insert(goods.end(), {{white, 44}, {white + Colour, 5}, {white + 2 * Colour, 1}});
    }
    for (int kind = 1; kind <= 15; ++kind)
        goods.push_back({75000 + 10 * kind + kind % 4 + 1, 5});
    player.give(goods);
}
}

void forgeRules(Handlers &on)
{
    on.goods(EQUIPMENT, gainPieces);
    on.newRole(firstEquipment);
}
