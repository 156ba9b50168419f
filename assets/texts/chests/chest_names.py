"""The chests won in battle, by rank and quality. A description is a heading and a text with a colon between them."""
from chest_contents import GEMS, MATERIALS, QUALITIES, RANKS, SHARDS, boxes, chest

COLOURS = [
    ("Plain chest", "普通宝箱", "普通寶箱", "صندوق عادي"), ("Green chest", "绿色宝箱", "綠色寶箱", "صندوق أخضر"),
    ("Blue chest", "蓝色宝箱", "藍色寶箱", "صندوق أزرق"), ("Purple chest", "紫色宝箱", "紫色寶箱", "صندوق بنفسجي"),
]
RANK = ("Rank {}", "{}阶", "{}階", "الرتبة {}")
SURE = ("It holds:{} to {} gold, troop fragments and materials", "必得:{}至{}金币、兵种碎片和材料", "必得:{}至{}金幣、兵種碎片和材料",
        "فيه دائمًا:من {} إلى {} من الذهب، وشظايا جنود ومواد")
# By how many of the two are certain.
MORE = [
    ("With luck:Gems ({}%), hero fragments ({}%)", "有机会获得:宝石（{}%）、英雄碎片（{}%）", "有機會獲得:寶石（{}%）、英雄碎片（{}%）",
     "ومع الحظ:جواهر ({}%)، وشظايا أبطال ({}%)"),
    ("It also holds:Gems, and with luck hero fragments ({1}%)", "还有:宝石，另有机会获得英雄碎片（{1}%）",
     "還有:寶石，另有機會獲得英雄碎片（{1}%）", "وفيه أيضًا:جواهر، ومع الحظ شظايا أبطال ({1}%)"),
    ("It also holds:Gems and hero fragments", "还有:宝石和英雄碎片", "還有:寶石和英雄碎片", "وفيه أيضًا:جواهر وشظايا أبطال"),
]


def chance(draws, *groups):
    """In per cent, of at least one."""
    return min(100, round(100 * sum(mean for group, mean in draws.items() if group in groups)))


def texts():
    contents = {id: (gold, draws) for id, gold, draws in boxes()}
    for rank in RANKS:
        for quality, names in zip(QUALITIES, COLOURS):
            id = chest(rank, quality)
            gold, draws = contents[id]
            lucky = chance(draws, *range(GEMS, MATERIALS)), chance(draws, SHARDS)
            yield f"{id}.Name", *names
            yield f"{id}.Tip", *(text.format(rank) for text in RANK)
            yield f"{id}.Des", *(text.format(*gold) for text in SURE)
            yield f"{id}.MoreInfo", *(text.format(*lucky) for text in MORE[lucky.count(100)])
