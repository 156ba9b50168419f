"""Names of the heroes' skills and talents. What they do is said with the name of their bonus."""
import csv
from pathlib import Path

from herotables import SKILLS, TALENTS, talent_id

SKILL_NAMES = {
    53001: ("Battle cry", "战吼", "戰吼", "صيحة الحرب"), 53002: ("Foragers", "征粮队", "徵糧隊", "جامعو المؤن"),
    53003: ("Forced march", "急行军", "急行軍", "مسير حثيث"), 53004: ("Closed ranks", "密集阵型", "密集陣型", "صفوف متراصة"),
    53005: ("Sword drill", "剑术操练", "劍術操練", "تدريب السيف"), 53006: ("Volley", "齐射", "齊射", "وابل السهام"),
    53007: ("Charge", "冲锋", "衝鋒", "الانقضاض"), 53008: ("Bombardment", "轰击", "轟擊", "القصف"),
    53009: ("Baggage train", "辎重队", "輜重隊", "قافلة الأمتعة"), 53010: ("Great host", "大军", "大軍", "الجيش الجرار"),
    53011: ("Field surgeons", "随军医师", "隨軍醫師", "أطباء الميدان"), 53012: ("Warlord", "战争领主", "戰爭領主", "سيد الحرب"),
    53013: ("Unbroken line", "不破防线", "不破防線", "خط لا ينكسر"),
    53101: ("Drill yard", "练兵场", "練兵場", "ساحة التدريب"), 53102: ("Sappers", "工兵", "工兵", "سلاح الهندسة"),
    53103: ("Barbs", "倒刺", "倒刺", "الأشواك"), 53104: ("Camouflage", "伪装", "偽裝", "التمويه"),
    53105: ("Sally", "出城突袭", "出城突襲", "الغارة المضادة"), 53106: ("Battlements", "城垛", "城垛", "شرفات السور"),
    53107: ("Full granary", "粮仓充盈", "糧倉充盈", "مخازن عامرة"), 53108: ("Veteran trainers", "老兵教官", "老兵教官", "مدربون مخضرمون"),
    53109: ("Muster", "征召", "徵召", "النفير"), 53110: ("Guest quarters", "援军营房", "援軍營房", "ثكنات الحلفاء"),
    53111: ("Iron stakes", "铁桩", "鐵樁", "أوتاد الحديد"), 53112: ("Burning pitch", "燃烧沥青", "燃燒瀝青", "القار المشتعل"),
    53113: ("Last bastion", "最后的堡垒", "最後的堡壘", "الحصن الأخير"),
    53201: ("Foreman", "工头", "工頭", "رئيس العمال"), 53202: ("Crop rotation", "轮作", "輪作", "تناوب المحاصيل"),
    53203: ("Forestry", "林业", "林業", "رعاية الغابات"), 53204: ("Stonecutting", "采石", "採石", "قطع الحجر"),
    53205: ("Prospecting", "探矿", "探礦", "التنقيب"), 53206: ("Fair taxes", "公平税制", "公平稅制", "ضرائب عادلة"),
    53207: ("Patron of scholars", "资助学者", "資助學者", "راعي العلماء"), 53208: ("Herb garden", "药草园", "藥草園", "حديقة الأعشاب"),
    53209: ("Infirmary", "病房", "病房", "دار الشفاء"), 53210: ("Rationing", "定量配给", "定量配給", "تقنين المؤن"),
    53211: ("Bellows", "风箱", "風箱", "الكير"), 53212: ("Irrigation", "灌溉", "灌溉", "الري"),
    53213: ("Sawmills", "锯木厂", "鋸木廠", "مناشر الخشب"), 53214: ("Cranes", "起重架", "起重架", "الرافعات"),
    53215: ("Deep shafts", "深井", "深井", "مناجم عميقة"), 53216: ("Mint", "铸币厂", "鑄幣廠", "دار السك"),
    53217: ("Master builder", "建筑大师", "建築大師", "كبير البنائين"), 53218: ("Great library", "大图书馆", "大圖書館", "المكتبة الكبرى"),
    53219: ("Mentor", "导师", "導師", "المعلم"), 53220: ("Quartermaster", "军需官", "軍需官", "أمين المؤن"),
    53221: ("Master smith", "锻造大师", "鍛造大師", "كبير الحدادين"),
}
TALENT_NAMES = [
    ("Dread", "威慑", "威懾", "الرهبة"), ("Armour breaker", "破甲", "破甲", "محطم الدروع"),
    ("Attrition", "疲敌", "疲敵", "الاستنزاف"), ("Swift as wind", "疾风", "疾風", "سرعة الريح"),
    ("Ambush", "伏击", "伏擊", "الكمين"), ("Fury", "狂怒", "狂怒", "الغضب"),
    ("Iron wall", "铁壁", "鐵壁", "جدار الحديد"), ("Vigour", "强健", "強健", "العنفوان"),
    ("Packmaster", "驮运", "馱運", "سيد الأحمال"), ("Keen eye", "慧眼", "慧眼", "العين الثاقبة"),
    ("No quarter", "无情", "無情", "بلا هوادة"), ("Escape artist", "脱身", "脫身", "بارع الإفلات"),
    ("Call to arms", "号召", "號召", "نداء السلاح"), ("Scholar", "博学", "博學", "العلّامة"),
    ("Born leader", "统御", "統御", "قائد بالفطرة"), ("Cunning", "诡计", "詭計", "الدهاء"),
    ("Fortifier", "筑防", "築防", "المحصِّن"), ("Drillmaster", "教头", "教頭", "سيد التدريب"),
    ("Architect", "营造", "營造", "المعماري"), ("Green thumb", "丰收", "豐收", "اليد الخضراء"),
    ("Woodsman", "伐木", "伐木", "الحطاب"), ("Mason", "石匠", "石匠", "الحجّار"),
    ("Miner", "矿师", "礦師", "خبير المناجم"), ("Treasurer", "理财", "理財", "الخازن"),
    ("Quick learner", "悟性", "悟性", "سريع التعلم"), ("Healing hands", "妙手", "妙手", "اليد الشافية"),
    ("Mercy", "仁心", "仁心", "الرحمة"), ("Thrift", "节俭", "節儉", "حسن التدبير"),
    ("Forge fire", "炉火", "爐火", "نار الحدادة"),
]
EACH_LEVEL = ("{} +{} per level", "{}每级+{}", "{}每級+{}", "{} +{} لكل مستوى")


def bonus_names():
    with (Path(__file__).parent.parent / "boosts" / "bonuses.csv").open(encoding="utf-8-sig") as file:
        return {row[0]: row[1:] for row in csv.reader(file) if row}


def texts():
    names = bonus_names()
    for skills in SKILLS.values():
        for skill, (bonus, share, _) in skills.items():
            yield f"{skill}.Name", *SKILL_NAMES[skill]
            yield f"{skill}.Des", *(sentence.format(name, f"{share * 100:g}%")
                                    for sentence, name in zip(EACH_LEVEL, names[f"{bonus}.Name"]))
    for number, ((bonus, shares), words) in enumerate(zip(TALENTS, TALENT_NAMES), 1):
        for level, share in enumerate(shares, 1):
            talent = talent_id(number, level)
            yield f"{talent}.Name", *(f"{word} {'I' * level}" for word in words)
            yield f"{talent}.Des", *(f"{name} +{share * 100:g}%" for name in names[f"{bonus}.Name"])
