#version 330
// What faces the eye's subject is a window, and the rest is dark: there one would see through a hill.

in float facing;

out vec4 result;

void main()
{
    result = vec4(0.035, 0.037, 0.045, 1.0) * smoothstep(0.1, -0.15, facing);
}
