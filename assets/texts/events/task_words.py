"""What each way to earn points in an event asks for, put together from its target."""
from event_tasks import tasks  # the table's script
from names import *

# {n} is the count and {of} what it is about.
WORDS = {
    "monster": ("Beat a monster", "击败一只怪物", "擊敗一隻怪物", "اهزم وحشًا"),
    "catch": ("Catch a festival monster", "捕捉一只节日怪物", "捕捉一隻節日怪物", "اصطد وحش مهرجان"),
    "help": ("Help an ally", "帮助一位盟友", "幫助一位盟友", "ساعد حليفًا"),
    "donate": ("Donate to the alliance's technology", "捐献一次联盟科技", "捐獻一次聯盟科技", "تبرع لتقنية التحالف"),
    "quest": ("Finish a quest", "完成一个任务", "完成一個任務", "أكمل مهمة"),
    "scout": ("Send out scouts", "侦察一次", "偵察一次", "أرسل الكشافة"),
    "rally": ("March in a rally", "参加一次集结", "參加一次集結", "شارك في حشد"),
    "reinforce": ("Reinforce an ally", "增援一位盟友", "增援一位盟友", "عزّز حليفًا"),
    "gather": ("Gather {n} {of}", "采集{n}{of}", "採集{n}{of}", "اجمع {n} من {of}"),
    "plunder": ("Plunder {n} {of}", "掠夺{n}{of}", "掠奪{n}{of}", "انهب {n} من {of}"),
    "harvest": ("Collect {n} {of} in your city", "在城内收取{n}{of}", "在城內收取{n}{of}", "احصد {n} من {of} في مدينتك"),
    "send": ("Send {n} {of} to allies, after tax", "向盟友运送{n}{of}（税后）", "向盟友運送{n}{of}（稅後）",
             "أرسل {n} من {of} إلى حلفائك بعد الضريبة"),
    "spend": ("Spend {n} {of}", "消耗{n}{of}", "消耗{n}{of}", "أنفق {n} من {of}"),
    "buy": ("Buy {n} gold", "充值{n}金币", "儲值{n}金幣", "اشترِ {n} من الذهب"),
    "heal": ("Heal {of} ×{n}", "治疗{of}×{n}", "治療{of}×{n}", "عالج {of} ×{n}"),
    "train": ("Train {of} ×{n}", "训练{of}×{n}", "訓練{of}×{n}", "درّب {of} ×{n}"),
    "kill": ("Kill {of} of other rulers ×{n}", "消灭其他领主的{of}×{n}", "消滅其他領主的{of}×{n}",
             "اقضِ على {of} في جيوش حكام آخرين ×{n}"),
    "trap": ("Build traps ×{n}", "制造{n}个陷阱", "製造{n}個陷阱", "اصنع الفخاخ ×{n}"),
    "forge": ("Forge a piece of equipment", "锻造一件装备", "鍛造一件裝備", "اصنع قطعة عتاد"),
    "build": ("Raise {of} by a level", "完成一次{of}升级", "完成一次{of}升級", "ارفع مستوى {of}"),
    "research": ("Finish research", "完成一项研究", "完成一項研究", "أكمل بحثًا"),
    "power": ("Gain {n} power", "提升{n}战力", "提升{n}戰力", "اكسب {n} من القوة"),
    "chest": ("Open a chest", "开启一个宝箱", "開啟一個寶箱", "افتح صندوقًا"),
    "hasten": ("Speed up {of} by {n} min", "{of}加速{n}分钟", "{of}加速{n}分鐘", "سرّع {of} بمقدار {n} د"),
    "draw": ("Make a {of} draw", "进行一次{of}招募", "進行一次{of}招募", "جنّد من سحب {of}"),
    "hero": ("Raise a hero's level", "提升一次英雄等级", "提升一次英雄等級", "ارفع مستوى بطل"),
    "star": ("Give a hero a star", "为英雄升星一次", "為英雄升星一次", "امنح بطلًا نجمة"),
    "combine": ("Combine a gem or material", "合成一次宝石或材料", "合成一次寶石或材料", "ادمج جوهرة أو مادة"),
    "spin": ("Spin a wheel of luck", "转动一次转盘", "轉動一次轉盤", "أدر عجلة حظ"),
    "conquer": ("Beat a city", "攻破一座城市", "攻破一座城市", "اهزم مدينة"),
}
FROM_LEVEL = (" (level {lv} or more)", "（{lv}级及以上）", "（{lv}級及以上）", " (المستوى {lv} فأعلى)")
FROM_STARS = (" ({lv} stars or more)", "（{lv}星及以上）", "（{lv}星及以上）", " ({lv} نجوم فأكثر)")
FROM_QUALITY = (" ({lv} or better)", "（{lv}及以上）", "（{lv}及以上）", " ({lv} أو أفضل)")

RESOURCES = {
    0: ("resources", "资源", "資源", "الموارد"), FOOD: ("food", "粮食", "糧食", "الطعام"),
    WOOD: ("wood", "木材", "木材", "الخشب"), STONE: ("stone", "石料", "石料", "الحجر"), ORE: ("ore", "矿石", "礦石", "المعدن"),
    SILVER: ("silver", "银币", "銀幣", "الفضة"), GOLD: ("gold", "金币", "金幣", "الذهب"),
}
ARMS = {
    0: ("soldiers", "士兵", "士兵", "الجنود"), Infantry: ("infantry", "步兵", "步兵", "المشاة"),
    Cavalry: ("cavalry", "骑兵", "騎兵", "الفرسان"), Ranged: ("archers", "弓兵", "弓兵", "الرماة"),
    Siege: ("siege engines", "攻城器械", "攻城器械", "آلات الحصار"),
}
SUBJECTS = {
    **dict.fromkeys(("gather", "plunder", "harvest", "send", "spend"), RESOURCES),
    **dict.fromkeys(("heal", "train", "kill"), ARMS),
    "build": {0: ("a building", "建筑", "建築", "مبنى"), Build_Castle: ("the castle", "城堡", "城堡", "القلعة")},
    "draw": {1: ("silver", "银币", "銀幣", "الفضة"), 2: ("gold", "金币", "金幣", "الذهب"), 3: ("VIP",) * 4},
    "hasten": {0: ("anything", "任意", "任意", "أي شيء"), 1: ("building", "建造", "建造", "البناء"),
               3: ("research", "研究", "研究", "البحث"), 5: ("forging", "锻造", "鍛造", "الحدادة"),
               6: ("a march", "行军", "行軍", "المسير"), 7: ("healing", "治疗", "治療", "العلاج")},
}
QUALITIES = (("white", "白色", "白色", "أبيض"), ("green", "绿色", "綠色", "أخضر"), ("blue", "蓝色", "藍色", "أزرق"),
             ("purple", "紫色", "紫色", "بنفسجي"), ("orange", "橙色", "橙色", "برتقالي"))


def condition(task, language):
    if task.words == "forge" and task.level:
        return FROM_QUALITY[language].format(lv=QUALITIES[task.level - WHITE][language])
    return (FROM_STARS if task.words == "star" else FROM_LEVEL)[language].format(lv=task.level) if task.level > 1 else ""


def words(task, language):
    about = SUBJECTS[task.words][task.subject][language] if task.words in SUBJECTS else ""
    count = task.count // 60 if task.words == "hasten" else task.count
    return WORDS[task.words][language].format(n=f"{count:,}", of=about) + condition(task, language)


def texts():
    for id, task in tasks():
        yield (f"{id}.Des", *(words(task, language) for language in range(4)))
