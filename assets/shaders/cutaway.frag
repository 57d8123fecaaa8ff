#version 330
// A frame around what the eye sees from within a rock. What does not face its subject is dark sooner: there one would see
// through a hill.

#include "window.glsl"

uniform float opacity;
uniform vec3 tone;          // of the earth that one is in
uniform float murk;         // of the water that is seen there instead
uniform sampler2D backdrop;

in float facing;

out vec4 result;

void main()
{
    float beside = besideWindow();
    float dark = max(smoothstep(0.35, 0.95, beside), smoothstep(0.02, 0.25, beside) * smoothstep(0.2, -0.3, facing));
    vec3 seen = tone + texture(backdrop, gl_FragCoord.xy * pixel).rgb * murk;
    result = vec4(seen, 1.0) * (dark * opacity);
}
