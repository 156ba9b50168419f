#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>
#include <string_view>

// The head of a section with a button for help, if there is any.
class SubTitleBase : public LayoutNode
{
public:
    SubTitleBase();
    // With a mark, the player should look at this section.
    void setData(const std::string &title, std::function<void()> help = nullptr, bool marked = false);

private:
    Part<Label> lab_rank{this, "lab_rank"};
    Part<Button> btn_help{this, "btn_help"};
    Part<Node> Image_49{this, "Image_49"};
};

// The plain head of a section.
class SubTitleWidget : public Panel
{
public:
    enum class Style { Headline = 1, Blue = 2 };

    explicit SubTitleWidget(std::string_view title = "", Style = Style::Headline);
    void setTitleText(std::string_view text) { label->setText(text); }
    void setSize(Size) override;
    using Node::setSize;

private:
    Ref<Label> label = make<Label>();
};
