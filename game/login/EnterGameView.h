/*
 * Declares the login panel, a node that reaches the pieces of its layout by name. Its methods
 * share select_server: showServer renews and displays it, enterServer reads it to start the game.
 */
#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/login/ServerMgr.h"

class Armature;
class MaintenancePage;

// The game's name, the server that will be entered, and the way in. A server under maintenance shows its
// notice instead.
class EnterGameView : public Node, public Parts
{
public:
    EnterGameView();

private:
    void animate();
    void showServer();
    void openServerList();
    void enterPressed();
    void afterFingerprint();
    void enterServer();
    void setWaysIn(bool open);
    void setPanelsVisible(bool);

    // A copy, not a pointer into the manager's list. Empty means that there is no server to enter.
    std::optional<ServerInfo> select_server;

    // Each name must match a node in the layout; the parts are usable only after the constructor
    // has called bind.
    Part<Node> Panel_up{this, "Panel_up"}, Panel_down{this, "Panel_down"},
        Panel_GMAndAcc{this, "Panel_GMAndAcc"};
    Part<Sprite> img_game_icon{this, "img_game_icon"};
    Part<Label> lab_server_name{this, "lab_server_name"}, lab_server_state{this, "lab_server_state"};
    Part<Panel> img_server_bg_1{this, "img_server_bg_1"};
    Part<Button> img_server_bg_2{this, "img_server_bg_2"}, btn_enter_game{this, "btn_enter_game"},
        btn_gotoGM{this, "btn_gotoGM"}, btn_changeAccount{this, "btn_changeAccount"};
};
