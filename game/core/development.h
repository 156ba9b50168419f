#pragma once

// Whether this program is for its makers. Only there does the setting "developer_login" ask for an account at
// each login, and a channel that L_ChannelUrl doesn't name plays by the makers' row. Sample pages and
// --open_id are in every build.
bool isDevelopmentBuild();
