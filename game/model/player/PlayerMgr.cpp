/*
 * Holds who the player is and passes the player's wishes to the server. A change typically takes
 * two steps: a method sends a command, and a handler registered in the constructor stores the
 * reply and then raises an event, so that screens read the new state. Amounts aren't kept here but
 * asked of itemMgr, the portrait's number among them. SetPayerid has to run before the reply to
 * PlayerProperty arrives, as its handler saves the id along with the name.
 */
#include "game/model/player/PlayerMgr.h"
#include "engine/base/find.h"
#include "engine/base/whole.h"
#include "engine/files/Preferences.h"
#include "engine/phone/Phone.h"
#include "game/core/ErrHandle.h"
#include "game/core/Launcher.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/skins.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/messageParts.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/core/text/TextRules.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/goods/ItemMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/rules/player/PlayerLT.h"
#include "proto/DailyPB.pb.h"
#include "proto/NamePB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "proto/PushDataPB.pb.h"
#include "proto/SingleDataPB.pb.h"
#include "proto/globalcmd.h"
#include <cmath>

PlayerMgr::PlayerMgr()
{
    buffMgr().addShare(&BonusParts::vip, [](int bonus, auto &) { return VipLogic::GetVipAddition(bonus); });
    on(CMD_GAME_INIT, STC_PLAYER_PROPERTY_BACK, &PlayerMgr::propertyArrived);
    on(CMD_GAME_INIT, STC_PLAYER_NAME_CHANGE_BACK, &PlayerMgr::renamed);
    onGranted<tutorial::AvatarPB>(CMD_GAME_INIT, STC_SET_PLAYER_ICON_BACK,
                                  [](auto &) { gViewEvent().dispatch(event_ResetPlayIcon_Back); });
    on(CMD_GAME_INIT, STC_REQUEST_DAILY_LOGIN_INFO_BACK, &PlayerMgr::dailyLoginsArrived);
    onGranted<tutorial::DailyLoginInfoPB>(
        CMD_GAME_INIT, STC_DAILY_LOGIN_CHECK_IN_BACK, [this](const auto &reply) {
            keep(reply);
            gViewEvent().dispatch(event_dailylogindata_success, DailyLoginNews{DailyLoginCate(reply.id())});
        });
    on(CMD_GAME_INIT, STC_SEND_CITYCHANGE, &PlayerMgr::exiled);
    on(CMD_NOTITY_MODULE, STC_SET_PUSHDATA_BACK, &PlayerMgr::noticesArrived);
    on(CMD_NOTITY_MODULE, STC_GET_PUSHDATA_BACK, &PlayerMgr::noticesArrived);
}

void PlayerMgr::Refresh()
{
    // playerid, name, kingdom and beatedLevel are left as they are; they change through
    // SetPayerid, SetKingdom and the server's replies.
    pushData.clear();
    dailyLoginData.clear();
    exilestate = false;
}

void PlayerMgr::SetPayerid(std::int64_t id)
{
    playerid = global().playerid = id;
}

std::int64_t PlayerMgr::GetGoodsCount(ObjectId id) const
{
    // An amount of 2.1 counts as 3, and an item without a value as 0. ObjectEnough compares with
    // this rounded number.
    return whole(std::ceil(itemMgr().GetItem(id).value_or(0)));
}

void PlayerMgr::dispatchIDEvent(ObjectId id)
{
    // An id that is its own category goes out with PrivateID 0, whatever the caller passed; other
    // ids keep theirs.
    const bool single = categoryOfObject(id.ObjectID) == id.ObjectID;
    dispatchObjectIDEvent({id.ObjectID, single ? 0 : id.PrivateID});
}

void PlayerMgr::PlayerProperty()
{
    fetch(CMD_GAME_INIT, CTS_PLAYER_PROPERTY);
}

void PlayerMgr::propertyArrived(const tutorial::PlayInfoPB &property)
{
    name = filterEmoji(property.name());
    beatedLevel = property.beatedlevel();
    reportInit();
    preferences().set("LastPlayerName", name);
    // This id comes from SetPayerid, not from the reply; without that call it would be the initial
    // 9999.
    preferences().set("LastPlayerID", playerid);
    preferences().flush();
}

void PlayerMgr::ChangeName(const std::string &newName)
{
    tutorial::NamePB request;
    request.set_namestr(newName);
    send(CMD_GAME_INIT, CTS_PLAYER_NAME_CHANGE, request);
}

void PlayerMgr::renamed(const tutorial::NamePB &reply)
{
    switch (reply.err()) {
    case Err_None:
        // The name changes once the server agrees, not when ChangeName is called. otherMgr keeps
        // its own copy, which is brought into line before the event goes out.
        name = reply.namestr();
        otherMgr().updatePlayerData([&](PlayerData &own) { own.playerName = name; });
        screens().showToast(i18n("bottom_pop_info_change_name"),
                            i18n("bottom_pop_info_new_name", {{"name", name}}));
        return gViewEvent().dispatch(event_change_name_success, NewPlayerName{name});
    case Err_ChangeName_Item:
        return ErrHandle::Handle(reply.err(), i18n("tip_error_lack_changename_card"));
    default:
        return ErrHandle::Handle(reply.err());
    }
}

void PlayerMgr::SetIcon(int icon)
{
    tutorial::AvatarPB request;
    request.set_avatarid(icon);
    send(CMD_GAME_INIT, CTS_SET_PLAYER_ICON, request);
}

int PlayerMgr::GetIcon() const
{
    // The portrait is kept as an amount of the object ICON, so the count is the portrait's number.
    return int(GetGoodsCount(ICON));
}

std::string PlayerMgr::GetIconPng() const
{
    // Three cases: a number from FootmanPortrait up is itself a skin and wins; below it a skin in
    // use from buffMgr replaces the portrait; without one, when skin is 0, PlayerLT has the
    // picture.
    const int icon = GetIcon(), skin = buffMgr().getCurUseIcon();
    if (icon >= FootmanPortrait) // the first that is a skin
        return DescriptionLT::GetIcon(icon);
    return skin ? DescriptionLT::GetIcon(skin) : PlayerLT::GetIcon(icon);
}

std::string PlayerMgr::GetIconPngBg() const
{
    return PlayerLT::GetIconBg(GetIcon());
}

void PlayerMgr::SetToken()
{
    tutorial::TokenPB token;
    token.set_tokenstr(phone().notices.pushToken());
    // iOS is 0 here but 2 in sendDeviceType, so the two numbers can't be shared.
    token.set_cate(phone().isIos() ? 0 : 1);
    token.set_language(int(savedLanguage()));
    token.set_type(int(Launcher.CHID));
    send(CMD_NOTITY_MODULE, CTS_SAVE_TOKEN, token);
}

void PlayerMgr::sendDeviceType()
{
    tutorial::SingleDataPB device;
    device.set_key(playerid);
    device.set_value(phone().isAndroid() ? 1 : phone().isIos() ? 2 : 0);
    send(CMD_GAME_INIT, CTS_SAVE_GAMETYPE, device);
}

void PlayerMgr::RequestCheckPushGift()
{
    fetch(CMD_GAME_INIT, CTS_CHECK_PUSHGIFT);
}

void PlayerMgr::GetPsuhData()
{
    fetch(CMD_NOTITY_MODULE, CTS_GET_PUSHDATA);
}

void PlayerMgr::SetPsuhData(PushType type, bool wanted)
{
    tutorial::PushDataPB request;
    request.set_pushtype(int(type));
    request.set_state(wanted);
    send(CMD_NOTITY_MODULE, CTS_SET_PUSHDATA, request);
}

void PlayerMgr::noticesArrived(const tutorial::PushDataList &notices)
{
    // Serves the replies to both GetPsuhData and SetPsuhData; a kind that the reply doesn't name
    // keeps its state.
    for (const auto &notice : notices.pushdatalist())
        pushData[PushType(notice.pushtype())] = notice.state();
    gViewEvent().dispatch(event_push_set_back);
}

bool PlayerMgr::GetPushState(PushType type) const
{
    return valueIn(pushData, type);
}

void PlayerMgr::RequestDailyLoginData()
{
    fetch(CMD_GAME_INIT, CTS_REQUEST_DAILY_LOGIN_INFO);
}

void PlayerMgr::RequestGetDailyLoginReward(DailyLoginCate cate)
{
    tutorial::DailyLoginInfoPB request;
    request.set_id(int(cate));
    send(CMD_GAME_INIT, CTS_DAILY_LOGIN_CHECK_IN, request);
}

DailyLogin PlayerMgr::GetDailyLoginData(DailyLoginCate cate) const
{
    const auto *series = findIn(dailyLoginData, cate);
    // A series that hasn't arrived yet comes back with 0 days and unchecked, so CheckCanCheckIn
    // says yes for it.
    return series ? *series : DailyLogin{cate};
}

void PlayerMgr::dailyLoginsArrived(const tutorial::DailyPB &list)
{
    const auto before = dailyLoginData;
    for (const auto &series : list.dailylogininfolist())
        keep(series);
    // Goes through a copy, so that a listener that changes dailyLoginData can't disturb the loop.
    // A series equal to its state before the list raises no event.
    for (const auto &[cate, series] : std::map(dailyLoginData))
        if (const DailyLogin *known = findIn(before, cate); !known || *known != series)
            gViewEvent().dispatch(event_dailylogindata_success, DailyLoginNews{cate});
}

void PlayerMgr::keep(const tutorial::DailyLoginInfoPB &sent)
{
    const auto cate = DailyLoginCate(sent.id());
    DailyLogin series{cate, sent.days(), sent.checked(), sent.claimed(), {}};
    for (const auto &day : sent.dailyrewardlist())
        series.rewards.push_back(pairsOf(day.rewardlist()));
    // Replaces the whole series, so rewards holds the days of this message and none of an earlier
    // one.
    dailyLoginData[cate] = std::move(series);
}
