#version 330
// Puts beside each pixel's red that of its neighbours, on a tile that goes on from its other side.

uniform sampler2D source;

out vec4 result;

void main()
{
    ivec2 here = ivec2(gl_FragCoord.xy);
    ivec2 next = (here + 1) & (textureSize(source, 0) - 1);
    result = vec4(
        texelFetch(source, here, 0).r, texelFetch(source, ivec2(next.x, here.y), 0).r,
        texelFetch(source, ivec2(here.x, next.y), 0).r, texelFetch(source, next, 0).r);
}
