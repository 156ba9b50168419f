"""Troops and wall traps (L_Troops): what each level of a kind costs, eats, carries and is worth in a battle."""
from names import *
from technologies import TECHNOLOGIES

TYPES = (Infantry, Cavalry, Ranged, Siege, Trap)
BLOCK, AVOID, CRITICAL, PIERCE, DOUBLE, COUNTER, SURVIVAL = range(3010, 3017)
TOP = 10

# A family is footmen, archers, riders and an engine, with ids that follow each other. By its first id: the first id of
# its fragments, and how much stronger than the first family it is.
FAMILIES = {Militia: (MilitiaFragment, 1), Spearmen: (SpearmenFragment, 1.5), Swordsmen: (SwordsmenFragment, 2.2),
            Guards: (GuardsFragment, 3.2), Axemen: (AxemenFragment, 3.8), ShieldBearers: (ShieldBearersFragment, 4.6),
            Champions: (ChampionsFragment, 5.6), DragonGuards: (DragonGuardsFragment, 6.8)}
LAST_OPEN_FAMILY = Axemen
FRAGMENTS_TO_UNLOCK = 30
RESEARCH = {technology.trains: id for category in TECHNOLOGIES.values() for id, technology in category.items()
            if technology and technology.trains}

# The first family at its first level. `strong` and `weak`: against which type; `skills`: what levels 3 and 6 bring.
ARMS = [
    dict(Cate=Infantry, cost={FOOD: 8, WOOD: 4, ORE: 2}, time=6, Upkeep=.15, Load=10, HP=140, Attack=16, RangeAttack=0,
         SiegeAttack=6, Range=1, Defence=14, AttackInterval=1, BattleSpeed=2, ranks=(2, 5, 5, 2),
         strong=Ranged, weak=Cavalry, skills=(BLOCK, COUNTER)),
    dict(Cate=Ranged, cost={FOOD: 6, WOOD: 8, STONE: 2}, time=7, Upkeep=.15, Load=8, HP=80, Attack=8, RangeAttack=22,
         SiegeAttack=6, Range=4, Defence=8, AttackInterval=1, BattleSpeed=2, ranks=(4, 2, 2, 3),
         strong=Cavalry, weak=Infantry, skills=(DOUBLE, PIERCE)),
    dict(Cate=Cavalry, cost={FOOD: 12, WOOD: 2, ORE: 4}, time=8, Upkeep=.2, Load=6, HP=100, Attack=26, RangeAttack=0,
         SiegeAttack=6, Range=1, Defence=10, AttackInterval=1, BattleSpeed=4, ranks=(5, 3, 3, 5),
         strong=Infantry, weak=Ranged, skills=(CRITICAL, AVOID)),
    dict(Cate=Siege, cost={FOOD: 4, WOOD: 10, STONE: 6}, time=10, Upkeep=.25, Load=24, HP=90, Attack=6, RangeAttack=14,
         SiegeAttack=40, Range=5, Defence=8, AttackInterval=2, BattleSpeed=1, ranks=(3, 2, 3, 1),
         strong=Trap, weak=Cavalry, skills=(PIERCE, SURVIVAL)),
]

# Traps by grade. Each grade has one against riders, one against footmen and one against archers.
TRAPS = [((Caltrops, Pitfall, Stakes), 1), ((Nets, RollingLogs, Boulders), 1.6), ((SpringSpears, BurningOil, ArrowWall), 2.5),
         ((IronJaws, FireMines, StormBolts), 3.8)]
PREY = (Cavalry, Infantry, Ranged)
THROWN = (Stakes, RollingLogs, Boulders, BurningOil, ArrowWall, StormBolts)

COLUMNS = ("TroopsID", "level", "Cond", "Cate", "RecruitCond", "CureCond", "RecruitTime", "Upkeep", "Power", "Load", "HP",
           "Attack", "RangeAttack", "SiegeAttack", "Range", "Defence", "AttackInterval", "BattleSpeed", "AtkRank", "DefRank",
           "HPRank", "SpeedRank", "Inhibit", "Resistance", "ExProperty")


def scaled(cost, factor):
    return {resource: max(1, round(amount * factor)) for resource, amount in cost.items()}


def condition(id, family, fragment, level):
    """What unlocks a kind, and for the levels above the first what strengthens it."""
    if level > 1:
        return {fragment: 5 * level * (level - 1), **({SLAVE_COUNT: 50 * (level - 2) ** 2} if level > 2 else {})}
    if family == Militia:
        return None
    return {RESEARCH[id]: 1} if id in RESEARCH else {fragment: FRAGMENTS_TO_UNLOCK}


def special(skills, level):
    """Property, chance, bonus."""
    return [f"{skill}:{.05 + .01 * (level - first):.2f}:{.1 + .025 * (level - first):.3f}"
            for skill, first in zip(skills, (3, 6)) if level >= first]


def troop(family, place, level):
    arm, (fragments, grade) = ARMS[place], FAMILIES[family]
    strength = grade * (1 + .08 * (level - 1))
    cost = scaled(arm["cost"], grade ** 1.2 * (1 + .03 * (level - 1)))
    row = {key: round(arm[key] * strength) for key in ("HP", "Attack", "RangeAttack", "SiegeAttack", "Defence")}
    row |= {key: arm[key] for key in ("Cate", "Range", "AttackInterval", "BattleSpeed")}
    row |= dict(zip(("AtkRank", "DefRank", "HPRank", "SpeedRank"), arm["ranks"]))
    return row | dict(
        TroopsID=family + place, level=level, Cond=condition(family + place, family, fragments + place, level),
        RecruitCond=cost | ({SLAVE_COUNT: 1} if family >= Axemen else {}), CureCond=scaled(cost, .4),
        RecruitTime=round(arm["time"] * grade), Upkeep=round(arm["Upkeep"] * grade ** .7, 2),
        Power=round(4 * strength ** 1.3), Load=round(arm["Load"] * grade ** .6),
        Inhibit={type: 1.3 if type == arm["strong"] else .8 if type == arm["weak"] else 1 for type in TYPES},
        Resistance={type: .1 if type == arm["strong"] else 0 for type in TYPES}, ExProperty=special(arm["skills"], level))


def trap(id, grade, prey):
    thrown = id in THROWN
    cost = {WOOD: 6, STONE: 6, ORE: 3, FOOD: 2} if thrown else {WOOD: 8, STONE: 4, ORE: 2, FOOD: 2}
    return dict(
        TroopsID=id, level=1, Cond={RESEARCH[id]: 1}, Cate=Trap, RecruitCond=scaled(cost, grade ** 1.2), CureCond=None,
        RecruitTime=round(8 * grade), Upkeep=0, Power=round(3 * grade), Load=0, HP=round((70 if thrown else 110) * grade),
        Attack=0 if thrown else round(20 * grade), RangeAttack=round(25 * grade) if thrown else 0, SiegeAttack=0,
        Range=4 if thrown else 1, Defence=round(10 * grade), AttackInterval=1, BattleSpeed=0, AtkRank=3, DefRank=3, HPRank=3,
        SpeedRank=0, Inhibit={type: 1.5 if type == prey else .6 if type == Siege else 1 for type in TYPES},
        Resistance={type: .3 if type == prey else 0 if type in (Siege, Trap) else .1 for type in TYPES}, ExProperty=None)


def tables():
    rows = [troop(family, place, level) for family in FAMILIES for place in range(len(ARMS)) for level in range(1, TOP + 1)]
    rows += [trap(id, grade, prey) for ids, grade in TRAPS for id, prey in zip(ids, PREY)]
    return {"L_Troops": [COLUMNS] + [tuple(row[column] for column in COLUMNS) for row in rows]}
