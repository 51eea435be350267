#pragma once

#include "core/GameManager.h"
#include "online/ui/TemplateProfileHUDNotification.h"
#include "platform/graphics/Rectangle.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <glm/vec2.hpp>

#include <string>
#include <vector>

class CataloguePicture;
class RectTransform;
class Toggle;

// The player's card in a corner of the title page and of the map: name, rank and what was just earned.
//
// A toggle opens and closes it; on a phone the next press beside it closes it, too. What is earned opens a
// closed card for some seconds. A gamepad doesn't reach the toggle: there the card comes and goes with the
// menus.
class ProfileHUDPanel : public Component, public IUIPanel, public IHUDPart {
public:
    using NotificationType = TemplateProfileHUDNotification::ProfileNotificationType;

    static void Describe(Description<ProfileHUDPanel>& description);

    // No answer of the server in use; phones never say so.
    static bool IsProfileInOfflineMode();

    // Brings all of it in line with the player's records.
    void Setup();

    // There is room for the card, with the title page and with the HUD.
    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return hasRoom; }
    HUDPlace PlaceInHUD() const override { return HUDPlace::Portrait; }
    void RefreshButtonState() override { PlaceToggle(); }
    // What its toggle covers of the screen; empty while there is none.
    Rectangle CoveredArea() const;

    void ShowProfileHUD();
    void HideProfileHUD();
    void SetToggleState(bool state);
    // After every menu that came or went. With a mouse or a finger the card stays as the player left it.
    void ShowToggleAndEvaluateHUD();

    void ShowNotification(NotificationType type, const std::string& message);
    // In this frame; none while a letter, a menu or a page of help lies over the card.
    double SecondsSeen() const;
    void DestroyNotification(const Ref<TemplateProfileHUDNotification>& notification);

    void OnOverlayProfileButtonClick();
    void OnLoginButtonClick();

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void ListenToRecords();
    void ShowWho();
    void PlaceToggle();
    void Open();
    void Close();
    Sequence ShowNotice(NotificationType type, std::string message);
    void AddNotification(NotificationType type, const std::string& message);
    void SetShortcutsShowing(bool isWanted);
    void OnUnminimize();
    void OnMapSwitch();

    Ref<SceneObject> toggleContainer;
    Ref<Toggle> toggle;
    glm::vec2 togglePlace{0.0f};
    glm::vec2 warTogglePlace{0.0f};
    glm::vec2 openTogglePlace{0.0f}; // where the open card leaves it free
    Ref<RectTransform> profileContainer;
    Ref<CanvasGroup> profileCanvasGroup;
    float closedPlace = 0.0f; // where the card waits, over the edge of the screen
    Ref<Text> profileNameText;
    Ref<Text> profileTitleText;
    Ref<CataloguePicture> profileImage;
    Ref<SceneObject> offlineProfileImage;
    Ref<SceneObject> levelContainer;
    Ref<SceneObject> loginButtonContainer;
    Ref<SceneObject> overlayProfileButtonContainer;
    Ref<SceneObject> nonAnonymousLoginButton; // in place of the toggle, for players who are nobody yet
    Ref<SceneObject> notificationContainer;
    Ref<TemplateProfileHUDNotification> templateProfileHUDNotification;
    std::vector<Ref<SceneObject>> gamepadIcons; // beside the two buttons
    float profileHUDStayTime = 3.0f;
    AnimationSettings animationSettings;

    std::vector<Ref<TemplateProfileHUDNotification>> instantiatedNotifications;
    Sequence notice; // holds a closed card open
    bool hasRoom = false;
    bool isProfileHUDShowing = false;
    bool isOpenForMenu = false;  // by a gamepad's menu, which also closes it
    bool wasLeftOpen = false;    // by the player, when the title page went
    bool hidesPresident = false; // who gets the corner back
    PanelButtons buttons;
};
