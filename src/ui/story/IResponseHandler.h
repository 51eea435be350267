#pragma once

class ResponseButton;

// Plays a conversation for the player: a click on an answer asks here whether the moment is right for it.
class IResponseHandler {
public:
    virtual ~IResponseHandler() = default;
    virtual void OnResponseClick(ResponseButton& response) = 0;
};
