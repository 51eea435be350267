#include "narrative/StoryHost.h"

StoryHost& StoryHost::Instance() {
    static StoryHost host;
    return host;
}
