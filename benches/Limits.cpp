#include "Limits.h"

static std::vector<Limits::Line>& Known() {
    static std::vector<Limits::Line> known;
    return known;
}

Limits::Limits(std::initializer_list<Line> lines) {
    Known().insert(Known().end(), lines);
}

const std::vector<Limits::Line>& Limits::All() {
    return Known();
}
