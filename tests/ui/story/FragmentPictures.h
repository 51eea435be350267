#pragma once

#include "core/util/Platform.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "ui/framework/Panels.h"
#include "ui/menus/options/ScalableCanvas.h"
#include "ui/story/FragmentsFixture.h"

#include <cstdlib>

inline constexpr glm::ivec2 phone(2400, 1080);
inline const auto screens =
    testing::Values(glm::ivec2(1920, 1080), glm::ivec2(1280, 720), glm::ivec2(2560, 1440), phone);

struct PictureWindow {
    explicit PictureWindow(glm::ivec2 size) {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        Window::Open("Fragments", size);
    }
    ~PictureWindow() { Window::Close(); }
};

// Pictures for those who change the panels, at the sizes that a test is made for:
// VELMARCH_SHOTS=/tmp build/debug/velmarch_tests --gtest_filter='*Pictures*'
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
        if (!std::getenv("VELMARCH_SHOTS"))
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
    static void Save(const std::string& name) {
        const glm::ivec2 size = GetParam();
        Screen::Capture()->SavePng(std::string(std::getenv("VELMARCH_SHOTS")) + "/" + name + " " +
                                   std::to_string(size.x) + "x" + std::to_string(size.y) + ".png");
    }
};
