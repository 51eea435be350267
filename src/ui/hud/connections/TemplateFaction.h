#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"

#include <string>

class Button;
class ConnectionPositionData;
class FactionData;
class Graphic;
class Image;
class TemplateConnectionPosition;
class Text;

// A faction under a ribbon of its colour, and who speaks for it.
class TemplateFaction : public Component {
public:
    static void Describe(Description<TemplateFaction>& description);

    // The key figure may be missing.
    void Setup(const Ref<FactionData>& factionData, const Ref<ConnectionPositionData>& keyFigureData);
    void OnFactionTitleButtonClick();

private:
    void SetColor(const std::string& hexCode);

    Ref<Graphic> titleBackground;
    Ref<Button> titleButton;
    Ref<Image> factionIcon;
    Ref<Text> title;
    Ref<Text> description;
    Ref<TemplateConnectionPosition> keyFigure;
    Color textColorOnDark;
    Color textColorOnLight;

    Ref<FactionData> currentFactionData;
};
