#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"

#include <limits>
#include <vector>

class CharacterData;
class ColumnLayout;
class TemplateConversant;

// The portraits beside a conversation, one for each character who takes part. Who speaks stands on top and is
// larger: that is the last place, for the column is laid out upwards.
class ConversantRow : public Component {
public:
    static void Describe(Description<ConversantRow>& description);

    // Nothing for a character who is there already, or isn't.
    void AddConversant(const Ref<CharacterData>& characterData);
    void RemoveConversant(const Ref<CharacterData>& characterData);
    void ResetConversants();
    std::vector<Ref<CharacterData>> Characters() const;

    // Who isn't on top yet leaves for a moment and comes back there.
    void ActivateConversant(const Ref<CharacterData>& characterData);
    void DeactivateAllConversants();

    void SetShowing(bool state);
    void StandAtRight();
    // Beside another panel, where they may have to be smaller.
    void StandAtLeft(float room);

    const std::vector<Ref<TemplateConversant>>& Conversants() const { return instantiatedConversants; }

private:
    void StandAt(bool isRight, float room);
    Ref<TemplateConversant> Find(const Ref<CharacterData>& characterData) const;
    bool IsLast(const TemplateConversant& conversant) const;
    Sequence MoveToLastPlace(Ref<TemplateConversant> conversant);
    Sequence Remove(Ref<TemplateConversant> conversant);
    void UpdateConversantsLayoutSpacing();

    Ref<TemplateConversant> templateConversant;
    Ref<SceneObject> conversantHolder;
    Ref<ColumnLayout> conversantLayoutGroup;
    AnimationSettings sideSettings;
    int minAmountofConversants = 4; // from here on they stand closer with each one more
    int defaultSpacing = 16;
    int reductionValue = 14;

    std::vector<Ref<TemplateConversant>> instantiatedConversants;
    float widthOfEach = std::numeric_limits<float>::infinity();
    Ref<TemplateConversant> currentlyActivatedConversant;
};
