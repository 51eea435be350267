#pragma once

// Answers what the story's records ask of the running game.
class StoryAnswers {
public:
    static void Connect();

private:
    static void EndOperation();
};
