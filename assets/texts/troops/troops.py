"""Names of troops, traps and the fragments that unlock and strengthen troops."""
import troop_kinds

# Each family: infantry, archers, cavalry, siege engines. The first family of ids in front.
FAMILIES = {
    80000: [("Militia", "民兵", "民兵", "ميليشيا"), ("Slingers", "投石手", "投石手", "رماة المقلاع"),
            ("Scouts", "轻骑斥候", "輕騎斥候", "خيالة الاستطلاع"), ("Rams", "攻城槌", "攻城槌", "كباش الحصار")],
    81000: [("Spearmen", "长矛兵", "長矛兵", "حملة الرماح"), ("Archers", "弓箭手", "弓箭手", "رماة السهام"),
            ("Light riders", "轻骑兵", "輕騎兵", "فرسان خفاف"), ("Covered rams", "冲车", "衝車", "كباش مسقوفة")],
    82000: [("Swordsmen", "剑士", "劍士", "حملة السيوف"), ("Longbowmen", "长弓手", "長弓手", "رماة القوس الطويل"),
            ("Lancers", "枪骑兵", "槍騎兵", "فرسان الرماح"), ("Catapults", "投石车", "投石車", "المجانيق")],
    83000: [("Guards", "近卫军", "近衛軍", "الحرس"), ("Crossbowmen", "弩手", "弩手", "رماة القوس المستعرض"),
            ("Knights", "骑士", "騎士", "الفرسان النبلاء"), ("Ballistas", "床弩", "床弩", "قاذفات السهام")],
    83004: [("Axemen", "斧兵", "斧兵", "حملة الفؤوس"), ("Fire archers", "火焰弓手", "火焰弓手", "رماة النار"),
            ("Camel riders", "骆驼骑兵", "駱駝騎兵", "هجّانة"), ("Trebuchets", "重型投石机", "重型投石機", "مجانيق ثقيلة")],
    85000: [("Shield bearers", "重盾兵", "重盾兵", "حملة الدروع"), ("Sharpshooters", "神射手", "神射手", "القنّاصة"),
            ("Heavy cavalry", "重骑兵", "重騎兵", "فرسان ثقال"), ("Fire throwers", "喷火战车", "噴火戰車", "قاذفات اللهب")],
    88000: [("Champions", "勇士", "勇士", "نخبة المحاربين"), ("Moon archers", "月神射手", "月神射手", "رماة القمر"),
            ("Griffin riders", "狮鹫骑士", "獅鷲騎士", "فرسان الغريفين"), ("Thunder cannons", "雷霆炮", "雷霆砲", "مدافع الرعد")],
    88010: [("Dragon guards", "龙卫", "龍衛", "حرس التنين"), ("Sun archers", "烈日射手", "烈日射手", "رماة الشمس"),
            ("Dragon riders", "龙骑士", "龍騎士", "فرسان التنين"), ("Colossi", "巨像", "巨像", "العمالقة")],
}
KINDS = [("Strong in the front line, and good against archers.", "前排主力，克制弓兵。", "前排主力，剋制弓兵。",
          "أقوياء في الصف الأول وضد الرماة."),
         ("Shoot from behind the others, and are good against cavalry.", "从后排射击，克制骑兵。", "從後排射擊，剋制騎兵。",
          "يرمون من خلف الآخرين وأقوياء ضد الفرسان."),
         ("Fast, and good against infantry.", "速度快，克制步兵。", "速度快，剋制步兵。", "سريعون وأقوياء ضد المشاة."),
         ("Slow, but they break walls and carry much.", "行动缓慢，但能攻破城墙，负重很高。", "行動緩慢，但能攻破城牆，負重很高。",
          "بطيئة لكنها تهدم الأسوار وتحمل الكثير.")]
TRAPS = {
    86001: ("Caltrops", "铁蒺藜", "鐵蒺藜", "حسك حديدي"), 86002: ("Pitfall", "陷坑", "陷坑", "حفرة"),
    86003: ("Stakes", "拒马", "拒馬", "أوتاد"), 86500: ("Rolling logs", "滚木", "滾木", "جذوع متدحرجة"),
    86501: ("Boulders", "落石", "落石", "صخور"), 86502: ("Nets", "罗网", "羅網", "شباك"),
    86503: ("Burning oil", "火油", "火油", "زيت مشتعل"), 87000: ("Arrow wall", "箭墙", "箭牆", "جدار السهام"),
    87001: ("Spring spears", "机关矛", "機關矛", "رماح نابضة"), 87002: ("Fire mines", "地火雷", "地火雷", "ألغام نارية"),
    87003: ("Iron jaws", "铁齿夹", "鐵齒夾", "فكوك حديدية"), 87004: ("Storm bolts", "雷霆弩", "雷霆弩", "سهام العاصفة"),
}
# What strengthened troops can do: its name, and what the bonus is.
SKILLS = {
    3010: (("Block", "格挡", "格擋", "صدّ"), ("Now and then takes less damage.", "有几率减少所受伤害。", "有機率減少所受傷害。", "يتلقى ضررًا أقل أحيانًا.")),
    3011: (("Dodge", "闪避", "閃避", "مراوغة"), ("Now and then evades a blow.", "有几率躲开攻击。", "有機率躲開攻擊。", "يتفادى الضربة أحيانًا.")),
    3012: (("Critical hit", "暴击", "暴擊", "ضربة حرجة"), ("Now and then hits harder.", "有几率造成更高伤害。", "有機率造成更高傷害。", "يضرب بقوة أكبر أحيانًا.")),
    3013: (("Piercing", "破甲", "破甲", "اختراق"), ("Now and then ignores armour.", "有几率无视部分防御。", "有機率無視部分防禦。", "يتجاهل الدروع أحيانًا.")),
    3014: (("Double strike", "连击", "連擊", "ضربة مزدوجة"), ("Now and then attacks again.", "有几率再次攻击。", "有機率再次攻擊。", "يهاجم مرة ثانية أحيانًا.")),
    3015: (("Counter", "反击", "反擊", "هجوم مضاد"), ("Now and then strikes back.", "有几率发动反击。", "有機率發動反擊。", "يردّ الضربة أحيانًا.")),
    3016: (("Survival", "求生", "求生", "نجاة"), ("Now and then outlives a deadly blow.", "有几率在致命一击下存活。", "有機率在致命一擊下存活。", "ينجو من الضربة القاتلة أحيانًا.")),
}


def texts():
    for first, names in FAMILIES.items():
        for kind, name in enumerate(names):
            yield (f"{first + kind}.Name", *name)
            yield (f"{first + kind}.Des", *KINDS[kind])
    for trap, name in TRAPS.items():
        yield (f"{trap}.Name", *name)
        yield (f"{trap}.Des", "Waits on your wall for those who attack it.", "布置在城墙上，等待来犯之敌。",
               "佈置在城牆上，等待來犯之敵。", "يترصد على سورك من يهاجمه.")
    for skill, (name, what) in SKILLS.items():
        yield (f"{skill}.Name", *name)
        yield (f"{skill}.Des", *what)
    for family, (first, _) in troop_kinds.FAMILIES.items():
        for kind, (en, zh, tw, ar) in enumerate(FAMILIES[family]):
            yield f"{first + kind}.Name", f"Fragment: {en}", f"{zh}碎片", f"{tw}碎片", f"شظية: {ar}"
            yield (f"{first + kind}.Des", f"Gather them to strengthen the {en.lower()}.", f"收集后可强化{zh}。",
                   f"收集後可強化{tw}。", f"اجمعها لتقوية: {ar}.")
