#pragma once

#include "platform/cloud/EmbeddedCloudServer.h"

// A server behind a bad line.
class UnsteadyServer : public EmbeddedCloudServer {
public:
    enum class Line { Good, Dead, LosesAnswers, LosesOneAnswer, LosesWrites };

    using EmbeddedCloudServer::EmbeddedCloudServer;

    static inline Line line = Line::Good;

protected:
    Task<CloudAnswer<CloudDocument>> Ask(std::string request, CloudDocument values) override {
        const Line now = line;
        CloudAnswer<CloudDocument> answer{CloudOutcome::NoAnswer()};
        if (now != Line::Dead && (now != Line::LosesWrites || request != "write")) {
            const Task<CloudAnswer<CloudDocument>> work =
                EmbeddedCloudServer::Ask(std::move(request), std::move(values));
            answer = co_await work;
        }
        if (now == Line::LosesAnswers || now == Line::LosesOneAnswer)
            answer = {CloudOutcome::NoAnswer()};
        if (now == Line::LosesOneAnswer)
            line = Line::Good;
        co_return answer;
    }
};
