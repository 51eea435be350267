#include "ui/story/ConversantRow.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/ColumnLayout.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/story/TemplateConversant.h"
#include "util/SContentCreator.h"

#include <algorithm>

static const ComponentClass<ConversantRow> registration;

void ConversantRow::Describe(Description<ConversantRow>& description) {
    using Self = ConversantRow;
    description.Fields<&Self::templateConversant, &Self::conversantHolder, &Self::conversantLayoutGroup,
                       &Self::sideSettings, &Self::minAmountofConversants, &Self::defaultSpacing,
                       &Self::reductionValue>();
}

Ref<TemplateConversant> ConversantRow::Find(const Ref<CharacterData>& characterData) const {
    for (const Ref<TemplateConversant>& conversant : instantiatedConversants)
        if (conversant->GetCharacterData() == characterData)
            return conversant;
    return nullptr;
}

void ConversantRow::AddConversant(const Ref<CharacterData>& characterData) {
    if (Find(characterData))
        return;
    TemplateConversant& conversant =
        SContentCreator::GetInstance(*templateConversant, *conversantHolder, instantiatedConversants);
    conversant.SetWidest(widthOfEach);
    conversant.Setup(characterData);
    UpdateConversantsLayoutSpacing();
}

void ConversantRow::RemoveConversant(const Ref<CharacterData>& characterData) {
    if (const Ref<TemplateConversant> conversant = Find(characterData))
        Remove(conversant);
}

// Whoever leaves takes part no more: the line that tells of it would unfold his portrait again.
Sequence ConversantRow::Remove(Ref<TemplateConversant> conversant) {
    std::erase(instantiatedConversants, conversant);
    conversant->Hide();
    co_await Seconds(conversant->GetHideAnimationTime());
    SContentCreator::RemoveOrDestroyInstance(conversant, *conversantHolder, instantiatedConversants);
    UpdateConversantsLayoutSpacing();
}

void ConversantRow::ResetConversants() {
    currentlyActivatedConversant = nullptr;
    SContentCreator::RemoveAllInstances(*conversantHolder, instantiatedConversants);
}

std::vector<Ref<CharacterData>> ConversantRow::Characters() const {
    std::vector<Ref<CharacterData>> characters;
    for (const Ref<TemplateConversant>& conversant : instantiatedConversants)
        characters.push_back(conversant->GetCharacterData());
    return characters;
}

void ConversantRow::ActivateConversant(const Ref<CharacterData>& characterData) {
    currentlyActivatedConversant = Find(characterData);
    if (!currentlyActivatedConversant)
        return;
    if (IsLast(*currentlyActivatedConversant))
        currentlyActivatedConversant->ActivateConversant();
    else
        MoveToLastPlace(currentlyActivatedConversant);
}

// Portraits that nobody uses lie behind all others.
bool ConversantRow::IsLast(const TemplateConversant& conversant) const {
    const int place = conversant.Object().SiblingIndex();
    return std::none_of(instantiatedConversants.begin(), instantiatedConversants.end(),
                        [place](const auto& other) { return other->Object().SiblingIndex() > place; });
}

Sequence ConversantRow::MoveToLastPlace(Ref<TemplateConversant> conversant) {
    conversant->Hide();
    co_await Seconds(conversant->GetHideAnimationTime());
    co_await NextFrame();
    // A quick next line may be somebody else's.
    if (conversant != currentlyActivatedConversant)
        co_return;
    conversant->Object().SetSiblingIndex(-1);
    conversant->ActivateConversant();
}

void ConversantRow::DeactivateAllConversants() {
    currentlyActivatedConversant = nullptr;
    for (const Ref<TemplateConversant>& conversant : instantiatedConversants)
        conversant->DeactivateConversant();
}

// The sheet beside them takes its time to leave, too.
void ConversantRow::SetShowing(bool state) {
    PanelMotion::Fade(conversantHolder->Get<CanvasGroup>(), state, {0.2f});
}

void ConversantRow::StandAtRight() {
    StandAt(true, std::numeric_limits<float>::infinity());
}

void ConversantRow::StandAtLeft(float room) {
    StandAt(false, room);
}

// Halfway the sheet hides them: there they change their size, and the edge of their column that they keep to.
void ConversantRow::StandAt(bool isRight, float room) {
    constexpr float distance = 20.0f;
    constexpr float margin = 8.0f;
    constexpr float smallest = 80.0f; // a face that nobody can make out is better left away
    const float width = room - distance - margin;
    const float widest = width < smallest ? 0.0f : width;
    const Ref<RectTransform> holder = &RectTransform::Of(*conversantHolder);
    const auto move = [=, this](float side) {
        holder->SetAnchors({side, 0.0f}, {side, 1.0f});
        holder->SetPivot({1.0f - side, 1.0f});
        holder->SetAnchoredPosition({(2.0f * side - 1.0f) * distance, holder->AnchoredPosition().y});
        if ((side > 0.5f) != isRight)
            return;
        conversantLayoutGroup->SetPlacement(isRight ? Placement::TopLeft : Placement::TopRight);
        widthOfEach = widest;
        for (const Ref<TemplateConversant>& conversant : instantiatedConversants)
            conversant->SetWidest(widest);
    };
    Tween::Value(this, "side", holder->AnchorMinimum().x, isRight ? 1.0f : 0.0f, sideSettings, move);
}

void ConversantRow::UpdateConversantsLayoutSpacing() {
    const int count = static_cast<int>(instantiatedConversants.size());
    const int spacing =
        count < minAmountofConversants ? defaultSpacing : defaultSpacing - count * reductionValue;
    conversantLayoutGroup->SetSpacing(static_cast<float>(spacing));
    for (const Ref<TemplateConversant>& conversant : instantiatedConversants)
        conversant->SetCrowded(count >= minAmountofConversants);
}
