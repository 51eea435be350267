#include "platform/graphics/Camera.h"

#include "platform/graphics/Mesh.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/graphics/RayTarget.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/VirtualCamera.h"
#include "platform/scene/SceneFixture.h"
#include "platform/scene/Transform.h"

#include <glm/geometric.hpp>

class CameraTest : public SceneFixture {
protected:
    CameraTest() {
        Screen::SetSize({1600, 900});
        camera.SetOrthographicSize(4.5f); // 100 pixels a unit
        camera.Transform().SetLocalPosition({0.0f, 10.0f, -10.0f});
        camera.Transform().SetLocalRotation({45.0f, 0.0f, 0.0f});
    }

    VirtualCamera& AddVirtual(const std::string& name, SceneObject* target) {
        auto& added = SceneObject::Create(name).Add<VirtualCamera>();
        added.Transform().SetLocalPosition({0.0f, 10.0f, -10.0f});
        added.Transform().SetLocalRotation({45.0f, 25.0f, 0.0f});
        added.SetOrthographicSize(4.5f);
        added.SetFollowTarget(target);
        return added;
    }

    static void ExpectNear(const glm::vec3& one, const glm::vec3& other) {
        EXPECT_LT(glm::distance(one, other), 0.001f) << one.x << " " << one.y << " " << one.z << " is not "
                                                     << other.x << " " << other.y << " " << other.z;
    }

    Camera& camera = SceneObject::Create("camera").Add<Camera>();
};

TEST_F(CameraTest, ScreenAndWorldAgree) {
    for (const float orthographicSize : {4.5f, 0.0f}) {
        camera.SetOrthographicSize(orthographicSize);
        ExpectNear(camera.ToScreen({0.0f, 0.0f, 0.0f}), {800.0f, 450.0f, 14.1421f});
        // Left-handed: X is right, and what lies farther away stands higher.
        EXPECT_GT(camera.ToScreen({1.0f, 0.0f, 0.0f}).x, 801.0f);
        EXPECT_GT(camera.ToScreen({0.0f, 0.0f, 1.0f}).y, 451.0f);
        const glm::vec3 seen = camera.ToScreen({2.0f, 1.0f, 3.0f});
        ExpectNear(camera.ToWorld(glm::vec2(seen), seen.z), {2.0f, 1.0f, 3.0f});
        const Ray ray = camera.RayThrough(glm::vec2(seen));
        ExpectNear(ray.At(glm::dot(glm::vec3(2.0f, 1.0f, 3.0f) - ray.origin, ray.direction)),
                   {2.0f, 1.0f, 3.0f});
    }
}

// The camera once jumped when a drag had let it go and the follow target came back.
TEST_F(CameraTest, FollowsTheTargetOrStaysWhereItIsPut) {
    SceneObject& target = SceneObject::Create("target");
    target.Transform().SetLocalPosition({3.0f, 0.0f, 2.0f});
    VirtualCamera& leading = AddVirtual("leading", &target);
    leading.SetPriority(10);
    leading.SetTrackedObjectOffset({0.0f, 0.5f, 0.0f});
    AddVirtual("other", nullptr);
    int updates = 0;
    Camera::OnUpdated().Add([&updates] { ++updates; });
    Step();
    ExpectNear(camera.ToScreen({3.0f, 0.5f, 2.0f}) * glm::vec3(1.0f, 1.0f, 0.0f), {800.0f, 450.0f, 0.0f});

    target.Transform().SetLocalPosition({5.0f, 0.0f, 2.0f});
    Step();
    const float behind = camera.ToScreen({5.0f, 0.5f, 2.0f}).x;
    EXPECT_GT(behind, 900.0f); // damped
    leading.SetDamping(glm::vec3(0.0f));
    leading.SetCameraOffset({1.0f, 0.0f, 0.0f});
    Step();
    EXPECT_NEAR(camera.ToScreen({5.0f, 0.5f, 2.0f}).x, 700.0f, 0.1f);

    leading.SetFollowTarget(nullptr);
    const glm::vec3 moved = leading.Transform().Position() + glm::vec3(1.0f, 0.0f, 1.0f);
    leading.Transform().SetPosition(moved);
    Step();
    ExpectNear(leading.Transform().Position(), moved);
    EXPECT_EQ(updates, 4);
    camera.SetEnabled(false);
    Step();
    EXPECT_EQ(updates, 4);
    Camera::OnUpdated().RemoveAll();
}

TEST_F(CameraTest, GlidesToTheCameraOfHighestPriority) {
    VirtualCamera& first = AddVirtual("first", nullptr);
    VirtualCamera& second = AddVirtual("second", nullptr);
    second.Transform().SetLocalPosition({8.0f, 10.0f, -10.0f});
    first.SetPriority(10);
    Step();
    EXPECT_EQ(camera.Live(), &first);
    first.SetPriority(0);
    second.SetPriority(10);
    Step(30);
    EXPECT_NEAR(camera.Transform().Position().x, 4.0f, 0.5f);
    Step(40);
    ExpectNear(camera.Transform().Position(), {8.0f, 10.0f, -10.0f});
}

TEST_F(CameraTest, RaysMeetShapesNearestFirst) {
    const auto add = [](const char* name, RayTarget::Shape shape, const glm::vec3& place, int layer) {
        SceneObject& object = SceneObject::Create(name);
        object.SetLayer(layer);
        object.Transform().SetLocalPosition(place);
        auto& target = object.Add<RayTarget>();
        target.SetShape(shape);
        return &target;
    };
    add("ground", RayTarget::Shape::Plane, {0.0f, 0.0f, 0.0f}, 3)->SetSize({20.0f, 0.0f, 20.0f});
    add("ball", RayTarget::Shape::Sphere, {0.0f, 4.0f, 0.0f}, 0);
    add("box", RayTarget::Shape::Box, {0.0f, 2.0f, 0.0f}, 0)->Transform().SetLocalScale({2.0f, 2.0f, 2.0f});
    add("solid", RayTarget::Shape::Mesh, {0.0f, 7.0f, 0.0f}, 0)
        ->Object()
        .Add<MeshRenderer>()
        .SetMesh(Mesh::FromText(
            "point -1 0 -1 0 0\npoint 1 0 -1 1 0\npoint 1 0 1 1 1\npoint -1 0 1 0 1\nface 0 1 2 3",
            "square"));
    add("aside", RayTarget::Shape::Box, {5.0f, 2.0f, 0.0f}, 0);
    add("off", RayTarget::Shape::Box, {0.0f, 5.0f, 0.0f}, 0)->SetEnabled(false);

    const Ray down{{0.4f, 10.0f, 0.0f}, {0.0f, -1.0f, 0.0f}};
    RayHit hits[32];
    ASSERT_EQ(down.Cast(hits), 4);
    const std::pair<const char*, float> expected[] = {
        {"solid", 3.0f}, {"ball", 5.7f}, {"box", 7.0f}, {"ground", 10.0f}};
    for (int i = 0; i < 4; ++i) {
        EXPECT_EQ(hits[i].object->Name(), expected[i].first);
        EXPECT_NEAR(hits[i].distance, expected[i].second, 0.001f);
    }
    EXPECT_NEAR(hits[0].coordinates.x, 0.7f, 0.001f);
    EXPECT_NEAR(hits[3].coordinates.x, 0.52f, 0.001f);

    EXPECT_EQ(down.Cast(hits, 6.5f), 2);
    EXPECT_EQ(down.Cast(hits, Ray::endless, 1 << 3), 1);
    EXPECT_EQ(hits[0].layer, 3);
    ASSERT_EQ(down.Cast(std::span(hits).first(2)), 2);
    EXPECT_EQ(hits[1].object->Name(), "ball");
}

// The last picture is shown again until something in it has changed. A change that goes unnoticed stays
// unseen.
TEST_F(CameraTest, KnowsWhenItsPictureChanges) {
    auto& shown = SceneObject::Create("shown").Add<MeshRenderer>();
    shown.SetMesh(Mesh::FromText("turn 4  0 0  1 1  0 2", "shape"));
    const Ref<Texture> picture = MakeShared<Texture>(glm::ivec2(1));
    shown.GetMaterial().SetTexture("picture", picture);

    const std::uint8_t pixel[4] = {1, 2, 3, 4};
    const std::function<void()> changes[] = {
        [&] {
            camera.Transform().SetLocalPosition({1.0f, 10.0f, -10.0f});
        },
        [&] { camera.SetOrthographicSize(3.0f); },
        [&] {
            shown.Transform().SetLocalRotation({0.0f, 5.0f, 0.0f});
        },
        [&] { shown.SetColor(Color(1.0f, 0.0f, 0.0f)); },
        [&] {
            picture->SetPixels({0, 0}, {1, 1}, pixel);
        },
        [&] { shown.SetMesh(Mesh::FromText("turn 4  0 0  1 1  0 2", "the same shape")); },
        [&] { shown.SetEnabled(false); },
    };
    std::uint64_t before = camera.SightNumber(Screen::Size());
    for (const auto& change : changes) {
        EXPECT_EQ(camera.SightNumber(Screen::Size()), before);
        change();
        const std::uint64_t after = camera.SightNumber(Screen::Size());
        EXPECT_NE(after, before) << &change - changes;
        before = after;
    }
}
