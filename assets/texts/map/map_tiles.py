"""Names of what lies on the world map: resource tiles, monsters, camps, the throne."""

from icons import FIELDS

RESOURCES = {
    "silver": ("Silver vein", "银矿脉", "銀礦脈", "عرق فضة"),
    "food": ("Wild fields", "野生麦田", "野生麥田", "حقول برية"),
    "wood": ("Old forest", "古老森林", "古老森林", "غابة قديمة"),
    "stone": ("Rocky hill", "岩石山丘", "岩石山丘", "تل صخري"),
    "ore": ("Ore field", "矿石带", "礦石帶", "حقل معادن"),
}
MONSTERS = [
    ("Boar", "野猪", "野豬", "خنزير بري"), ("Wolf", "恶狼", "惡狼", "ذئب"), ("Bandits", "强盗", "強盜", "قطّاع طرق"),
    ("Bear", "巨熊", "巨熊", "دب"), ("Giant spider", "巨型蜘蛛", "巨型蜘蛛", "عنكبوت عملاق"),
    ("Goblins", "哥布林", "哥布林", "غوبلن"), ("Skeletons", "骷髅兵", "骷髏兵", "هياكل عظمية"),
    ("Harpy", "鹰身女妖", "鷹身女妖", "هاربي"), ("Ogre", "食人魔", "食人魔", "غول"), ("Werewolf", "狼人", "狼人", "مستذئب"),
    ("Lion king", "狮王", "獅王", "ملك الأسود"), ("Golem", "石魔像", "石魔像", "غولم"), ("Manticore", "蝎狮", "蠍獅", "مانتيكور"),
    ("Troll", "巨魔", "巨魔", "ترول"), ("Griffin", "狮鹫", "獅鷲", "غريفين"), ("Minotaur", "牛头怪", "牛頭怪", "مينوتور"),
    ("Hydra", "九头蛇", "九頭蛇", "هيدرا"), ("Fire giant", "火焰巨人", "火焰巨人", "عملاق النار"),
    ("Demon", "恶魔", "惡魔", "شيطان"), ("Dragon", "巨龙", "巨龍", "تنين"),
]
PLACES = {
    30000: ("City", "城市", "城市", "مدينة"),
    30100: ("Camp", "营地", "營地", "معسكر"),
    30150: ("Throne", "王座", "王座", "العرش"),
    30151: ("Dawn barracks", "晨曦兵营", "晨曦兵營", "ثكنة الفجر"),
    30152: ("Dusk barracks", "黄昏兵营", "黃昏兵營", "ثكنة الغسق"),
    30153: ("Noon barracks", "正午兵营", "正午兵營", "ثكنة الظهيرة"),
    30154: ("Night barracks", "暗夜兵营", "暗夜兵營", "ثكنة الليل"),
    30200: ("Free land", "空地", "空地", "أرض خالية"),
    30650: ("Festival monster", "节日怪物", "節日怪物", "وحش المهرجان"),
    **dict.fromkeys(range(30900, 30906), ("Wandering monster", "流浪怪物", "流浪怪物", "وحش متجول")),
    30912: ("Dawn guardians", "晨曦守卫", "晨曦守衛", "حراس الفجر"),
    30913: ("Dusk guardians", "黄昏守卫", "黃昏守衛", "حراس الغسق"),
    30914: ("Noon guardians", "正午守卫", "正午守衛", "حراس الظهيرة"),
    30915: ("Night guardians", "暗夜守卫", "暗夜守衛", "حراس الليل"),
}


def texts():
    for field, names in RESOURCES.items():
        for tile in FIELDS[field]:
            yield (f"{tile}.Name", *names)
    for tile in range(30331, 30334):
        yield f"{tile}.Name", "Gold vein", "金矿脉", "金礦脈", "عرق ذهب"
    for place, names in enumerate(MONSTERS):
        yield (f"{30500 + place}.Name", *names)
    for tile, names in PLACES.items():
        yield (f"{tile}.Name", *names)
