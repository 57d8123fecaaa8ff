#version 330
// Where the skin faces the subject one looks out of the rock. Elsewhere one would look through a hill.

in float facing;
in float depth;

out vec4 result;

void main()
{
    result = vec4(smoothstep(0.1, -0.3, facing));
    // Close by as if it were nearer: plants and stones that reach into the rock before it keep their colours.
    gl_FragDepth = (depth - 0.4 * clamp(2.0 - 1.0 / (6.0 * gl_FragCoord.w), 0.0, 1.0)) * gl_FragCoord.w * 0.5 + 0.5;
}
