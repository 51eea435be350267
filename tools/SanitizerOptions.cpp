// Part of sanitized programs only: every report ends them with an error, however they were started.

extern "C" {

const char* __asan_default_options() {
    return "detect_leaks=1:detect_stack_use_after_return=1:strict_string_checks=1";
}

const char* __ubsan_default_options() {
    return "print_stacktrace=1";
}

// Drivers stay loaded until the end: what one of them has kept can only be told from a leak of ours while its
// name is known.
int dlclose(void*) {
    return 0;
}

// What libraries of the system keep until the program ends.
const char* __lsan_default_suppressions() {
    return "leak:libdbus-1\n"
           "leak:libGLX_mesa\n"
           "leak:libEGL_mesa\n"
           "leak:_dri.so\n"
           "leak:libLLVM\n";
}

const char* __lsan_default_options() {
    return "print_suppressions=0";
}
}
