#pragma once

// Whether this program is for its makers: only then can they log in as anybody and open their sample pages.
bool isDevelopmentBuild();
