#pragma once

#include "support/TestGame.h"

// From the program's start to the map of Vexla in its first turn, where nothing of the story waits.
void EnterVexla(TestGame& game);
// From there into a fragment of the war, up to its first turn or deployment.
void EnterWar(TestGame& game, const std::string& fragment);
// Ends the player's turn by mouse and listens to what is told, until the next one, or until something has to
// be decided.
void EndWarTurn(TestGame& game);
