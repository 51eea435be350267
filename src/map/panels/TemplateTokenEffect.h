#pragma once

#include "platform/scene/Component.h"

#include <string>
#include <vector>

class Button;
class Image;
class NotificationIcon;
class Text;
class TokenData;
class TokenStatusEffectData;

// A status effect as a seal in its colour, with a ring for how far an assignment has come.
class TemplateTokenEffect : public Component {
public:
    static void Describe(Description<TemplateTokenEffect>& description);

    // A click leads to its article; where there is none, it is no button. False, and logged, for an effect
    // that can't be shown.
    bool Setup(const std::string& statusEffectName);
    bool Setup(const Ref<TokenStatusEffectData>& statusEffect);
    // An assignment beside its token: a click leads to the token's facts.
    bool Setup(const Ref<TokenData>& token, const Ref<TokenStatusEffectData>& statusEffect);

    // One for each of these effects that can be shown. Their holder isn't there without any.
    static void AddAll(const std::vector<std::string>& statusEffectNames,
                       const TemplateTokenEffect& itemTemplate, SceneObject& holder,
                       std::vector<Ref<TemplateTokenEffect>>& contentList);

    const Ref<TokenStatusEffectData>& GetTokenStatusEffectData() const {
        return currentTokenStatusEffectData;
    }

protected:
    void OnCreated() override;

private:
    bool ShowLook(const TokenStatusEffectData& statusEffect);
    void ShowProgress(int percentage);
    void ShowBadge(bool isNew);
    void RefreshButton();
    void OnTokenEffectNotificationActiveChange(Ref<TokenStatusEffectData> statusEffect, bool isActive);

    Ref<Image> effectImage;
    Ref<Image> buttonBackground; // the seal's ground
    Ref<Text> tooltipTitle;
    Ref<Text> tooltipSubtitle;
    Ref<SceneObject> backgroundProgress;
    Ref<Image> backgroundProgressFill;
    Ref<Button> button;
    Ref<NotificationIcon> notificationIcon; // may be left out

    Ref<TokenStatusEffectData> currentTokenStatusEffectData;
    bool leadsSomewhere = true;
};
