/*
 * Measures opening and scrolling a bag filled with generated pieces. Both benchmarks fill the
 * equipment manager first and then push the same page. The scrolling one finds the page's table,
 * moves it one step a frame and draws it each time.
 */
#include "engine/app/Display.h"
#include "engine/text/Label.h"
#include "engine/tree/Stage.h"
#include "game/app/gallery/Samples.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/messageParts.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/screens/forge/ObjListController.h"
#include "proto/StoreHouse.pb.h"
#include "tools/benchmark/measure.h"

namespace
{
// Swords of all tiers and qualities, so that all lie on the first tab.
void ownPieces(int count)
{
    showSample();
    equipCardMgr().Refresh();
    for (int which = 1; which <= count; ++which) {
        tutorial::StoreItemPB piece;
        // The remainders by 5 and 11 give 55 kinds, and the running number keeps equal pieces
        // apart: piece 7 is kind 1020021, number 7.
        write(*piece.mutable_objectid(), {1000000 + which % 5 * 10000 + which % 11 * 3, which});
        piece.set_count(1);
        piece.mutable_equipdata()->set_lv(EquipGemLT::GetEquipLV(piece.objectid().objectid()));
        equipCardMgr().AddData(piece);
    }
}

void openBag()
{
    push(make<ObjListController>(EQUIPMENT));
}
}

static void OpenABagOf500Pieces(benchmark::State &state)
{
    ownPieces(500);
    measureOpening(state, openBag);
}
BENCHMARK(OpenABagOf500Pieces)->Unit(benchmark::kMillisecond);

// Up and down over all of it, at the speed of a flick. Twenty pieces fill the screen.
static void ScrollABagOfPieces(benchmark::State &state)
{
    ownPieces(int(state.range(0)));
    openBag();
    TableView &grid = stage().scene()->find<TableViewController>("list")->tableView();
    Canvas canvas(window());
    double step = 30;
    for (auto _ : state) {
        const Vec2 wanted = grid.offset() + Vec2{0, step};
        // When the step would pass an end, it turns round for the next frame, but this frame still
        // goes as far as the end.
        if (grid.within(wanted) != wanted)
            step = -step;
        grid.setOffset(grid.within(wanted));
        nextFrame();
        canvas.begin(Black);
        stage().draw(canvas, display().toPixels());
        canvas.end();
    }
    // The run with 20 pieces is the reference, so it isn't held against itself.
    if (state.range(0) > 20)
        against(state, "ScrollABagOfPieces/20", 1.3);
}
BENCHMARK(ScrollABagOfPieces)->Arg(20)->Arg(500)->Unit(benchmark::kMillisecond);
