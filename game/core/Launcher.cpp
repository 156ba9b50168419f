/*
 * Chooses the row of the channel table that belongs to this build and makes its addresses ready
 * for use. Reading a row fills in the placeholders and then passes the update addresses through
 * gNetAddress::secured; choose() copies the matching row into Launcher and adds the settings of
 * this device. Beside that it finds the publisher's key, keeps package numbers in the preferences
 * and compares versions.
 */
#include "game/core/Launcher.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/phone/Phone.h"
#include "game/core/FileList.h"
#include "game/core/development.h"
#include "game/core/gNetAddress.h"
#include "game/core/tables/Lookup.h"
#include <algorithm>
#include <charconv>

LauncherTable Launcher;

namespace
{
// Read with all other tables, so that a mistake shows before it is published.
struct Channels {
    std::vector<L_ChannelUrl> rows = readTable<L_ChannelUrl>("L_ChannelUrl");
};
const Lookup<Channels> channels;

// Replaces each {name}: names that end in "_key" come from the settings, others are hosts from
// gNetAddress. In "{res}/list" just "{res}" is exchanged. A brace that isn't closed stays as it
// is, with all that follows.
std::string withSettings(std::string text)
{
    for (std::size_t open = 0; (open = text.find('{', open)) != std::string::npos;) {
        const std::size_t close = text.find('}', open);
        if (close == std::string::npos)
            break;
        const std::string name = text.substr(open + 1, close - open - 1);
        const std::string value = name.ends_with("_key") ? settings().text(name) : gNetAddress::host(name);
        text.replace(open, close - open + 1, value);
        // Goes on behind the inserted value, so that braces within it aren't filled in again.
        open += value.size();
    }
    return text;
}

// Cuts the first part off the view and returns it: "1.12.3" gives 1 and leaves "12.3". A part
// without digits, or an empty view, gives 0. Whatever stands between the number and the next dot
// is dropped, so a view that isn't empty gets shorter with each call, and the loop in
// isOlderVersion comes to an end.
std::int64_t leadingNumber(std::string_view &version)
{
    std::int64_t number = 0;
    const auto read = std::from_chars(version.data(), version.data() + version.size(), number);
    version.remove_prefix(std::size_t(read.ptr - version.data()));
    version.remove_prefix(std::min(version.find('.'), version.size()));
    version.remove_prefix(std::min<std::size_t>(1, version.size()));
    return number;
}
}

void L_ChannelUrl::read(TableReader &cell)
{
    int kind = 0;
    cell("id", id).once()("requestServerListUrl", requestServerListUrl)("defaultlanguage", defaultlanguage)(
        "UserCenterIP", UserCenterIP)("UserCenterAppID", UserCenterAppID)("DefaultDomain", DefaultDomain)(
        "CHID", kind)("versionUrl", versionUrl)("versionUrl_reser", versionUrl_reser)("updateUrl", updateUrl)(
        "updateUrl_reserve", updateUrl_reserve)("request_res_zip", request_res_zip)("bgk_url", bgk_url)(
        "bgk_url_reserve", bgk_url_reserve)("bgk_ver_url", bgk_ver_url)("downloadUrl", downloadUrl)(
        "DiscussAddress", DiscussAddress)("fbshareUrl", fbshareUrl)("payUrl", payUrl)("newBaseVersion",
                                                                                      newBaseVersion);
    // Looks at the cell as it was written, before placeholders are filled in.
    if (versionUrl.empty()) // whoever has such a table asks nobody for a better one
        cell.mistake("versionUrl: is empty");
    CHID = LauncherCHID(kind);
    for (std::string *text : {&UserCenterIP, &DefaultDomain, &versionUrl, &versionUrl_reser, &updateUrl,
                              &updateUrl_reserve, &request_res_zip, &bgk_url, &bgk_url_reserve, &bgk_ver_url,
                              &downloadUrl, &DiscussAddress, &fbshareUrl, &payUrl})
        *text = withSettings(*text);
    // Runs after the placeholders are filled, since it needs the finished address.
    for (std::string *url : {&versionUrl, &versionUrl_reser, &updateUrl, &updateUrl_reserve, &request_res_zip,
                             &bgk_url, &bgk_url_reserve, &bgk_ver_url})
        *url = gNetAddress::secured(*url);
}

void LauncherTable::init()
{
    choose(readTable<L_ChannelUrl>("L_ChannelUrl"));
}

// The same choice from a table that is handed over as text, not read by its name.
void LauncherTable::init(const std::string &table)
{
    choose(readTable<L_ChannelUrl>(TableReader("L_ChannelUrl", table)));
}

void LauncherTable::choose(std::vector<L_ChannelUrl> rows)
{
    const auto row = [&](const std::string &wanted) {
        return std::find_if(rows.begin(), rows.end(),
                            [&](const L_ChannelUrl &row) { return row.id == wanted; });
    };
    auto chosen = row(phone().channel());
    // Only a development build may fall back to the developer row; others must have a row of their
    // own.
    if (chosen == rows.end() && isDevelopmentBuild())
        chosen = row("ulvar_developer_ios");
    // Nothing is assigned in this case, so Launcher keeps the values it had before.
    if (chosen == rows.end())
        return logError("the channel table has no row for this build");
    // Assigns just the part inherited from L_ChannelUrl; the members of LauncherTable itself
    // follow below.
    static_cast<L_ChannelUrl &>(*this) = std::move(*chosen);
    isUpdate = settings().flag("update", true);
    writablePath = files().writableFolder();
}

// The setting "publisher_key" goes before the key found in the files. Of these, update.pub comes
// first, then the publisher named in the list "program". If that can't be read either, the key is
// empty.
std::string LauncherTable::publicKey() const
{
    // The update server of this machine leaves its key with the installed data.
    std::string key = readFile(installedPath + "update.pub").value_or("");
    if (key.empty()) // as in a copy that was cut off
        key =
            FileList::parse(readFile(installedPath + "program").value_or("")).value_or(FileList()).publisher;
    return settings().text("publisher_key", key);
}

// An app of exactly newBaseVersion isn't too old, and an empty newBaseVersion counts as 0.
bool LauncherTable::isAppTooOld() const
{
    return isOlderVersion(phone().appVersion(), newBaseVersion);
}

// Gives 1 when nothing is stored yet, and also when the stored text doesn't begin with a number,
// as from_chars then leaves number alone.
std::int64_t packageNumber(const char *key)
{
    const std::string text = preferences().text(key, "1");
    std::int64_t number = 1;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

void setPackageNumber(const char *key, std::int64_t number)
{
    preferences().set(key, std::to_string(number));
}

// Compares part by part as numbers, not as text: "1.9" is older than "1.10". The shorter version
// is filled up with zeros, so "1.2" and "1.2.0" are equal and neither is older.
bool isOlderVersion(std::string_view version, std::string_view than)
{
    while (!version.empty() || !than.empty()) {
        const std::int64_t ours = leadingNumber(version), theirs = leadingNumber(than);
        if (ours != theirs)
            return ours < theirs;
    }
    return false;
}
