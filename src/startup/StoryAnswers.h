#pragma once

// Answers what the story's records and the saves ask of the running game.
class StoryAnswers {
public:
    static void Connect();
};
