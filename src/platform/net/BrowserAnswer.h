#pragma once

#include <string>
#include <vector>

// A port of this machine, to which a web page sends the player's browser with what he has answered there.
// Every program and page can call at it: whoever doesn't know the page's key is turned away, and keeps nobody
// else from being heard.
class BrowserAnswer {
public:
    BrowserAnswer();
    ~BrowserAnswer();
    BrowserAnswer(const BrowserAnswer&) = delete;
    BrowserAnswer& operator=(const BrowserAnswer&) = delete;

    int Port() const { return port; }
    // The values in the browser's address, once it has come with this one as "state"; until then nothing.
    std::string Receive(const std::string& key);

private:
    struct Visitor {
        int socket;
        std::string request;
    };

    void Admit();
    void MakeRoom();

    int listener;
    int port = 0;
    std::vector<Visitor> visitors;
};
