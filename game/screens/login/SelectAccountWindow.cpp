/*
 * Lays a veil over the screen and lists the player's roles on it, the remembered one first. A tap
 * takes the window away and then reports the role to the caller. The static open() closes an
 * earlier window before it adds the new one; close() finds it by its tag in the current scene, so
 * no pointer is kept.
 */
#include "game/screens/login/SelectAccountWindow.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "engine/widget/ListView.h"
#include "game/core/text/I18n.h"
#include "game/screens/login/loginLogo.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/widgets/LayoutNode.h"

namespace
{
// The only handle close() has on the window, so no other child of the scene may use this number.
constexpr int WindowTag = 1000;

class RoleCellView : public LayoutNode
{
public:
    RoleCellView(const LoginRole &role, bool playedLast, std::function<void()> tapped)
    {
        UseCSBFile("xuan_zhe_fu_wu_qi_huadong.csb");
        lab_server_name->setText(role.svrzonename + " (" + std::to_string(role.roleid) + ")");
        lab_server_state->setText(i18n("recently_login"));
        lab_server_state->setVisible(playedLast);
        btn_server->onTap(std::move(tapped));
    }

private:
    Part<Button> btn_server{this, "btn_server"};
    Part<Label> lab_server_name{this, "lab_server_name"}, lab_server_state{this, "lab_server_state"};
};
}

SelectAccountWindow::SelectAccountWindow(const LoginReply &reply, int remembered,
                                         std::function<void(const LoginRole &)> chosen)
{
    setSize(display().size);
    setTag(WindowTag);
    auto veil = make<Panel>();
    veil->setBackColor({8, 17, 28, 180});
    veil->setSize(size());
    // Catches the taps that miss the list, so that they don't reach the screen beneath.
    veil->setTouchEnabled(true);
    addChild(veil);
    auto logo = make<Sprite>(loginLogo());
    logo->setPosition(display().cx, height() - 64 - logo->height() / 2);
    addChild(logo);

    constexpr double Frame = 96, Row = 92;
    constexpr std::size_t MostRows = 6;
    // The window grows with its roles up to six rows, and longer lists keep that height: two roles
    // give 96 + 2 * 92 = 280, eight give 96 + 6 * 92 = 648.
    const Ref<Node> root =
        layouts().make("select_account_interface.csb",
                       Size{width(), Frame + Row * double(std::min(MostRows, reply.roles.size()))});
    root->setAnchor(0.5, 0.5);
    root->setPosition(display().cx, display().cy);
    addChild(root);

    std::vector<LoginRole> roles = reply.roles;
    // Counted from 1; zero or a place past the end leaves the order alone. The remembered role
    // moves to the front and those before it slide down one: with A, B, C, D and 3, the order
    // becomes C, A, B, D.
    if (remembered > 0 && remembered <= int(roles.size()))
        std::rotate(roles.begin(), roles.begin() + remembered - 1, roles.begin() + remembered);
    auto &list = root->part<ListView>("Panel_ShowList");
    // The top row is told by its address, so an equal role further down isn't marked as well. The
    // tap keeps its own copy of the role, because this vector is gone by then.
    for (const LoginRole &role : roles)
        list.addItem(make<RoleCellView>(role, &role == &roles.front(), [this, role, chosen] {
            removeFromParent();
            chosen(role);
        }));
}

void SelectAccountWindow::open(const LoginReply &reply, int remembered,
                               std::function<void(const LoginRole &)> chosen)
{
    // Must come before the new window is added: both carry the same tag.
    close();
    addWidgetToCurWindow(make<SelectAccountWindow>(reply, remembered, std::move(chosen)), Layer::Windows);
}

void SelectAccountWindow::close()
{
    // Before the first scene there is nothing to search, and the call does nothing.
    if (Node *window = stage().scene() ? stage().scene()->childByTag(WindowTag) : nullptr)
        window->removeFromParent();
}
