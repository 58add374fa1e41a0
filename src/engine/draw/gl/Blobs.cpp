/*
 * Draws each disc as one instance of a strip of four corners. The constructor records the layout
 * of Disc in a vertex array, and Draw() replaces the buffer's contents.
 */
#include "engine/draw/gl/Blobs.h"
#include <GLES3/gl3.h>
#include "engine/draw/gl/Shaders.h"

namespace engine::gl {

Blobs::Blobs() : program(blobVertex, blobPixel) {
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glGenBuffers(1, &buffer);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    for (GLuint i = 0; i < 2; ++i) {
        glEnableVertexAttribArray(i);
        // Reads a Disc as two Vec4, position with radius and normal with darkness, so its fields
        // must keep their order and sizes.
        glVertexAttribPointer(i, 4, GL_FLOAT, GL_FALSE, sizeof(Disc), reinterpret_cast<const void*>(i * sizeof(Vec4)));
        glVertexAttribDivisor(i, 1);
    }
}

Blobs::~Blobs() {
    glDeleteVertexArrays(1, &array);
    glDeleteBuffers(1, &buffer);
}

void Blobs::Draw(const std::vector<Disc>& discs) {
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(discs.size() * sizeof(Disc)), discs.data(), GL_STREAM_DRAW);
    glEnable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    // Overlapping discs must not hide one another.
    glDepthMask(GL_FALSE);
    program.Use();
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, GLsizei(discs.size()));
    glDepthMask(GL_TRUE);
    glEnable(GL_CULL_FACE);
    glDisable(GL_BLEND);
}

}  // namespace engine::gl
