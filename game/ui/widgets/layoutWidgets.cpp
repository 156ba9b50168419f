/*
 * Keeps a table from class names to functions that make a widget, and gives the layouts a "widget"
 * kind that looks there. addWidgetsToLayouts() enters the common ones; other classes may be added
 * before or after it, because the table is read when a widget is asked for, not when the kind is
 * added.
 */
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
// A global with a constructor: addWidgetClass() must not be called while another file's globals
// are being initialised, as this map may not exist yet.
std::map<std::string, Ref<Node> (*)(), std::less<>> classes;
}

void addWidgetClass(std::string name, Ref<Node> (*make)())
{
    // A name that is entered twice keeps the later function.
    classes[std::move(name)] = make;
}

void addWidgetsToLayouts()
{
    // The text is what a layout writes as its class. Nothing ties it to the C++ type, so renaming
    // either one alone goes unnoticed by the compiler.
    addWidgetClass<AllianceBadge>("AllianceBadge");
    addWidgetClass<BadgeLayer>("BadgeLayer");
    addWidgetClass<CommonBottomLayer>("CommonBottomLayer");
    addWidgetClass<ContentLayer>("ContentLayer");
    addWidgetClass<EmptyListLayer>("EmptyListLayer");
    addWidgetClass<LoadingBarBase>("LoadingBarBase");
    addWidgetClass<MailTitleLayer>("MailTitleLayer");
    addWidgetClass<MenuCell>("MenuCell");
    addWidgetClass<MenuScrollView>("MenuScrollView");
    addWidgetClass<PageSymbol>("PageSymbol");
    addWidgetClass<PlayerPortrait>("PlayerPortrait");
    addWidgetClass<SingleTableCon>("SingleTableCon");
    addWidgetClass<StarTextWidget>("StarTextWidget");
    addWidgetClass<SubTitleBase>("SubTitleBase");
    addWidgetClass<SubTitleWidget>("SubTitleWidget");
    addWidgetClass<TabBarFiveBtnLayer>("TabBarFiveBtnLayer");
    addWidgetClass<TabBarThreeBtnLayer>("TabBarThreeBtnLayer");
    addWidgetClass<TabPages>("TabPages");
    addWidgetClass<TableViewController>("TableViewController");
    addWidgetClass<TimeLBSpeedUpAndCancelView>("TimeLBSpeedUpAndCancelView");
    addWidgetClass<TimeLoadingBarBase>("TimeLoadingBarBase");
    addWidgetClass<TitleLayer>("TitleLayer");
    layouts().addKind("widget", [](const LayoutPart &part) -> Ref<Node> {
        if (const auto *found = findIn(classes, part.text("class")))
            return (*found)();
        // An unknown class gets a plain node, so the caller receives one in either case.
        logOnce("there is no widget \"" + std::string(part.text("class")) + "\"");
        return make<Node>();
    });
}
