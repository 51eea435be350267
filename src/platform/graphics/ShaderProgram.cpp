#include "platform/graphics/ShaderProgram.h"

#include <epoxy/gl.h>

#include <stdexcept>

namespace {

unsigned Compile(const std::string& name, unsigned kind, const std::string& source) {
    const char* version =
        epoxy_is_desktop_gl() ? "#version 330 core\n" : "#version 300 es\nprecision highp float;\n";
    const char* parts[] = {version, source.c_str()};
    const unsigned shader = glCreateShader(kind);
    glShaderSource(shader, 2, parts, nullptr);
    glCompileShader(shader);
    int isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (isCompiled)
        return shader;
    char words[2000] = "";
    glGetShaderInfoLog(shader, sizeof words, nullptr, words);
    glDeleteShader(shader);
    throw std::runtime_error("Shader " + name + " doesn't compile: " + words);
}

} // namespace

ShaderProgram::ShaderProgram(const std::string& name, const std::string& corners, const std::string& pixels)
    : program(glCreateProgram()) {
    for (unsigned shader :
         {Compile(name, GL_VERTEX_SHADER, corners), Compile(name, GL_FRAGMENT_SHADER, pixels)}) {
        glAttachShader(program, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    int isLinked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
    if (!isLinked) {
        char words[2000] = "";
        glGetProgramInfoLog(program, sizeof words, nullptr, words);
        throw std::runtime_error("Shader " + name + " doesn't link: " + words);
    }
    int count = 0;
    glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
    for (int i = 0; i < count; ++i) {
        char valueName[100] = "";
        int size = 0;
        unsigned type = 0;
        glGetActiveUniform(program, static_cast<unsigned>(i), sizeof valueName, nullptr, &size, &type,
                           valueName);
        values.push_back({valueName, glGetUniformLocation(program, valueName), type});
    }
}

ShaderProgram::~ShaderProgram() {
    glDeleteProgram(program);
}

void ShaderProgram::Use() const {
    glUseProgram(program);
}

int ShaderProgram::Uniform(const char* name) const {
    return glGetUniformLocation(program, name);
}
