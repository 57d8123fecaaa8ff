#version 330
// How much of the rock around the eye is to be seen: none of it before whom it would hide.

#include "window.glsl"

uniform float opacity;

out vec4 result;

void main()
{
    result = vec4(opacity * smoothstep(0.1, 0.35, besideWindow()));
}
