/*
 * Sets up the game's texts and models for a test and catches what the game wants to show: toasts,
 * tips, messages and gains end up in the test's own members. say() and gain() play the server by
 * handing commands directly to the connection's dispatcher, so the game has reacted to them as far
 * as dispatchcmd() does when they return.
 */
#include "support/GameTest.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/OtherMgr.h"

GameTest::GameTest()
{
    files().setSearchFolders({ASSETS});
    settings().set("cipher_key", "local");
    settings().set("web_host", "127.0.0.1:1"); // nobody answers there, whatever else runs on this machine
    i18n.load();
    itemCenter();
    otherMgr();
    commentMgr();
    buffMgr();
    // These hooks hold this, so they may be called only while the test object lives; the next
    // GameTest puts its own in their place.
    screens().showToast = [this](const std::string &, const std::string &text) { toasts.push_back(text); };
    screens().showTip = [this](const std::string &text) { tips.push_back(text); };
    screens().showMessage = [this](const MessageBox &box) { messages.push_back(box.content); };
    // Unlike the other lists, this one is replaced each time and holds just the latest gains.
    screens().showGains = [this](const std::vector<Screens::Gain> &list) { gains = list; };
}

void GameTest::say(int module, int action)
{
    CommandMessage spoken(module, action);
    svrconn().dispatchcmd(spoken);
}

void GameTest::gain(std::int64_t ObjectID, std::int64_t count, int sourceType)
{
    // A notice carries a single item, so several kinds of goods take several calls.
    tutorial::StoreHouseMsg notice;
    auto &item = *notice.add_item();
    item.mutable_objectid()->set_objectid(int(ObjectID));
    item.set_count(count);
    item.set_sourcetype(sourceType);
    say(CMD_STORE_HOUSE, STC_USE_OR_ADD_OBJECT_BACK, notice);
}
