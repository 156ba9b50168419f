"""Names and descriptions of tasks, achievements, medals and the day's to-do list, put together from their goals."""
import csv
from pathlib import Path

from achievements import achievements  # the tables' scripts
from empire_tasks import tasks
from goals import ANY_LEVEL, building
from names import *
from technologies import TECHNOLOGIES
from texts import load
from todos import CHALLENGES, TODOS

TEXTS = Path(__file__).parents[1]
TREES = {"tech_combat": ARMY_TECH, "tech_walltraps": FORTIFICATION_TECH, "tech_economics": ECONOMY_TECH,
         "tech_resource": RESOURCE_TECH}

# A name, and what is to be done: {name} is what it is about, {n} the amount and {lv} the level.
WORDS = {
    "build": (("{name}", "{name}", "{name}", "{name}"),
              ("Build: {name}", "建造{name}", "建造{name}", "ابنِ: {name}")),
    "upgrade": (("{name} level {n}", "{n}级{name}", "{n}級{name}", "{name}، المستوى {n}"),
                ("Upgrade {name} to level {n}", "将{name}升到{n}级", "將{name}升到{n}級", "طوّر {name} إلى المستوى {n}")),
    "own": (("{name} ×{n}", "{name}×{n}", "{name}×{n}", "{name} ×{n}"),
            ("Build {name} no. {n}", "拥有{n}座{name}", "擁有{n}座{name}", "ابنِ {name} رقم {n}")),
    "own_level": (("{name} ×{n}", "{name}×{n}", "{name}×{n}", "{name} ×{n}"),
                  ("{name}: raise {n} to level {lv}", "拥有{n}座{lv}级{name}", "擁有{n}座{lv}級{name}", "{name}: ارفع {n} منها إلى المستوى {lv}")),
    "research": (("{name} level {n}", "{n}级{name}", "{n}級{name}", "{name}، المستوى {n}"),
                 ("Research {name} to level {n} ({tree})", "将“{name}”研究到{n}级（{tree}）", "將「{name}」研究到{n}級（{tree}）",
                  "طوّر تقنية {name} إلى المستوى {n} ({tree})")),
    "harvest": (("Harvest: {name}", "收获{name}", "收穫{name}", "الحصاد: {name}"),
                ("Collect in your city: {n} {name}", "在城内收取{n}{name}", "在城內收取{n}{name}", "اجمع في مدينتك {n} من {name}")),
    "troops": (("To arms", "招兵买马", "招兵買馬", "إلى السلاح"),
               ("Train {n} troops", "训练{n}名士兵", "訓練{n}名士兵", "درّب {n} من القوات")),
    "infantry": (("Shield wall", "盾墙", "盾牆", "جدار الدروع"),
                 ("Train {n} infantry", "训练{n}名步兵", "訓練{n}名步兵", "درّب {n} من المشاة")),
    "archers": (("Rain of arrows", "箭如雨下", "箭如雨下", "مطر السهام"),
                ("Train {n} archers", "训练{n}名弓兵", "訓練{n}名弓兵", "درّب {n} من الرماة")),
    "cavalry": (("Thundering hooves", "铁蹄奔腾", "鐵蹄奔騰", "هدير الحوافر"),
                ("Train {n} cavalry", "训练{n}名骑兵", "訓練{n}名騎兵", "درّب {n} من الفرسان")),
    "engines": (("Wall breakers", "攻城利器", "攻城利器", "محطمو الأسوار"),
                ("Build {n} siege engines", "制造{n}架攻城器械", "製造{n}架攻城器械", "اصنع {n} من آلات الحصار")),
    "traps": (("A nasty welcome", "请君入瓮", "請君入甕", "استقبال خشن"),
              ("Build {n} traps", "制造{n}个陷阱", "製造{n}個陷阱", "اصنع {n} من الفخاخ")),
    "monster": (("Big game", "狩猎强敌", "狩獵強敵", "صيد ثمين"),
                ("Beat a monster of level {lv} or more", "击败一只{lv}级或以上的怪物", "擊敗一隻{lv}級或以上的怪物", "اهزم وحشًا من المستوى {lv} أو أعلى")),
    "monsters": (("Safe roads", "清剿怪物", "清剿怪物", "طرق آمنة"),
                 ("Beat {n} monsters", "击败{n}只怪物", "擊敗{n}隻怪物", "اهزم {n} من الوحوش")),
    "gather": (("Fruits of the land", "满载而归", "滿載而歸", "خيرات الأرض"),
               ("Occupy a field on the map and gather {n}", "在世界地图占领资源点，采集{n}资源", "在世界地圖佔領資源點，採集{n}資源",
                "احتل حقلًا على الخريطة واجمع {n}")),
    "plunder": (("Spoils of war", "战利品", "戰利品", "غنائم الحرب"),
                ("Plunder {n} resources", "掠夺{n}资源", "掠奪{n}資源", "انهب {n} من الموارد")),
    "heal": (("Back on their feet", "救死扶伤", "救死扶傷", "عودة الجرحى"),
             ("Heal {n} wounded", "治疗{n}名伤兵", "治療{n}名傷兵", "عالج {n} من الجرحى")),
    "kill": (("Feared in battle", "威震沙场", "威震沙場", "رهبة الميدان"),
             ("Defeat {n} troops of other rulers", "消灭其他领主的{n}名士兵", "消滅其他領主的{n}名士兵",
              "اقضِ على {n} من قوات حكام آخرين")),
    "draw": (("New faces", "招贤纳士", "招賢納士", "وجوه جديدة"),
             ("Recruit heroes ×{n}", "招募英雄{n}次", "招募英雄{n}次", "جنّد الأبطال ×{n}")),
    "draw_silver": (("Silver for swords", "银币招募", "銀幣招募", "سيوف بالفضة"),
                    ("Recruit with silver ×{n}", "进行{n}次银币招募", "進行{n}次銀幣招募", "جنّد بالفضة ×{n}")),
    "draw_gold": (("Only the best", "金币招募", "金幣招募", "الأفضل فقط"),
                  ("Recruit with gold ×{n}", "进行{n}次金币招募", "進行{n}次金幣招募", "جنّد بالذهب ×{n}")),
    "hero": (("A rising star", "将星初升", "將星初升", "نجم صاعد"),
             ("Raise a hero to level {n}", "将一名英雄升到{n}级", "將一名英雄升到{n}級", "ارفع بطلًا إلى المستوى {n}")),
    "gifts": (("Worth the wait", "在线有礼", "線上有禮", "تستحق الانتظار"),
              ("Open the online gift ×{n}", "领取{n}次在线礼物", "領取{n}次線上禮物", "افتح هدية التواجد ×{n}")),
    "upgrades": (("Scaffolding", "大兴土木", "大興土木", "سقالات"),
                 ("Build or upgrade a building ×{n}", "建造或升级建筑{n}次", "建造或升級建築{n}次", "ابنِ مبنى أو طوّره ×{n}")),
    "studies": (("Thirst for knowledge", "求知若渴", "求知若渴", "عطش المعرفة"),
                ("Finish research ×{n}", "完成{n}次研究", "完成{n}次研究", "أكمل بحثًا ×{n}")),
    "harvests": (("Harvest time", "丰收时节", "豐收時節", "موسم الحصاد"),
                 ("Collect resources in your city ×{n}", "在城内收取资源{n}次", "在城內收取資源{n}次", "اجمع الموارد في مدينتك ×{n}")),
    "trips": (("Out in the fields", "外出采集", "外出採集", "في الحقول"),
              ("Gather on the map ×{n}", "在世界地图采集{n}次", "在世界地圖採集{n}次", "اجمع الموارد على الخريطة ×{n}")),
    "forge": (("Hammer and anvil", "千锤百炼", "千錘百煉", "المطرقة والسندان"),
              ("Forge equipment ×{n}", "锻造{n}件装备", "鍛造{n}件裝備", "اصنع عتادًا ×{n}")),
    "chests": (("What's inside?", "开箱寻宝", "開箱尋寶", "ماذا في الداخل؟"),
               ("Open a chest ×{n}", "开启{n}个宝箱", "開啟{n}個寶箱", "افتح صندوقًا ×{n}")),
    "speak": (("Good neighbours", "睦邻友好", "睦鄰友好", "حسن الجوار"),
              ("Say something in the chat", "在聊天频道发言", "在聊天頻道發言", "قل شيئًا في الدردشة")),
    "help": (("A helping hand", "守望相助", "守望相助", "يد العون"),
             ("Help your allies ×{n}", "帮助盟友{n}次", "幫助盟友{n}次", "ساعد حلفاءك ×{n}")),
    "quests": (("A day's work", "日常事务", "日常事務", "عمل اليوم"),
               ("Finish a daily quest ×{n}", "完成{n}个每日任务", "完成{n}個每日任務", "أكمل مهمة يومية ×{n}")),
    "buy": (("Market day", "赶集", "趕集", "يوم السوق"),
            ("Buy something in a shop", "在商店购买任意物品", "在商店購買任意物品", "اشترِ شيئًا من متجر")),
    "hasten": (("No time to lose", "分秒必争", "分秒必爭", "لا وقت نضيعه"),
               ("Use a speed-up ×{n}", "使用{n}次加速", "使用{n}次加速", "استخدم تسريعًا ×{n}")),
    "raise": (("Practice", "勤学苦练", "勤學苦練", "التمرين"),
              ("Raise a hero's level", "提升一次英雄等级", "提升一次英雄等級", "ارفع مستوى بطل")),
}

MEDALS = {
    720101: ("Master builder", "建筑大师", "建築大師", "كبير البنائين"),
    720201: ("Gatherer", "采集能手", "採集能手", "جامع الخيرات"),
    720301: ("Iron wall", "铜墙铁壁", "銅牆鐵壁", "السور الحديدي"),
    720401: ("Master smith", "锻造宗师", "鍛造宗師", "كبير الحدادين"),
    720501: ("Scholar", "博学之士", "博學之士", "العلّامة"),
    720601: ("Monster hunter", "怪物猎人", "怪物獵人", "صائد الوحوش"),
    720701: ("Drillmaster", "练兵教头", "練兵教頭", "مدرب الجيوش"),
    720801: ("Warlord", "战争领主", "戰爭領主", "أمير الحرب"),
    720901: ("Healer", "妙手仁心", "妙手仁心", "المعالج"),
    721001: ("Raider", "掠夺者", "掠奪者", "المغير"),
    721101: ("True friend", "患难之交", "患難之交", "الصديق الوفي"),
    721201: ("Mentor", "英雄导师", "英雄導師", "معلم الأبطال"),
}

# The tasks of a limited challenge say no more than where they are done.
CHALLENGE_WORDS = {
    13014: (WORDS["monsters"][0],
            ("Beat monsters on the map", "在世界地图击败怪物", "在世界地圖擊敗怪物", "اهزم الوحوش على الخريطة")),
    Build_Barrack: (WORDS["troops"][0],
                    ("Train troops", "训练士兵", "訓練士兵", "درّب القوات")),
    Build_Institute: (WORDS["studies"][0],
                      ("Finish research in the academy", "在学院完成研究", "在學院完成研究", "أكمل الأبحاث في الأكاديمية")),
    Build_Wall: (WORDS["traps"][0],
                 ("Build traps", "制造陷阱", "製造陷阱", "اصنع الفخاخ")),
}


def known_names():
    names = dict(load(TEXTS / "research" / "technologies.py").NAMES)
    for file in ("city/buildings.csv", "goods/goods.csv"):
        with open(TEXTS / file, newline="", encoding="utf-8-sig") as lines:
            names.update({int(row[0][:-5]): row[1:] for row in csv.reader(lines) if row and row[0].endswith(".Name")})
    with open(TEXTS / "research" / "technologies.csv", newline="", encoding="utf-8-sig") as lines:
        names.update({TREES[row[0]]: row[1:] for row in csv.reader(lines) if row and row[0] in TREES})
    return names


def words(goal, names):
    _, _, level, amount = goal.target
    about = names[goal.about] if goal.about else [""] * 4
    tree = next((names[kind] for kind, technologies in TECHNOLOGIES.items() if goal.about in technologies), [""] * 4)
    return [[text.format(name=name, n=f"{amount:,}", lv=level, tree=inside) for text, name, inside in zip(line, about, tree)]
            for line in WORDS[goal.words]]


def described():
    names = known_names()
    for id, goal, *_ in tasks():
        yield id, *words(goal, names)
    for id, (goal, _, _) in TODOS.items():
        yield id, *words(goal, names)
    for id, _, goal, medal in achievements():
        yield id, MEDALS[medal], words(goal, names)[1]
    for id, (place, level) in CHALLENGES.items():
        yield id, *(CHALLENGE_WORDS[place] if level >= ANY_LEVEL else words(building(place, level), names))


def texts():
    for id, name, description in described():
        yield (f"{id}.Name", *name)
        yield (f"{id}.Des", *description)
    for id, name in MEDALS.items():
        yield (f"{id}.Name", *name)
