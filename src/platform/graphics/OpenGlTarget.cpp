#include "platform/graphics/OpenGlTarget.h"

#include "platform/graphics/OpenGlContext.h"
#include "platform/graphics/RenderTarget.h"

#include <epoxy/gl.h>

#include <algorithm>

OpenGlTarget::OpenGlTarget(const RenderTarget& target, unsigned pictureName)
    : size(target.Size()), context(OpenGlContext::Number()), drawings(OpenGlContext::Drawings()) {
    int mostSamples = 1;
    glGetIntegerv(GL_MAX_SAMPLES, &mostSamples);
    samples = std::min(target.Samples(), mostSamples);

    glGenFramebuffers(1, &finished);
    glBindFramebuffer(GL_FRAMEBUFFER, finished);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, pictureName, 0);
    drawn = finished;
    if (samples > 1) {
        glGenFramebuffers(1, &drawn);
        glBindFramebuffer(GL_FRAMEBUFFER, drawn);
        glGenRenderbuffers(1, &colors);
        Keep(colors, GL_RGBA8);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colors);
    }
}

OpenGlTarget::~OpenGlTarget() {
    if (!OpenGlContext::IsStill(context))
        return;
    glDeleteFramebuffers(1, &finished);
    if (drawn != finished)
        glDeleteFramebuffers(1, &drawn);
    glDeleteRenderbuffers(1, &colors);
    glDeleteRenderbuffers(1, &depths);
}

bool OpenGlTarget::IsUsable() const {
    return OpenGlContext::IsStill(context) && drawings == OpenGlContext::Drawings();
}

void OpenGlTarget::Bind() const {
    glBindFramebuffer(GL_FRAMEBUFFER, drawn);
}

void OpenGlTarget::BindFinished() const {
    glBindFramebuffer(GL_FRAMEBUFFER, finished);
}

void OpenGlTarget::AddDepths() {
    if (depths)
        return;
    glBindFramebuffer(GL_FRAMEBUFFER, drawn);
    glGenRenderbuffers(1, &depths);
    Keep(depths, GL_DEPTH24_STENCIL8);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depths);
    // Where the graphics card has no room for all samples, edges are rougher, and the picture is there.
    while (samples > 1 && glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        samples /= 2;
        Keep(colors, GL_RGBA8);
        Keep(depths, GL_DEPTH24_STENCIL8);
    }
}

void OpenGlTarget::Keep(unsigned buffer, unsigned form) const {
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, form, size.x, size.y);
}

void OpenGlTarget::Finish() const {
    if (drawn == finished)
        return;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, drawn);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, finished);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void OpenGlTarget::CopyDepthsTo(unsigned frame) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, drawn);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frame);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
}

void OpenGlTarget::CopyTo(unsigned frame, glm::ivec2 frameSize) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, finished);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frame);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, frameSize.x, frameSize.y, GL_COLOR_BUFFER_BIT,
                      size == frameSize ? GL_NEAREST : GL_LINEAR);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
}
