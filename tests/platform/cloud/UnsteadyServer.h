#pragma once

#include "platform/cloud/EmbeddedCloudServer.h"

#include <utility>

struct BadLine {
    enum class Line {
        Good,
        Dead,
        LosesAnswers,
        LosesOneAnswer,
        LosesWrites,
        RefusesWrites, // each as outdated
        SendsTwice     // by itself, when the first answer got lost
    };

    static inline Line line = Line::Good;
    static inline int delay = 0; // milliseconds by which answers come later
    static inline int requests = 0;
};

// A server behind a bad line.
template <typename Server>
class Unsteady : public Server, public BadLine {
public:
    using Server::Server;

protected:
    Task<CloudAnswer<CloudDocument>> Ask(std::string request, CloudDocument values) override {
        ++requests;
        const Line now = line;
        const Milliseconds pause{delay};
        CloudAnswer<CloudDocument> answer{CloudOutcome::NoAnswer()};
        if (now == Line::RefusesWrites && request == "write") {
            co_await Milliseconds{0};
            co_return CloudAnswer<CloudDocument>{CloudOutcome::Refuse(CloudOutcome::NotLatestRevision)};
        }
        if (now == Line::SendsTwice) {
            const Task<CloudAnswer<CloudDocument>> lost = Server::Ask(request, values);
            co_await lost;
        }
        if (now != Line::Dead && (now != Line::LosesWrites || request != "write")) {
            const Task<CloudAnswer<CloudDocument>> work = Server::Ask(std::move(request), std::move(values));
            answer = co_await work;
        }
        if (pause.count > 0)
            co_await pause;
        if (now == Line::LosesAnswers || now == Line::LosesOneAnswer)
            answer = {CloudOutcome::NoAnswer()};
        if (now == Line::LosesOneAnswer)
            line = Line::Good;
        co_return answer;
    }
};

using UnsteadyServer = Unsteady<EmbeddedCloudServer>;
