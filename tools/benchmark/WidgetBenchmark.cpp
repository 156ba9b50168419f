/*
 * Times a table from its making to its removal, with 80 frames of scrolling in between, for 50
 * rows and for 10000. The table asks its owner's callbacks for the row count, for new cells, for
 * their contents and for their heights. The stage is advanced but not drawn, so the figure leaves
 * drawing out.
 */
#include "engine/draw/Pictures.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "engine/widget/TableView.h"
#include "tools/benchmark/measure.h"
#include <string>

// A row as the game has them: a picture, two texts and a button on a panel.
namespace
{

struct Row : Panel {
    Row() : Panel("panel_slate.png")
    {
        setSize(600, 80);
        const auto add = [this](Ref<Node> node, double x) {
            node->setPosition(x, 40);
            addChild(std::move(node));
        };
        add(make<Sprite>("icon_food.png"), 50);
        add(name, 200);
        add(count, 380);
        auto button = make<Button>("btn_gold.png");
        button->setSize(110, 50);
        button->setText("Get");
        add(button, 530);
    }
    // Made before the constructor's body runs, which already adds both as children.
    Ref<Label> name = make<Label>(), count = make<Label>();
};

}

// Opening a table and scrolling it by 40 rows. A long one may cost 1.3 times as much as one of 50 rows.
static void openAndScrollTable(benchmark::State &state)
{
    // Must match the short run's name to the letter, as the closing table finds it by that name.
    against(state, "openAndScrollTable/50", 1.3);
    const int rows = int(state.range(0));
    const auto scene = make<Node>();
    scene->setSize(640, 960);
    stage().show(scene);
    for (auto _ : state) {
        auto table = make<TableView>(Size{600, 800});
        table->setOwner({[rows] { return rows; }, [](int) { return make<Row>(); },
                         [](Node &cell, int row) {
                             // The cast holds because the callback above makes nothing but Rows.
                             // Texts repeat every 50 rows, row 9999 reading "Item 49", so a long
                             // table has no more different texts than a short one.
                             static_cast<Row &>(cell).name->setText("Item " + std::to_string(row % 50));
                             static_cast<Row &>(cell).count->setText(std::to_string(row % 50 * 10));
                         },
                         [](int row) { return row % 5 ? 80.0 : 90.0; }, nullptr});
        scene->addChild(table);
        // 80 steps of 40 make 3200. Fifty rows are 10 * 90 + 40 * 80 = 4100 high, 3300 more than
        // the view, so the short table has room for the whole way.
        for (int frame = 0; frame < 80; ++frame) {
            table->setOffset({0, table->offset().y + 40});
            stage().advance(1 / 60.0);
        }
        table->removeFromParent();
    }
    stage().show(nullptr);
}
BENCHMARK(openAndScrollTable)->Arg(50)->Arg(10000)->Unit(benchmark::kMicrosecond);
