#pragma once

#include "support/TestGame.h"

// From the program's start to the map of Vexla in its first turn, where nothing of the story waits.
void EnterVexla(TestGame& game);
// To where the story offers a fragment of the war, and into it, up to its first turn or deployment.
void EnterWar(TestGame& game, const std::string& fragment);
// Ends the player's turn with the device last used and listens to what is told, until the next one, or until
// something has to be decided.
void EndWarTurn(TestGame& game);
// Spends the turn's points by mouse, on the best that leads toward a tile.
void FightToward(TestGame& game, const std::string& goal);
