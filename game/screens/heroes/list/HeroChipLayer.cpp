/*
 * The tab with the heaps of shards. cells() reads them from the bag, HeroGrid draws them and keeps
 * the ticks, and the two buttons act on select: recruiting takes one heap that is large enough,
 * converting takes all ticked heaps whole. A change of the bag keeps the ticks that still have
 * shards, while a successful operation on heroes clears them.
 */
#include "game/screens/heroes/list/HeroChipLayer.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/screens/heroes/heroActions.h"
#include "game/ui/WaitingView.h"
#include <algorithm>
#include <tuple>

namespace
{
// From 1, in the order in which setButtons gets them.
enum BottomButton { btn_recruit = 1, btn_change };

std::int64_t countOf(ObjectId shard)
{
    return std::int64_t(bagMgr().GetCountByOID(shard.ObjectID));
}

void recruit(ObjectId shard)
{
    // Checked here and not in askToRecruit, so that the guide, which skips the question, meets the
    // limit too.
    if (heroMgr().count() >= hero_max)
        return say(i18n("hero_max_num"));
    WaitingView::startWaiting();
    heroMgr().RecruitHero(shard);
}
}

HeroChipLayer::HeroChipLayer(Size size) : HeroGrid(size, i18n("hero_chip_empty"))
{
    // Has to come before fill, which ends in showBottomCallback and needs both buttons.
    bottom->setButtons({{i18n("hero_recruit"), [this] { askToRecruit(); }, "btn_green.png"},
                        {i18n("hero_change_title"), [this] { convert(); }, "btn_quiet.png"}});
    fill(190);
    gViewEvent().on(this, event_operate_hero_success, [this] { refreshData(); });
    bagMgr().addModuleEventListener(this, [this](auto &) {
        // An emptied heap has no row to untick it by. Left in select, it would still count, and
        // one more tick would make two and disable recruiting.
        std::erase_if(select, [](ObjectId shard) { return countOf(shard) == 0; });
        refreshRows();
    });
    newGuideMgr().SetGuideWidget(GuidePlace::RecruitButton, bottom->button(btn_recruit), [this] {
        // The guide calls this without the question, so it has to make sure itself that front()
        // exists.
        if (!select.empty())
            recruit(select.front());
    });
}

// The hundreds of an id tell its quality: the best first, and among equals the largest heap.
std::vector<TableRow> HeroChipLayer::cells()
{
    std::vector<BagEntry> heaps = bagMgr().GetCateBagInfo(HERO_PIECE);
    std::ranges::sort(heaps, std::greater(), [](const BagEntry &heap) {
        // Whole division: 1234 and 1201 both give 12, so the larger count goes first. The id comes
        // last to settle equal counts.
        return std::tuple(heap.GoodID.ObjectID / 100, heap.Count, heap.GoodID);
    });
    return rowsOf<HeroChipCell>(heaps, [this](const BagEntry &heap) { return GridItem{heap.GoodID, this}; });
}

void HeroChipLayer::showBottomCallback()
{
    // The size is tested first, as front() needs an element.
    bottom->button(btn_recruit).setEnabled(select.size() == 1 && countOf(select.front()) >= ShardsForHero);
    bottom->button(btn_change).setEnabled(!select.empty());
}

void HeroChipLayer::askToRecruit() const
{
    // Copied, since the ticks may change while the question is open. The button is enabled for
    // exactly one tick, so there is a first one.
    const ObjectId shard = select.front();
    ask(i18n("recruit_hero"),
        i18n("confirm_recruit_hero", {{"name", DescriptionLT::GetName(shard.ObjectID)}}),
        [shard] { recruit(shard); });
}

void HeroChipLayer::convert() const
{
    std::vector<GlobalLT::Shards> heaps;
    std::int64_t count = 0;
    // Heaps of 12 and 5 make a count of 17, but stay apart in the list because each has its own
    // quality for the silver and the experience.
    for (const ObjectId shard : select) {
        heaps.push_back({HeroLT::GetDebrisQuality(shard.ObjectID), countOf(shard)});
        count += countOf(shard);
    }
    askToConvert(select, count, GlobalLT::GetDebrisToCoin(heaps), GlobalLT::GetDebrisToExp(heaps));
}

void HeroChipCell::setData(const GridItem &item)
{
    show(item, HeroLT::GetDebrisQuality(item.data.ObjectID), true);
    lab_name->setText(outOf(countOf(item.data), ShardsForHero));

    newGuideMgr().SetGuideWidget(GuidePlace::FirstShards, *btn_select,
                                 [item] { item.grid->toggle(item.data); });
    newGuideMgr().stepDone(GuidePlace::MoreHeroes);
}
