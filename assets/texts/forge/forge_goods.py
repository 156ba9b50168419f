"""Names of materials and gems. A material has the same name in each of its four qualities, a gem in all levels."""
from equipment import gem_value, gems  # the table's script

# Five grades of six: hide, cloth, metal, bone, wood, stone.
MATERIALS = [
    ("Raw hide", "生皮", "生皮", "جلد خام"), ("Coarse cloth", "粗布", "粗布", "قماش خشن"),
    ("Copper bar", "铜锭", "銅錠", "سبيكة نحاس"), ("Bone splinter", "碎骨", "碎骨", "شظية عظم"),
    ("Pine wood", "松木", "松木", "خشب الصنوبر"), ("Flint", "燧石", "燧石", "صوّان"),
    ("Leather", "皮革", "皮革", "جلد مدبوغ"), ("Linen", "亚麻布", "亞麻布", "كتان"),
    ("Iron bar", "铁锭", "鐵錠", "سبيكة حديد"), ("Antler", "鹿角", "鹿角", "قرن أيل"),
    ("Oak wood", "橡木", "橡木", "خشب البلوط"), ("Granite", "花岗岩", "花崗岩", "غرانيت"),
    ("Hard leather", "硬皮革", "硬皮革", "جلد مقوّى"), ("Wool", "羊毛呢", "羊毛呢", "صوف"),
    ("Silver bar", "银锭", "銀錠", "سبيكة فضة"), ("Tusk", "獠牙", "獠牙", "ناب"),
    ("Yew wood", "紫杉木", "紫杉木", "خشب الطقسوس"), ("Marble", "大理石", "大理石", "رخام"),
    ("Scaled leather", "鳞皮", "鱗皮", "جلد حرشفي"), ("Silk", "丝绸", "絲綢", "حرير"),
    ("Gold bar", "金锭", "金錠", "سبيكة ذهب"), ("Ivory", "象牙", "象牙", "عاج"),
    ("Ebony", "乌木", "烏木", "أبنوس"), ("Crystal", "水晶", "水晶", "بلور"),
    ("Dragon hide", "龙皮", "龍皮", "جلد تنين"), ("Moon silk", "月光绸", "月光綢", "حرير القمر"),
    ("Meteoric iron", "陨铁锭", "隕鐵錠", "حديد نيزكي"), ("Dragon bone", "龙骨", "龍骨", "عظم تنين"),
    ("Heartwood", "神木之心", "神木之心", "لبّ الشجرة العتيقة"), ("Sunstone", "太阳石", "太陽石", "حجر الشمس"),
]

GEMS = [
    ("Ruby", "红宝石", "紅寶石", "ياقوت أحمر"), ("Sapphire", "蓝宝石", "藍寶石", "ياقوت أزرق"),
    ("Emerald", "祖母绿", "祖母綠", "زمرد"), ("Garnet", "石榴石", "石榴石", "عقيق ناري"),
    ("Lapis", "青金石", "青金石", "لازورد"), ("Amethyst", "紫水晶", "紫水晶", "جمشت"),
    ("Jasper", "碧玉", "碧玉", "يشب"), ("Citrine", "黄水晶", "黃水晶", "سترين"),
    ("Carnelian", "红玉髓", "紅玉髓", "عقيق أحمر"), ("Topaz", "黄玉", "黃玉", "توباز"),
    ("Peridot", "橄榄石", "橄欖石", "زبرجد"), ("Malachite", "孔雀石", "孔雀石", "ملكيت"),
    ("Agate", "玛瑙", "瑪瑙", "عقيق"), ("Onyx", "缟玛瑙", "縞瑪瑙", "جزع"), ("Opal", "蛋白石", "蛋白石", "أوبال"),
]
# What each of them adds to.
GEM_BONUSES = [
    ("attack", "攻击", "攻擊", "الهجوم"),
    ("defence", "防御", "防禦", "الدفاع"),
    ("health", "生命", "生命", "الصحة"),
    ("load", "负重", "負重", "الحمولة"),
    ("gathering", "采集", "採集", "الجمع"),
    ("attack, defence and health", "攻击、防御和生命", "攻擊、防禦和生命", "الهجوم والدفاع والصحة"),
    ("castle attack", "城堡攻击", "城堡攻擊", "هجوم القلعة"),
    ("castle defence", "城堡防御", "城堡防禦", "دفاع القلعة"),
    ("training", "训练", "訓練", "التدريب"),
    ("construction", "建造", "建造", "البناء"),
    ("food", "粮食产量", "糧食產量", "إنتاج الطعام"),
    ("wood", "木材产量", "木材產量", "إنتاج الخشب"),
    ("stone", "石料产量", "石料產量", "إنتاج الحجر"),
    ("ore", "矿石产量", "礦石產量", "إنتاج المعدن"),
    ("silver", "银币产量", "銀幣產量", "إنتاج الفضة"),
]


def texts():
    for quality in (70000, 70500, 71000, 71500):
        for place, names in enumerate(MATERIALS):
            yield (f"{quality + place}.Name", *names)
            yield (f"{quality + place}.Des", "The forge makes equipment of it.", "铁匠铺用它打造装备。",
                   "鐵匠鋪用它打造裝備。", "تصنع منه ورشة الحدادة العتاد.")
    for gem, kind, level in gems():
        (en, zh, tw, ar), value = GEM_BONUSES[kind - 1], gem_value(kind, level)
        yield (f"{gem}.Name", *GEMS[kind - 1])
        yield (f"{gem}.Des", f"Set into a piece of equipment, it adds {value} to {en}.", f"镶嵌到装备上后，{zh}增加{value}。",
               f"鑲嵌到裝備上後，{tw}增加{value}。", f"عند تركيبها في قطعة عتاد تزيد {ar} بمقدار {value}.")
