#pragma once

#include "platform/scene/Task.h"

#include <string>

// Subscribes players to the news.
class MailingListHelper {
public:
    // Nothing happens without an address or a list.
    static Task<> AddSubscriber(std::string name, std::string email);
};
