#pragma once
#include "game/core/tables/TableReader.h"
#include <cstdint>
#include <string>
#include <vector>

enum class LauncherCHID { default_ = 0, huawei = 1 };

// What differs between the stores and servers that the game is made for. In the table a "{name}" stands for
// a setting, such as a host. In the addresses, %s and %d are filled where they are used.
struct L_ChannelUrl {
    std::string id;
    std::string requestServerListUrl, defaultlanguage, UserCenterIP;
    std::int64_t UserCenterAppID = 0;
    std::string DefaultDomain;
    LauncherCHID CHID = LauncherCHID::default_;
    std::string versionUrl, versionUrl_reser;
    std::string updateUrl, updateUrl_reserve; // the folder of the launcher archive
    std::string request_res_zip;              // the files that changed, by their names
    std::string bgk_url, bgk_url_reserve;     // a package, by server and number
    std::string bgk_ver_url;                  // the newest package of a server
    std::string downloadUrl, DiscussAddress, fbshareUrl, payUrl;
    std::string newBaseVersion; // the oldest app that may run the downloaded data

    void read(TableReader &cell);
};

// The channel of this build, for the whole run. Much of the game reads its addresses here.
struct LauncherTable : L_ChannelUrl {
    static constexpr const char *fListName = "flist";
    static constexpr const char *lcherZipName_new = "launcher_new.zip";

    bool isUpdate = true;      // false starts the game without a look at the update server
    std::string installedPath; // the data that came with the app
    std::string writablePath;

    // Chooses the channel's row, from the table among the data files or from one that an update brings.
    void init();
    void init(const std::string &table);
    // Of who publishes updates. It comes with the app; no update changes it.
    std::string publicKey() const;
    // For the data of this channel.
    bool isAppTooOld() const;

private:
    void choose(std::vector<L_ChannelUrl> rows);
};
extern LauncherTable Launcher;

// Preferences that tell which packages are there; they hold numbers as texts.
inline constexpr const char *BACKGROUND_PKG_CLI_KEY = "CORVALEN_BG_VERSION";
inline constexpr const char *BACKGROUND_PKG_SER_KEY = "CORVALEN_BG_SER_VERSION";
inline constexpr const char *BACKGROUND_BEGIN_BGK_KEY = "CORVALEN_BEGIN_BGK_VERSION";
std::int64_t packageNumber(const char *key);
void setPackageNumber(const char *key, std::int64_t number);

// The preference that tells whether the latest start has brought the player into his city.
inline constexpr const char *GOT_IN_KEY = "gotIn";

// Whether a version such as "1.1.9" is older than another: the numbers between the dots count.
bool isOlderVersion(std::string_view version, std::string_view than);
