#version 330
// What faces the eye's subject is a window, and the rest is dark: there one would see through a hill.

in vec4 toneAndFacing;

out vec4 result;

void main()
{
    result = vec4(toneAndFacing.rgb, 1.0) * smoothstep(0.1, -0.15, toneAndFacing.w);
}
