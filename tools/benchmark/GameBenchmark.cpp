/*
 * Measures pushing a page onto a navigation stack and popping it again. The stack hangs in the
 * shown scene before the first push, and each round ends with its page popped, so the pages don't
 * pile up.
 */
#include "engine/draw/Pictures.h"
#include "engine/text/Label.h"
#include "engine/tree/Stage.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/MenuCell.h"
#include "game/ui/widgets/TableViewController.h"
#include "tools/benchmark/measure.h"
#include <string>

namespace
{

constexpr double Frame = 1 / 60.0;

class EmptyPage : public SimpleControllerBase
{
    void loadView() override
    {
        for (int i = 0; i < 150; ++i) {
            auto label = make<Label>("Level " + std::to_string(i % 10));
            label->setPosition(60 + i % 6 * 100, 900 - i / 6 * 20);
            addChild(label, 100);
        }
        auto table = make<TableViewController>(Size{612, 400}, [] {
            TableViewController::Rows rows;
            for (int i = 0; i < 1000; ++i)
                rows.push_back(
                    tableRow<MenuCell>(MenuEntry{"Row " + std::to_string(i), "icon_food.png", nullptr}));
            return rows;
        });
        addChild(table, 100);
    }
};

}

// Opening and leaving a page of 150 nodes with a list of 1,000 rows: less than a frame, 16 ms.
static void openAndLeavePage(benchmark::State &state)
{
    against(state, "a frame", FrameMilliseconds, 1);
    const auto scene = make<Node>();
    stage().show(scene);
    const auto stack = make<UINavigationController>();
    scene->addChild(stack);
    for (auto _ : state) {
        stack->pushViewController(make<EmptyPage>());
        stack->popViewController();
        // The stage's step is part of the round, so what it does after the pop is counted too.
        stage().advance(Frame);
    }
    stage().show(nullptr);
}
BENCHMARK(openAndLeavePage)->Unit(benchmark::kMicrosecond);
