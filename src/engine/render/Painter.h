#pragma once

#include "engine/render/DrawList.h"

// Hands draw lists to the graphics processor.
class Painter {
public:
    // What covers whatever is there, and hides what comes later and lies behind it.
    static void DrawSolid(const DrawList& list, const mat4& transform);
    // What may be see-through.
    static void Draw(const DrawList& list, const mat4& transform) { Draw(list, transform, transform); }
    static void Draw(const DrawList& list, const mat4& pictures, const mat4& surfaces);

    static int DrawCalls;

private:
    static void DrawCommands(const DrawList& list, const mat4& pictures, const mat4& surfaces);
    static void DrawSurface(const DrawList::Command& command, const mat4& transform);
    static void Send(const Mesh& mesh);
};
