#version 330
// How much of the rock around the eye is to be seen.

#include "window.glsl"

uniform float opacity;
uniform float windowShare;  // 1 to leave it out before whom it would hide

out vec4 result;

void main()
{
    result = vec4(opacity * mix(1.0, smoothstep(0.1, 0.35, besideWindow()), windowShare));
}
