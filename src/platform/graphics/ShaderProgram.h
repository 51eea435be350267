#pragma once

#include <string>
#include <vector>

// A program on the graphics card, written once for desktop OpenGL and OpenGL ES.
class ShaderProgram {
public:
    struct Value {
        std::string name;
        int location;
        unsigned type;
    };

    // Throws a std::runtime_error with the compiler's words.
    ShaderProgram(const std::string& name, const std::string& corners, const std::string& pixels);
    ~ShaderProgram();
    ShaderProgram(const ShaderProgram&) = delete;
    ShaderProgram& operator=(const ShaderProgram&) = delete;

    void Use() const;
    const std::vector<Value>& Values() const { return values; }
    int Uniform(const char* name) const; // its location

private:
    unsigned program;
    std::vector<Value> values;
};
