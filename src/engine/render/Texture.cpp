/*
 * Holds pixels in memory until the first Bind, which sends them to the graphics processor and lets
 * the copy go; later calls just bind the name. CopyScreen fills a texture from the screen instead.
 * Both need a current GL context.
 */
#include "engine/render/Texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <bit>
#include <utility>

#include "engine/base/Bytes.h"
#include "engine/render/Display.h"

Texture::Texture(int width, int height, std::string pixels, bool repeats)
    : _width(width), _height(height), _repeats(repeats), _pixels(std::move(pixels)) {}

std::unique_ptr<Texture> Texture::FromPacked(int width, int height, int channels, std::string packed,
                                             bool repeats) {
    auto texture = std::make_unique<Texture>(width, height, std::move(packed), repeats);
    texture->_packedChannels = channels;
    return texture;
}

Texture::~Texture() {
    // Deleting needs the GL context, and a texture may outlive the display.
    if (_name && Display::IsOpen()) glDeleteTextures(1, &_name);
}

void Texture::Bind(int unit) const {
    glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(unit));
    if (_name) {
        glBindTexture(GL_TEXTURE_2D, _name);
        return;
    }
    glGenTextures(1, &_name);
    glBindTexture(GL_TEXTURE_2D, _name);
    std::size_t area = static_cast<std::size_t>(_width) * static_cast<std::size_t>(_height);
    std::string pixels = std::exchange(_pixels, std::string());
    if (_packedChannels) pixels = UnpackBytes(pixels, area * static_cast<std::size_t>(_packedChannels));
    // One byte per pixel makes a field, four make RGBA: 64 by 64 comes as 4096 or 16384 bytes.
    bool isField = pixels.size() == area;
    // GL expects rows padded to 4 bytes unless told otherwise: a field 5 wide would be read as 8
    // per row.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    // Room for all sizes at once: drivers that draw in software are slow to make it twice.
    int levels = isField ? 1 : std::bit_width(static_cast<unsigned>(std::max(_width, _height)));
    // A picture gets all levels down to one pixel: for 256, bit_width gives 9.
    glTexStorage2D(GL_TEXTURE_2D, levels, isField ? GL_R8 : GL_RGBA8, _width, _height);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, _width, _height, isField ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE,
                    pixels.data());
    int wrap = _repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    if (isField) {
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    } else {
        glGenerateMipmap(GL_TEXTURE_2D);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    }
}

void Texture::CopyScreen() {
    _width = static_cast<int>(Display::Size().x);
    _height = static_cast<int>(Display::Size().y);
    // With a name, Bind merely binds. Its upload would fix the storage with glTexStorage2D, which
    // glCopyTexImage2D can't replace.
    if (!_name) glGenTextures(1, &_name);
    Bind(0);
    glCopyTexImage2D(GL_TEXTURE_2D, 0, GL_RGB, 0, 0, _width, _height, 0);
    for (GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
    // The copy has just level 0, and GL's default filter wants mipmaps, without which the texture
    // would be incomplete.
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
}

const Texture& Texture::White() {
    static const auto* white = new Texture(1, 1, std::string(4, '\xFF'));
    return *white;
}
