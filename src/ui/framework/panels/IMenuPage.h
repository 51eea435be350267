#pragma once

// A page of a menu: the saves, the collections, the options. It stands on an object that the menu switches on
// and off, and whose name is the page's title.
//
// A page lives while it is open: Open builds it from what is true then, and until Close it listens by itself
// to what can change meanwhile.
class IMenuPage {
public:
    virtual ~IMenuPage() = default;

    // Also when it is open already: then everything is read anew.
    virtual void Open() {}
    virtual void Close() {}
    // The shoulder buttons move inside the page.
    virtual bool CycleContent(int /*by*/) { return false; }
};
