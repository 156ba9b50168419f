#pragma once
#include "localserver/marches/rules.h"
#include <vector>

// Armies attack a tile:
//   Fight fight(world, armies, tile);
//   fight.defend(monsterFighter(id, squads));
//   if (fight.run()) fight.plunder(stock);
//   fight.end();
class Fight
{
public:
    Fight(World &, std::vector<Army> attackers, const Tile &);

    // Those who live there come first; what they lose is the caller's to take.
    void defend(Fighter);
    void defend(const Army &);

    // True when the attackers have won. The armies have their dead and wounded, their heroes their experience
    // and their owners their kills and enemies; but no army is kept yet.
    bool run();
    // The attackers take as much as they can carry, a like share of each resource; it tells how much. Whose
    // troops have fallen for the others has his share, too.
    PairList plunder(const PairList &stock);
    void report() const;
    // Reports, sends the attackers home and leaves the defenders where they are, unless all have fallen.
    void end(BattleQueue_Cate wayHome = BattleQueue_BackCity) const;

    Battle battle;
    std::vector<Army> attackers, defenders;

private:
    void settle(Army &, const Fighter &);
    void honour(BattleSide &, bool attacked, bool won);

    World &world;
    std::vector<double> shares; // of the attackers: what each could carry when the fight began
};

// With the bonuses of a hero, who may be none, and the beds that wait for the wounded.
Fighter playerFighter(const Player &, std::vector<Squad>, ObjectId hero);
Fighter settlerFighter(const World &, std::int64_t id, std::vector<Squad>);
