#pragma once

// From now on the first error that no callback caught is sent to the makers, once a run. The player sees
// nothing of it.
void reportFirstError();
