#pragma once

#include "support/TestGame.h"

// From the program's start to the map of Vexla in its first turn, where nothing of the story waits.
void EnterVexla(TestGame& game);
