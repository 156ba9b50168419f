#include "engine/files/Files.h"
#include <gtest/gtest.h>

// The asset builder lists the texts, pictures and sounds that code, layouts and tables name, and nobody
// makes.
TEST(Names, AllStandForSomething)
{
    EXPECT_EQ(readFile(ASSETS "/missing.txt"), "");
}
