#pragma once
#include "engine/tree/Sprite.h"
#include "game/model/login/ServerMgr.h"
#include "game/screens/login/MaintenancePage.h"
#include "game/ui/widgets/LayoutNode.h"
#include <optional>
#include <string_view>

class Armature;
class SelectServerWindow;

// The game's name, the server that will be entered, and the way in. A server under maintenance shows its
// notice instead.
class EnterGameView : public LayoutNode
{
public:
    EnterGameView();

private:
    void animate();
    Ref<Armature> addShine(Node &, std::string_view movement);
    void setTappable(bool);
    void arrived();

    void lookUpServer();
    void showServer();
    void openServerList();
    void setPanelsVisible(bool);
    void setEnterEnabled(bool);

    void enterPressed();
    void logIn();
    void enterServer();

    void showMaintenance();
    void requestNotice();
    void closeMaintenance();

    std::optional<ServerInfo> select_server;
    bool isPicked = false;                   // by the player
    std::optional<MaintenanceNotice> notice; // once it has been fetched
    Ref<MaintenancePage> maintenance;        // while it is shown
    Ref<SelectServerWindow> serverList;      // the same
    Ref<Node> developerLogin;
    Ref<Armature> buttonShine;
    Subscription request;

    Part<Node> Panel_up{this, "Panel_up"}, Panel_down{this, "Panel_down"},
        Panel_GMAndAcc{this, "Panel_GMAndAcc"};
    Part<Sprite> img_game_icon{this, "img_game_icon"};
    Part<Label> lab_server_name{this, "lab_server_name"}, lab_server_state{this, "lab_server_state"};
    Part<Widget> img_server_bg_1{this, "img_server_bg_1"}, img_server_bg_2{this, "img_server_bg_2"};
    Part<Button> btn_enter_game{this, "btn_enter_game"}, btn_gotoGM{this, "btn_gotoGM"},
        btn_changeAccount{this, "btn_changeAccount"};
};
