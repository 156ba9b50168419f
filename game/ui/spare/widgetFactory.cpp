/*
 * Makes buttons and scrolling views from plain structs, so that a page describes the look and gets
 * a widget with everything set.
 */
#include "game/ui/spare/widgetFactory.h"
#include "engine/text/Label.h"

Ref<PushButton> newButton(const ButtonLook &look)
{
    auto button = make<PushButton>(look.normal);
    button->setPressedPicture(look.pressed);
    button->setDisabledPicture(look.disabled);
    // A button without text ends here, so label() is only used once a text has been set.
    if (look.text.empty())
        return button;
    // A copy of the named style, so the font size changes for this button alone.
    TextStyle style = TextStyle::named("button");
    style.size = look.fontSize;
    button->setText(look.text);
    button->label()->setStyle(style);
    return button;
}

template <class View>
static Ref<View> placed(const ScrollLook &look)
{
    auto view = make<View>();
    view->setDirection(look.direction);
    view->setPosition(look.viewRect.x, look.viewRect.y);
    view->setSize(look.viewRect.size());
    return view;
}

Ref<ScrollView> newScrollView(const ScrollLook &look)
{
    auto view = placed<ScrollView>(look);
    view->setContentSize(look.innerSize);
    return view;
}

// innerSize has no effect here, since the content of a list grows with its items.
Ref<ListView> newListView(const ScrollLook &look)
{
    return placed<ListView>(look);
}
