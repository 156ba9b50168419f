/*
 * Turns a SampleHero into the storehouse entry a server would send, and gives it to the hero
 * manager.
 */
#include "game/app/gallery/sampleHeroes.h"
#include "game/app/gallery/Samples.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"

tutorial::StoreItemPB SampleHero::entry() const
{
    tutorial::StoreItemPB entry;
    write(*entry.mutable_objectid(), id);
    entry.set_count(1);
    auto &data = *entry.mutable_herodata();
    // Slot types count from 1, and the slots are sent empty.
    for (int slot = 1; slot <= HeroEquipSlotNum; ++slot)
        data.add_equipslot()->set_slottype(slot);
    for (const auto &[skill, level] : skills) {
        write(*data.mutable_skilllist()->add_skilldata(), {skill, level});
    }
    data.mutable_skilllist()->set_skillpoint(skillPoint);

    auto &base = *data.mutable_baseproperty();
    base.set_lv(lv);
    base.set_startlevel(star);
    base.set_exp(exp);
    base.set_state(int(state));
    base.set_blackmailmoney(ransom);
    if (state == HeroState::Dead)
        fillTime(*base.mutable_revivetime(), 81, NoDefineQue, 3661, 86400);
    // Execution is due in 9 hours and release in 15, so execution comes first; both terms began 10
    // hours ago.
    if (state == HeroState::BeCaptured) {
        base.set_capturedplayerid(Captor);
        fillTime(*base.mutable_releasetime(), 82, NoDefineQue, 54000, 90000);
        fillTime(*base.mutable_executedtime(), 85, NoDefineQue, 32400, 68400);
    }
    return entry;
}

void SampleHero::give() const
{
    heroMgr().AddData(entry());
    // The hero must be known before he takes a post; a civilian has none.
    if (post != City_Position::Civilian)
        cityMgr().SetPosition(id, {}, post);
}
