#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

// Counts the time of play second by second, and does once a minute what can wait so long.
class TimedEventManager : public Component {
public:
    static void Describe(Description<TimedEventManager>& description);

    void Initialize();
    void StartTimer();
    void StopTimer();

protected:
    void OnApplicationQuit() override;

private:
    Sequence Tick();
    void EvaluatePlayTimeAnalytics();
    void EvaluateTimedEvents();
    void EvaluateEveryMinute();
    void OnTurnEnd();
    void OnLevelUp();

    Sequence timer;
    int evaluationsLeftInAMinute = 60;
};
