#version 330
// Where the skin faces the subject one looks out of the rock. Elsewhere one would look through a hill.

in float facing;

out vec4 result;

void main()
{
    result = vec4(smoothstep(0.1, -0.3, facing));
}
