#pragma once

#include "platform/scene/Component.h"

class CharacterData;
class DecreeApprovalCharacterData;
class DecreeApprovalData;
class Image;
class Text;

// Somebody who is asked about a decree, with a mark for what they say. A note tells who it is.
class TemplateDecreeApproval : public Component {
public:
    static void Describe(Description<TemplateDecreeApproval>& description);

    void Setup(const DecreeApprovalData& approval, const DecreeApprovalCharacterData& person,
               const Ref<CharacterData>& character);
    void OnPortraitClick();

    // Above 0 for it, below 0 against it.
    static int GetApprovalValue(const DecreeApprovalData& approval);

private:
    Ref<Image> portraitImage;
    Ref<Text> nameText;
    Ref<SceneObject> positiveMark;
    Ref<SceneObject> neutralMark;
    Ref<SceneObject> negativeMark;
    Ref<Text> tooltipTitle;
    Ref<Text> tooltipSubtitle;
    Ref<Text> tooltipDescription;

    Ref<CharacterData> currentCharacter;
};
