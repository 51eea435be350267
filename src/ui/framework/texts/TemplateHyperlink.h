#pragma once

#include "platform/scene/Component.h"
#include "ui/framework/texts/Hyperlink.h"

class Button;
class Text;

// A link as a button, in the list of a panel's links.
class TemplateHyperlink : public Component {
public:
    static void Describe(Description<TemplateHyperlink>& description);

    void Setup(const Hyperlink& hyperlink);

private:
    void OnHyperLinkClicked(const Hyperlink& hyperlink);

    Ref<Text> hyperlinkText;
    Ref<Button> button;
};
