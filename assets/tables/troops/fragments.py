"""Where fragments are found (L_Fragment)."""
from sources import equipment_sources, shard_sources
from troop_kinds import ARMS, FAMILIES, LAST_OPEN_FAMILY

NOT_OPEN, BY_RESEARCH, BY_FRAGMENTS = range(3)
CHEST_RANKS = 11


def troop_fragments():
    """Those of open families lie in chests: the better the family, the higher the ranks. The best goes on to the last."""
    for number, (family, (first, _)) in enumerate(FAMILIES.items()):
        show = NOT_OPEN if family > LAST_OPEN_FAMILY else BY_FRAGMENTS if family == LAST_OPEN_FAMILY else BY_RESEARCH
        last = {NOT_OPEN: number, BY_FRAGMENTS: CHEST_RANKS}.get(show, number + 4)
        ranks = list(range(number + 1, last + 1))
        for place in range(len(ARMS)):
            yield first + place, ranks, ranks, None, None, None, show


def tables():
    return {"L_Fragment": [("ID", "provenance", "boxID", "materialID", "mosterID", "lotteryID", "show"), *troop_fragments(),
                           *shard_sources(), *equipment_sources()]}
