#pragma once

#include "platform/graphics/Window.h"
#include "support/Pictures.h"
#include "ui/framework/looks/ScalableCanvas.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/FragmentsFixture.h"
#include "util/Platform.h"

inline constexpr glm::ivec2 phone(2400, 1080);
inline const auto screens =
    testing::Values(glm::ivec2(1920, 1080), glm::ivec2(1280, 720), glm::ivec2(2560, 1440), phone);

struct PictureWindow {
    explicit PictureWindow(glm::ivec2 size) { Pictures::OpenWindow(size); }
    ~PictureWindow() { Window::Close(); }
};

// Pictures of the panels, at the sizes that a test is made for.
class FragmentPictures : public testing::TestWithParam<glm::ivec2> {
protected:
    struct Game : PictureWindow, FragmentsFixture {
        Game() : PictureWindow(GetParam()) {
            game.Build("<Object name=\"Camera\"><Camera/></Object>");
            ScaleAsByDefault();
        }
        void TestBody() override {}
        using FragmentsFixture::Flow;
        using FragmentsFixture::game;
        using FragmentsFixture::Open;
        using FragmentsFixture::Tell;
    };

    void SetUp() override {
        if (!Pictures::AreWanted())
            GTEST_SKIP() << "nobody asked for pictures";
        Platform::forceEnableMobileBackend = GetParam() == phone;
    }
    void TearDown() override { Platform::forceEnableMobileBackend = false; }

    // Nobody has set the options.
    static void ScaleAsByDefault() {
        if (Platform::IsMobile())
            for (const Ref<ScalableCanvas>& canvas : Panels::Instance()->ScalableCanvasList())
                canvas->SetCanvasReferenceScale(1600, 900);
    }
    static void Save(const std::string& name) { Pictures::Save(name); }
};
