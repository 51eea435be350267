#pragma once

#include "platform/scene/Component.h"

#include <deque>
#include <string>
#include <vector>

class TemplateFloatingText;
class WarToken;

// Lets words and numbers rise over units. While an operation is being set up there are none.
class WarFloatingTextPanel : public Component {
public:
    enum class StatColor { Positive = 0, Default = 1, Negative = 2 };

    static void Describe(Description<WarFloatingTextPanel>& description);

    void Setup(const Ref<WarToken>& unit, int value);
    void Setup(const Ref<WarToken>& unit, const std::string& text, StatColor color);
    // Called by a text that has ended.
    void RemoveFloatingText(const Ref<TemplateFloatingText>& text);

protected:
    void OnLateFrame() override;

private:
    struct News {
        Ref<WarToken> unit;
        std::string words;
        int goodness;
        bool hasIcon;
    };

    void Tell(News news);
    void Show(const News& news);

    Ref<TemplateFloatingText> templateFloatingText;
    Ref<SceneObject> floatingTextContainer;
    std::vector<Ref<TemplateFloatingText>> instantiatedFloatingTexts;
    std::deque<News> waiting;
};
