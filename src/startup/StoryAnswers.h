#pragma once

// Answers what the story's records and the saves ask of the running game, and whether the program may end.
class StoryAnswers {
public:
    static void Connect();
};
