#pragma once

#include "util/Singleton.h"

// The managers that a scene may have, one slot a type.
#define MANAGER_SLOTS(SLOT)                                                                                  \
    SLOT(SceneSettings)                                                                                      \
    SLOT(CameraManager)                                                                                      \
    SLOT(MainMenuCameraManager)                                                                              \
    SLOT(TokenManager)                                                                                       \
    SLOT(GameFlowManager)                                                                                    \
    SLOT(KeywordsManager)                                                                                    \
    SLOT(StartupManager)                                                                                     \
    SLOT(MainMenuStartupManager)                                                                             \
    SLOT(AudioManager)                                                                                       \
    SLOT(StoreManager)                                                                                       \
    SLOT(CollectionItemManager)                                                                              \
    SLOT(RSSFeedManager)                                                                                     \
    SLOT(OptionsManager)                                                                                     \
    SLOT(MapLayerManager)                                                                                    \
    SLOT(AnalyticsManager)                                                                                   \
    SLOT(PlayerInputHandler)                                                                                 \
    SLOT(WarFlowManager)                                                                                     \
    SLOT(WarTileManager)                                                                                     \
    SLOT(WarTokenManager)                                                                                    \
    SLOT(WarBattleManager)                                                                                   \
    SLOT(WarOperationManager)                                                                                \
    SLOT(WarSupplyLineManager)                                                                               \
    SLOT(WarNavalBlockadeManager)                                                                            \
    SLOT(ArticyLuaManager)                                                                                   \
    SLOT(WarObjectiveManager)                                                                                \
    SLOT(MapManager)                                                                                         \
    SLOT(MapOverlayRaycaster)                                                                                \
    SLOT(WarTileRaycaster)                                                                                   \
    SLOT(DialogueRuntimeController)                                                                          \
    SLOT(AuthManager)                                                                                        \
    SLOT(CloudDocumentManager)                                                                               \
    SLOT(PushNotificationManager)                                                                            \
    SLOT(CloudServicesManager)                                                                               \
    SLOT(TimedEventManager)

#define FORWARD_DECLARE(Type) class Type;
MANAGER_SLOTS(FORWARD_DECLARE)
#undef FORWARD_DECLARE

// Where code finds the managers of the current scene: Managers::Instance()->TokenManager().
//
// A slot whose type the scene lacks reads as empty. Nobody keeps a manager across a scene change: ask again.
// A manager's class takes its slot by one line in its own .cpp file:
//   static const ManagerClass<TokenManager> slot;
class Managers : public Singleton<Managers> {
public:
    static void Describe(Description<Managers>& description);

#define SLOT_ACCESSOR(Type)                                                                                  \
    Ref<::Type> Type() const {                                                                               \
        return slots.Type;                                                                                   \
    }
    MANAGER_SLOTS(SLOT_ACCESSOR)
#undef SLOT_ACCESSOR

    // Fills every slot anew from the loaded scene. Start-up calls it first thing after a scene load.
    void Initialize();

protected:
    void OnCreated() override;

private:
    template <typename T>
    friend class ManagerClass;

    // Puts the component into a slot, when it is of the slot's type.
    using Fill = void (*)(Managers& managers, Component& component);
    static void Register(Fill fill);

#define SLOT_MEMBER(Type) Ref<::Type> Type;
    struct Slots {
        MANAGER_SLOTS(SLOT_MEMBER)
    } slots;
#undef SLOT_MEMBER
#define SLOT_BY_TYPE(Type)                                                                                   \
    Ref<::Type>& SlotOf(const ::Type&) {                                                                     \
        return slots.Type;                                                                                   \
    }
    MANAGER_SLOTS(SLOT_BY_TYPE)
#undef SLOT_BY_TYPE
};

template <typename T>
class ManagerClass {
public:
    ManagerClass() {
        Managers::Register([](Managers& managers, Component& component) {
            if (T* manager = dynamic_cast<T*>(&component))
                managers.SlotOf(*manager) = manager;
        });
    }
};
