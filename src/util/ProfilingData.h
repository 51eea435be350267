#pragma once

#include <memory>
#include <string>

class Managers;
class Sequence;

// A timed run of named stages. It reports itself to the log once it takes too long, and writes what each
// stage took to the console when it ends.
//
//   ProfilingData profile = Log::BeginProfiling("Loading", 10);
//   { auto scope = profile.Scope("Database"); … }
class ProfilingData {
public:
    // Ends the running stage when it goes.
    class ProfileScope {
    public:
        explicit ProfileScope(ProfilingData& parent) : parent(parent) {}
        ProfileScope(const ProfileScope&) = delete;
        ProfileScope& operator=(const ProfileScope&) = delete;
        ~ProfileScope() { parent.EndScope(); }

    private:
        ProfilingData& parent;
    };

    ProfilingData(std::string profileName, int reportAfterSeconds);
    ProfilingData(const ProfilingData&) = delete;
    ProfilingData& operator=(const ProfilingData&) = delete;
    ~ProfilingData();

    // A stage begun while another runs takes its place, and the other isn't recorded.
    ProfileScope Scope(std::string scopeName);
    void EndScope();

private:
    struct Run;
    static Sequence Monitor(Managers& host, std::shared_ptr<Run> run);

    std::shared_ptr<Run> run; // shared with the monitor, which may outlive this by a frame
};
