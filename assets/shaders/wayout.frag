#version 330
// A way into or out of a rock, as far as rock gives way.

uniform vec4 cutAway;

in float depth;

out vec4 result;

void main()
{
    if (gl_FragCoord.w * cutAway.x < 1.0) { discard; }
    result = vec4(0.5);
    // Close by as if it were nearer: plants and stones that reach into the rock before it keep their colours.
    gl_FragDepth = (depth - 0.4 * clamp(2.0 - 1.0 / (6.0 * gl_FragCoord.w), 0.0, 1.0)) * gl_FragCoord.w * 0.5 + 0.5;
}
