#pragma once

// The moments of play at which the story's rules are looked at.
enum class GameFlowAction { StoryFragmentEnd = 0, StepEnd = 1, TurnEnd = 2 };
