/*
 * Hands the command line, without the program's name, to runGame.
 */
#include "game/app/runGame.h"

int main(int count, char **words)
{
    return runGame({words + 1, words + count});
}
