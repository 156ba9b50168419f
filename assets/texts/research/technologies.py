"""Names of the technologies. Those that let the player train something bear its name."""
from pathlib import Path

from technologies import TECHNOLOGIES  # the table's script
from texts import load

THINGS = load(Path(__file__).parents[1] / "troops" / "troops.py")

NAMES = {
    50000: ("Scouting", "侦察术", "偵察術", "الاستطلاع"),
    50001: ("Tempered blades", "百炼钢刃", "百煉鋼刃", "نصال مسقية"),
    50002: ("Barbed arrows", "倒钩箭", "倒鉤箭", "سهام مسننة"),
    50003: ("War saddles", "战鞍", "戰鞍", "سروج الحرب"),
    50004: ("Counterweights", "配重机关", "配重機關", "أثقال المجانيق"),
    50009: ("Plate armour", "板甲", "板甲", "دروع الصفائح"),
    50014: ("Field medicine", "战地医术", "戰地醫術", "طب الميدان"),
    51000: ("Trap workshops", "陷阱工坊", "陷阱工坊", "ورش الفخاخ"),
    51004: ("Hidden blades", "暗刃", "暗刃", "نصال خفية"),
    52000: ("Masonry", "砌筑术", "砌築術", "البناء بالحجر"),
    52001: ("Libraries", "藏书楼", "藏書樓", "المكتبات"),
    52002: ("Coinage", "铸币", "鑄幣", "سك النقود"),
    52003: ("Bellows", "风箱", "風箱", "منافخ الحدادة"),
    52004: ("Paved roads", "石板路", "石板路", "طرق مرصوفة"),
    52005: ("Drill", "操练", "操練", "التدريب المنظم"),
    52006: ("Pack mules", "驮骡", "馱騾", "بغال الحمل"),
    52007: ("Herb gardens", "药草园", "藥草園", "حدائق الأعشاب"),
    52008: ("Supply lines", "补给线", "補給線", "خطوط الإمداد"),
    52100: ("Ploughs", "铁犁", "鐵犁", "المحاريث"),
    52101: ("Sharp axes", "利斧", "利斧", "فؤوس حادة"),
    52102: ("Chisels", "凿子", "鑿子", "الأزاميل"),
    52103: ("Pickaxes", "鹤嘴锄", "鶴嘴鋤", "المعاول"),
    52104: ("Wheelbarrows", "独轮车", "獨輪車", "عربات اليد"),
    52109: ("Treasury", "银库", "銀庫", "خزينة الفضة"),
    52110: ("Irrigation", "灌溉", "灌溉", "الري"),
    52111: ("Crosscut saws", "双人锯", "雙人鋸", "مناشير كبيرة"),
    52112: ("Cranes", "起重架", "起重架", "الرافعات"),
    52113: ("Mine carts", "矿车", "礦車", "عربات المناجم"),
    52114: ("Field kitchens", "行军灶", "行軍灶", "مطابخ الميدان"),
    52119: ("Gold panning", "淘金", "淘金", "غربلة الذهب"),
    52120: ("Windmills", "风车磨坊", "風車磨坊", "طواحين الهواء"),
    52121: ("Forestry", "育林", "育林", "رعاية الغابات"),
    52122: ("Blasting powder", "开山火药", "開山火藥", "بارود المحاجر"),
    52123: ("Smelting", "冶炼", "冶煉", "صهر المعادن"),
    52124: ("Banking", "钱庄", "錢莊", "المصارف"),
}
STORES = [("Granaries", "粮仓", "糧倉", "صوامع الغلال"), ("Timber yards", "木料场", "木料場", "ساحات الأخشاب"),
          ("Stone yards", "石料场", "石料場", "ساحات الحجارة"), ("Ore cellars", "矿石窖", "礦石窖", "أقبية المعادن")]
for first, (numeral, arabic) in {52105: ("I", "1"), 52115: ("II", "2"), 52125: ("III", "3")}.items():
    for place, (en, zh, tw, ar) in enumerate(STORES):
        NAMES[first + place] = (f"{en} {numeral}", f"{zh} {numeral}", f"{tw} {numeral}", f"{ar} {arabic}")

# What a technology does, by its bonus.
EFFECTS = {
    401: ("Your troops are trained faster.", "加快部队训练。", "加快部隊訓練。", "تتدرب قواتك أسرع."),
    402: ("Your infantry strikes harder.", "提高步兵攻击。", "提高步兵攻擊。", "يضرب مشاتك بقوة أكبر."),
    403: ("Your archers hit harder.", "提高弓兵攻击。", "提高弓兵攻擊。", "تصيب سهام رماتك بقوة أكبر."),
    404: ("Your cavalry strikes harder.", "提高骑兵攻击。", "提高騎兵攻擊。", "يضرب فرسانك بقوة أكبر."),
    405: ("Your siege engines hit harder.", "提高攻城器械攻击。", "提高攻城器械攻擊。", "تضرب آلات الحصار بقوة أكبر."),
    410: ("Your troops and traps endure more.", "提高部队和陷阱的生命。", "提高部隊和陷阱的生命。", "تتحمل قواتك وفخاخك أكثر."),
    411: ("Your troops and traps are better protected.", "提高部队和陷阱的防御。", "提高部隊和陷阱的防禦。",
          "تزداد حماية قواتك وفخاخك."),
    412: ("Your traps are built faster.", "加快陷阱制造。", "加快陷阱製造。", "تُصنع فخاخك أسرع."),
    414: ("Your traps hit harder.", "提高陷阱攻击。", "提高陷阱攻擊。", "تضرب فخاخك بقوة أكبر."),
    415: ("Your buildings rise faster.", "加快建筑建造。", "加快建築建造。", "ترتفع مبانيك أسرع."),
    416: ("Your quarries yield more stone.", "提高采石场产量。", "提高採石場產量。", "تنتج محاجرك حجارة أكثر."),
    417: ("Your farms yield more food.", "提高农田产量。", "提高農田產量。", "تنتج مزارعك طعامًا أكثر."),
    418: ("Your mines yield more ore.", "提高矿场产量。", "提高礦場產量。", "تنتج مناجمك معدنًا أكثر."),
    419: ("Your sawmills yield more wood.", "提高伐木场产量。", "提高伐木場產量。", "تنتج مناشرك خشبًا أكثر."),
    420: ("Your troops carry more home.", "提高部队负重。", "提高部隊負重。", "تحمل قواتك غنائم أكثر."),
    421: ("Your troops march faster.", "加快部队行军。", "加快部隊行軍。", "تسير قواتك أسرع."),
    422: ("Your troops gather resources faster.", "加快资源采集。", "加快資源採集。", "تجمع قواتك الموارد أسرع."),
    423: ("Your troops gather gold faster.", "加快金币采集。", "加快金幣採集。", "تجمع قواتك الذهب أسرع."),
    424: ("Your scholars work faster.", "加快科技研究。", "加快科技研究。", "يعمل علماؤك أسرع."),
    425: ("Your villas yield more silver.", "提高民居的银币产量。", "提高民居的銀幣產量。", "تدرّ منازلك فضة أكثر."),
    426: ("More troops march together.", "提高单次出征的部队数量。", "提高單次出征的部隊數量。", "تسير معًا قوات أكثر."),
    431: ("Your troops eat less.", "减少部队的粮食消耗。", "減少部隊的糧食消耗。", "تستهلك قواتك طعامًا أقل."),
    462: ("Your smiths forge faster.", "加快装备锻造。", "加快裝備鍛造。", "يعمل حدادوك أسرع."),
    488: ("Your wounded heal faster.", "加快伤兵治疗。", "加快傷兵治療。", "يتعافى جرحاك أسرع."),
    490: ("Your farms store more food.", "提高农田的存储量。", "提高農田的儲存量。", "تخزن مزارعك طعامًا أكثر."),
    491: ("Your sawmills store more wood.", "提高伐木场的存储量。", "提高伐木場的儲存量。", "تخزن مناشرك خشبًا أكثر."),
    492: ("Your quarries store more stone.", "提高采石场的存储量。", "提高採石場的儲存量。", "تخزن محاجرك حجارة أكثر."),
    493: ("Your mines store more ore.", "提高矿场的存储量。", "提高礦場的儲存量。", "تخزن مناجمك معدنًا أكثر."),
    494: ("Your villas store more silver.", "提高民居的银币存储量。", "提高民居的銀幣儲存量。", "تخزن منازلك فضة أكثر."),
}
SCOUTING = ("Your scouts learn more about other cities.", "侦察其他城市时获得更多情报。", "偵察其他城市時獲得更多情報。",
            "يعرف كشافتك المزيد عن المدن الأخرى.")


def trained(thing):
    """The name of a troop or trap, and that it can be had now."""
    if thing in THINGS.TRAPS:
        name = THINGS.TRAPS[thing]
        en, zh, tw, ar = "Opens a new trap for your wall: {}.", "可制造新的城墙陷阱：{}。", "可製造新的城牆陷阱：{}。", "يتيح فخًا جديدًا لسورك: {}."
    else:
        name = THINGS.FAMILIES[thing - thing % 10][thing % 10]
        en, zh, tw, ar = "Opens new troops for your army: {}.", "可训练新的兵种：{}。", "可訓練新的兵種：{}。", "يتيح قوات جديدة لجيشك: {}."
    return name, [text.format(word) for text, word in zip((en, zh, tw, ar), (name[0].lower(), *name[1:]))]


def texts():
    for technologies in TECHNOLOGIES.values():
        for id, technology in technologies.items():
            if technology and technology.trains:
                name, description = trained(technology.trains)
            else:
                name, description = NAMES[id], EFFECTS[technology.bonus] if technology else SCOUTING
            yield (f"{id}.Name", *name)
            yield (f"{id}.Des", *description)
