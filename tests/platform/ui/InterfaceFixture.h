/*
 * Builds a tree of objects from a piece of XML, then finds its parts by path, measures them in
 * screen pixels and clicks them. Build has to come first, since lookups start at the canvas it
 * stores. Rect, Place, Middle and Click all go through Find, so a wrong path throws instead of
 * yielding a null pointer.
 */
#pragma once

#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneFixture.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Selection.h"

#include <string>

// A canvas of 1000 × 800 units on a screen of as many pixels, filled from XML.
class InterfaceFixture : public SceneFixture {
protected:
    // Set anew for each test, so one that resizes the screen does not disturb the next.
    InterfaceFixture() { Screen::SetSize({1000, 800}); }

    void TearDown() override {
        Pointer::Reset();
        Selection::Reset();
        Input::Reset();
        SceneFixture::TearDown();
    }

    // The objects stand on the canvas itself.
    void Build(const std::string& objects) {
        // The scale of 1 keeps a unit equal to a pixel. Paths begin below this Canvas object and
        // do not name it.
        const std::string xml = "<Object name=\"Canvas\"><Canvas scale=\"1\"/>" + objects + "</Object>";
        canvas = &SceneFile::BuildText(xml, "test");
        canvas->Awaken();
    }

    SceneObject& Find(const std::string& path) const {
        SceneObject* found = canvas->Find(path);
        if (!found)
            throw std::runtime_error("There is no " + path);
        return *found;
    }
    template <typename T>
    T& Get(const std::string& path) const {
        T* component = Find(path).Get<T>();
        if (!component)
            throw std::runtime_error(path + " lacks a component");
        return *component;
    }
    RectTransform& Rect(const std::string& path) const { return Get<RectTransform>(path); }

    // Where it lies on the screen: left, bottom, right, top.
    glm::vec4 Place(const std::string& path) const {
        const Rectangle area = Rect(path).WorldArea();
        return {area.low, area.high};
    }
    glm::vec2 Middle(const std::string& path) const { return Rect(path).WorldArea().Center(); }

    void Click(const std::string& path) const { ClickAt(Middle(path)); }
    static void ClickAt(glm::vec2 place) {
        Pointer::Press(place);
        Pointer::Release(place);
    }

    // Null until Build or the test itself sets it; a second Build turns the lookups to the new
    // tree.
    SceneObject* canvas = nullptr;
};
