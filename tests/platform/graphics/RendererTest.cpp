#include "platform/graphics/Renderer.h"

#include "platform/assets/AssetFiles.h"
#include "platform/assets/Assets.h"
#include "platform/device/Files.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/RenderTarget.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Texture.h"
#include "platform/graphics/Window.h"
#include "support/ConsoleRecord.h"
#include "support/TemporaryFolder.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <thread>
#include <tuple>
#include <utility>
#include <vector>

class RendererTest : public testing::Test {
protected:
    static constexpr glm::ivec2 size{64, 64};

    static void SetUpTestSuite() {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        Window::Open("Renderer test", size);
    }
    static void TearDownTestSuite() { Window::Close(); }

    void SetUp() override {
        if (!Window::IsOpen())
            GTEST_SKIP() << "this machine has no OpenGL";
        target = std::make_unique<RenderTarget>(size);
        renderer.BeginPass(*target, Color(0.0f, 0.0f, 0.0f));
    }

    std::string At(int x, int y) { return target->Picture()->PixelAt({x, y}).ToHex(); }

    static glm::mat4 Place(float x, float z) {
        return glm::rotate(glm::translate(glm::mat4(1.0f), {x, 0.0f, z}), glm::radians(45.0f),
                           {0.0f, 1.0f, 0.0f});
    }

    static std::string PngOf(const Ref<Texture>& picture) {
        const TemporaryFolder folder;
        std::string file;
        EXPECT_TRUE(picture->SavePng(folder / "picture.png"));
        EXPECT_TRUE(Files::Read(folder / "picture.png", file));
        return file;
    }

    Renderer& renderer = Renderer::Current();
    std::unique_ptr<RenderTarget> target;
};

TEST_F(RendererTest, DrawsByOrderInsideTheClip) {
    Brush above;
    above.tint = Color(1.0f, 0.0f, 0.0f);
    above.clip = {{16.0f, 16.0f}, {32.0f, 64.0f}};
    above.order = 1;
    renderer.DrawRectangle({{0.0f, 0.0f}, {64.0f, 64.0f}}, above);
    Brush below;
    below.tint = Color(0.0f, 0.0f, 1.0f, 0.5f);
    below.place = glm::mat3x2(2.0f, 0.0f, 0.0f, 2.0f, 4.0f, 0.0f);
    renderer.DrawRectangle({{0.0f, 0.0f}, {28.0f, 16.0f}}, below);
    renderer.EndPass();

    EXPECT_EQ(At(20, 20), "FF0000");
    EXPECT_EQ(At(10, 20), "000080");
    EXPECT_EQ(At(2, 20), "000000");
    EXPECT_EQ(At(40, 40), "000000");
}

// Pictures, render targets and the screen all count from the bottom left.
TEST_F(RendererTest, PicturesStandUpright) {
    const Ref<Texture> picture = Texture::FromPixels({1, 2}, {255, 0, 0, 255, 0, 255, 0, 255});
    picture->SetSmooth(false);
    Brush brush;
    brush.texture = picture.Get();
    renderer.DrawRectangle({{0.0f, 0.0f}, {64.0f, 64.0f}}, brush);
    renderer.EndPass();
    EXPECT_EQ(At(5, 5), "FF0000");
    EXPECT_EQ(At(5, 60), "00FF00");

    RenderTarget copy(size);
    brush.texture = target->Picture().Get();
    renderer.BeginPass(copy, std::nullopt);
    renderer.DrawRectangle({{0.0f, 0.0f}, {64.0f, 64.0f}}, brush);
    renderer.EndPass();
    EXPECT_EQ(copy.Picture()->PixelAt({5, 5}).ToHex(), "FF0000");
}

// A picture that is drawn in part must look as if all of it had been drawn.
TEST_F(RendererTest, OnlyWhatLooksDifferentIsDrawnAgain) {
    const Ref<Texture> picture = Texture::FromPixels({1, 2}, {255, 0, 0, 255, 0, 255, 0, 255});
    const RenderTarget map(size);
    struct {
        Color background{0.0f, 0.0f, 0.0f};
        bool isOnMap = false;
        std::vector<float> left{0.0f, 10.5f, 40.0f};
        Color color{0.0f, 0.0f, 1.0f, 0.5f};
        float clip = 60.0f;
    } shown;
    const auto drawInto = [&](const RenderTarget& into) {
        if (shown.isOnMap)
            renderer.BeginPass(into, map);
        else
            renderer.BeginPass(into, shown.background);
        for (const float left : shown.left) {
            Brush brush;
            brush.tint = shown.color;
            brush.clip.high.x = shown.clip;
            renderer.DrawRectangle({{left, 4.0f}, {left + 20.0f, 30.0f}}, brush);
            brush.texture = picture.Get();
            renderer.DrawRectangle({{left + 3.0f, 20.0f}, {left + 30.0f, 40.0f}}, brush);
        }
        renderer.EndPass();
        return into.Picture()->Content();
    };
    const auto drawMap = [&](const Color& color) {
        renderer.BeginPass(map, color);
        renderer.EndPass();
    };
    constexpr std::uint8_t blue[] = {0, 0, 255, 255};
    const std::function<void()> changes[] = {
        [] {},
        [&] { shown.color.r = 1.0f; },
        [&] { shown.left[1] = 12.0f; },
        [&] { shown.left.push_back(5.0f); },
        [&] { std::swap(shown.left[0], shown.left[1]); },
        [&] { shown.left.erase(shown.left.begin()); },
        [&] { shown.clip = 30.0f; },
        [&] {
            picture->SetPixels({0, 1}, {1, 1}, blue);
        },
        [&] { shown.background = Color(0.0f, 0.5f, 0.0f); },
        [&] { shown.isOnMap = true; },
        [&] { drawMap(Color(0.5f, 0.5f, 0.0f)); },
        [&] { shown.left.clear(); },
    };
    drawMap(Color(0.5f, 0.0f, 0.5f));
    for (const auto& change : changes) {
        change();
        const RenderTarget fresh(size);
        drawInto(fresh);
        const long long drawn = drawInto(*target);
        EXPECT_EQ(target->Picture()->Pixels(), fresh.Picture()->Pixels()) << "change " << &change - changes;
        EXPECT_EQ(drawInto(*target), drawn) << "after change " << &change - changes;
    }
}

// Two blocks, the nearer one hides half of the other and of its outline.
TEST_F(RendererTest, OutlinesOnlyWhereTheMeshIsVisible) {
    const Ref<Mesh> block = Mesh::FromText("turn 4 0 -1 1.4142 -1 1.4142 1 0 1", "block");
    Material outlined;
    outlined.SetColor("color", Color(0.0f, 1.0f, 0.0f));
    outlined.SetColor("outlineColor", Color(1.0f, 0.0f, 0.0f));
    outlined.SetNumber("outlineWidth", 4.0f);
    Material plain("plain");
    plain.SetColor("color", Color(0.0f, 0.0f, 1.0f));

    // 16 pixels a unit, looking along +Z.
    renderer.SetView({glm::mat4(1.0f), glm::orthoLH_NO(-2.0f, 2.0f, -2.0f, 2.0f, 0.0f, 100.0f)});
    renderer.DrawMesh(*block, outlined, Place(0.0f, 50.0f));
    renderer.DrawMesh(*block, plain, Place(1.0f, 20.0f));
    renderer.EndPass();

    EXPECT_GT(target->Picture()->PixelAt({24, 32}).g, 0.5f);
    EXPECT_EQ(At(14, 32), "FF0000"); // left of it
    EXPECT_EQ(At(10, 32), "000000");
    EXPECT_EQ(At(24, 50), "FF0000"); // above it
    EXPECT_EQ(At(40, 32), "0000FF"); // the nearer board
    EXPECT_EQ(At(49, 32), "0000FF"); // where the hidden outline would be
}

// The ink around the war's units once took the colour of the tile on which they stand.
TEST_F(RendererTest, SeeThroughGroundDoesNotTintAnOutline) {
    const Ref<Mesh> block = Mesh::FromText("closed\nturn 4 0 -1 1.4142 -1 1.4142 1 0 1", "block");
    Material outlined;
    outlined.SetColor("outlineColor", Color(1.0f, 0.0f, 0.0f));
    outlined.SetNumber("outlineWidth", 4.0f);
    Material tile("plain");
    tile.SetColor("color", Color(0.0f, 0.0f, 1.0f, 0.5f));
    tile.order = 1;

    renderer.SetView({glm::mat4(1.0f), glm::orthoLH_NO(-2.0f, 2.0f, -2.0f, 2.0f, 0.0f, 100.0f)});
    renderer.DrawMesh(*block, outlined, Place(0.0f, 50.0f));
    renderer.DrawMesh(*block, tile, Place(0.5f, 60.0f));
    renderer.EndPass();
    EXPECT_EQ(At(49, 32), "FF0000");
    EXPECT_EQ(At(54, 32), "000080");
}

// The faces of the map's tokens once turned black, the smaller the window the sooner.
TEST_F(RendererTest, AnOutlineSparesWhatLiesOnTheMesh) {
    const Ref<Mesh> block = Mesh::FromText("turn 4 0 -1 1.4142 -1 1.4142 1 0 1", "block");
    const Ref<Mesh> face = Mesh::FromText("turn 4 0 -0.5 0.7 -0.5 0.7 0.5 0 0.5", "face");
    Material outlined;
    outlined.SetColor("outlineColor", Color(1.0f, 0.0f, 0.0f));
    outlined.SetNumber("outlineWidth", 4.0f);
    Material plain("plain");
    plain.SetColor("color", Color(0.0f, 0.0f, 1.0f));

    renderer.SetView({glm::mat4(1.0f), glm::orthoLH_NO(-2.0f, 2.0f, -2.0f, 2.0f, 0.0f, 100.0f)});
    renderer.DrawMesh(*block, outlined, Place(0.0f, 50.0f));
    renderer.DrawMesh(*face, plain, Place(0.0f, 49.4f));
    renderer.EndPass();
    EXPECT_EQ(At(32, 32), "0000FF");
}

// An error while drawing ends the pass early, and its meshes may be gone before the next one.
TEST_F(RendererTest, APassThatWasBrokenOffLeavesNothing) {
    renderer.SetView({glm::mat4(1.0f), glm::orthoLH_NO(-2.0f, 2.0f, -2.0f, 2.0f, 0.0f, 100.0f)});
    Ref<Mesh> block = Mesh::FromText("turn 4 0 -1 1.4142 -1 1.4142 1 0 1", "block");
    renderer.DrawMesh(*block, Material(), Place(0.0f, 50.0f));
    block = nullptr;
    renderer.DrawRectangle({{0.0f, 0.0f}, {64.0f, 64.0f}}, Brush());

    renderer.BeginPass(*target, Color(0.0f, 0.0f, 1.0f));
    renderer.EndPass();
    EXPECT_EQ(At(32, 32), "0000FF");
}

TEST_F(RendererTest, APictureUnpackedBesideTheGameLooksTheSame) {
    const std::string file = PngOf(Texture::FromPixels({1, 2}, {255, 0, 0, 255, 0, 255, 0, 255}));
    // Drawn at once, half on its way to the card, and there already.
    for (const int framesBefore : {0, 1, 30}) {
        const Ref<Texture> picture = Texture::FromFile(std::as_bytes(std::span(file)), "Picture.png");
        renderer.Prepare(*picture);
        for (int frame = 0; frame < framesBefore; ++frame) {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            renderer.BeginFrame();
        }
        renderer.BeginPass(*target, Color(0.0f, 0.0f, 0.0f));
        Brush brush;
        brush.texture = picture.Get();
        renderer.DrawRectangle({{0.0f, 0.0f}, {64.0f, 64.0f}}, brush);
        renderer.EndPass();
        EXPECT_EQ(At(5, 5), "FF0000");
        EXPECT_EQ(At(5, 60), "00FF00");
        EXPECT_EQ(picture->PixelAt({0, 1}).ToHex(), "00FF00");
    }
}

// Without it nothing can be shown: real displays stayed black from the first picture on.
TEST_F(RendererTest, TheWindowStaysInUseWhenAPictureIsUnpacked) {
    const std::string file = PngOf(Texture::FromPixels({1, 1}, {255, 0, 0, 255}));
    const Ref<Texture> picture = Texture::FromFile(std::as_bytes(std::span(file)), "Picture.png");
    Brush brush;
    brush.texture = picture.Get();
    renderer.DrawRectangle({{0.0f, 0.0f}, {64.0f, 64.0f}}, brush);
    renderer.EndPass();
    EXPECT_EQ(At(5, 5), "FF0000");
    EXPECT_NE(SDL_GL_GetCurrentWindow(), nullptr);
}

// Their map has gone before the card had them: only that a damaged one isn't reported tells it.
TEST_F(RendererTest, PicturesThatNobodyKeepsAreForgotten) {
    std::string file = PngOf(Texture::FromPixels({64, 64}, std::vector<std::uint8_t>(64 * 64 * 4, 255)));
    file[file.size() / 2] ^= 0x55;
    const ConsoleRecord console;
    renderer.Prepare(*Texture::FromFile(std::as_bytes(std::span(file)), "Damaged.png"));
    for (int frame = 0; frame < 30; ++frame) {
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        renderer.BeginFrame();
    }
    EXPECT_TRUE(console.Errors().empty());
}

// Every other pixel of a large picture is black: coarser copies are grey.
class LargePictureTest : public RendererTest {
protected:
    void SetUp() override {
        RendererTest::SetUp();
        constexpr glm::ivec2 large{1024, 2};
        std::vector<std::uint8_t> stripes(large.x * large.y * 4, 255);
        for (std::size_t i = 0; i < stripes.size(); ++i)
            if (i % 8 < 3)
                stripes[i] = 0;
        picture = Texture::FromPixels(large, stripes);
    }

    // Two pixels side by side.
    std::pair<std::string, std::string> Draw() {
        target = std::make_unique<RenderTarget>(size);
        renderer.BeginPass(*target, Color(0.0f, 0.0f, 0.0f));
        Brush brush;
        brush.texture = picture.Get();
        renderer.DrawRectangle({{0.0f, 0.0f}, {1024.0f, 64.0f}}, brush);
        renderer.EndPass();
        return {At(30, 5), At(31, 5)};
    }

    const std::pair<std::string, std::string> fine{"000000", "FFFFFF"};
    const std::pair<std::string, std::string> coarse{"808080", "808080"};
    Ref<Texture> picture;
};

TEST_F(LargePictureTest, IsKeptAsFinelyAsThePlayerWants) {
    for (const auto& [steps, expected] : {std::pair{0, fine}, {2, coarse}, {0, fine}}) {
        Screen::SetTextureDetail(steps);
        EXPECT_EQ(Draw(), expected) << steps;
    }
}

TEST_F(LargePictureTest, IsKeptAsFinelyAsItHasBeenDrawn) {
    const std::string file = PngOf(picture);
    picture = Texture::FromFile(std::as_bytes(std::span(file)), "Stripes.png");
    const glm::vec2 whole(picture->Size());
    EXPECT_FALSE(picture->SetDrawnSize(whole * 0.5f));
    EXPECT_EQ(Draw(), coarse);
    EXPECT_TRUE(picture->SetDrawnSize(whole * 0.6f));
    renderer.Prepare(*picture);
    const long long content = picture->Content();
    renderer.BeginFrame(); // a single picture would wait for it
    for (int frame = 0; frame < 1000 && Draw() == coarse; ++frame)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_EQ(Draw(), fine);
    EXPECT_NE(picture->Content(), content); // or the screen wouldn't be drawn again
    EXPECT_FALSE(picture->SetDrawnSize(whole * 0.5f));
    EXPECT_EQ(Draw(), fine);
}

TEST_F(RendererTest, ADamagedPictureIsReportedOnceAndDrawnAsNothing) {
    const std::string whole =
        PngOf(Texture::FromPixels({64, 64}, std::vector<std::uint8_t>(64 * 64 * 4, 255)));
    std::string damaged = whole;
    damaged[damaged.size() / 2] ^= 0x55;

    const ConsoleRecord console;
    EXPECT_EQ(Texture::FromFile(std::as_bytes(std::span(whole).first(whole.size() / 2)), "Cut off.png"),
              nullptr);
    const Ref<Texture> picture = Texture::FromFile(std::as_bytes(std::span(damaged)), "Damaged.png");
    ASSERT_TRUE(picture);
    renderer.Prepare(*picture);
    Brush brush;
    brush.texture = picture.Get();
    for (int frame = 0; frame < 2; ++frame) {
        renderer.DrawRectangle({{0.0f, 0.0f}, {64.0f, 64.0f}}, brush);
        renderer.EndPass();
        EXPECT_EQ(At(32, 32), "000000");
        EXPECT_EQ(picture->PixelAt({32, 32}).a, 0.0f);
        renderer.BeginPass(*target, Color(0.0f, 0.0f, 0.0f));
    }
    ASSERT_EQ(console.Errors().size(), 2u);
    EXPECT_NE(console.Errors()[0].find("Cut off.png"), std::string::npos) << console.Errors()[0];
    EXPECT_NE(console.Errors()[1].find("Damaged.png"), std::string::npos) << console.Errors()[1];
}

TEST(TextureTest, APaletteKeepsEachColour) {
    const Ref<Texture> picture =
        Texture::FromPixels({3, 1}, {10, 20, 30, 255, 10, 20, 30, 0, 10, 20, 30, 255})->WithPalette();
    EXPECT_EQ(picture->PixelAt({0, 0}).ToBytes(), picture->PixelAt({2, 0}).ToBytes());
    EXPECT_EQ(picture->PixelAt({0, 0}).ToHex(), "0A141E");
    EXPECT_EQ(picture->PixelAt({1, 0}).a, 0.0f);
    EXPECT_EQ(picture->Pixels().at(1), picture->NumberOf(picture->PixelAt({1, 0})));
    EXPECT_EQ(picture->NumberOf(Color()), std::nullopt);

    std::vector<std::uint8_t> many;
    for (int i = 0; i < 257; ++i)
        many.insert(many.end(), {static_cast<std::uint8_t>(i), 0, 0, static_cast<std::uint8_t>(i / 256)});
    EXPECT_THROW(Texture::FromPixels({257, 1}, many)->WithPalette(), std::runtime_error);
}

// The catalogue's files are read again whenever their pixels are needed.
TEST(TextureTest, APictureThatHasGoneFromTheDiskIsToldOf) {
    const TemporaryFolder folder;
    AssetFiles::SetRoots({folder.Path()});
    ASSERT_TRUE(Texture::FromPixels({16, 16}, std::vector<std::uint8_t>(16 * 16 * 4, 255))
                    ->SavePng(folder / "Gone.png"));
    const Ref<Texture> picture = Assets::Load<Texture>("Gone.png");
    std::filesystem::remove(folder / "Gone.png");
    const ConsoleRecord console;
    picture->PreparePixels();
    EXPECT_EQ(picture->PixelAt({3, 3}).a, 0.0f);
    ASSERT_EQ(console.Errors().size(), 1u);
    EXPECT_EQ(console.Errors()[0], "Can't read the picture Gone.png: it has gone from the disk");
    Assets::Release(picture);
    AssetFiles::SetRoots({});
}
