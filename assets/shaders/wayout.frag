#version 330
// A way into or out of a rock, as far as rock gives way.

uniform vec4 cutAway;

in vec3 place;
in float depth;

out vec4 result;

void main()
{
    // Where it is cut off it ends softly and along no straight line.
    vec3 waves = sin(place.yzx * 2.1 + sin(place.zxy * 3.7));
    float end = cutAway.x + 0.15 * (waves.x + waves.y + waves.z) + 0.45;
    result = vec4(0.5 * smoothstep(0.0, 0.9, end - 1.0 / gl_FragCoord.w));
    // Close by as if it were nearer: plants and stones that reach into the rock before it keep their colours.
    gl_FragDepth = (depth - 0.4 * clamp(2.0 - 1.0 / (6.0 * gl_FragCoord.w), 0.0, 1.0)) * gl_FragCoord.w * 0.5 + 0.5;
}
