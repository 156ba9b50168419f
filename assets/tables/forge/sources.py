"""Where the shards of heroes and the materials of equipment are found: their rows of L_Fragment."""
from equipment import design_rows, pieces
from herotables import LINES, POOLS
from objects import MATERIAL_BOXES
from worldmap import monsters

CHESTS, MATERIAL_BOX, MONSTER, RECRUIT, PACK = range(1, 6)
DRAWS = ((1, 2), (1, 2, 3), (1, 2, 3), (2, 3))  # that bring the shards of each pool: for silver, for gold, for VIPs


def shard_sources():
    """Heroes in no pool come with packs, and with the VIP draws when the event is theirs."""
    for line, (_, shard, *_) in LINES.items():
        draws = next((draws for pool, draws in zip(POOLS, DRAWS) if line in pool), None)
        yield shard, [RECRUIT, CHESTS if draws else PACK], None, None, None, draws or (3,), 0


def equipment_sources():
    spoils = {row[0]: {int(entry.split(":")[0]) for entry in row[2]} for row in list(monsters())[1:]}
    for piece in pieces():
        design, _, cond, *_ = next(design_rows(*piece))
        materials = {id for id in cond if id >= 70000}
        beasts = [monster for monster, things in spoils.items() if things & materials]
        yield design, [MONSTER] * bool(beasts) + [MATERIAL_BOX, CHESTS], None, list(MATERIAL_BOXES), beasts, None, 0
