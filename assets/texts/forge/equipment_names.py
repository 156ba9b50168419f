"""Names of equipment: a word for its tier and one for its line, the same in every quality."""
from equipment import QUALITY_FACTORS, in_quality, pieces  # the table's script

# One that is called after a metal takes that metal: see CALLED_AFTER_METAL in the table's script.
TIERS = [
    ("Recruit's", "新兵", "新兵", "المبتدئ"),
    ("Copper", "赤铜", "赤銅", "النحاس"),
    ("Soldier's", "士兵", "士兵", "الجندي"),
    ("Iron", "黑铁", "黑鐵", "الحديد"),
    ("Knight's", "骑士", "騎士", "الفارس"),
    ("Baron's", "男爵", "男爵", "البارون"),
    ("Silver", "白银", "白銀", "الفضة"),
    ("Golden", "黄金", "黃金", "الذهب"),
    ("Starlit", "星辰", "星辰", "النجوم"),
    ("Dragon", "巨龙", "巨龍", "التنين"),
    ("Sovereign's", "王者", "王者", "السلطان"),
]
LINES = [
    ("sword", "长剑", "長劍", "سيف"),
    ("hammer", "匠锤", "匠錘", "مطرقة"),
    ("halberd", "长戟", "長戟", "رمح"),
    ("helmet", "战盔", "戰盔", "خوذة"),
    ("headdress", "礼冠", "禮冠", "عمامة"),
    ("great helm", "重盔", "重盔", "مغفر"),
    ("cuirass", "胸甲", "胸甲", "درع"),
    ("robe", "长袍", "長袍", "عباءة"),
    ("mail", "锁甲", "鎖甲", "زرد"),
    ("boots", "战靴", "戰靴", "حذاء"),
    ("shoes", "便鞋", "便鞋", "خفّ"),
    ("greaves", "胫甲", "脛甲", "طماق"),
    ("war ring", "战戒", "戰戒", "خاتم"),
    ("seal ring", "印戒", "印戒", "ختم"),
    ("band", "护环", "護環", "سوار"),
    ("torque", "项圈", "項圈", "طوق"),
    ("necklace", "项链", "項鍊", "قلادة"),
    ("amulet", "护符", "護符", "تميمة"),
]
# By the post that it is made for.
PURPOSES = [
    ("Made for commanders: it strengthens the army that they lead.", "为统帅打造，使其率领的军队更强。", "為統帥打造，使其率領的軍隊更強。", "عتاد للقادة: يقوّي الجيش الذي يقودونه."),
    ("Made for those who run the city: it speeds up work and harvests.", "为执政官打造，加快城中的建设与生产。", "為執政官打造，加快城中的建設與生產。", "عتاد لمن يدير المدينة: يسرّع العمل والحصاد."),
    ("Made for the city's defenders: it strengthens walls and traps.", "为守护者打造，使城防与陷阱更强。", "為守護者打造，使城防與陷阱更強。", "عتاد لحماة المدينة: يقوّي الأسوار والفخاخ."),
]


def name(tier, line):
    (en, zh, tw, ar), (en_line, zh_line, tw_line, ar_line) = TIERS[tier], LINES[line]
    return f"{en} {en_line}", zh + zh_line, tw + tw_line, f"{ar_line} {ar}"


def texts():
    for piece, line, tier in pieces():
        for quality in range(len(QUALITY_FACTORS)):
            yield (f"{in_quality(piece, quality)}.Name", *name(tier, line))
            yield (f"{in_quality(piece, quality)}.Des", *PURPOSES[line % 3])
