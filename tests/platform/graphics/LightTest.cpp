#include "platform/graphics/Light.h"

#include "platform/graphics/Renderer.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "platform/scene/SceneFixture.h"
#include "platform/scene/Transform.h"

#include <epoxy/gl.h>

#include <cstdlib>

// A grey sheet as seen from above, a thousand pixels to a unit. In its middle lies a block, 20 pixels wide
// and 8 high, and the lamp hangs to the left of that, as high as it is far away.
class LightTest : public SceneFixture {
protected:
    static void SetUpTestSuite() {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        Window::Open("Light test", {200, 100});
    }
    static void TearDownTestSuite() { Window::Close(); }

    void SetUp() override {
        if (!Window::IsOpen())
            GTEST_SKIP() << "this machine has no OpenGL";
        Renderer::isAlwaysFine = true;
        // An earlier test may have brought the player's options.
        Light::effects = {};
        Screen::SetCameraQuality(1.0f, 1);
        SceneFile::BuildText(R"(
            <Object name="World">
              <Object name="Eye"> <Transform position="0 1 0" rotation="90 0 0"/> <Camera orthographicSize="0.05"/> </Object>
              <Object name="Sheet"> <MeshRenderer mesh="map/sheet.mesh" shader="plain" color="#C0C0C0"/> </Object>
              <Object name="Block">
                <Transform scale="0.02 0.008 0.02"/> <MeshRenderer mesh="map/things/box.mesh" outlineColor="#000000" outlineWidth="1"/>
              </Object>
              <Object name="Painted Shadow">
                <Transform position="0.08 0.001 0.03" scale="0.02"/>
                <MeshRenderer mesh="map/sheet.mesh" shader="paintedShadow" color="#000000" order="3"/>
              </Object>
              <Object name="Lamp"> <Transform position="-1 1 0" rotation="45 90 0"/> <Light/> </Object>
            </Object>)",
                             "test")
            .Awaken();
    }
    void TearDown() override {
        Light::effects = {};
        Renderer::isAlwaysFine = false;
        SceneFixture::TearDown();
    }

    // With a driver that has seen nothing yet.
    static void OpenAnotherWindow() {
        Window::Close();
        Window::Open("Light test", {200, 100});
    }

    // How bright a place of the picture is, up to 255.
    static int At(int x, int y) {
        return static_cast<int>(Screen::CameraPicture()->PixelAt({x, y}).g * 255.0f + 0.5f);
    }
    static constexpr int grey = 0xC0;
};

TEST_F(LightTest, ThingsThrowShadowsAwayFromTheLamp) {
    EXPECT_EQ(At(114, 50), grey);
    EXPECT_EQ(At(180, 80), 0) << "a painted one";
    Light::effects.shadowPixels = 1024;
    EXPECT_LT(At(114, 50), grey * 2 / 3);
    EXPECT_NEAR(At(70, 50), grey, 1);
    EXPECT_NEAR(At(122, 50), grey, 1) << "no longer than the block is high";
    EXPECT_NEAR(At(180, 80), grey, 1) << "nobody needs the painted one";
}

TEST_F(LightTest, ItIsDarkerWhereThingsTouch) {
    Light::effects.hasContacts = true;
    EXPECT_LT(At(87, 50), grey - 3);
    EXPECT_NEAR(At(60, 50), grey, 1);
}

TEST_F(LightTest, APrintIsDarkerTowardsItsEdges) {
    Light::effects.isGraded = true;
    EXPECT_NEAR(At(60, 50), grey, 12);
    EXPECT_LT(At(1, 1), grey - 8);
}

TEST_F(LightTest, AShadowGoesWithItsThing) {
    Light::effects.shadowPixels = 1024;
    EXPECT_LT(At(114, 50), grey * 2 / 3);
    Scenes::Find("World/Block")->Transform().SetLocalPosition({0.04f, 0.0f, 0.0f});
    EXPECT_NEAR(At(114, 50), grey, 1);
    EXPECT_LT(At(154, 50), grey * 2 / 3);
}

static PFNGLSHADERSOURCEPROC takeSource = nullptr;
static void TakeNonsense(GLuint shader, GLsizei, const GLchar* const*, const GLint*) {
    const char* const nonsense = "a lamp, please";
    takeSource(shader, 1, &nonsense, nullptr);
}
static GLenum MakeNoPicture(GLenum) {
    return GL_FRAMEBUFFER_UNSUPPORTED;
}

// Each frame ended with an error, and nobody saw the map.
TEST_F(LightTest, WhatADriverRefusesCostsTheLightAndNotTheMap) {
    takeSource = epoxy_glShaderSource;
    const auto checkFrame = epoxy_glCheckFramebufferStatus;
    for (const bool isProgram : {true, false}) {
        SCOPED_TRACE(isProgram ? "no program" : "no pictures of depths");
        OpenAnotherWindow();
        EXPECT_EQ(At(180, 80), 0);
        if (isProgram)
            epoxy_glShaderSource = TakeNonsense;
        else
            epoxy_glCheckFramebufferStatus = MakeNoPicture;
        Light::effects = {.shadowPixels = 1024, .hasContacts = true, .isGraded = true};
        for (int i = 0; i < 3; ++i)
            EXPECT_EQ(At(114, 50), grey);
        EXPECT_EQ(At(180, 80), 0) << "painted shadows come back";
        EXPECT_EQ(messages.size(), 1u);
        epoxy_glShaderSource = takeSource;
        epoxy_glCheckFramebufferStatus = checkFrame;

        OpenAnotherWindow();
        EXPECT_LT(At(114, 50), grey * 2 / 3) << "another driver may take it";
        Light::effects = {};
        messages.clear();
    }
}

// The processor would need more time for it than for all else.
TEST_F(LightTest, WithoutAGraphicsCardTheMapStaysAsItIsPrinted) {
    Renderer::isAlwaysFine = false;
    if (!Renderer::Current().IsSoftware())
        GTEST_SKIP() << "this machine has a graphics card";
    Light::effects = {.shadowPixels = 1024, .hasContacts = true, .isGraded = true};
    for (const int x : {1, 87, 114})
        EXPECT_EQ(At(x, 50), grey) << x;
    EXPECT_EQ(At(180, 80), 0);
}
