#pragma once

#include "ui/framework/panels/PopupPanel.h"

class ProfilePage;
class RectTransform;

// The player's personnel file, which slides down over the game. On a desktop it needs the server in use.
class OverlayPanel : public PopupPanel {
public:
    static void Describe(Description<OverlayPanel>& description);

    void ShowProfilePage() { Show(); }
    int FocusPriority() const override { return 15; }
    bool CycleContent(int by) override;

protected:
    void OnCreated() override;
    void Move(bool isIn) override;
    void OnShown() override;

private:
    void DisplayCurrentPage();
    void OnConnectionChecked(bool isConnected);

    Ref<RectTransform> mainContainer;
    Ref<SceneObject> loadingText;
    Ref<SceneObject> noInternetContainer;
    Ref<ProfilePage> profilePage;
};
