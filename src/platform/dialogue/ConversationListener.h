#pragma once

#include "platform/dialogue/ConversationLine.h"
#include "platform/scene/SceneObject.h"

#include <vector>

// What a component implements that shows conversations. It must stand on the
// object that a DialogueInterface names as its receiver.
class ConversationListener {
public:
    virtual ~ConversationListener() = default;

    virtual void OnConversationStart(Ref<SceneObject> /*actor*/) {}
    // Instructions come too, as lines without a text.
    virtual void OnConversationLine(Ref<ConversationLine> /*line*/) {}
    virtual void OnConversationResponseMenu(const std::vector<ConversationResponse>& /*responses*/) {}
    virtual void OnConversationEnd(Ref<SceneObject> /*actor*/) {}
};
