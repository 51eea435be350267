#pragma once

#include "saves/WarKinds.h"
#include "war/ui/WarMapPanel.h"
#include "war/ui/WarMark.h"

#include <deque>
#include <vector>

class TemplateTokenStatusEffect;
class Texture;
class WarToken;

// A row of icons for each unit's status effects. What they do to a battle is worked out elsewhere.
class WarTokenStatusEffectsPanel : public WarMapPanel {
public:
    // The text for air support has a place {0} for what it adds.
    struct WarTokenStatusEffect : WarMark {
        static void Describe(Description<WarTokenStatusEffect>& description);

        WarTokenStatusEffectType type = WarTokenStatusEffectType::Fortify;
    };

    static void Describe(Description<WarTokenStatusEffectsPanel>& description);

    // Brings its icons up to date, in this frame or soon after: what begins or ends a battle changes a unit
    // several times.
    void Refresh(const Ref<WarToken>& unit);
    // Opens the note on one of its effects.
    void Explain(const Ref<WarToken>& unit, WarTokenStatusEffectType effect) const;
    void RemoveAllInstances();

protected:
    void OnWarFragmentStart() override;
    void OnWarFragmentEnd() override;
    void OnLateFrame() override;
    void OnDestroyed() override { ReleaseIcons(); }

private:
    void ReleaseIcons();
    void ShowEffects(const Ref<WarToken>& unit);
    std::vector<WarMark> EffectsOf(const WarToken& unit) const;
    Ref<TemplateTokenStatusEffect> FindRowOf(const Ref<WarToken>& unit) const;

    std::vector<WarTokenStatusEffect> warTokenStatusEffects; // the first one of a type counts
    Ref<TemplateTokenStatusEffect> templateTokenStatusEffect;
    Ref<SceneObject> container;
    std::vector<Ref<TemplateTokenStatusEffect>> instantiatedWarTokenStatusEffects;
    std::deque<Ref<WarToken>> changedUnits;
    std::vector<Ref<Texture>> icons; // of all effects: none is read from the disk in the middle of a turn
};
