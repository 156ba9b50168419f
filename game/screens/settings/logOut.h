#pragma once

// Ends the account's session. A guest is asked first: his city may be lost to him.
void logOut();
