#version 330
// A frame around what the eye sees from within a rock. What does not face its subject is dark sooner: there one would see
// through a hill.

#include "window.glsl"

uniform float opacity;

in float facing;

out vec4 result;

void main()
{
    float beside = besideWindow();
    float dark = max(smoothstep(0.35, 0.95, beside), smoothstep(0.02, 0.25, beside) * smoothstep(0.2, -0.3, facing));
    result = vec4(0.035, 0.037, 0.045, 1.0) * (dark * opacity);
}
