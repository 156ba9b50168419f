"""What the chests hold, for the server: gold, and draws from groups of things. Both grow with rank and quality."""
from fragments import CHEST_RANKS, troop_fragments
from sources import CHESTS, shard_sources

RANKS, QUALITIES = range(1, CHEST_RANKS + 1), range(1, 5)
TROOPS, SHARDS, GEMS, MATERIALS = 100, 200, 300, 400


def chest(rank, quality):
    return 133000 + 10 * rank + quality


def groups():
    for rank in RANKS:
        yield TROOPS + rank, [id for id, ranks, *_ in troop_fragments() if rank in ranks]
    yield SHARDS, [shard for shard, sources, *_ in shard_sources() if CHESTS in sources]
    for quality in QUALITIES:
        yield GEMS + quality, [75000 + 10 * kind + quality for kind in range(1, 16)]
        yield MATERIALS + quality, [69500 + 500 * quality + place for place in range(30)]


def boxes():
    for rank in RANKS:
        for quality in QUALITIES:
            worth = 2 ** (quality - 1) * (1 + (rank - 1) / 4)
            draws = {TROOPS + rank: worth, MATERIALS + 1 + rank // 4: 2 * worth, GEMS + 1 + rank // 6: worth / 4,
                     SHARDS: worth / 8}
            yield chest(rank, quality), [round(7 * worth), round(14 * worth)], draws


def tables():
    return {"L_BoxInfo": [("ID", "gold", "Draws"), *boxes()], "L_BoxAwardInfo": [("ID", "Award"), *groups()]}
