/*
 * Times three sides of text: making and measuring a short label, wrapping a paragraph, and drawing
 * a page of a hundred labels. The first and last share the samples, which mix scripts and writing
 * directions.
 */
#include "engine/draw/Canvas.h"
#include "engine/text/Label.h"
#include "tools/benchmark/measure.h"

namespace
{

const char *const samples[] = {"Castle level 12 done", "ترقية القلعة إلى ٩",
                               "升級城堡到九級需要更多的木材和石頭請先升", "الملك Richard هاجم 25"};

// A new text of some 20 characters, each time another one.
void newLabel(benchmark::State &state)
{
    const std::string text = samples[state.range(0)];
    int number = 0;
    for (auto _ : state) {
        // The running number keeps a text from being met twice, so that no earlier result for the
        // same text can serve.
        const auto label = make<Label>(text + std::to_string(++number), "label");
        benchmark::DoNotOptimize(label->width());
    }
}
BENCHMARK(newLabel)->DenseRange(0, 3);

void wrapParagraph(benchmark::State &state)
{
    std::string text;
    for (int i = 0; i < 20; ++i)
        text += "More wood and stone are needed here. ";
    for (auto _ : state)
        benchmark::DoNotOptimize(TextLayout(text, TextStyle::named("text"), {500}).size());
}
BENCHMARK(wrapParagraph);

// A full page of texts in one frame.
void drawPage(benchmark::State &state)
{
    const auto page = make<Node>();
    for (int i = 0; i < 100; ++i) {
        const auto label = make<Label>(samples[i % 4], "label");
        // Two columns, at 150 and 450, of fifty lines: the last label, 99, stands at 10 + 18 * 49
        // = 892.
        label->setPosition(150.0 + 300 * (i % 2), 10.0 + 18 * (i / 2));
        page->addChild(label);
    }
    Canvas canvas(640, 960);
    for (auto _ : state) {
        canvas.begin(Black);
        page->visit(canvas, {{1, 0, 0, -1, 0, 960}});
        canvas.end();
    }
}
BENCHMARK(drawPage);

}
