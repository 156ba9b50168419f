#include "game/ui/widgets/layoutWidgets.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "engine/layout/Layouts.h"
#include "game/ui/widgets/AllianceBadge.h"
#include "game/ui/widgets/BadgeLayer.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/MenuCell.h"
#include "game/ui/widgets/PageSymbol.h"
#include "game/ui/widgets/PlayerPortrait.h"
#include "game/ui/widgets/SingleTableCon.h"
#include "game/ui/widgets/StarTextWidget.h"
#include "game/ui/widgets/SubTitle.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"
#include "game/ui/widgets/TableViewController.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include "game/ui/widgets/TitleLayer.h"

namespace
{

template <class Widget>
Ref<Node> create()
{
    return make<Widget>();
}

struct WidgetClass {
    std::string_view name;
    Ref<Node> (*make)();
};
constexpr WidgetClass classes[] = {
    {"AllianceBadge", create<AllianceBadge>},
    {"BadgeLayer", create<BadgeLayer>},
    {"CommonBottomLayer", create<CommonBottomLayer>},
    {"ContentLayer", create<ContentLayer>},
    {"EmptyListLayer", create<EmptyListLayer>},
    {"LoadingBarBase", create<LoadingBarBase>},
    {"MailTitleLayer", create<MailTitleLayer>},
    {"MenuCell", create<MenuCell>},
    {"MenuScrollView", create<MenuScrollView>},
    {"PageSymbol", create<PageSymbol>},
    {"PlayerPortrait", create<PlayerPortrait>},
    {"SingleTableCon", create<SingleTableCon>},
    {"StarTextWidget", create<StarTextWidget>},
    {"SubTitleBase", create<SubTitleBase>},
    {"SubTitleWidget", create<SubTitleWidget>},
    {"TabBarFiveBtnLayer", create<TabBarFiveBtnLayer>},
    {"TabBarThreeBtnLayer", create<TabBarThreeBtnLayer>},
    {"TabPages", create<TabPages>},
    {"TableViewController", create<TableViewController>},
    {"TimeLBSpeedUpAndCancelView", create<TimeLBSpeedUpAndCancelView>},
    {"TimeLoadingBarBase", create<TimeLoadingBarBase>},
    {"TitleLayer", create<TitleLayer>},
};

std::map<std::string, Ref<Node> (*)(), std::less<>> ofFeatures;
}

void addWidgetClass(std::string name, Ref<Node> (*make)())
{
    ofFeatures[std::move(name)] = make;
}

void addWidgetsToLayouts()
{
    layouts().addKind("widget", [](const LayoutPart &part) -> Ref<Node> {
        const auto *found = std::ranges::find(classes, part.text("class"), &WidgetClass::name);
        if (found != std::end(classes))
            return found->make();
        if (const auto *added = findIn(ofFeatures, part.text("class")))
            return (*added)();
        logOnce("there is no widget \"" + std::string(part.text("class")) + "\"");
        return make<Node>();
    });
}
