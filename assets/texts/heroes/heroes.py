"""Names of the heroes and of the fragments that call them. The four heroes of a line differ in character: the
first leads armies best, the second holds walls, the third builds, and the fourth does as he likes."""

CHARACTERS = [  # the Arabic word of a man, and of a woman
    ("Bold", "勇武", "勇武", "الجريء", "الجريئة"), ("Steadfast", "坚毅", "堅毅", "الصامد", "الصامدة"),
    ("Wise", "睿智", "睿智", "الحكيم", "الحكيمة"), ("Reckless", "狂野", "狂野", "المتهور", "المتهورة"),
]
HEROES = {  # and the numbers of their fragment and of the portrait that they bring the player
    10000: (73000, None, "black knight", "黑骑士", "黑騎士", "الفارس الأسود"),
    10010: (73001, None, "general", "将军", "將軍", "الجنرال"),
    10020: (73002, None, "white knight", "白骑士", "白騎士", "الفارس الأبيض"),
    12000: (73300, 140100, "minister", "大臣", "大臣", "الوزير"),
    12010: (73301, 140101, "king", "国王", "國王", "الملك"),
    12020: (73302, 140102, "queen", "女王", "女王", "الملكة"),
    14000: (73600, 140200, "princess", "公主", "公主", "الأميرة"),
    14010: (73601, 140201, "prince", "王子", "王子", "الأمير"),
    14020: (73602, 140202, "emir", "埃米尔", "埃米爾", "الأمير الشرقي"),
    14030: (73604, 140203, "shield maiden", "女武神", "女武神", "المحاربة"),
    14040: (73605, 140207, "paladin", "圣骑士", "聖騎士", "الفارس المقدس"),
    14050: (73606, 140208, "assassin", "刺客", "刺客", "القاتل الخفي"),
    18000: (73603, 140204, "emperor", "皇帝", "皇帝", "الإمبراطور"),
}
WOMEN = (12020, 14000, 14030)
NAMES = {  # four in each language
    10000: ("Corvin Brandt Osric Ragnar", "科尔文 布兰特 奥斯里克 拉格纳", "科爾文 布蘭特 奧斯里克 拉格納", "كورفين براندت أوسريك راغنار"),
    10010: ("Marcus Doran Titus Gareth", "马库斯 多兰 提图斯 加雷斯", "馬庫斯 多蘭 提圖斯 加雷斯", "ماركوس دوران تيتوس غاريث"),
    10020: ("Roland Alban Edmund Tristan", "罗兰 奥尔本 埃德蒙 特里斯坦", "羅蘭 奧爾本 埃德蒙 特里斯坦", "رولاند ألبان إدموند تريستان"),
    12000: ("Nizam Basil Hakim Zoran", "尼扎姆 巴西尔 哈基姆 佐兰", "尼扎姆 巴西爾 哈基姆 佐蘭", "نظام باسل حكيم زوران"),
    12010: ("Aldric Harald Alfred Leon", "奥德里克 哈拉尔 阿尔弗雷德 莱昂", "奧德里克 哈拉爾 阿爾弗雷德 萊昂", "ألدريك هارالد ألفريد ليون"),
    12020: ("Zenobia Matilda Sophia Isolde", "芝诺比娅 玛蒂尔达 索菲娅 伊索尔德", "芝諾比婭 瑪蒂爾達 索菲婭 伊索爾德", "زنوبيا ماتيلدا صوفيا إيزولد"),
    14000: ("Yasmin Elena Amara Roxana", "雅丝敏 埃莱娜 阿玛拉 罗克珊娜", "雅絲敏 埃萊娜 阿瑪拉 羅克珊娜", "ياسمين إيلينا أمارا روكسانا"),
    14010: ("Adrian Casimir Florian Rayan", "阿德里安 卡西米尔 弗洛里安 拉扬", "阿德里安 卡西米爾 弗洛里安 拉揚", "أدريان كازيمير فلوريان ريان"),
    14020: ("Tariq Samir Idris Zayd", "塔里克 萨米尔 伊德里斯 扎伊德", "塔里克 薩米爾 伊德里斯 扎伊德", "طارق سمير إدريس زيد"),
    14030: ("Freya Sigrid Astrid Thyra", "芙蕾雅 西格丽德 阿斯特丽德 蒂拉", "芙蕾雅 西格麗德 阿斯特麗德 蒂拉", "فريا سيغريد أستريد ثيرا"),
    14040: ("Galahad Godfrey Anselm Tancred", "加拉哈德 戈弗雷 安塞姆 坦克雷德", "加拉哈德 戈弗雷 安塞姆 坦克雷德", "غالاهاد غودفري أنسيلم تانكريد"),
    14050: ("Sinan Kael Silas Draven", "锡南 凯尔 塞拉斯 德雷文", "錫南 凱爾 塞拉斯 德雷文", "سنان كايل سيلاس درافن"),
    18000: ("Aurelian Darius Cyrus Maximus", "奥勒良 大流士 居鲁士 马克西穆斯", "奧勒良 大流士 居魯士 馬克西穆斯", "أوريليان داريوس كورش ماكسيموس"),
}


def texts():
    for line, (fragment, portrait, en, zh, tw, ar) in HEROES.items():
        names = [four.split() for four in NAMES[line]]
        for kind, (name, (*character, man, woman)) in enumerate(zip(zip(*names), CHARACTERS), line + 1):
            yield f"{kind}.Name", *name
            yield f"{kind}.MoreInfo", *character, woman if line in WOMEN else man
        yield f"{fragment}.Name", f"Fragment: {en.capitalize()}", f"{zh}碎片", f"{tw}碎片", f"شظية: {ar}"
        (*first, last), simplified, traditional, arabic = names
        either = f"{', '.join(first)} or {last}", "、".join(simplified), "、".join(traditional), " أو ".join(arabic)
        yield (f"{fragment}.Des", f"Ten of them call {either[0]}.", f"集齐十个可招来{either[1]}中的一位。",
               f"集齊十個可招來{either[2]}中的一位。", f"عشر منها تستدعي {either[3]}.")
        if portrait:
            joins = "تنضم" if line in WOMEN else "ينضم"
            yield f"{portrait}.Name", en.capitalize(), zh, tw, ar
            yield (f"{portrait}.Des", f"Yours when {either[0]} joins you.", f"拥有{either[1]}中的一位后解锁。",
                   f"擁有{either[2]}中的一位後解鎖。", f"تحصل عليها عندما {joins} إليك {either[3]}.")
