#version 330
// A part of a larger map, pixel by pixel, that fades out towards its rim.

in vec2 place;

uniform sampler2D source;
uniform vec2 corner;

out vec4 result;

void main()
{
    vec2 toRim = clamp((1.0 - abs(place * 2.0 - 1.0)) * 6.0 - 0.1, 0.0, 1.0);
    result = mix(vec4(1.0), texelFetch(source, ivec2(gl_FragCoord.xy + corner), 0), toRim.x * toRim.y);
}
