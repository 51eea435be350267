#pragma once

// A page of a menu: the saves, the collections, the options. It stands on an object that the menu switches on
// and off, and whose name is the page's title.
class IMenuPage {
public:
    virtual ~IMenuPage() = default;

    // A story has been set up, or its saves have changed from outside.
    virtual void Prepare() {}
    virtual void Open() {}
    virtual void Close() {}
    // The shoulder buttons move inside the page.
    virtual bool CycleContent(int /*by*/) { return false; }
};
