#include "platform/ui/Chart.h"

#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"

#include <algorithm>

void Chart::Describe(Description<Chart>& description) {
    description.Inherits<LayoutGroup>()
        .Fields<&Chart::label, &Chart::value, &Chart::ink, &Chart::rule, &Chart::paper>();
}

void Chart::Write(Texts& texts, const Ref<Text>& pattern, const std::vector<std::string>& words) {
    while (texts.size() < words.size())
        texts.push_back(pattern->Object().Copy(&Object()).Get<Text>());
    for (std::size_t i = 0; i < texts.size(); ++i) {
        const bool isUsed = i < words.size();
        texts[i]->Object().SetActive(isUsed);
        texts[i]->SetText(isUsed ? words[i] : "");
    }
    Changed();
}

float Chart::WidestOf(const Texts& texts) {
    float widest = 0.0f;
    for (const Ref<Text>& text : texts)
        widest = std::max(widest, text->PreferredWidth());
    return widest;
}

glm::vec2 Chart::Size() const {
    const Rectangle area = RectTransform::Of(Object()).LaidOutArea();
    return {area.Width(), area.Height()};
}
