#pragma once

#include <map>
#include <string>

// A look for meshes, known to materials by name.
//
// The source is GLSL for `vec4 Shade()`, which answers a pixel's colour with straight alpha. It may read
// `worldPlace`, `worldNormal` and `coordinates`, and declares the material values that it uses as uniforms:
// float, vec4 or sampler2D. A texture that a material lacks is white.
//   static const MeshShader regions("regions", R"(uniform vec4 color; vec4 Shade() { return color; })");
class MeshShader {
public:
    MeshShader(const char* name, std::string source);

    // None for an unknown name.
    static const char* Find(const std::string& name);
};
