#pragma once

#include "engine/render/DrawList.h"

// A part of a texture, laid into a rectangle of the given space.
void DrawPiece(DrawList& list, const Texture& texture, const Rect& place, const Rect& area, const mat4& space,
               Color tint, Look look = Look::Plain);

// The same for those parts of a sprite in which there is something to be seen: that saves the time for the
// rest.
void DrawStrips(DrawList& list, const Sprite& sprite, const Rect& place, const Rect& area, const mat4& space,
                Color tint, Look look = Look::Plain);

// A sprite over the whole rectangle. Its borders keep their size, or shrink together where there is no room.
void DrawSliced(DrawList& list, const Sprite& sprite, const Rect& place, const mat4& space, Color tint,
                Look look = Look::Plain);
